using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Today's won levels, and which tiers of the reward track were claimed.</summary>
[Player(13, Added = 7)]
public sealed class DailyLevelGoalsComponent : IComponent
{
    public int wins;
    public Dictionary<string, bool> isVIPRewardClaimed;
    public Dictionary<string, bool> isFreeRewardClaimed;
}

/// <summary>Claim this tier's reward from the free track or the VIP one.</summary>
[Player(11)]
public sealed class ClaimDailyLevelGoalCmd : IComponent
{
    public string tierId;
    public bool isVIPClaim;
}

/// <summary>Pay to skip this tier.</summary>
[Player(26)]
public sealed class SkipDailyLevelGoalCmd : IComponent
{
    public string tierId;
}

/// <summary>Seconds until there are new daily quests.</summary>
[Player(14, Added = 8)]
public sealed class DailyQuestsComponent : IComponent
{
    public float remainingTime;
}
