using System.Numerics;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>
/// All interface of a stage: hears the pointers before anything else moves and lays everything out at the end of each
/// step. Points of the screen are the display's pixels, (0, 0) at the lower left.
/// </summary>
public sealed class UiRoot : SceneComponent
{
    private readonly List<UiCanvas> canvases = [];
    private readonly HashSet<UiCanvas> broken = [];

    public UiRoot() => Input = new UiInput(this);

    /// <summary>The active ones, back to front.</summary>
    public IReadOnlyList<UiCanvas> Canvases => canvases;

    public UiInput Input { get; }

    internal DrawPass Pass { get; } = new();

    internal Curtain? Curtain { get; set; }

    /// <summary>Made when first asked for.</summary>
    public static UiRoot Of(Stage stage) => stage.Root.Get<UiRoot>() ?? stage.Root.Add(new UiRoot());

    /// <summary>Brings all sizes and places up to date, for who cannot wait for the end of the step.</summary>
    public void LayOut()
    {
        for (var i = 0; i < canvases.Count; i++)
        {
            try
            {
                canvases[i].LayOut();
            }
            catch (Exception exception)
            {
                EngineLog.Error($"'{canvases[i].Node}' cannot be laid out", exception);
            }
        }
    }

    /// <summary>Draws all that is fixed to the screen; the matrix leads from the display's pixels, y up, to the canvas's.</summary>
    internal void DrawScreen(SKCanvas target, in Matrix3x2 toPixels)
    {
        for (var i = 0; i < canvases.Count; i++)
        {
            var canvas = canvases[i];
            if (canvas.IsInWorld || canvas.Top != canvas)
            {
                continue;
            }

            try
            {
                canvas.Draw(target, toPixels);
            }
            catch (Exception exception) when (broken.Add(canvas))
            {
                EngineLog.Error($"'{canvas.Node}' cannot be drawn", exception);
            }
            catch
            {
                // Told once; it would fill the log with every frame.
            }
        }
    }

    internal void Add(UiCanvas canvas)
    {
        canvases.Add(canvas);
        Sort();
    }

    internal void Remove(UiCanvas canvas) => canvases.Remove(canvas);

    /// <summary>What lies in the world is behind the screen's; of equals, the one that came first lies below.</summary>
    internal void Sort()
    {
        for (var i = 1; i < canvases.Count; i++)
        {
            for (var j = i; j > 0 && Place(canvases[j]).CompareTo(Place(canvases[j - 1])) < 0; j--)
            {
                (canvases[j], canvases[j - 1]) = (canvases[j - 1], canvases[j]);
            }
        }
    }

    protected override void OnWake()
    {
        Stage.Settled += Settle;
        Stage.Pointers.IsOverUi = Input.IsOverUi;
        Stage.Pointers.Pressed += OnPressed;
        Stage.Pointers.Held += OnHeld;
        Stage.Pointers.Lifted += OnLifted;
        Stage.Pointers.Wheel += Input.Scroll;
        Stage.Keyboard.Pressed += Input.OnKey;
        Stage.Keyboard.Typed += Input.OnTyped;
        Stage.Keyboard.Composing += Input.OnComposing;
    }

    protected override void OnDestroy()
    {
        Stage.Settled -= Settle;
        Stage.Pointers.Pressed -= OnPressed;
        Stage.Pointers.Held -= OnHeld;
        Stage.Pointers.Lifted -= OnLifted;
        Stage.Pointers.Wheel -= Input.Scroll;
        Stage.Keyboard.Pressed -= Input.OnKey;
        Stage.Keyboard.Typed -= Input.OnTyped;
        Stage.Keyboard.Composing -= Input.OnComposing;
        Pass.Cache.Clear();
    }

    private static (bool IsOnScreen, int Order, int OrderInside) Place(UiCanvas canvas) =>
        (!canvas.Top.IsInWorld, canvas.Top.Order, canvas.Top == canvas ? 0 : canvas.Order);

    private void Settle()
    {
        LayOut();
        Pass.Cache.StartFrame(Stage.Clock.Frame);
    }

    private void OnPressed(Finger finger) => Input.Down(finger.Id, finger.Position);

    private void OnHeld(Finger finger) => Input.Move(finger.Id, finger.Position);

    private void OnLifted(Finger finger) => Input.Up(finger.Id, finger.Position, finger.IsCancelled);
}
