namespace Quorvel.Shadeforge;

/// <summary>
/// What a newcomer does for each of the first quests, best first. Where nothing of that can be done, what always leads on:
/// merging, and another outpost.
/// </summary>
public static class QuestMoves
{
    private static readonly TutorialGesture claim = new("tap claim_button");
    private static readonly TutorialGesture shop = new("tap shop_button");

    private const string MolesWork = "first_4";

    private static readonly Dictionary<string, TutorialGesture[]> ways = new()
    {
        ["first_1"] = Read("double tap tag Chest"),
        ["first_2"] = Read("merge chain Lamp trees"),
        ["first_3"] = Read("double tap chain Life orbs"),
        [MolesWork] = Read("double tap bush", "double tap chain Lamp trees", "merge tag Egg"),
        ["first_5"] = Read("tap chain Coins", "tap chain Juice", "tap fruit_3", "double tap tag Chest", "tap press"),
        ["first_6"] = Read("double tap tag Chest", "tap press", "merge fruit_1", "double tap bush"),
    };

    private static readonly TutorialGesture[] always = Read(
        "double tap tag Chest", "merge tag Egg", "merge chain Lamp trees", "double tap chain Life orbs", "merge", "tap play_button");

    /// <summary>The best move that can be made now. For a quest it may be out of sight: the hand turns the view.</summary>
    public static TutorialGesture? Find()
    {
        if (claim.FindTarget())
        {
            return claim;
        }

        return FindForQuest() ?? Array.Find(always, static move => move.FindTarget() && move.IsSeen);
    }

    private static TutorialGesture? FindForQuest()
    {
        foreach (var quest in Contexts.sharedInstance.quest.GetGroup(QuestMatcher.DailyQuest))
        {
            if (quest.hasId && ways.TryGetValue(quest.id.value, out var moves) && Array.Find(moves, static move => move.FindTarget()) is { } move)
            {
                return move;
            }

            // Who has sold the first eggs finds another one there.
            if (quest.id.value == MolesWork && Contexts.sharedInstance.game.GetGroup(GameMatcher.Harvester).Count == 0 && shop.FindTarget())
            {
                return shop;
            }
        }

        return null;
    }

    private static TutorialGesture[] Read(params string[] texts) => Array.ConvertAll(texts, static text => new TutorialGesture(text));
}
