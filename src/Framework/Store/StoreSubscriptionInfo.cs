/*
 * Carries a store's report on one subscription as an immutable value whose states have three
 * answers, so that "no" and "not known" stay apart.
 */
namespace Quorvel.Framework.Store;

public enum SubscriptionInfoState
{
    /// <summary>
    /// True is the zero value here, so a number cast from a usual boolean, where 1 is true, would
    /// read the wrong way round.
    /// </summary>
    True = 0,
    False = 1,
    Unsupported = 2,
}

/// <summary>What the store says of a subscription; everything is "unsupported" until it says something.</summary>
public readonly record struct StoreSubscriptionInfo(string ProductId)
{
    /// <summary>
    /// These initializers run only through the constructor that takes the product id. A default
    /// value skips them, and its states then read True.
    /// </summary>
    public SubscriptionInfoState IsSubscribed { get; init; } = SubscriptionInfoState.Unsupported;
    public SubscriptionInfoState IsExpired { get; init; } = SubscriptionInfoState.Unsupported;
    public SubscriptionInfoState IsCancelled { get; init; } = SubscriptionInfoState.Unsupported;
    public SubscriptionInfoState IsFreeTrial { get; init; } = SubscriptionInfoState.Unsupported;
    public SubscriptionInfoState IsAutoRenewing { get; init; } = SubscriptionInfoState.Unsupported;
    public SubscriptionInfoState IsIntroductoryPricePeriod { get; init; } = SubscriptionInfoState.Unsupported;
    /// <summary>
    /// Dates and spans have no mark for "unsupported": left unset, they are DateTime.MinValue and
    /// TimeSpan.Zero.
    /// </summary>
    public DateTime PurchaseDate { get; init; }
    public DateTime SubscriptionExpireDate { get; init; }
    public DateTime SubscriptionCancelDate { get; init; }
    public TimeSpan RemainedTime { get; init; }
    public string IntroductoryPrice { get; init; } = "";
    public TimeSpan IntroductoryPricePeriod { get; init; }
    public long IntroductoryPriceCycles { get; init; }
    public TimeSpan FreeTrialPeriod { get; init; }
    public TimeSpan SubscriptionPeriod { get; init; }
    public string FreeTrialPeriodString { get; init; } = "";
    public string SkuDetails { get; init; } = "";
}
