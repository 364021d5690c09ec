using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// Flies pictures of what was earned to its counter, and tells the counter when one arrives. The parts of the interface
/// name themselves as targets. Each kind of image has a template; what has neither that nor a target arrives at once.
/// </summary>
public sealed class FloatingImageManager
{
    /// <summary>Of the templates, which are named by the ids of their images.</summary>
    public const string TemplateFolder = "FloatingImages/";

    /// <summary>Canvas units a second.</summary>
    private const float Speed = 900f;

    /// <summary>How far the ways of several images spread.</summary>
    private const float Spread = 300f;

    private readonly Dictionary<string, RectNode> targets = [];
    private readonly Dictionary<string, List<Action>> targetListeners = [];
    private FloatingImageLayer? layer;

    /// <summary>A part of an image's template that shows something of what the caller tells about it.</summary>
    public interface IFloatingImageView
    {
        void Init(object? metadata);
    }

    public static FloatingImageManager Instance { get; set; } = new();

    /// <summary>Images for this id fly to the rectangle from now on.</summary>
    public void SetTarget(string id, RectNode target) => targets[id] = target;

    /// <summary>One picture for each started unit of the amount, from a point of the screen.</summary>
    public void Fly(string id, string target, Vector2 start, float amount, bool scaleDown, object? metadata = null)
    {
        if (FindLayer() is not { } canvas)
        {
            return;
        }

        if (targets.TryGetValue(target, out var rect) && !rect.IsDestroyed)
        {
            Fly(id, start, canvas.PointAt(rect.ScreenPointAt(new Vector2(.5f))), amount, scaleDown, metadata, target);
        }
        else
        {
            ArriveAtOnce(target, amount, $"target '{target}'");
        }
    }

    /// <summary>To a point of the canvas, counted from its middle, instead of a counter.</summary>
    public void Fly(string id, Vector2 start, Vector2 end, float amount, bool scaleDown, object? metadata = null, string? reachTargetId = null)
    {
        if (FindLayer() is not { } canvas)
        {
            return;
        }

        if (Templates.Find(TemplateFolder + id) is not { } kind)
        {
            ArriveAtOnce(reachTargetId, amount, $"image '{id}'");
            return;
        }

        for (var k = 0; k < amount; k++)
        {
            canvas.Start(kind, start, end, Spread, Speed, scaleDown, metadata, () => TriggerListeners(reachTargetId));
        }
    }

    /// <summary>The same from a point of the world.</summary>
    public void FlyWorld(string id, string target, Vector2 start, float amount, bool scaleDown, object? metadata = null)
    {
        if (Stage.Current.Camera is { } camera)
        {
            Fly(id, target, camera.WorldToScreen(start), amount, scaleDown, metadata);
        }
    }

    /// <summary>From one point of the world to another.</summary>
    public void FlyWorld(string id, Vector2 start, Vector2 end, float amount, bool scaleDown, object? metadata = null, string? reachTargetId = null)
    {
        if (Stage.Current.Camera is { } camera && FindLayer() is { } canvas)
        {
            Fly(id, camera.WorldToScreen(start), canvas.PointAt(camera.WorldToScreen(end)), amount, scaleDown, metadata, reachTargetId);
        }
    }

    /// <summary>Call it when the counters go: what is on the way to them would fly on over the next place.</summary>
    public void Clear()
    {
        if (layer is { IsDestroyed: false })
        {
            layer.Clear();
        }
    }

    public void AddTargetListener(string? id, Action callback)
    {
        if (string.IsNullOrEmpty(id))
        {
            return;
        }

        if (!targetListeners.TryGetValue(id, out var listeners))
        {
            targetListeners.Add(id, listeners = []);
        }

        listeners.Add(callback);
    }

    public void RemoveTargetListener(string? id, Action callback)
    {
        if (id is not null && targetListeners.TryGetValue(id, out var listeners))
        {
            listeners.Remove(callback);
        }
    }

    public void TriggerListeners(string? id)
    {
        if (id is null || !targetListeners.TryGetValue(id, out var listeners))
        {
            return;
        }

        foreach (var callback in listeners.ToArray())
        {
            callback();
        }
    }

    /// <summary>None without an interface.</summary>
    private FloatingImageLayer? FindLayer()
    {
        if (UIManager.Instance is not { } ui)
        {
            return null;
        }

        if (layer is null or { IsDestroyed: true })
        {
            layer = UiScene.AddBelowPopups(ui, "FloatingImages").Fill().Add(new FloatingImageLayer());
        }

        return layer;
    }

    private void ArriveAtOnce(string? target, float amount, string missing)
    {
        EngineLog.Warning("Nothing flies: there is no " + missing);
        for (var k = 0; k < amount; k++)
        {
            TriggerListeners(target);
        }
    }
}
