using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests.Ui.Popups;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui;

public sealed class LevelPanelTests : IDisposable
{
    private readonly PopupGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>The places are in the interface's units, down from the upper left corner, or from the right one where x is below 0.</summary>
    [Theory]
    [InlineData(562, 1218, 90, 86, true)] // the heart
    [InlineData(562, 1218, 780, 104, true)] // how many guards are out
    [InlineData(562, 1218, 150, 240, true)] // the goal
    [InlineData(562, 1218, -100, 112, true)] // the button for a pause
    [InlineData(562, 1218, 560, 500, false)]
    [InlineData(1200, 900, 400, 86, true)]
    [InlineData(1200, 900, 150, 320, true)]
    [InlineData(1200, 900, -100, 112, true)]
    [InlineData(1200, 900, 1300, 112, false)] // between the chest and the button
    [InlineData(400, 1200, 150, 240, true)]
    [InlineData(1200, 500, 150, 320, true)]
    public void TheInterfaceFadesOverTheLivingOnly(int width, int height, float x, float y, bool isFaded)
    {
        var display = Stage.Current.Display;
        display.Resize(width, height);
        game.Camp.Context.ChangeStateWithTransition(GameState.Level, -1);
        game.Camp.Frames(180);
        var camera = Stage.Current.Camera!;
        var living = game.Camp.Context.GetGroup(GameMatcher.AnyOf(GameMatcher.Enemy, GameMatcher.Player)).ToList();
        living.ForEach(entity => entity.ReplacePosition(new Vector3(camera.Position, 0f)));
        Assert.False(IsFaded());

        var guard = living.First(static entity => entity.hasEnemy);
        var place = new Vector2(x, -y) * display.Scale;
        guard.ReplacePosition(new Vector3(camera.ScreenToWorld(place + new Vector2(x < 0f ? width : 0f, height)), 0f));
        Assert.Equal(isFaded, IsFaded());

        guard.AddDeadEnemy("guard", "guard_standard");
        Assert.False(IsFaded());
    }

    private bool IsFaded()
    {
        new UIFadeSystem(game.Camp.Contexts).Execute();
        return game.Camp.Context.levelSessionEntity!.isFadeOut;
    }
}
