using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>How far a quest has come.</summary>
[Quest(17, Added = 21, AnyAdded = 3)]
public sealed class QuestComponent : IComponent
{
    public QuestData data;
}

/// <summary>The progress of one quest. It stays with the quest; changing it is announced by putting it back.</summary>
public sealed class QuestData
{
    public float current;
    public float goal;
    public bool isComplete;
    public bool isCollected;
}

/// <summary>Make this entity the quest that the id describes.</summary>
[Quest(5)]
public sealed class CreateQuestCmdComponent : IComponent
{
    public string id;
}

/// <summary>Pay out this quest.</summary>
[Quest(4)]
public sealed class CollectQuestComponent : IComponent;

/// <summary>One of today's quests.</summary>
[Quest(7, AnyAdded = 0, AnyRemoved = 1)]
public sealed class DailyQuestComponent : IComponent;

/// <summary>Decides whether a level is won, or lost.</summary>
[Quest(14, AnyAdded = 2)]
public sealed class LevelObjectiveQuest : IComponent
{
    public bool isWinQuest;
}
