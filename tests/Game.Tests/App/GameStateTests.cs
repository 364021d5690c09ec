/*
 * Runs a short chain of state systems by hand and records, as text, what they report in each frame
 * of a change. Two probes stand on either side of the transition system and note their callbacks,
 * and a listener adds the tutorial events to the same list, so the list shows the order across
 * both. Frame clears the list, steps the stage, executes the systems and returns what was noted.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.App;

public sealed class GameStateTests : NewGame
{
    private readonly List<string> happened = [];
    private readonly Feature systems = new();

    private static GameContext context => Contexts.sharedInstance.game;

    public GameStateTests()
    {
        var contexts = Contexts.sharedInstance;
        // The order is what is tested: the camp's probe runs before the transition system and the
        // level's after it. Moving an entry shifts the frames expected below.
        foreach (var system in (ISystem[])
        [
            new GameStateTransitionTimeSystem(contexts), new Probe(contexts, GameState.Camp, happened),
            new TransitionGameStateSystem(contexts), new Probe(contexts, GameState.Level, happened), new ChangeGameStateSystem(contexts),
        ])
        {
            systems.Add(system);
        }

        systems.Initialize();
        TutorialEvents.OnGameStateChanged.AddListener(OnTutorialEvent);
    }

    public override void Dispose()
    {
        // The event is static and outlives the test: a listener left on it would go on receiving
        // events from later tests.
        TutorialEvents.OnGameStateChanged.RemoveListener(OnTutorialEvent);
        base.Dispose();
    }

    /// <summary>The mode that comes after the transition in the order hears of the change one frame earlier.</summary>
    [Fact]
    public void EachStepOfAChangeHasItsFrame()
    {
        context.ChangeStateWithTransition(GameState.Camp, -1);
        Assert.Equal("Transition true", Frame());
        Assert.Equal("Transition false", Frame());
        Assert.Equal("Camp entering, Camp true", Frame());
        Assert.Equal("", Frame(.1f));
        Assert.Equal("", Frame(.1f));
        Assert.Equal(GameState.Camp, context.gameState.currentState);
        Assert.Equal("Camp entered, Camp false", Frame());

        // The steps of .1 and .15 seconds together pass the .2 requested, so the next frame ends
        // the transition. The level enters in that very frame, while the camp above had to wait
        // for the following one.
        context.ChangeStateWithTransition(GameState.Level, .2f);
        Assert.Equal("Camp exiting, Transition true", Frame(.1f));
        Assert.Equal("", Frame(.15f));
        Assert.Equal("Camp exited, Transition false, Level entering, Level true", Frame());
        Assert.Equal("", Frame(.5f));
        Assert.Equal("Level entered, Level false", Frame());
    }

    [Fact]
    public void ASecondRequestDuringAChangeIsIgnoredAtAnyMoment()
    {
        context.ChangeStateWithTransition(GameState.Camp, -1);
        for (var frame = 0; context.gameState.currentState != GameState.Camp; frame++)
        {
            // Ends the test with a failure instead of an endless loop if the camp does not come.
            Assert.InRange(frame, 0, 20);
            context.ChangeStateWithTransition(GameState.Level, .2f);
            Frame();
        }

        // The camp is there but has not been entered: leaving it now must not break the order.
        happened.Clear();
        context.ChangeStateWithTransition(GameState.Level, .2f);
        Assert.Equal("Camp entered, Camp false, Camp exiting, Transition true", Frame());
    }

    private string Frame(float seconds = 1 / 60f)
    {
        happened.Clear();
        Stage.Current.Step(seconds);
        systems.Execute();
        return string.Join(", ", happened);
    }

    /// <summary>
    /// A payload with state Camp and isBefore true becomes "Camp true".
    /// </summary>
    private void OnTutorialEvent(string eventId, IReadOnlyDictionary<string, object>? payload) =>
        happened.Add($"{payload!["state"]} {payload["isBefore"].ToString()!.ToLowerInvariant()}");

    private sealed class Probe(Contexts contexts, GameState state, List<string> happened) : GameStateSystem(contexts)
    {
        public override GameState State => state;

        protected override void OnEntering() => happened.Add(state + " entering");

        protected override void OnEntered() => happened.Add(state + " entered");

        protected override void OnExiting() => happened.Add(state + " exiting");

        protected override void OnExited() => happened.Add(state + " exited");
    }
}
