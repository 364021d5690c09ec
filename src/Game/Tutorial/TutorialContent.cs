/*
 * Loads the texts of the tutorial groups and makes graphs and step views from them. Read is lazy:
 * a text is loaded and parsed only when the loop in Compile asks for it, so its faults come out of
 * Compile, after AddNodes. One faulty group stops the whole load, and no list is returned.
 */
using Quorvel.Engine.Storage;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>All that the tutorial teaches, read from "assets/tutorial".</summary>
public static class TutorialContent
{
    public const string Folder = "Tutorial/";

    /// <summary>A group without a file is not taught, and counts as if it had been.</summary>
    public static IEnumerable<TutorialSource> Read(TextAssets assets) =>
        from id in TutorialStepID.Group.All
        let text = assets.Load(Folder + id)
        where text is not null
        select TutorialSourceReader.Read(id, text);

    public static TutorialGraphs Load() => Compile(Read(TextAssets.Shipped));

    /// <summary>Makes the graphs, and the views of their steps.</summary>
    public static TutorialGraphs Compile(IEnumerable<TutorialSource> sources)
    {
        // The game's node types are made known before the first group, because TutorialCompiler
        // asks TutorialGraphReader for the name of each node's type.
        AddNodes();
        var list = new TutorialGraphs();
        foreach (var source in sources)
        {
            // A group that is off is compiled all the same and only marked as not active, so its
            // faults still show.
            list.graphs.Add(new TutorialGraphs.Data(!source.IsOff, source.Id, TutorialCompiler.Compile(source)));
            TutorialStepViews.Register(source);
        }

        return list;
    }

    private static void AddNodes() => TutorialGraphReader.Add(
        typeof(OnApplicationStartedTriggerTutorialNode),
        typeof(OnDailyQuestClaimedTriggerTutorialNode),
        typeof(OnDailyQuestCompletedTriggerTutorialNode),
        typeof(OnDiscoveryTriggerTutorialNode),
        typeof(OnDroneUpgradedTriggerTutorialNode),
        typeof(OnEnemyKilledTriggerTutorialNode),
        typeof(OnGameStateChangedTriggerTutorialNode),
        typeof(OnLevelStartedTriggerTutorialNode),
        typeof(OnLevelUpTriggerTutorialNode),
        typeof(OnObjectDoubleTappedTriggerTutorialNode),
        typeof(OnObjectPurchasedTriggerTutorialNode),
        typeof(OnPlayerMovementStartedTriggerTutorialNode),
        typeof(OnPopupClosedTriggerTutorialNode),
        typeof(OnPopupOpenedTriggerTutorialNode),
        typeof(OnTileHealedTriggerTutorialNode),
        typeof(HasCurrencyConditionTutorialNode),
        typeof(HasEnemyInLevelConditionTutorialNode),
        typeof(HasObjectConditionTutorialNode),
        typeof(HasQuestToClaimConditionTutorialNode),
        typeof(IsTutorialGroupCompletedConditionTutorialNode));
}
