using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>What the entity adds to the player's power.</summary>
[Game(168, Added = 46), Config(33, Added = 2), Player(25, Added = 31)]
public sealed class PowerComponent : IComponent
{
    public int point;
}

/// <summary>Room for this much more of a currency.</summary>
[Game(186), Config(37)]
public sealed class StorageComponent : IComponent
{
    public string currency;
    public double amount;
}

/// <summary>Currency that found no room in the wallet.</summary>
[Game(82)]
public sealed class CurrencyBagComponent : IComponent
{
    public string id;
    public double amount;
}

/// <summary>The numbers on the badges of the main screen.</summary>
[Game(137), Unique]
public sealed class InGameNotificationComponent : IComponent
{
    public Dictionary<string, int> notifications;
}

/// <summary>What the last level brought, handed out on arrival in the camp.</summary>
[Game(70), Unique]
public sealed class CampRewardsComponent : IComponent
{
    public string? reward;
    public Dictionary<string, int> dropItems;
}

/// <summary>Finds from a level, handed out when this object is opened.</summary>
[Game(78)]
public sealed class CollectedDropsComponent : IComponent
{
    public Dictionary<string, int> drops;
}

/// <summary>What happened during this visit to the camp.</summary>
[Game(71), Unique]
public sealed class CampSessionComponent : IComponent
{
    public Data data;

    /// <summary>The counts of one visit; counted up in place.</summary>
    public struct Data
    {
        public int mergeCount;
        public int movesCount;
        public double coinEarned;
        public double gemEarned;
        public int healWithMerge;
        public int healWithOrb;
        public Dictionary<string, int> harvestedByUser;
        public Dictionary<string, int> harvestedAuto;
        public float startTime;
    }
}
