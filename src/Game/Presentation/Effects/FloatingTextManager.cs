using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// Shows short texts that rise and fade, over or under all other interface. Without interface there is nothing to show
/// them on.
/// </summary>
public sealed class FloatingTextManager
{
    private const int MostTexts = 50;
    private const int OverInterface = 1000;
    private const int UnderInterface = -1;

    /// <summary>What a slow reader needs.</summary>
    private const float SecondsPerLetter = .08f;

    /// <summary>Of two messages, in units of the canvas. Nearer ones would cover each other.</summary>
    private static readonly Vector2 room = new(500f, 160f);

    private RectNode? uiLayer;
    private RectNode? worldLayer;
    private RectNode? message;
    private int activeFloatingTexts;

    public static FloatingTextManager Instance { get; set; } = new();

    /// <summary>Lets a text rise from a place in the world, under the interface.</summary>
    /// <param name="place">Where it begins.</param>
    /// <param name="text">What it says.</param>
    /// <param name="color">That of hints, if none is given.</param>
    /// <param name="duration">Seconds until it has faded.</param>
    public static void ShowAt(Vector2 place, string text, Color? color = null, float duration = 1f) => Instance.Create(new FloatingTextData
    {
        text = text,
        worldPosition = place,
        duration = duration,
        layer = FloatingTextData.Layer.World,
        color = color ?? Constants.UI.FLOATING_TEXT_COLOR,
    });

    public void Create(FloatingTextData data)
    {
        if (FindLayer(data.layer) is not { } layer || activeFloatingTexts > MostTexts)
        {
            return;
        }

        var node = (RectNode)SceneObjectPool.Instance.GetObject(data.resource);
        node.Parent = layer;
        node.Active = true;
        var screenPoint = data.worldPosition is { } world ? Stage.Current.Camera?.WorldToScreen(world) : data.screenPosition;
        layer.TryToFraction(screenPoint ?? Vector2.Zero, out var fraction);
        node.AnchoredPosition = (fraction - new Vector2(.5f)) * layer.Size;

        var isMessage = data.text?.Contains(' ') == true;
        data.duration = isMessage ? MathF.Max(data.duration, SecondsPerLetter * data.text!.Length) : data.duration;
        activeFloatingTexts++;
        node.Get<BaseFloatingText>()!.Set(data, () => End(node));
        if (isMessage)
        {
            TakePlaceOfOther(node);
        }
    }

    /// <summary>A new message says what is true now.</summary>
    private void TakePlaceOfOther(RectNode node)
    {
        if (message?.Parent == node.Parent && Vector2.Abs(message!.AnchoredPosition - node.AnchoredPosition) is var way && way.X < room.X && way.Y < room.Y)
        {
            End(message);
        }

        message = node;
    }

    private void End(RectNode node)
    {
        message = message == node ? null : message;
        activeFloatingTexts--;
        SceneObjectPool.Instance.PoolObject(node);
    }

    private RectNode? FindLayer(FloatingTextData.Layer layer)
    {
        if (UIManager.Instance is not { } ui)
        {
            return null;
        }

        if (uiLayer is null or { IsDestroyed: true })
        {
            var root = ui.Node.AddRect("_FloatingTextManager").Fill();
            uiLayer = AddLayer(root, "UILayer", OverInterface);
            worldLayer = AddLayer(root, "WorldLayer", UnderInterface);
            (message, activeFloatingTexts) = (null, 0);
        }

        return layer == FloatingTextData.Layer.UI ? uiLayer : worldLayer;
    }

    private static RectNode AddLayer(RectNode root, string name, int order)
    {
        var layer = root.AddRect(name).Fill();
        layer.Add(new UiCanvas(order: order));
        return layer;
    }

    /// <summary>One text, at a point of the world or of the screen.</summary>
    public sealed class FloatingTextData
    {
        public string resource = "FloatingTexts/GenericFloatingText";
        public string? text;
        public Vector2? screenPosition;
        public Vector2? worldPosition;

        /// <summary>Below 0 the template's own.</summary>
        public float size = 40;
        public Color? color = Color.White;
        public float duration = .6f;
        public Layer layer = Layer.UI;

        public enum Layer
        {
            World = 0,
            UI = 1,
        }
    }
}
