using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Level;

/// <summary>Plain shapes for all of a level that has no looks yet.</summary>
internal static class LevelShapes
{
    public static void Register() => Templates.AddFamily(static path => path.StartsWith("Prefabs/", StringComparison.Ordinal) ? () => Create(path) : null);

    private static SceneNode Create(string path)
    {
        var node = new SceneNode(path);
        node.Add<EntityLink>();
        node.Add(new BaseViewController());
        switch (path[(path.LastIndexOf('/') + 1)..])
        {
            case "ObstacleBase":
                node.Layer = "Obstacle";
                node.Add(new BoxCollider());
                break;
            case "PlayerBase":
                node.Layer = "Player";
                node.Add(new CircleCollider { Radius = .25f });
                break;
            case "EnemyBase":
                node.Layer = "Enemy";
                node.Add(new CircleCollider { Radius = .3f });
                node.Add<EnginePhysicsBody>();
                break;
            case "DeadEnemyBase":
                node.Layer = "DeadEnemy";
                node.Add(new CircleCollider { Radius = .3f });
                break;
        }

        return node;
    }
}
