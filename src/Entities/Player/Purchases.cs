using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>So much was just added to a currency.</summary>
[Player(12)]
public sealed class CurrencyAddedComponent : IComponent
{
    public string id;
    public double value;
}

/// <summary>How often each object of the shop was bought.</summary>
[Player(20)]
public sealed class IngamePurchasesComponent : IComponent
{
    public Dictionary<string, int> dict;
}

/// <summary>The VIP boost runs until this moment, in epoch seconds of the server.</summary>
[Player(29, AnyAdded = 4)]
public sealed class VIPBoostComponent : IComponent
{
    public long expireDate;
}

/// <summary>Counts of play and purchases.</summary>
[Player(22)]
public sealed class MetricsComponent : IComponent
{
    public Data data;

    /// <summary>The counts; the maps are shared by its copies.</summary>
    public struct Data
    {
        public int playedLevelCount;
        public int completedLevelCount;
        public Dictionary<string, int> levelAttempts;
        public Dictionary<string, IAPData> purchasedIaps;

        /// <summary>The store's latest transactions whose goods were handed out.</summary>
        public List<string> transactions;
    }

    /// <summary>All purchases of one product.</summary>
    public struct IAPData
    {
        public string gameId;
        public string bundleId;
        public int amount;
        public List<DateTime> dates;
    }
}
