namespace Quorvel.Shadeforge;

/// <summary>
/// What a newcomer does for each of the first quests, best first. Where nothing of that can be done, what always leads on:
/// merging, and another outpost.
/// </summary>
public static class QuestMoves
{
    private static readonly TutorialGesture claim = new("tap claim_button");

    private static readonly Dictionary<string, TutorialGesture[]> ways = new()
    {
        ["first_1"] = Read("double tap tag Chest"),
        ["first_2"] = Read("merge chain Lamp trees"),
        ["first_3"] = Read("double tap chain Life orbs"),
        ["first_4"] = Read("double tap bush", "double tap chain Lamp trees", "merge tag Egg"),
        ["first_5"] = Read("tap chain Coins", "tap chain Juice", "tap fruit_3", "double tap tag Chest", "tap press", "drag fruit_2 press"),
        ["first_6"] = Read("double tap tag Chest", "tap press", "drag fruit_2 press", "merge fruit_1", "double tap bush"),
    };

    private static readonly TutorialGesture[] always = Read(
        "double tap tag Chest", "merge tag Egg", "merge chain Lamp trees", "double tap chain Life orbs", "merge", "tap play_button");

    /// <summary>The first move that can be made and seen now.</summary>
    public static TutorialGesture? Find()
    {
        if (IsPossible(claim))
        {
            return claim;
        }

        foreach (var quest in Contexts.sharedInstance.quest.GetGroup(QuestMatcher.DailyQuest))
        {
            if (quest.hasId && ways.TryGetValue(quest.id.value, out var moves) && Array.Find(moves, IsPossible) is { } move)
            {
                return move;
            }
        }

        return Array.Find(always, IsPossible);
    }

    private static bool IsPossible(TutorialGesture move) => move.FindTarget() && move.IsSeen;

    private static TutorialGesture[] Read(params string[] texts) => Array.ConvertAll(texts, static text => new TutorialGesture(text));
}
