using Quorvel.Engine.Drawing;
using Quorvel.Engine.Input;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Time;

namespace Quorvel.Engine.Scene;

/// <summary>
/// One running world: its clock, its tree of nodes and everything that happens over time. It needs no window;
/// whoever owns it calls <see cref="Step"/> for each frame, draws, then calls <see cref="EndFrame"/>.
/// </summary>
public sealed class Stage
{
    private static Stage? current;

    private readonly StepList<IEarlyStepped> early = new();
    private readonly StepList<IStepped> steps = new();
    private readonly StepList<ILateStepped> late = new();
    private readonly StepList<IApplicationListener> listeners = new();
    private bool hasQuit;

    public Stage()
    {
        Routines = new Routines(Clock);
        Tweens = new Tweens(Clock);
        Root = new SceneNode("Stage", this);

        // A fifth of an inch, or no finger would ever tap on a dense display.
        Display.Changed += () => Pointers.TapDistance = MathF.Round(Display.DotsPerInch / 5f);
    }

    /// <summary>The stage in use, for code that no node leads to. Created on first use; tests replace it.</summary>
    public static Stage Current
    {
        get => current ??= new Stage();
        set => current = value;
    }

    public Clock Clock { get; } = new();

    public Routines Routines { get; }

    public Tweens Tweens { get; }

    /// <summary>The screen that shows this world, or would.</summary>
    public Display Display { get; } = new();

    /// <summary>What the world is seen through; null while there is none.</summary>
    public Camera? Camera { get; internal set; }

    public Pointers Pointers { get; } = new();

    public Keyboard Keyboard { get; } = new();

    public PhysicsWorld Physics { get; } = new();

    /// <summary>Nodes live below it; a node that is not does nothing.</summary>
    public SceneNode Root { get; }

    public bool IsPaused { get; private set; }

    /// <summary>Runs after all components, routines and tweens of a frame: layout.</summary>
    public event Action? Settled;

    public SceneNode Add(string name) => new(name) { Parent = Root };

    public void Step(float seconds)
    {
        if (IsPaused || hasQuit)
        {
            return;
        }

        Clock.Advance(seconds);
        Pointers.Step(seconds);
        Keyboard.Step();
        early.Run(static member => member.EarlyStep());
        steps.Run(static member => member.Step());
        Routines.Step();
        Tweens.Step();
        late.Run(static member => member.LateStep());
        Settled?.Invoke();
    }

    /// <summary>Call it after drawing: resumes what waits for the end of the frame.</summary>
    public void EndFrame() => Routines.EndFrame();

    /// <summary>Strictly paired: a repeated pause or resume is ignored, and no frames run in between.</summary>
    public void SetPaused(bool isPaused)
    {
        if (IsPaused == isPaused || hasQuit)
        {
            return;
        }

        IsPaused = isPaused;
        listeners.Run(member => member.OnPause(isPaused), onlyLive: false);
    }

    /// <summary>Presses end, as nobody sees any more when they do. The game goes on.</summary>
    public void LoseFocus()
    {
        Pointers.LiftAll();
        Keyboard.LetGo();
        listeners.Run(static member => member.OnFocusLost(), onlyLive: false);
    }

    /// <summary>Tells every listener once, also from a pause, then stops everything.</summary>
    public void Quit()
    {
        if (hasQuit)
        {
            return;
        }

        hasQuit = true;
        listeners.Run(static member => member.OnQuit(), onlyLive: false);
        Routines.StopAll();
        Tweens.Clear();
        Root.Destroy();
    }

    internal void Enlist(SceneComponent component)
    {
        early.Add(component);
        steps.Add(component);
        late.Add(component);
        listeners.Add(component);
    }
}
