using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Makes products and stores them until they are collected.</summary>
[Game(114, Added = 49)]
public sealed class GeneratorComponent : IComponent
{
    /// <summary>What is still to be fed, by object id; null when nothing is needed.</summary>
    public Dictionary<string, int>? requirements;

    /// <summary>One seed per product in store.</summary>
    public List<int> actionStorage;
    public float remainingTime;
    public int lastSeed;
}

/// <summary>A production under way.</summary>
[Game(113, Added = 47, Removed = 48)]
public sealed class GeneratingComponent : IComponent
{
    public float duration;
    public float generateTime;
}

/// <summary>The objects on the board that could be fed to this generator, by id.</summary>
[Game(115, Added = 50)]
public sealed class GeneratorRequirementProgressionComponent : IComponent
{
    public Dictionary<string, List<GameEntity>> currentAmounts;
}

/// <summary>Feed this generator from the board.</summary>
[Game(107)]
public sealed class FillGeneratorComponent : IComponent;

/// <summary>Finish this production at once, for a price.</summary>
[Game(108)]
public sealed class FinishGeneratorComponent : IComponent;

/// <summary>Hand out the stored products.</summary>
[Game(79)]
public sealed class CollectGeneratorComponent : IComponent;
