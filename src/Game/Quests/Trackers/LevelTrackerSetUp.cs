/*
 * Prepares key and kill quests when their tracker component is added: keys are laid at random, and
 * a kill quest may take its goal from the number of guards. QuestSystems runs both systems before
 * the trackers and CompleteQuestSystem, so a goal corrected here is in place before it is
 * compared.
 */
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Lays the keys of a quest on free cells of the level.</summary>
public sealed class InitializeKeyTrackerQuestSystem(Contexts contexts) : ReactiveSystem<QuestEntity>(contexts.quest, QuestMatcher.KeyTracker)
{
    private const int Obstacles = 1;

    protected override void Execute(List<QuestEntity> entities)
    {
        if (contexts.game.levelGridEntity is not { } level)
        {
            ErrorReporting.RecordException("Missing entity", "Level grid entity is missing!");
            return;
        }

        foreach (var quest in entities)
        {
            LayKeys(level.grid.grid, quest);
        }
    }

    private static void LayKeys(EntityGrid grid, QuestEntity quest)
    {
        var free = FindFreeCells(grid);
        var (wanted, data) = (quest.keyTracker.totalKey, quest.quest.data);
        if (wanted > free.Count)
        {
            ErrorReporting.RecordException("No room for keys", $"'{quest.id.value}' wants {wanted} keys on {free.Count} cells");
            // Lowers the goal to what can be laid: a goal of 5 on 3 free cells becomes 3, while a
            // goal of 2 stays.
            data.goal = Math.Min(data.goal, free.Count);
            quest.ReplaceQuest(data);
        }

        for (var key = 0; key < wanted && free.Count > 0; key++)
        {
            var index = RandomSource.Shared.Int(0, free.Count);
            GameServices.Entity.CreateKey(grid.Presenter.GetWorldPosition(free[index]));
            // A used cell leaves the list, so two keys of this quest never share one.
            free.RemoveAt(index);
        }
    }

    private static List<Vector2Int> FindFreeCells(EntityGrid grid)
    {
        var free = new List<Vector2Int>();
        for (var x = 0; x < grid.Size.X; x++)
        {
            for (var y = 0; y < grid.Size.Y; y++)
            {
                // Only what the grid holds under Obstacles makes a cell taken.
                if (!grid.Get(Obstacles, new Vector2Int(x, y), out _))
                {
                    free.Add(new Vector2Int(x, y));
                }
            }
        }

        return free;
    }
}

/// <summary>A quest for all guards learns how many there are.</summary>
public sealed class InitializeKillTrackerQuestSystem(Contexts contexts) : ReactiveSystem<QuestEntity>(contexts.quest, QuestMatcher.KillTracker)
{
    private const float AllGuards = -1;

    private readonly Group<GameEntity> guards = contexts.game.GetGroup(GameMatcher.Enemy);

    protected override void Execute(QuestEntity entity)
    {
        var data = entity.quest.data;
        // Left at -1, the goal would already be met with current at 0, and CompleteQuestSystem
        // would complete the quest at once.
        if (data.goal == AllGuards)
        {
            data.goal = guards.Count;
            entity.ReplaceQuest(data);
        }
    }
}
