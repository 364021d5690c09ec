/*
 * Checks views in and around a level: the sign that opens it, finds, indicators, guards, skins and
 * the drone. Most tests create an entity with a prefab or through GameServices.Entity, run the
 * world so that the view appears, and then compare nodes below entity.view.controller.gameObject.
 * Show does this for a single template. Each test has its own world, which Dispose ends.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Presentation;

public sealed class LevelViewTests : IDisposable
{
    private readonly ViewWorld world = new();

    [Fact]
    public void ASignLeadsIntoALevel()
    {
        world.Context.SetGameState(GameState.Camp);
        var sign = Show("Prefabs/MapLevel");
        Assert.Equal("Level", sign.GetInChildren<Label>()!.Text);

        sign.GetInChildren<Button>()!.Click();
        // The click does not go straight to the level: the requested state is Transition, and
        // Level is kept as the state that follows it.
        Assert.Equal(GameState.Transition, world.Context.changeGameState.state);
        Assert.Equal(GameState.Level, world.Context.gameStateEntity!.stateTransition.nextState);
    }

    [Theory]
    [InlineData(false, 0f, 1f)]
    [InlineData(true, 1f, 0f)]
    public void AFindFadesOnItsWayHomeOrOnlyTheNamedPartOfIt(bool hasOverride, float find, float part)
    {
        // The renderers are made outside the template so that the test can read their alpha later
        // without searching the view.
        var pictures = new[] { new SpriteRenderer(), new SpriteRenderer() };
        Templates.Add("Test/Find", () =>
        {
            var node = new SceneNode("Find");
            node.Add<EntityLink>();
            node.Add(pictures[0]);
            new SceneNode("Part") { Parent = node }.Add(pictures[1]);
            // Without an override the find itself fades and the part stays. With one, only the
            // part named here fades.
            node.Add(new DropItemViewController(pictures[0]) { OpacityTargetOverride = hasOverride ? pictures[1] : null });
            return node;
        });
        var entity = world.Context.CreateEntity();
        entity.AddId("drop_coin");
        entity.AddPosition(Vector3.Zero);
        entity.AddPrefab("Test/Find");
        world.Play(1.1f);
        entity.isCollected = true;
        world.Play(.44f);
        // Rounding reduces each alpha to 0 or 1, so the test asks which picture is mostly gone
        // after .44 seconds and not for an exact value.
        Assert.Equal((find, part), (MathF.Round(pictures[0].Alpha), MathF.Round(pictures[1].Alpha)));
    }

    [Fact]
    public void AnIndicatorFadesToHalfAndBack()
    {
        var guard = world.Context.CreateEntity();
        guard.AddPosition(Vector3.Zero);
        // The indicator component has to be on the entity before the frame that builds the view,
        // which is why it goes in through the prepare step of Show.
        var view = Show("Prefabs/Indicator", entity => entity.AddIndicator(guard));
        view.Get<IndicatorViewController>()!.SetFade(isOut: true);
        world.Play(1.1f);
        Assert.Equal(.5f, view.Get<SpriteRenderer>()!.Alpha);

        view.Get<IndicatorViewController>()!.SetFade(isOut: false);
        world.Play(1.1f);
        Assert.Equal(1f, view.Get<SpriteRenderer>()!.Alpha);
    }

    [Fact]
    public void GuardsWhoStandInEachOtherAreSeenSideBySide()
    {
        var guards = new[] { 0f, 90f }.Select(static angle => GameServices.Entity.CreateEnemy("shield_enemy", Vector3.Zero, null, angle, isTutorialLevel: false)).ToArray();
        world.Play(1f);
        var pictures = guards.Select(static guard => guard.view.controller.gameObject.GetInChildren<SideStep>()!.Node).ToArray();
        // Both guards stand at the origin, yet their pictures are .5 to .7 units apart. The
        // assertion below shows that the shift belongs to the SideStep node alone, and that the
        // guards' own positions stay at zero.
        Assert.InRange(Vector3.Distance(pictures[0].WorldPosition, pictures[1].WorldPosition), .5f, .7f);
        Assert.All(guards, static guard => Assert.Equal(Vector3.Zero, guard.view.controller.position));

        guards[0].ReplacePosition(new Vector3(5f, 0f, 0f));
        world.Play(1f);
        // Once the other guard is 5 units away the shift is gone, at least along X: the picture is
        // back within .01 of its guard.
        Assert.Equal(5f, pictures[0].WorldPosition.X, .01f);
    }

    [Theory]
    [InlineData("Winter", true)]
    [InlineData("Default", true)]
    [InlineData("Summer", false)]
    public void TheConsoleChoosesAmongTheSetsOfLooksThatThereAre(string skin, bool isThere)
    {
        try
        {
            // The three setters return whether the skin exists, and one flag is expected of all of
            // them: "Winter" gives three times true, "Summer" three times false.
            Assert.Equal((isThere, isThere, isThere), (LevelGameStateSystem.SetLevelSkin(skin), LevelGameStateSystem.SetEnemySkin(skin), LevelGameStateSystem.SetPlayerSkin(skin)));
        }
        finally
        {
            // The skin is chosen through static methods, so it is put back even when the assertion
            // fails, or later tests could run with another look.
            LevelGameStateSystem.SetGlobalSkin("Default");
        }
    }

    [Theory]
    [InlineData(0f, "drone")]
    [InlineData(180f, "drone_back")]
    public void TheDroneShowsItsFaceOnTheWayToTheMiddleOfTheView(float angle, string picture)
    {
        PlayerDefaults.Complete(world.Contexts.player.CreateEntity());
        GameServices.Entity.CreateLevelGrid(new Vector2Int(5, 5));
        // On the 5 by 5 grid, cell (0, 2) lies at the edge of the middle row. From there angle 0
        // shows the front picture, and angle 180 the back.
        var drone = GameServices.Entity.CreatePlayer(null, new Vector2Int(0, 2), angle);
        world.Frame();
        Assert.Same(Pictures.Get("Level@" + picture), drone.view.controller.gameObject.GetInChildren<SpriteFlipper>()!.Node.Get<SpriteRenderer>()!.Sprite);
    }

    public void Dispose() => world.Dispose();

    private SceneNode Show(string template, Action<GameEntity>? prepare = null)
    {
        var entity = world.Context.CreateEntity();
        entity.AddPrefab(template);
        // Runs before the first frame, so the view is built from an entity that already has
        // everything the test gave it.
        prepare?.Invoke(entity);
        world.Frame();
        return entity.view.controller.gameObject;
    }
}
