/*
 * Checks the order of systems in features and what reactive systems collect, by letting small
 * systems write to one log. Worker writes its name with a mark for the phase: + for Initialize,
 * none for Execute, - for Cleanup and a dot for TearDown. Painter writes the creationIndex of the
 * entities that passed its filter. xUnit makes a new instance for each test, so context and log
 * start empty.
 */
namespace Quorvel.Ecs.Tests;

public class SystemTests
{
    private readonly ToyContext toys = new Contexts().toy;
    private readonly List<string> log = [];

    [Fact]
    public void A_feature_runs_each_step_in_order_and_reaches_into_nested_features()
    {
        var painter = new Painter(toys, log);
        var feature = new Feature()
            .Add(new Worker("a", log))
            .Add(new Feature().Add(painter).Add(new Worker("b", log)))
            .Add(new Worker("c", log));
        toys.CreateEntity().AddColour(1);
        feature.Initialize();
        feature.Execute();
        feature.Cleanup();
        feature.TearDown();
        Assert.Equal("a+ b+ c+ a paint:0 b c a- b- c- a. b. c.", string.Join(' ', log));

        log.Clear();
        // Entity 1 is collected before Deactivate and still painted, while entity 2 comes too late
        // to be noticed. The workers run all the same.
        toys.CreateEntity().AddColour(1);
        feature.Deactivate();
        toys.CreateEntity().AddColour(1);
        feature.Execute();
        Assert.Equal("a paint:1 b c", string.Join(' ', log));

        log.Clear();
        feature.Activate();
        toys.CreateEntity().AddColour(1);
        // Clear drops entity 3, and with nothing collected Painter's Execute is not called, so no
        // paint entry appears.
        feature.Clear();
        feature.Execute();
        Assert.Equal("a b c", string.Join(' ', log));
    }

    [Fact]
    public void A_failing_system_does_not_stop_the_others()
    {
        var painter = new Painter(toys, log) { OnFilter = () => throw new InvalidOperationException("paint") };
        var feature = new Feature().Add(new Worker("a", log)).Add(new Feature().Add(painter).Add(new Worker("b", log))).Add(new Worker("c", log));
        toys.CreateEntity().AddColour(1);
        // The exception comes out only after b and c have run, though the painter stands before
        // both.
        Assert.Equal("paint", Assert.Throws<InvalidOperationException>(feature.Execute).Message);
        Assert.Equal(["a", "b", "c"], log);
    }

    [Fact]
    public void Changes_made_while_a_reactive_system_runs_wait_for_its_next_run()
    {
        var painter = new Painter(toys, log);
        // These are 0, 1 and 2. Entity 1 is coloured first and so comes first, its second change
        // adds no second entry, and 2 is filtered out as broken. Recolouring 0 during the run
        // brings it back in the second run, and the third finds nothing.
        var (first, second, third) = (toys.CreateEntity(), toys.CreateEntity(), toys.CreateEntity());
        second.AddColour(1);
        first.AddColour(1);
        second.ReplaceColour(2);
        third.AddColour(1);
        third.isBroken = true;
        painter.OnPaint = () => first.ReplaceColour(3);
        painter.Execute();
        painter.OnPaint = null;
        painter.Execute();
        painter.Execute();
        Assert.Equal(["paint:1,0", "paint:0"], log);
    }

    [Fact]
    public void A_failure_is_not_met_again_in_every_frame()
    {
        var painter = new Painter(toys, log) { OnFilter = () => throw new InvalidOperationException() };
        toys.CreateEntity().AddColour(1);
        Assert.Throws<InvalidOperationException>(painter.Execute);
        painter.OnFilter = null;
        // Entity 0 was given up with the failed run, so this one logs nothing and the next paints
        // only entity 1.
        painter.Execute();
        toys.CreateEntity().AddColour(1);
        painter.Execute();
        Assert.Equal(["paint:1"], log);
    }

    private sealed class Worker(string name, List<string> log) : IInitializeSystem, IExecuteSystem, ICleanupSystem, ITearDownSystem
    {
        public void Initialize() => log.Add(name + "+");

        public void Execute() => log.Add(name);

        public void Cleanup() => log.Add(name + "-");

        public void TearDown() => log.Add(name + ".");
    }

    private sealed class Painter(ToyContext toys, List<string> log) : ReactiveSystem<ToyEntity>(toys, ToyMatcher.Colour)
    {
        public Action? OnFilter { get; set; }

        public Action? OnPaint { get; set; }

        protected override bool Filter(ToyEntity entity)
        {
            // Runs for each collected entity before it is judged, so a throwing hook acts as a
            // failing system.
            OnFilter?.Invoke();
            return entity is { hasColour: true, isBroken: false };
        }

        protected override void Execute(List<ToyEntity> entities)
        {
            log.Add("paint:" + string.Join(',', entities.Select(entity => entity.creationIndex)));
            OnPaint?.Invoke();
        }
    }
}
