/*
 * Hands harvestable objects to available minions by adding AssignedHarvester to the object;
 * AssignHarvesterSystem later sends the minion there. Three collectors tell Execute whether
 * anything has changed, and without a change it does nothing. FillChains groups the harvestable
 * objects by chain, highest level first, and Assign takes objects out of these lists as it gives
 * them away. The lists live on between frames and are rebuilt only when the harvestable objects
 * change.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// Lets free minions choose their work when the player wants that: the best ones first, each in a random chain of objects,
/// and there the best object that it has the strength for.
/// </summary>
public sealed class AutoMinionSystem(Contexts contexts) : IExecuteSystem, ITearDownSystem
{
    /// <summary>
    /// Objects whose config names no chain share one list under this key, so together they have the
    /// chance of a single chain.
    /// </summary>
    private const string NoChain = "unidentified";

    // What lies in a bubble or on a minion's back cannot be reached.
    private static readonly Matcher<GameEntity> harvestableMatcher = GameMatcher.AllOf(GameMatcher.Harvestable).NoneOf(
        GameMatcher.AssignedHarvester, GameMatcher.Dragging, GameMatcher.Destroyed, GameMatcher.Bubbled, GameMatcher.Carried);

    private static readonly Matcher<GameEntity> minionMatcher =
        GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Available).NoneOf(GameMatcher.Dragging, GameMatcher.Destroyed);

    private static readonly Matcher<GameEntity> emptyTileMatcher = GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.Empty);

    private readonly PlayerContext playerContext = contexts.player;
    private readonly Group<GameEntity> harvestables = contexts.game.GetGroup(harvestableMatcher);
    private readonly Group<GameEntity> minions = contexts.game.GetGroup(minionMatcher);
    private readonly Group<GameEntity> emptyTiles = contexts.game.GetGroup(emptyTileMatcher);

    private readonly Collector<GameEntity> changedHarvestables = contexts.game.CreateCollector(harvestableMatcher.AddedOrRemoved());
    /// <summary>
    /// Kept apart from changedHarvestables, since minions and tiles call for a new assignment but
    /// not for new chains.
    /// </summary>
    private readonly Collector<GameEntity> changedRest =
        contexts.game.CreateCollector(minionMatcher.AddedOrRemoved(), emptyTileMatcher.AddedOrRemoved());

    private readonly Collector<PlayerEntity> switchedOn = contexts.player.CreateCollector(PlayerMatcher.AutoMinions.Added());

    private readonly Dictionary<string, List<GameEntity>> chains = [];
    private readonly List<GameEntity> workers = [];
    private readonly List<Data> candidates = [];

    public void Execute()
    {
        var isChanged = changedHarvestables.Count + changedRest.Count + switchedOn.Count > 0;
        if (!isChanged)
        {
            return;
        }

        // Done even while the player has the option off. The collectors are emptied below in any
        // case, so a change skipped here would be missing from chains when the option is switched
        // on.
        if (changedHarvestables.Count > 0)
        {
            FillChains();
        }

        if (playerContext.playerDataEntity is { isAutoMinions: true } && emptyTiles.Count > 0 && minions.Count > 0 && chains.Count > 0)
        {
            Assign();
        }

        // Emptied only after Assign, which drops whatever was collected while it ran. Assign
        // therefore has to keep chains up to date by itself.
        changedHarvestables.Clear();
        changedRest.Clear();
        switchedOn.Clear();
    }

    public void TearDown()
    {
        changedHarvestables.Stop();
        changedRest.Stop();
        switchedOn.Stop();
    }

    private void FillChains()
    {
        chains.Clear();
        foreach (var entity in harvestables)
        {
            var chain = ConfigManager.GetConfigEntity(entity) is { hasObjectChain: true } config ? config.objectChain.id : NoChain;
            if (!chains.TryGetValue(chain, out var objects))
            {
                chains.Add(chain, objects = []);
            }

            InsertByLevel(objects, entity);
        }
    }

    /// <summary>The highest level first; of equal ones the first that came.</summary>
    private static void InsertByLevel(List<GameEntity> list, GameEntity entity)
    {
        var level = Minions.LevelOf(entity);
        var index = list.Count;
        // Walks back from the end past lower levels only. With levels 5, 3, 3 a new 4 goes to
        // index 1, and a new 3 to the end.
        while (index > 0 && Minions.LevelOf(list[index - 1]) < level)
        {
            index--;
        }

        list.Insert(index, entity);
    }

    private void Assign()
    {
        workers.Clear();
        foreach (var minion in minions)
        {
            if (minion.harvester.currentStamina > 0)
            {
                InsertByLevel(workers, minion);
            }
        }

        // Stronger levels choose first, while the chains still hold the most.
        foreach (var minion in workers)
        {
            FindCandidates(minion.harvester.currentStamina);
            if (candidates.Count == 0)
            {
                // A later minion may have more stamina, so the search goes on with the next one.
                continue;
            }

            var choice = RandomUtils.RandomFromList(candidates);
            choice.entity.AddAssignedHarvester(minion, true);
            // The index still fits, because the candidates were found anew for this minion and
            // nothing has been removed since.
            chains[choice.chainId].RemoveAt(choice.index);
            if (chains[choice.chainId].Count == 0)
            {
                // An empty list must not stay: the count of chains is what tells here and in
                // Execute whether any work is left.
                chains.Remove(choice.chainId);
            }

            if (chains.Count == 0)
            {
                break;
            }
        }
    }

    /// <summary>One of each chain at most, so that all chains have the same chance.</summary>
    private void FindCandidates(int stamina)
    {
        candidates.Clear();
        foreach (var (chain, objects) in chains)
        {
            // The list runs from the highest level down, so the first match is the best one. With
            // stamina 2 and required stamina of 4, 2 and 1 the result is index 1; -1 means that
            // nothing in the chain is within reach.
            var index = objects.FindIndex(entity => ConfigManager.Of(entity).harvestableConfig.requiredStamina <= stamina);
            if (index >= 0)
            {
                candidates.Add(new Data(chain, index, objects[index]));
            }
        }
    }

    /// <summary>An object that the minion could harvest, and its place in its chain.</summary>
    private readonly record struct Data(string chainId, int index, GameEntity entity);
}
