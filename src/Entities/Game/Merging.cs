using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Would merge with the dragged object if it were let go here.</summary>
[Game(166, Added = 219, Removed = 220)]
public sealed class PossibleMergeComponent : IComponent
{
    public GameEntity targetEntity;
}

/// <summary>Would change places with the dragged object.</summary>
[Game(167, Added = 221, Removed = 222)]
public sealed class PossibleSwapComponent : IComponent;

/// <summary>Would take in the dragged object.</summary>
[Game(164, Added = 217, Removed = 218)]
public sealed class PossibleFeedComponent : IComponent
{
    public GameEntity feedEntity;
}

/// <summary>Merge this object with these others.</summary>
[Game(138)]
public sealed class InitiateMergeCmd : IComponent
{
    public List<GameEntity> others;
}

/// <summary>A merge under way: objects draw together until the time is up.</summary>
[Game(171)]
public sealed class ProcessMergeComponent : IComponent
{
    public Vector3 mergePosition;
    public List<GameEntity> removedObjects;
    public List<string> createdObjects;
    public float duration;
}

/// <summary>The objects have met; make what comes of them.</summary>
[Game(80)]
public sealed class CompleteMergeComponent : IComponent;

/// <summary>Used up by a merge.</summary>
[Game(149)]
public sealed class MergedComponent : IComponent;

/// <summary>Came out of a merge, the last of this many in a row.</summary>
[Game(150)]
public sealed class MergeResultComponent : IComponent
{
    public int chain;
}

/// <summary>Look whether this object merges on by itself.</summary>
[Game(75)]
public sealed class CheckChainMergeCmdComponent : IComponent;
