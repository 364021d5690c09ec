using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Plays visual effects, each under a number by which it can be stopped.</summary>
public sealed class VFXService
{
    /// <summary>The duration of an effect that goes on until it is stopped.</summary>
    internal const float Looped = -2f;

    private readonly Dictionary<int, VFXData> vfxs = [];
    private SceneNode? effects;
    private int counter;

    /// <summary>Returns the number of this play, or -1 when the template is no effect.</summary>
    public int Play(string path, Vector2 position, Action? onComplete = null, GameEntity? follow = null, Vector2? scale = null) =>
        Play(SceneObjectPool.Instance.GetObject(path), position, onComplete, follow, scale);

    public int Play(Template template, Vector2 position, Action? onComplete = null, GameEntity? follow = null, Vector2? scale = null) =>
        Play(SceneObjectPool.Instance.GetObject(template), position, onComplete, follow, scale);

    /// <summary>Ends an effect early, without its completion. A number that plays no more is ignored.</summary>
    public void Stop(int id)
    {
        if (!vfxs.Remove(id, out var vfx))
        {
            return;
        }

        SceneObjectPool.Instance.PoolObject(vfx.Go);
        if (vfx.TimeEntity is { isEnabled: true, hasVFX: true })
        {
            vfx.TimeEntity.vFX.isForceStopped = true;
        }
    }

    private int Play(SceneNode go, Vector2 position, Action? onComplete, GameEntity? follow, Vector2? scale)
    {
        if (go.Get<VFXView>() is not { } view)
        {
            ErrorReporting.RecordException("Invalid vfx asset", $"Cannot get VFXView from '{go.Name}'");
            SceneObjectPool.Instance.PoolObject(go);
            return -1;
        }

        var id = counter++;
        var entity = Contexts.sharedInstance.game.CreateEntity();
        entity.AddVFX(id, follow, view.IsLooped ? Looped : view.Duration, 0f, false, onComplete, go);
        if (effects is null or { IsDestroyed: true })
        {
            effects = Stage.Current.Add("Effects");
        }

        go.Parent = effects;
        go.Position = new Vector3(position, 0f);
        go.Scale = scale ?? Vector2.One;
        go.Active = true;
        vfxs[id] = new VFXData(go, entity);
        return id;
    }

    private sealed record VFXData(SceneNode Go, GameEntity TimeEntity);
}
