using System.Numerics;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>
/// All interface of a stage: lays it out after each step, draws it and finds what lies under a pointer. Points of the
/// screen are pixels of the view, (0, 0) at the lower left.
/// </summary>
public sealed class UiRoot : SceneComponent
{
    private readonly List<UiCanvas> canvases = [];
    private readonly DrawPass pass = new();
    private Vector2 viewSize = new(1125f, 2436f);

    public UiRoot() => Input = new UiInput(this);

    /// <summary>Back to front.</summary>
    public IReadOnlyList<UiCanvas> Canvases => canvases;

    public UiInput Input { get; }

    /// <summary>The part of the window that the game fills.</summary>
    public Vector2 ViewSize
    {
        get => viewSize;
        set => viewSize = Vector2.Max(value, Vector2.One);
    }

    /// <summary>What the camera does to points of the world; whoever owns the camera sets it.</summary>
    public Matrix3x2 WorldToScreen { get; set; } = Matrix3x2.Identity;

    public static UiRoot Of(Stage stage) => stage.Root.Get<UiRoot>() ?? stage.Root.Add(new UiRoot());

    /// <summary>Brings all sizes and places up to date. Runs by itself at the end of each step.</summary>
    public void LayOut()
    {
        for (var i = 0; i < canvases.Count; i++)
        {
            var canvas = canvases[i];
            canvas.FitTo(viewSize);
            if (canvas.Node is RectNode { Parent: not RectNode } rect)
            {
                LayoutPass.Run(rect);
            }
        }
    }

    /// <summary>Draws the canvases of one space. The origin of the given canvas is the view's upper left corner.</summary>
    public void Draw(SKCanvas canvas, CanvasSpace space = CanvasSpace.Screen)
    {
        var toDevice = new Matrix3x2(1f, 0f, 0f, -1f, 0f, viewSize.Y) * SkiaMatrix.FromSkia(canvas.TotalMatrix);
        if (space == CanvasSpace.World)
        {
            toDevice = WorldToScreen * toDevice;
        }

        for (var i = 0; i < canvases.Count; i++)
        {
            if (SpaceOf(canvases[i]) == space)
            {
                pass.Run(canvas, canvases[i], toDevice);
            }
        }

        if (space == CanvasSpace.Screen)
        {
            pass.Cache.EndFrame();
        }
    }

    /// <summary>From the node's world to the screen.</summary>
    public Matrix3x2 ToScreen(UiCanvas canvas) => SpaceOf(canvas) == CanvasSpace.World ? WorldToScreen : Matrix3x2.Identity;

    internal void Add(UiCanvas canvas)
    {
        canvases.Add(canvas);
        Sort();
    }

    internal void Remove(UiCanvas canvas) => canvases.Remove(canvas);

    /// <summary>Stable: of equals, the one that came first lies below.</summary>
    internal void Sort()
    {
        for (var i = 1; i < canvases.Count; i++)
        {
            for (var j = i; j > 0 && canvases[j].Order < canvases[j - 1].Order; j--)
            {
                (canvases[j], canvases[j - 1]) = (canvases[j - 1], canvases[j]);
            }
        }
    }

    protected override void OnWake() => Stage.Settled += LayOut;

    protected override void OnDestroy()
    {
        Stage.Settled -= LayOut;
        pass.Cache.Clear();
    }

    /// <summary>A canvas inside another one lives where that one does.</summary>
    private static CanvasSpace SpaceOf(UiCanvas canvas)
    {
        var space = canvas.Space;
        for (var node = canvas.Node.Parent; node is not null; node = node.Parent)
        {
            space = node.Get<UiCanvas>()?.Space ?? space;
        }

        return space;
    }
}
