using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>An image that shows something of what the caller tells about it.</summary>
public interface IFloatingImageView
{
    void Init(object? metadata);
}

/// <summary>
/// Flies pictures of what was earned to its counter, and tells the counter when one arrives. The parts of the interface
/// name themselves as targets. What has no target or picture arrives at once.
/// </summary>
public sealed class FloatingImageManager
{
    /// <summary>Canvas units a second.</summary>
    private const float Speed = 900f;

    /// <summary>How far the ways of several images spread.</summary>
    private const float Spread = 300f;

    private readonly Dictionary<string, RectNode> targets = [];
    private readonly Dictionary<string, List<Action>> targetListeners = [];
    private FloatingImageLayer? layer;

    public static FloatingImageManager Instance { get; set; } = new();

    /// <summary>Images for this id fly to the rectangle from now on.</summary>
    public void SetTarget(string id, RectNode target) => targets[id] = target;

    /// <summary>One picture for each started unit of the amount, from a point of the screen.</summary>
    public void Fly(string id, string target, Vector2 start, float amount, bool scaleDown, object? metadata = null)
    {
        if (UIManager.Instance is not { } ui)
        {
            return;
        }

        if (layer is null or { IsDestroyed: true })
        {
            layer = ui.Node.AddRect("FloatingImages").Fill().Add(new FloatingImageLayer());
        }

        var sprite = SpriteOf(id);
        var isKnown = targets.TryGetValue(target, out var rect) && !rect.IsDestroyed;
        if (sprite is null || !isKnown)
        {
            EngineLog.Warning($"Nothing flies: there is no {(isKnown ? $"picture '{id}'" : $"target '{target}'")}");
        }

        for (var k = 0; k < amount; k++)
        {
            if (sprite is null || !isKnown)
            {
                TriggerListeners(target);
            }
            else
            {
                layer.Start(sprite, start, rect!, Spread, Speed, scaleDown, metadata, () => TriggerListeners(target));
            }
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

    /// <summary>Currencies look like their icons, finds of levels as they lay there.</summary>
    private static Sprite? SpriteOf(string id)
    {
        var name = id == "upoint" ? Constants.Currencies.UPGRADE_POINT : id;
        return Pictures.Has("Icons@" + name) ? Pictures.Get("Icons@" + name)
            : Pictures.Has("Level@" + name) ? Pictures.Get("Level@" + name)
            : null;
    }
}
