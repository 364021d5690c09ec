using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Keeps one living copy of each thing that the interface shows, far from the world, for as long as anybody shows it.</summary>
public sealed class LiveCopies : SceneComponent
{
    private const string Name = "_previews";

    private static readonly Vector3 place = new(200f, 200f, 0f);

    private readonly Dictionary<string, (SceneNode Node, int Count)> cache = [];

    public static LiveCopies On(Stage stage) => (stage.Root.Find(Name) ?? stage.Add(Name)) is var node && node.Get<LiveCopies>() is { } known
        ? known
        : node.Add(new LiveCopies());

    /// <summary>Null, with a report, for what the camp cannot show. Give it back with <see cref="Release"/>.</summary>
    public SceneNode? Take(string id)
    {
        if (cache.TryGetValue(id, out var known))
        {
            cache[id] = known with { Count = known.Count + 1 };
            return known.Node;
        }

        if (ConfigManager.GetConfigEntity(id) is not { hasPrefab: true } config || Templates.Find(config.prefab.name) is null)
        {
            ErrorReporting.RecordException("Request error", $"'{id}' object doesn't have prefab!");
            return null;
        }

        var node = SceneObjectPool.Instance.GetObject(config.prefab.name);
        (node.Parent, node.Position, node.Active) = (Node, place, true);
        if (node.Find(CampObjectLife.Beam) is { } beam)
        {
            // It would reach over the rows of a list.
            beam.Active = false;
        }

        cache.Add(id, (node, 1));
        return node;
    }

    public void Release(string id)
    {
        var (node, count) = cache[id];
        if (count > 1)
        {
            cache[id] = (node, count - 1);
            return;
        }

        cache.Remove(id);
        SceneObjectPool.Instance.PoolObject(node);
    }
}
