/*
 * Runs QuestSystems alone on a bare GameWorld, so a test makes by hand the entities that a level
 * would have. Start loads a config with the wanted tracker, requests the quest and executes the
 * systems until it is ready. The test then changes entities, executes again and reads the progress
 * from the quest's data. Nothing moves between calls of Execute, so the order of changes and calls
 * is part of each test.
 */
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Quests;

/// <summary>Quests that decide a level, without the level around them.</summary>
public sealed class LevelQuestTests : IDisposable
{
    private readonly GameWorld world = new();
    private readonly QuestSystems systems;

    public LevelQuestTests() => systems = new QuestSystems(world.Contexts);

    private GameContext Context => world.Contexts.game;

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("DetectedTracker", "seen", 1)]
    [InlineData("DamageTracker", "drone hit", 1)]
    [InlineData("DamageTracker", "guard hit", 0)]
    public void AQuestCountsWhatItAsksFor(string type, string what, float count)
    {
        // A goal of 9 is out of reach, so the quest stays open while it counts.
        var quest = Start(type, 9);
        var entity = Context.CreateEntity();
        switch (what)
        {
            case "seen": entity.isEnemyAttackState = true; break;
            // Damage on an entity that is no player must not count.
            case "guard hit": entity.AddDamage([]); break;
            case "drone hit":
                entity.AddPlayer("");
                entity.AddDamage([]);

                // It is taken off before the quests are looked at.
                entity.RemoveDamage();
                break;
        }

        systems.Execute();
        // Run twice, to show that one event is not counted again in the next frame.
        systems.Execute();
        Assert.Equal(count, quest.quest.data.current);
    }

    [Fact]
    public void KeysLieOnFreeCellsAndCountWhenTheyAreGone()
    {
        // Of the 3 x 2 = 6 cells the box takes one at (0, 0), which leaves five for the keys.
        var gridEntity = GameServices.Entity.CreateLevelGrid(new Vector2Int(3, 2));
        var level = gridEntity.grid.grid;
        var box = Context.CreateEntity();
        box.AddGridElement(gridEntity, 1, Vector2Int.Zero, Vector2Int.One);
        level.TrySet(1, Vector2Int.Zero, Vector2Int.One, box);
        var quest = Start("KeyTracker", 7, """{ "totalKey": 7 }""");

        // Seven are wanted, and five cells are free.
        var keys = Context.GetGroup(GameMatcher.Key);
        Assert.Equal(5, keys.Select(key => level.CellAt(key.position.value)).Distinct().Count());
        Assert.DoesNotContain(keys, key => level.CellAt(key.position.value) == Vector2Int.Zero);
        foreach (var key in keys)
        {
            Assert.False(quest.quest.data.isComplete);
            key.Destroy();
            systems.Execute();
        }

        // Complete once the five keys are gone: the quest may not wait for the seven of its
        // config, which could never be found.
        Assert.True(quest.quest.data.isComplete);
    }

    [Fact]
    public void AQuestForAllGuardsFollowsTheFallen()
    {
        var guards = Enumerable.Range(0, 3).Select(_ => AddGuard()).ToArray();
        // A goal of -1 asks for all guards there are, here 3.
        var quest = Start("KillTracker", -1);
        Assert.Equal((0, 3), (quest.quest.data.current, quest.quest.data.goal));
        var fallen = Fell(guards[0]);
        Fell(guards[1]);
        Assert.Equal(2, quest.quest.data.current);

        // One is brought back.
        fallen.Destroy();
        // With a body gone and a guard back, progress has to fall from 2 to 1; a tracker that only
        // adds up would stay at 2.
        AddGuard();
        systems.Execute();
        Assert.Equal(1, quest.quest.data.current);
    }

    /// <summary>
    /// The same id is loaded each time, with data put in as raw JSON. The systems run twice, so
    /// that the quest is set up before the test acts.
    /// </summary>
    private QuestEntity Start(string type, int goal, string data = "{}")
    {
        ConfigManager.LoadJSON($$"""{ "quest": { "QuestConfig": { "type": "{{type}}", "data": {{data}}, "goal": {{goal}} } } }""");
        var quest = world.Contexts.quest.RequestQuest("quest");
        systems.Execute();
        systems.Execute();
        return quest;
    }

    private GameEntity AddGuard()
    {
        var guard = Context.CreateEntity();
        guard.AddEnemy(null, default, 0, "");
        return guard;
    }

    /// <summary>
    /// The body is there before the guard goes, and the systems run only after both, so they never
    /// see one without the other.
    /// </summary>
    private GameEntity Fell(GameEntity guard)
    {
        var body = Context.CreateEntity();
        body.AddDeadEnemy("", "");
        guard.Destroy();
        systems.Execute();
        return body;
    }
}
