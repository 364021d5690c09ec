/*
 * Names the component types that are kept for camp objects, the player and quests, and readies the
 * JSON serializer for them. The three arrays are plain lists that hold no state. Prepare walks
 * through all of them and sends an empty instance of each type to JSON and back, so a type added
 * to a list is warmed up without further work.
 */
using System.Text.Json;
using Quorvel.Engine.Json;

namespace Quorvel.Shadeforge;

/// <summary>What is kept of each kind of entity. Everything else is made anew from the game data.</summary>
internal static class SavedComponents
{
    public static readonly Type[] Objects =
    [
        typeof(ActionSequenceCounter), typeof(BubbleComponent), typeof(BubbledComponent), typeof(CarriedComponent), typeof(CarryingComponent),
        typeof(CollectedDropsComponent), typeof(CurrencyBagComponent), typeof(GeneratingComponent), typeof(GeneratorComponent),
        typeof(GridElementComponent), typeof(HarvesterComponent), typeof(HealingOrbComponent), typeof(HomeComponent), typeof(SleepingComponent),
        typeof(UniqueIdComponent), typeof(IdComponent), typeof(PositionComponent),
    ];

    public static readonly Type[] Player =
    [
        typeof(CurrencyComponent), typeof(AutoMinionsComponent), typeof(DailyLevelGoalsComponent), typeof(DailyQuestsComponent),
        typeof(DiscoveryBookComponent), typeof(DroneStatsComponent), typeof(EnergyComponent), typeof(IngamePurchasesComponent),
        typeof(LevelIndexComponent), typeof(MetricsComponent), typeof(PlayerLevelComponent), typeof(UnlockedFeaturesComponent),
        typeof(UnlockedLandsComponent), typeof(VIPBoostComponent), typeof(XpComponent),
    ];

    public static readonly Type[] Quests =
    [
        typeof(CreateQuestCmdComponent), typeof(CurrencyTrackerComponent), typeof(DailyQuestComponent), typeof(DoubleTapTrackerComponent),
        typeof(HarvestTrackerComponent), typeof(MergeTrackerComponent), typeof(ObjectObtainedTrackerComponent), typeof(QuestComponent),
        typeof(UniqueIdComponent), typeof(IdComponent),
    ];

    /// <summary>Gets the JSON library ready, for which the player would wait at the start, and again at the first save.</summary>
    public static void Prepare()
    {
        // UniqueIdComponent and IdComponent stand in both Quests and Objects and so come up twice.
        // That only repeats a little work.
        foreach (var type in Player.Concat(Quests).Concat(Objects))
        {
            // Each listed type needs a public constructor without parameters, or CreateInstance
            // throws here. The text and the object read back are dropped; what remains is the type
            // information that the serializer caches in DataJson.Options, so the warm-up only
            // helps callers that use these same options.
            var text = JsonSerializer.SerializeToUtf8Bytes(Activator.CreateInstance(type), type, DataJson.Options);
            JsonSerializer.Deserialize(text, type, DataJson.Options);
        }
    }
}
