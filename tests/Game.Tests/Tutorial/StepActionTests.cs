/*
 * Shows tutorial steps whose views carry an action and tries with a simulated finger what the
 * player can still do. The constructor sets up a board with one tree, a camera with room to move,
 * and a TutorialPanel. Each test registers a view as a template, shows a step with the matching id
 * and later shows null, which must undo what the action did.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Services;
using Quorvel.Game.Tests.Presentation;
using Quorvel.Shadeforge;
using Quorvel.Tutorial;

namespace Quorvel.Game.Tests.Tutorial;

/// <summary>What a step can do to the game, and that nothing of it stays.</summary>
public sealed class StepActionTests : IDisposable
{
    private static readonly Vector2 way = new(60f, 0f);

    private readonly ViewWorld world = new(static contexts => new TapCounter(contexts));
    private readonly GameEntity tree;
    private readonly TutorialPanel panel;

    public StepActionTests()
    {
        world.AddBoard(4, 4);
        world.CameraEntity.ReplaceCameraBounds(0f, 0f, -500f, -500f, 500f, 500f);
        tree = world.Add("tree_1", 1, 1);
        // The service has neither storage nor lessons, as the steps are handed to the panel
        // directly.
        var service = new TutorialService(null!, static () => new TutorialGraphs(), new StoredSettings());
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService> { [typeof(TutorialService)] = service });
        panel = world.Stage.Add("Tutorial").Add(new TutorialPanel(service));
    }

    [Theory]
    [InlineData(typeof(DisableDragging), "tap look")]
    [InlineData(typeof(DisableTapping), "drag look")]
    [InlineData(typeof(LockCamera), "drag tap")]
    [InlineData(typeof(LockLevelCamera), "drag tap look")]
    public void AStepHoldsThePlayerUntilItGoes(Type action, string left)
    {
        // The name after the folder must equal the id of the step, as this is how the panel finds
        // the view.
        Templates.Add(StepTutorialNode.Folder + "held", () =>
        {
            var view = new SceneNode("held");
            view.Add((StepAction)Activator.CreateInstance(action)!);
            return view;
        });
        panel.ShowStep(new StepTutorialNode { id = "held" });
        Assert.Equal(left, Try());
        Assert.Equal(action == typeof(LockLevelCamera), world.CameraEntity.isLevelCameraLocked);

        panel.ShowStep(null);
        Assert.Equal("drag tap look", Try());
        Assert.False(world.CameraEntity.isLevelCameraLocked);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AViewThatWasTurnedGoesBackUnlessThePlayerIsBusyThere(bool isBusy)
    {
        Templates.Add(StepTutorialNode.Folder + "turned", () =>
        {
            var view = new SceneNode("turned");
            view.Add(new SetCamera { position = new Vector2(40f, 40f), animated = true, staysIfTouched = true });
            return view;
        });
        var home = world.CameraEntity.position.value;
        panel.ShowStep(new StepTutorialNode { id = "turned" });
        world.Play(1f);
        Assert.NotEqual(home, world.CameraEntity.position.value);
        if (isBusy)
        {
            // A press and lift without any movement is enough to count as touching the view, which
            // then stays where the step had turned it.
            Move(new Vector2(20f, 20f), Vector2.Zero, out _);
        }

        panel.ShowStep(null);
        world.Play(1f);
        // Busy means the camera is away from home, otherwise it must be back exactly.
        Assert.Equal(isBusy, home != world.CameraEntity.position.value);
    }

    public void Dispose() => world.Dispose();

    /// <summary>What a finger can do now.</summary>
    private string Try()
    {
        var start = world.PointOf(tree);
        Move(start, way, out var isHeld);
        // Set to zero after the drag, so that only the tap that follows is counted.
        TapCounter.Taps = 0;
        // The place of the tree is asked for again, since the drag may have moved the tree or the
        // view.
        Move(world.PointOf(tree), Vector2.Zero, out _);
        var before = world.CameraEntity.position.value;
        Move(new Vector2(20f, 20f), way, out _);
        var hasLooked = world.CameraEntity.position.value != before;
        return string.Join(' ', new[] { isHeld ? "drag" : "", TapCounter.Taps > 0 ? "tap" : "", hasLooked ? "look" : "" }.Where(static word => word != ""));
    }

    private void Move(Vector2 from, Vector2 by, out bool isHeld)
    {
        var pointers = world.Stage.Pointers;
        pointers.Press(1, from);
        world.Frame();
        pointers.Move(1, from + by);
        world.Frame();
        // Read before the finger lifts, because a tree is only held while the finger is down.
        isHeld = tree.isPickUp;
        pointers.Lift(1, from + by);
        // Two seconds let the camera and the tree come to rest before the next gesture is
        // measured.
        world.Play(2f);
    }

    private sealed class TapCounter(Contexts contexts) : IExecuteSystem
    {
        private readonly Group<GameEntity> tapped = contexts.game.GetGroup(GameMatcher.Tapped);

        /// <summary>
        /// Static because the world creates the system and the test holds no reference to it. The
        /// value outlives a test, so it has to be reset before use. A tap seen in several frames
        /// counts several times, hence only "more than 0" means anything.
        /// </summary>
        public static int Taps { get; set; }

        public void Execute() => Taps += tapped.Count;
    }
}
