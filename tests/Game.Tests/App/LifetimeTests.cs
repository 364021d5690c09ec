/*
 * Steps a timed entity through three frames, running the destroy system before the timer system.
 * The .5 seconds run out in the second frame, after the destroy system has had its turn, so the
 * mark stays visible until the third.
 */
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.App;

public sealed class LifetimeTests : NewGame
{
    [Fact]
    public void AMarkedEntityLivesOneMoreFrame()
    {
        var destroy = new DestroyEntitySystem(Contexts.sharedInstance);
        var timer = new DestroyTimerSystem(Contexts.sharedInstance);
        var entity = Contexts.sharedInstance.game.CreateEntity();
        entity.AddDestroyTimer(.5f);
        var states = new List<(bool IsEnabled, bool IsMarked)>();
        for (var frame = 0; frame < 3; frame++)
        {
            Stage.Current.Step(.25f);
            destroy.Execute();
            timer.Execute();
            states.Add((entity.isEnabled, entity.isEnabled && entity.isDestroyed));
        }

        Assert.Equal([(true, false), (true, true), (false, false)], states);
    }
}
