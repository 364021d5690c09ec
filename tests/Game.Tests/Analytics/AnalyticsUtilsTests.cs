/*
 * Checks the names, order and values of the events that AnalyticsUtils sends. The constructor
 * clears old state, then sets up the contexts, the services with a recording collector, and a few
 * configs. Tests fill the shared contexts with the entities an event draws on, send it, and read
 * the collector's Events. The daily goal helper is checked beside the event because both show the
 * same progress.
 */
using Quorvel.Engine.Storage;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Analytics;

public sealed class AnalyticsUtilsTests : IDisposable
{
    private readonly RecordingAdapter collector = new();

    public AnalyticsUtilsTests()
    {
        // Begins with the cleanup that also ends a test, because contexts, services and configs
        // are reached through statics and may still hold an earlier game.
        Dispose();
        ContextInitializer.Initialize();
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = new PersistencyService(new DevicePrefsAdapter(new StoredSettings())),
            [typeof(IAnalyticsService)] = new AnalyticsService([collector]),
        });
        ConfigManager.LoadJSON("""
            {
                "leaf": {
                    "Info": { "name": "Leaf" },
                    "ObjectChain": { "id": "plants", "level": 2 },
                    "ObjectConfig": { "level": 2 },
                    "MergeConfig": { "next": "bush", "xp": 10 }
                },
                "first": { "DailyLevelGoalConfig": { "goal": 3 } },
                "second": { "DailyLevelGoalConfig": { "goal": 5 } }
            }
            """);
    }

    public void Dispose() => LastGame.Forget();

    /// <summary>
    /// The others do not include the leaf itself, so 2 others make a count of 3. The experience
    /// fits 10 for each full three: 3 and 5 leaves earn 10, and 6 earn 20.
    /// </summary>
    [Theory]
    [InlineData(2, "3", "10")]
    [InlineData(4, "5", "10")]
    [InlineData(5, "6", "20")]
    public void A_merge_tells_what_was_merged_and_what_it_earned(int others, string count, string xp)
    {
        var leaf = Contexts.sharedInstance.game.CreateEntity();
        leaf.AddId("leaf");
        leaf.AddProcessMerge(default, [.. Enumerable.Repeat(leaf, others)], [], 0f);

        AnalyticsUtils.SendMergeEvent(leaf);

        var data = collector.Events["merge"];
        // Keys are compared in order and letter by letter, including the space at the end of the
        // last one.
        Assert.Equal(["chain_id", "item_name", "item_id", "item_level", "count", "stamina_total", "stamina_left", "xp_gained "], data.Keys);
        Assert.Equal(["plants", "Leaf", "leaf", "2", count, "0", "0", xp], data.Values);
    }

    /// <summary>
    /// The goals 3 and 5 are used up one after the other. Seven wins fill the first and leave 7 - 3
    /// = 4 for the second; at 3 + 5 = 8 no tier is left, so the current one is null and the
    /// progress 0.
    /// </summary>
    [Theory]
    [InlineData(2, "first", 2)]
    [InlineData(3, "second", 0)]
    [InlineData(7, "second", 4)]
    [InlineData(8, null, 0)]
    public void Todays_wins_count_for_one_tier_after_the_other(int wins, string? current, int progress)
    {
        var player = Contexts.sharedInstance.player.CreateEntity();
        player.isPlayerData = true;
        player.AddDailyLevelGoals(wins, [], []);

        Assert.Equal((current, progress), (DailyLevelGoalHelper.GetCurrentTier(), DailyLevelGoalHelper.GetCurrentTierProgress()));
        Assert.Equal(wins >= 8, DailyLevelGoalHelper.IsGoalReached("second"));

        AnalyticsUtils.SendDailyLevelGoalsEvent("second", "time_out", isVIP: true);
        var data = collector.Events["daily_level_goals"];
        Assert.Equal(["second", "2", "time_out", "vip", "0", progress.ToString(), "5", "{}"], data.Values);
    }

    [Fact]
    public void Leaving_the_camp_tells_of_the_harvests_first()
    {
        Contexts.sharedInstance.game.SetCampSession(new CampSessionComponent.Data
        {
            mergeCount = 4,
            coinEarned = 0.5,
            harvestedByUser = new() { ["leaf"] = 2 },
            harvestedAuto = [],
        });

        AnalyticsUtils.SendEndGameEvent("camp");
        AnalyticsUtils.SendLoadEvent("load_game_data", 2.7499f);

        // The collector keeps the order of sending, so this proves that the harvests go out before
        // the end of the game.
        Assert.Equal(["harvest_info", "endgame", "load"], collector.Events.Keys);
        Assert.Equal("""{"leaf":2}""", collector.Events["harvest_info"]["user"]);
        var data = collector.Events["endgame"];
        // The camp goes by the level name Level_Home, and a value it does not have is sent as an
        // empty text, not left out.
        Assert.Equal(("Level_Home", "4", "0.5", ""), (data["level"], data["merge_count"], data["coin_earned"], data["enemies_killed"]));
        // Seconds become whole milliseconds by cutting: 2749.9 gives 2749, where rounding would
        // give 2750.
        Assert.Equal("2749", collector.Events["load"]["timeDelta"]);
    }

    private sealed class RecordingAdapter : AbstractAnalyticsAdapter
    {
        public OrderedDictionary<string, IReadOnlyDictionary<string, string>> Events { get; } = [];

        public override void Start() => isReady = true;
        public override string GetImplementationId() => "Recording";
        /// <summary>
        /// Sending a name again replaces its data but keeps its first place in the order.
        /// </summary>
        public override void TrackEvent(string eventName, IReadOnlyDictionary<string, string>? data) => Events[eventName] = data!;
        /// <summary>
        /// Calls that no test here expects throw, so that they do not pass unnoticed.
        /// </summary>
        public override void TrackRevenue(int amount, IReadOnlyDictionary<string, string>? parameters) => throw new NotSupportedException();
        public override object? CreateServerRevenueEvent(int amount, IReadOnlyDictionary<string, string>? parameters) => null;
        public override void AddConfigFromContext(string key, Func<string> value) => throw new NotSupportedException();
        public override void RemoveConfigFromContext(string key) => throw new NotSupportedException();
        public override void DestroyAnalyticsData() => throw new NotSupportedException();
        public override void Enable(bool isEnabled) => throw new NotSupportedException();
    }
}
