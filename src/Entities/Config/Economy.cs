using System.Text.Json.Serialization;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>A currency: what a new player has of it, and the object that holds what found no room.</summary>
[Config(5)]
public sealed class CurrencyConfigComponent : IComponent
{
    public int initialAmount;
    public string? richTextSprite;
    public int initialLimit;
    public string? bagId;
}

/// <summary>The tabs of the shop.</summary>
[Config(36)]
public sealed class ShopCategory : IComponent, IJsonOnDeserialized
{
    [JsonInclude]
    private string[] tags;
    public string[] title;
    public string[] image;

    /// <summary>The tags that each tab shows.</summary>
    [JsonIgnore]
    public string[][] tagList;

    void IJsonOnDeserialized.OnDeserialized() => tagList = Array.ConvertAll(tags, DataText.Split);
}

/// <summary>A product sold for money.</summary>
[Config(20)]
public sealed class IAPConfig : IComponent
{
    public string bundleId;
    public string defaultPrice;
    public string storeProductType;
    public string[]? rewardActions;

    /// <summary>Below 0 it can be bought without end.</summary>
    public int purchasableLimit = -1;
    public bool showInShop;
}

/// <summary>The experience that each level takes, and what reaching it brings.</summary>
[Config(32)]
public sealed class PlayerLevelConfig : IComponent
{
    public int[] index;
    public int[] requiredXP;
    public int[] upgradePoint;
}

/// <summary>One tier of the daily reward track.</summary>
[Config(6)]
public sealed class DailyLevelGoalConfigComponent : IComponent
{
    public int goal;
    public int skipCost;
    public Dictionary<string, int>? vipRewardActions;
    public Dictionary<string, int>? freeRewardActions;
}

/// <summary>A reminder sent after the player has left, so many days, hours, minutes and seconds later.</summary>
[Config(25)]
public sealed class LocalNotificationConfig : IComponent
{
    public string title;
    public string text;
    public int[] delay;
}
