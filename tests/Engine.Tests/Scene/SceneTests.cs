/*
 * Drives a stage by hand, one fixed frame at a time, and checks what happens to the nodes and
 * components below it. Most of the order checks rest on a recording component that writes each
 * callback into a list, which is then compared with the expected sequence. The remaining tests
 * cover world placement, pooled copies and memory use per frame.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Engine.Tests.Scene;

/// <summary>
/// Tests that capture the engine log share this collection, because xUnit does not run tests of one
/// collection in parallel and lines from another test would spoil the counts.
/// </summary>
[Collection("Engine log")]
public class SceneTests
{
    private const float Frame = 1f / 60f;

    /// <summary>
    /// Writes one word per callback, with the name in front, so the list shows order as well as
    /// number. OnStepped runs after the word is logged, so a step that throws is still recorded.
    /// </summary>
    private sealed class Recorder(List<string> log, string name = "") : SceneComponent, IEarlyStepped, IStepped, ILateStepped, IApplicationListener
    {
        public Action? OnStepped { get; init; }

        public void EarlyStep() => log.Add(name + "early");

        public void Step()
        {
            log.Add(name + "step");
            OnStepped?.Invoke();
        }

        public void LateStep() => log.Add(name + "late");

        public void OnPause(bool isPaused) => log.Add(name + (isPaused ? "pause" : "resume"));

        public void OnQuit() => log.Add(name + "quit");

        protected override void OnWake() => log.Add(name + "wake");

        protected override void OnEnable() => log.Add(name + "enable");

        protected override void OnDisable() => log.Add(name + "disable");

        protected override void OnDestroy() => log.Add(name + "destroy");
    }

    [Fact]
    public void ComponentsLiveOnlyWhileTheirNodeIsActiveBelowTheStage()
    {
        var log = new List<string>();
        var stage = new Stage();
        var parent = new SceneNode("parent") { Active = false };
        new SceneNode("child") { Parent = parent }.Add(new Recorder(log));
        // Joining the stage below an inactive parent must not wake the child, though the child
        // itself is active.
        parent.Parent = stage.Root;
        Assert.Empty(log);

        parent.Active = true;
        stage.Step(Frame);
        parent.Active = false;
        stage.Step(Frame);
        // Waking happens once in a component's life, so this second activation adds only "enable".
        // The step taken while inactive adds nothing.
        parent.Active = true;
        parent.Destroy();
        stage.Step(Frame);

        Assert.Equal(["wake", "enable", "early", "step", "late", "disable", "enable", "disable", "destroy"], log);
    }

    [Fact]
    public void AThrowingComponentOrRoutineStopsNothingElse()
    {
        using var engineLog = new EngineLogCapture();
        var log = new List<string>();
        var stage = new Stage();
        // This recorder gets a list of its own, so the count of "step" below comes from the good
        // node alone.
        stage.Add("bad").Add(new Recorder([]) { OnStepped = () => throw new InvalidOperationException("step") });
        stage.Add("good").Add(new Recorder(log));
        stage.Routines.Start(Failing());
        var steps = 0;
        stage.Routines.Start(Counting());

        stage.Step(Frame);
        stage.Step(Frame);

        Assert.Equal(2, log.Count(line => line == "step"));
        // Start already runs a routine to its first yield, so one start and two frames make 3.
        Assert.Equal(3, steps);
        // The bad component throws in both frames and the failing routine once, in the first
        // frame, after which it is over: 2 + 1 = 3 lines.
        Assert.Equal(3, engineLog.Lines.Count);

        static System.Collections.IEnumerator Failing()
        {
            yield return null;
            throw new InvalidOperationException("routine");
        }

        System.Collections.IEnumerator Counting()
        {
            while (true)
            {
                steps++;
                yield return null;
            }
        }
    }

    [Fact]
    public void PauseStopsFramesAndQuitComesOnceFromAnyState()
    {
        var log = new List<string>();
        var stage = new Stage();
        stage.Add("node").Add(new Recorder(log));
        // Drops "wake" and "enable", which came when the recorder was added.
        log.Clear();

        // Only a change of state is passed on: this call finds the stage running, and the second
        // pause below finds it paused already.
        stage.SetPaused(false);
        stage.SetPaused(true);
        stage.SetPaused(true);
        stage.Step(Frame);
        stage.Quit();
        stage.Quit();
        stage.SetPaused(false);

        Assert.Equal(["pause", "quit", "disable", "destroy"], log);
    }

    [Fact]
    public void ANodeMayKeepItsPlaceInTheWorldWhenItMoves()
    {
        var stage = new Stage();
        var oldParent = stage.Add("old");
        oldParent.Position = new Vector3(3, 4, 1);
        oldParent.Rotation = 90;
        oldParent.Scale = new Vector2(2, 2);
        var newParent = stage.Add("new");
        newParent.Position = new Vector3(-5, 1, 2);
        newParent.Scale = new Vector2(-1, 1);
        var node = new SceneNode("node") { Parent = oldParent, Position = new Vector3(1, 0, 0), Scale = new Vector2(1, .5f) };
        var leaf = new SceneNode("leaf") { Parent = node, Position = new Vector3(.5f, 1, 0) };
        var before = leaf.WorldPosition;
        // The parent's scale turns (1, 0) into (2, 0), its quarter turn makes that (0, 2), and its
        // position moves it to (3, 6).
        Assert.Equal(3, node.WorldPosition.X, 4);
        Assert.Equal(6, node.WorldPosition.Y, 4);

        // The new parent is mirrored in X, so copying position and angle alone would misplace the
        // leaf. The leaf is compared because its place also depends on the node's rotation and
        // scale.
        node.SetParent(newParent, keepWorldPlacement: true);

        Assert.True(Vector3.Distance(before, leaf.WorldPosition) < 1e-4, $"{before} became {leaf.WorldPosition}");
        // The leaf is now below newParent, so this would close a loop in the tree.
        Assert.Throws<InvalidOperationException>(() => newParent.Parent = leaf);
    }

    [Fact]
    public void APooledCopyComesBackLikeNew()
    {
        Templates.Add("Tests/Lamp", static () =>
        {
            var root = new SceneNode("lamp");
            _ = new SceneNode("light") { Parent = root, Position = new Vector3(0, 1, 0) };
            return root;
        });
        var stage = new Stage();
        var pool = new SceneObjectPool();
        var first = pool.GetObject("Tests/Lamp");
        var second = pool.GetObject("Tests/Lamp");
        Assert.False(first.Active);

        // From here the copy is changed in every way the checks below look at: parent, name, child
        // state, components, a second copy hung below it, a running tween and a routine.
        first.Parent = stage.Root;
        first.Active = true;
        first.Name = "changed";
        first.Children[0].Active = false;
        first.Children[0].Scale = new Vector2(3, 3);
        first.Add(new Recorder([]));
        second.Parent = first;
        stage.Tweens.Scale(first.Children[0], Vector2.Zero, 1f);
        var routine = stage.Routines.Start(Forever(), first);
        pool.PoolObject(first);
        // Pooling twice must store the copy once; otherwise the third request below would hand out
        // first again while it is in use.
        pool.PoolObject(first);
        // Gives a tween or routine that survived pooling the chance to show itself before the
        // checks.
        stage.Step(Frame);

        Assert.False(routine.IsRunning);
        // The second copy was never pooled by itself; it went back because it hung below the
        // first.
        Assert.Same(second, pool.GetObject("Tests/Lamp"));
        Assert.Same(first, pool.GetObject("Tests/Lamp"));
        Assert.NotSame(first, pool.GetObject("Tests/Lamp"));
        Assert.Equal("lamp", first.Name);
        Assert.Null(first.Parent);
        Assert.Empty(first.Components);
        var light = Assert.Single(first.Children);
        Assert.True(light.Active);
        Assert.Equal(Vector2.One, light.Scale);

        static System.Collections.IEnumerator Forever()
        {
            while (true)
            {
                yield return null;
            }
        }
    }

    [Fact]
    public void ASteadyFrameOfAThousandNodesAllocatesNothing()
    {
        var stage = new Stage();
        var group = stage.Add("group");
        for (var i = 0; i < 1000; i++)
        {
            new SceneNode("node") { Parent = group }.Add(new Mover());
        }

        // Lasts 1000 seconds, so it is still running in all 70 frames. The static lambda captures
        // nothing.
        stage.Tweens.Value(null, 0, 1, 1000f, static _ => { });
        // Warm-up frames take the one-time allocations, so that only the steady state is measured.
        Run(10);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Run(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                stage.Step(Frame);
                stage.EndFrame();
            }
        }
    }

    private sealed class Mover : SceneComponent, IStepped
    {
        public void Step()
        {
            Node.Position += new Vector3(.1f, 0, 0);
            // Reading after the move makes the world placement part of the measured work.
            _ = Node.WorldPosition;
        }
    }
}
