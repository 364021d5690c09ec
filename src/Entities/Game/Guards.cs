using System.Numerics;
using System.Text.Json.Serialization;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>A guard, with what it saw at its last look.</summary>
[Game(101, AnyRemoved = 10)]
public sealed class EnemyComponent : IComponent
{
    /// <summary>Null before the first look.</summary>
    public List<Vector2Int>? lastFilledNodes;
    public Vector2Int position;
    public float rotation;
    public string prefab;
}

/// <summary>The cone in which a guard sees.</summary>
[Game(106)]
public sealed class FieldOfViewComponent : IComponent
{
    public float minRadius;
    public float radius;
    public float angle;
}

/// <summary>Where the guard noticed something.</summary>
[Game(177, Added = 228, Removed = 229)]
public sealed class SeekTargetComponent : IComponent
{
    public Vector3 targetPosition;
}

/// <summary>The moment of surprise before a guard moves.</summary>
[Game(196, Added = 240, Removed = 241)]
public sealed class WarningComponent : IComponent
{
    public float duration;
}

/// <summary>A kind of guard. What it can do is a switch in the data, and a mark among those below.</summary>
[Config(11)]
public sealed class EnemyConfig : IComponent
{
    public bool hasRadio;
    public bool hasShield;
    public bool isHealer;
    public string prefab;
    public float speed;

    /// <summary>The marks by which systems know what such a guard can do.</summary>
    [JsonIgnore]
    public IEnumerable<int> Marks
    {
        get
        {
            (bool Has, int Mark)[] abilities =
                [(hasRadio, GameComponentsLookup.Radio), (hasShield, GameComponentsLookup.Shield), (isHealer, GameComponentsLookup.Healer)];
            return abilities.Where(ability => ability.Has).Select(ability => ability.Mark);
        }
    }
}

/// <summary>Alerts all other guards.</summary>
[Game(175)]
public sealed class RadioComponent : IComponent;

/// <summary>Cannot be hit from the front.</summary>
[Game(179)]
public sealed class ShieldComponent : IComponent;

/// <summary>Brings fallen guards back.</summary>
[Game(128)]
public sealed class HealerComponent : IComponent;

/// <summary>How fast, how well and how hard a guard shoots.</summary>
[Game(181)]
public sealed class ShooterComponent : IComponent
{
    public float rate;
    public float accuracy;
    public float damage;
    public float projectileSpeed;
    public float timer;
}

/// <summary>Fired in this frame.</summary>
[Game(180, Added = 232)]
public sealed class ShootComponent : IComponent;

/// <summary>A shot in flight.</summary>
[Game(172)]
public sealed class ProjectileComponent : IComponent
{
    public Vector2 direction;
    public float damage;
    public float speed;
    public float lifetime;
}

/// <summary>Has just lost its last health.</summary>
[Game(140)]
public sealed class KilledComponent : IComponent;

/// <summary>Was brought back, and has nothing more to drop.</summary>
[Game(176)]
public sealed class RevivedEnemyComponent : IComponent;

/// <summary>What is left of a guard.</summary>
[Game(84)]
public sealed class DeadEnemyComponent : IComponent
{
    public string enemyId;
    public string prefab;
}

/// <summary>Points from the edge of the screen to this guard.</summary>
[Game(136)]
public sealed class IndicatorComponent : IComponent
{
    public GameEntity enemy;
}

/// <summary>The pointer that shows where this guard is.</summary>
[Game(135)]
public sealed class IndicatedComponent : IComponent
{
    public GameEntity indicator;
}
