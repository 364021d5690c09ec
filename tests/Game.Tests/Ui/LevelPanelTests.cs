/*
 * Checks how the level's interface shares the screen with the play behind it: it fades over the
 * living, counts fallen guards, and marks and words stay clear of it. Screen size or mission is
 * set first, then the level is entered and 180 frames pass before entities are looked up.
 * UIFadeSystem and IndicatorSystem are also created and executed by hand, so a moved entity is
 * judged at once, without another frame of the game in which it could walk on.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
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
    [InlineData(562, 1218, 780, 104, false)] // how many guards are out, where the goal does not say it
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
        // With everyone in the middle of the view nobody stands under the interface, so a fade
        // found later comes from the one guard that is moved.
        living.ForEach(entity => entity.ReplacePosition(new Vector3(camera.Position, 0f)));
        Assert.False(IsFaded());

        var guard = living.First(static entity => entity.hasEnemy);
        var place = new Vector2(x, -y) * display.Scale;
        // Interface units become pixels by the display's scale. Y is negated and the height added,
        // as the screen counts upwards, and a negative x is taken from the right edge. At a scale
        // of 1, (-100, 112) on 562 by 1218 is the pixel (462, 1106).
        guard.ReplacePosition(new Vector3(camera.ScreenToWorld(place + new Vector2(x < 0f ? width : 0f, height)), 0f));
        Assert.Equal(isFaded, IsFaded());

        // The guard stays where it is, so only its death can end the fade.
        guard.AddDeadEnemy("guard", "guard_standard");
        Assert.False(IsFaded());
    }

    /// <summary>The goal of the first mission counts them, that of the third only keys.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void TheFallenGuardsAreCountedOnceAlsoWhenOneGetsUpAgain(int mission)
    {
        // This has to stand before the level is entered, since the mission shown there follows
        // from it.
        game.Player.metrics.data.completedLevelCount = mission;
        AppServices.Tutorial.IsTutorialDisabled = true;
        game.Camp.Context.ChangeStateWithTransition(GameState.Level, -1);
        game.Camp.Frames(180);
        // The array is taken while all guards stand, so its length remains the total after the
        // group changes.
        var guards = game.Camp.Context.GetGroup(GameMatcher.Enemy).ToArray();
        AssertCount(0);

        guards[0].ReplaceHealth(1f, 0f);
        game.Camp.Frames(2);
        AssertCount(1);

        guards[1].isHealer = true;
        // The fallen guard is laid at the healer's feet. It gets up within two frames, and the
        // count must go back from 1 to 0.
        game.Camp.Context.GetGroup(GameMatcher.DeadEnemy).First().ReplacePosition(guards[1].position.value);
        game.Camp.Frames(2);
        AssertCount(0);

        void AssertCount(int fallen)
        {
            var texts = new List<Label>();
            game.Ui.PanelLayer.Node.CollectInChildren(texts, includeInactive: false);
            // Single also rules out that the goal and the separate counter show the same number at
            // once.
            Assert.Single(texts, text => text.Text == $"{fallen}/{guards.Length}");
        }
    }

    /// <summary>Of a guard above the screen, and from a place there, in shares of the screen's height.</summary>
    [Theory]
    [InlineData(562, 1218, .87f)]
    [InlineData(562, 1218, .97f)]
    [InlineData(1150, 1000, .97f)]
    [InlineData(1280, 800, .97f)]
    public void MarksAndWordsKeepClearOfTheInterface(int width, int height, float place)
    {
        Stage.Current.Display.Resize(width, height);
        game.Camp.Context.ChangeStateWithTransition(GameState.Level, -1);
        game.Camp.Frames(180);
        var camera = Stage.Current.Camera!;
        var guard = game.Camp.Context.GetGroup(GameMatcher.Enemy).First();
        game.Camp.Context.playerEntity!.ReplaceRadar(100f);
        var mark = MarkOf(.3f);
        // The mark is judged as a square of .8 world units around its position, turned into
        // pixels.
        AssertClear(new Box(camera.WorldToScreen(mark - new Vector2(.4f)), camera.WorldToScreen(mark + new Vector2(.4f))));

        // Farther down it would seem to be that of a guard in sight.
        Assert.Equal(camera.ViewportToWorld(Vector2.One).Y - .5f, MarkOf(.7f).Y, .01f);

        FloatingTextManager.ShowAt(camera.ViewportToWorld(new Vector2(.3f, place)), "Dodge!");
        game.Camp.Frames(55);
        var texts = new List<Label>();
        game.Ui.Node.CollectInChildren(texts, includeInactive: false);
        var words = texts.Single(static text => text.Text == "Dodge!");
        // This is half the text's extent as a share of its label. Words 100 wide in a label of 200
        // give .25, so the box tested runs from .25 to .75 rather than over the whole label.
        var half = new Vector2(words.PreferredWidth, words.FontSize) / words.Place().Size / 2f;
        AssertClear(new Box(words.Place().ScreenPointAt(new Vector2(.5f) - half), words.Place().ScreenPointAt(new Vector2(.5f) + half)));

        // Puts the guard just above the screen, at 1.05 of its height, and runs the indicators
        // once, so the position returned belongs to this place and not to an earlier one.
        Vector2 MarkOf(float place)
        {
            guard.ReplacePosition(new Vector3(camera.ViewportToWorld(new Vector2(place, 1.05f)), 0f));
            new IndicatorSystem(game.Camp.Contexts).Execute();
            return guard.indicated.indicator.position.value.Flat();
        }

        // The area must end below the upper edge of the screen and touch no piece that is active;
        // hidden pieces take up no room.
        void AssertClear(Box area)
        {
            Assert.InRange(area.Max.Y, 0f, height);
            Assert.DoesNotContain(LevelPanel.Pieces, piece =>
                piece.ActiveInHierarchy && area.Touches(new Box(piece.ScreenPointAt(Vector2.Zero), piece.ScreenPointAt(Vector2.One))));
        }
    }

    /// <summary>
    /// Runs a new system once before reading the flag, so the answer fits the positions as they are
    /// now.
    /// </summary>
    private bool IsFaded()
    {
        new UIFadeSystem(game.Camp.Contexts).Execute();
        return game.Camp.Context.levelSessionEntity!.isFadeOut;
    }
}
