using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;
using SkiaSharp;

namespace Quorvel.Game.Tests.Level;

/// <summary>What a finger does in a level, and what the player sees of the guards.</summary>
public sealed class LevelTouchTests : IDisposable
{
    private readonly LevelWorld level = new("""
        .........
        ..#......
        ....^....
        .........
        @........
        """);

    public LevelTouchTests() => Stage.Current.Add("Fingers").Add(new InputController());

    public void Dispose()
    {
        Assert.Empty(level.Errors);
        level.Dispose();
    }

    /// <summary>No tap goes unanswered, not even one that asks for nothing.</summary>
    [Theory]
    [InlineData(1, 2, 1, 2, "TapFloorFX")]
    [InlineData(2, 3, 2, 3, "TapFloorFX")]
    [InlineData(9, 2, -1, -1, "TapDeniedFX")]
    [InlineData(3, 2, -1, -1, "TapFX")]
    public void EveryTapIsAnsweredAtOnce(int x, int y, int targetX, int targetY, string mark)
    {
        Tap(level.At(x, y));
        Assert.Contains(level.Context.GetGroup(GameMatcher.DestroyTimer), effect => effect.view.controller.gameObject.Name == mark);
        Assert.Equal(mark == "TapFX", level.Drone.hasGoToEntity);
        Assert.Equal(mark != "TapDeniedFX", level.Drone.hasFollowPath);
        if (targetX >= 0)
        {
            // What is tapped on a block means the free cell beside it.
            var target = level.Drone.followPath.position;
            Assert.True(Vector2.Distance(target, level.At(targetX, targetY)) <= 1f);
            Assert.True(level.Grid.IsEmpty(1, level.Grid.Presenter.GetGridPosition(target), Vector2Int.One));
        }
    }

    /// <summary>Light does not bend the way to a place: whoever wants to keep out of it flies round it himself.</summary>
    [Fact]
    public void ATappedPlaceIsFlownToTheShortestWay()
    {
        var guard = level.Standing[0];
        level.Put(guard, level.At(2, 1));
        guard.ReplaceRotation(270f);
        Tap(level.At(4, 0));
        level.Frame();
        Assert.Equal(2, level.Drone.followPath.pathPoints!.Count);
    }

    /// <summary>While the whole level is shown nobody moves yet.</summary>
    [Fact]
    public void ATapBeforeTheStartIsAnsweredAndFlownLater()
    {
        level.Context.levelSessionEntity!.isLevelActive = false;
        level.Context.levelSessionEntity.isStartLevel = true;
        level.Frames(80);
        var target = level.At(1, 2);
        Tap(target);
        Assert.Contains(level.Context.GetGroup(GameMatcher.DestroyTimer), effect => effect.view.controller.gameObject.Name == "TapFloorFX");
        Assert.False(level.Drone.hasFollowPath);

        level.Until(() => level.Drone.hasFollowPath);
        Assert.True(level.Context.levelSessionEntity.isLevelActive);
        Assert.Equal(target, level.Drone.followPath.position);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ADragLooksRoundAndSendsNobody(bool isBeforeTheStart)
    {
        level.Context.levelSessionEntity!.isLevelActive = !isBeforeTheStart;
        level.Context.levelSessionEntity.isStartLevel = isBeforeTheStart;
        var (pointers, start) = (Stage.Current.Pointers, Stage.Current.Display.Size / 2f);
        pointers.Press(1, start);
        level.Frame();
        var before = level.Context.cameraEntity!.position.value;
        for (var i = 1; i <= 10; i++)
        {
            pointers.Move(1, start + new Vector2(-12f * i, 0f));
            level.Frame();
        }

        Assert.True(isBeforeTheStart || level.Context.cameraEntity!.position.value.X > before.X);
        pointers.Lift(1, start + new Vector2(-120f, 0f));
        level.Until(() => level.Context.levelSessionEntity!.isLevelActive);
        level.Frame();
        Assert.False(level.Drone.hasFollowPath);
    }

    /// <summary>The first press after a level that ended under a finger belongs to the next one.</summary>
    [Fact]
    public void AFingerThatOutlastsItsLevelDoesNotCount()
    {
        var point = level.Context.camera.comp.WorldToScreen(level.At(1, 2));
        Stage.Current.Pointers.Press(1, point);
        level.Frame();
        level.Context.levelSessionEntity!.isLevelActive = false;
        level.Frame();
        level.Context.levelSessionEntity!.isLevelActive = true;
        Stage.Current.Pointers.Lift(1, point);
        level.Frame();
        Assert.False(level.Drone.hasFollowPath);
    }

    /// <summary>The clerk stands two cells to the right of what may be lit. In the upper row a block is between them.</summary>
    [Theory]
    [InlineData(2, 180f, true)]
    [InlineData(2, 0f, false)]
    [InlineData(3, 180f, false)]
    public void TheConeShowsWhatAGuardCanSee(int row, float facing, bool isLit)
    {
        var guard = level.Standing[0];
        level.Put(guard, level.At(3, row));
        guard.ReplaceRotation(facing);
        var sight = guard.view.controller.gameObject.GetInChildren<FieldOfViewVisualization>()!;
        sight.LateStep();
        using var picture = new SKBitmap(9, 9);
        using var canvas = new SKCanvas(picture);
        sight.Node.Get<FanRenderer>()!.Draw(canvas, Matrix3x2.CreateTranslation(-level.At(1, row)) * Matrix3x2.CreateScale(9f) * Matrix3x2.CreateTranslation(4.5f, 4.5f));
        Assert.Equal(isLit, picture.GetPixel(4, 4).Alpha > 0);
    }

    private void Tap(Vector2 place)
    {
        var point = level.Context.camera.comp.WorldToScreen(place);
        Stage.Current.Pointers.Press(1, point);
        level.Frame();
        Stage.Current.Pointers.Lift(1, point);
        level.Frame();
    }
}
