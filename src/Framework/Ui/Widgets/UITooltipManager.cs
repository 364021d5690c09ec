/*
 * Keeps tooltip copies in one pool per resource path and tracks the one on show. Show first
 * returns the current tooltip to its pool, then takes or creates one for the new data and lets its
 * UITooltip place itself. A press clears the current tooltip, from OnWake until OnDestroy.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>Shows one tooltip at a time. Any press takes it away.</summary>
public sealed class UITooltipManager(RectNode mainCanvas) : SceneComponent
{
    /// <summary>
    /// The manager that woke last. Instance gives null once that one is destroyed, though the field
    /// still holds it.
    /// </summary>
    private static UITooltipManager? instance;

    private readonly Dictionary<string, List<SceneNode>> pool = [];
    private string? currentTooltipResource;
    private SceneNode? currentTooltip;

    public static UITooltipManager? Instance => instance is { IsDestroyed: false } ? instance : null;

    /// <summary>
    /// The old tooltip is gone even if the new one then fails with an exception.
    /// </summary>
    public void Show(TooltipData data)
    {
        ClearCurrentTooltip();
        var tooltip = GetObject(data.resource);
        (currentTooltip, currentTooltipResource) = (tooltip, data.resource);
        (tooltip.Get<UITooltip>() ?? throw new InvalidOperationException($"'{data.resource}' is no tooltip")).Show(mainCanvas, data);
    }

    public void ClearCurrentTooltip()
    {
        if (currentTooltip is { } tooltip)
        {
            // Forgotten before it is returned, so a second clear does nothing and the same node
            // cannot enter the pool twice this way.
            currentTooltip = null;
            ReturnObject(currentTooltipResource!, tooltip);
        }
    }

    /// <summary>An inactive copy.</summary>
    /// <exception cref="FileNotFoundException">No template has this path.</exception>
    public SceneNode GetObject(string resource)
    {
        // An empty pool falls through to making a new copy below this node.
        if (PoolOf(resource) is { Count: > 0 } free)
        {
            var used = free[0];
            free.RemoveAt(0);
            return used;
        }

        var template = Templates.Find(resource) ?? throw new FileNotFoundException($"There is no tooltip '{resource}'", resource);
        var copy = template.Create();
        copy.Active = false;
        copy.SetParent(Node, keepWorldPlacement: true);
        copy.Scale = Vector2.One;
        return copy;
    }

    /// <summary>
    /// The resource must be the one the tooltip was taken for, as the pool hands it out again under
    /// that path.
    /// </summary>
    public void ReturnObject(string resource, SceneNode tooltip)
    {
        tooltip.Active = false;
        PoolOf(resource).Add(tooltip);
    }

    protected override void OnWake()
    {
        instance = this;
        UiRoot.Of(Stage).Input.Pressed += OnPressed;
    }

    protected override void OnDestroy() => UiRoot.Of(Stage).Input.Pressed -= OnPressed;

    private void OnPressed(Vector2 point) => ClearCurrentTooltip();

    private List<SceneNode> PoolOf(string resource)
    {
        if (!pool.TryGetValue(resource, out var free))
        {
            pool.Add(resource, free = []);
        }

        return free;
    }
}
