/*
 * Checks how EntityService places new and saved camp objects on the grid, and how it sets up
 * enemies. A GameWorld supplies the contexts, and AddCamp or CreateLevelGrid has to make a grid
 * before anything is created on it. Objects that find no cell end up in a bubble, which refers to
 * them by unique id; the tests follow those ids and the grid itself to see that nothing is lost or
 * doubled.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Data;

public sealed class EntityServiceTests : IDisposable
{
    private readonly GameWorld world = new();
    /// <summary>
    /// Field initialisers run in the order of the text, so the world exists before the service is
    /// fetched.
    /// </summary>
    private readonly EntityService service = GameServices.Entity;

    public void Dispose() => world.Dispose();

    [Fact]
    public void ObjectsTakeTheNearestFreeCellsAndThenShareABubble()
    {
        var grid = world.AddCamp(2, 1);
        var position = grid.Presenter.GetWorldPosition(new Vector2Int(1, 0));
        var first = service.CreateCampObject("tree_1", position);
        var second = service.CreateCampObject("tree_1", position);
        // Both cells of the 2 x 1 camp are taken by now, so the service returns a new bubble with
        // the object inside, not the object. Passing that bubble on adds the next object to it.
        var bubble = service.CreateCampObject("tree_1", position);
        var sameBubble = service.CreateCampObject("tree_2", position, bubble);

        Assert.Equal(new Vector2Int(1, 0), first.gridElement.position);
        Assert.Equal(new Vector2Int(0, 0), second.gridElement.position);
        Assert.True(grid.Get(1, new Vector2Int(1, 0), out var occupant) && occupant == first);
        Assert.Equal("bubble", bubble.id.value);
        Assert.Same(bubble, sameBubble);
        var inside = bubble.bubble.objectUids.Select(uid => world.Contexts.game.GetEntityWithUniqueId(uid)!).ToList();
        Assert.Equal(["tree_1", "tree_2"], inside.Select(entity => entity.id.value));
        // What is in a bubble has neither a view nor a cell, otherwise it would be shown or block
        // the board.
        Assert.All(inside, entity => Assert.False(entity.hasPrefab || entity.hasGridElement));
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void AGivenBubbleTakesTheObjectThoughThereIsRoom()
    {
        world.AddCamp(3, 3);
        var bubble = service.CreateCampObject("bubble", Vector2.Zero);
        // The return value is the bubble, not the new object, even though eight or more cells are
        // free.
        Assert.Same(bubble, service.CreateCampObject("tree_1", Vector2.Zero, bubble));
        Assert.Single(bubble.bubble.objectUids);
    }

    [Fact]
    public void AnObjectForATakenCellIsNeitherLostNorPutOnTop()
    {
        var grid = world.AddCamp(2, 1);
        var first = service.CreateCampObject("tree_1", Vector2Int.Zero);
        var second = service.CreateCampObject("tree_1", Vector2Int.Zero);
        var saved = world.Contexts.game.CreateEntity();
        saved.AddId("tree_1");
        saved.AddUniqueId("saved");
        saved.AddGridElement(null, 1, Vector2Int.Zero, Vector2Int.One);
        // Its saved cell (0, 0) belongs to the first object and (1, 0) to the second, so it has to
        // give up its grid element and go into a bubble.
        service.CreatePersistedCampObject(saved);

        Assert.True(grid.Get(1, Vector2Int.Zero, out var occupant) && occupant == first);
        Assert.Equal(new Vector2Int(1, 0), second.gridElement.position);
        Assert.True(saved.hasBubbled && !saved.hasGridElement);
    }

    [Fact]
    public void ASavedObjectKeepsItsProgress()
    {
        world.AddCamp(3, 3);
        var config = ConfigManager.GetConfigEntities(ConfigMatcher.GeneratorConfig).First(entity => entity.generatorConfig.inputRequirements != null);
        var created = service.CreateCampObject(config.id.value, Vector2.Zero);
        // Emptying the list of the created object must leave the config as it was; a shared list
        // would change the requirements of each later generator of this kind.
        created.generator.requirements!.Clear();
        Assert.NotEmpty(config.generatorConfig.inputRequirements!);

        var saved = world.Contexts.game.CreateEntity();
        saved.AddId(config.id.value);
        saved.AddGenerator(null, [7], 12, 3);
        saved.AddPosition(Vector3.Zero);
        service.CreatePersistedCampObject(saved);
        // The saved time of 12 and seed of 3 must not be replaced by fresh values, nor may the
        // object count as new, while the camp flag and the prefab are filled in.
        Assert.Equal((12, 3), (saved.generator.remainingTime, saved.generator.lastSeed));
        Assert.False(saved.isNewObject);
        Assert.True(saved.isCampObject && saved.hasPrefab);
    }

    [Fact]
    public void ASleepingMinionHasNoViewAndNoTime()
    {
        world.AddCamp(3, 3);
        var minion = world.Contexts.game.CreateEntity();
        minion.AddId(ConfigManager.GetConfigEntities(ConfigMatcher.HarvesterConfig)[0].id.value);
        minion.AddPosition(Vector3.Zero);
        minion.AddHarvester(0);
        // Sleeping is what keeps the view and the availability away. The stamina of 0 must also
        // stay, not be refilled on loading.
        minion.AddSleeping("home");
        service.CreatePersistedCampObject(minion);
        Assert.False(minion.hasPrefab || minion.isAvailable);
        Assert.Equal(0, minion.harvester.currentStamina);
    }

    [Theory]
    [InlineData(false, 6, GameComponentsLookup.EnemyPatrolState, "Seek", GameComponentsLookup.EnemySeekState)]
    [InlineData(false, 6, GameComponentsLookup.EnemyPatrolState, "Lost", GameComponentsLookup.EnemyPatrolState)]
    [InlineData(true, 2, GameComponentsLookup.EnemyTutorialIdleState, "Attack", GameComponentsLookup.EnemyAttackState)]
    [InlineData(true, 2, GameComponentsLookup.EnemyTutorialIdleState, "Seek", GameComponentsLookup.EnemyTutorialIdleState)]
    public void GuardsStartAndAnswerEvents(bool isTutorial, int states, int start, string happening, int next)
    {
        service.CreateLevelGrid(new Vector2Int(4, 4));
        var guard = service.CreateEnemy("standard_enemy", Vector3.Zero, null, 0, isTutorial);
        // Sent before the start, so it must be ignored: the current state stays -1, and the
        // machine still begins in its start state.
        guard.SendEnemyFSMEvent(happening);
        Assert.Equal((states, -1), (guard.enemyFSM.states.Count, guard.enemyFSM.currentState));
        guard.StartEnemyFSM();
        Assert.True(guard.HasComponent(start));
        guard.SendEnemyFSMEvent(happening);
        // An event that the state does not answer leaves it in place, as "Lost" does on patrol. If
        // the state changes, the component of the old one must be gone, so that a guard is not in
        // both.
        Assert.True(guard.HasComponent(next) && (next == start || !guard.HasComponent(start)));
    }
}
