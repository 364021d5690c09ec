/*
 * Builds the entities for the drone, for living guards and for fallen ones, from drone stats,
 * enemy configuration and level constants. A guard also gets his state machine here, filled by
 * AddStates but not started: the caller does that with StartEnemyFSM. From then on the transitions
 * set here decide which events move him from one state to another. A fallen guard keeps his id, so
 * that HealSystem can build a living one from it.
 */
using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

public sealed partial class EntityService
{
    private const int Idle = GameComponentsLookup.EnemyIdleState;
    private const int Patrol = GameComponentsLookup.EnemyPatrolState;
    private const int Seek = GameComponentsLookup.EnemySeekState;
    private const int Search = GameComponentsLookup.EnemySearchState;
    private const int Attack = GameComponentsLookup.EnemyAttackState;
    private const int Chase = GameComponentsLookup.EnemyChaseState;
    private const int TutorialIdle = GameComponentsLookup.EnemyTutorialIdleState;

    /// <summary>The drone, as good as the player has made it. There is one in a level.</summary>
    public GameEntity CreatePlayer(string? skin, Vector2Int position, float rotation)
    {
        var health = DroneStatHelper.GetStatValue(Constants.DroneStat.HEALTH);
        var entity = gameContext.CreateEntity();
        // The level grid entity must exist before the drone is made, because it turns the cell
        // into a world position.
        entity.AddPosition(new Vector3(gameContext.levelGridEntity!.grid.grid.Presenter.GetWorldPosition(position), 0));
        entity.AddPrefab(Constants.Level.LEVEL_PREFAB_FOLDER + "PlayerBase");
        entity.AddMovementSpeed(DroneStatHelper.GetStatValue(Constants.DroneStat.SPEED), 1);
        entity.AddRotation(rotation);
        entity.AddHealth(health, health);
        entity.AddRadar(DroneStatHelper.GetStatValue(Constants.DroneStat.RADAR));
        entity.AddAlertRadius(DroneStatHelper.GetStatValue(Constants.DroneStat.ALERT_RADIUS));
        entity.AddDodge(DroneStatHelper.GetStatValue(Constants.DroneStat.DODGE));
        entity.AddDroneShield(DroneStatHelper.GetStatValue(Constants.DroneStat.SHIELD));
        entity.AddPlayer(Constants.Level.PLAYER_SKIN_FOLDER + SkinOr(skin, Constants.Level.DEFAULT_PLAYER_SKIN));
        return entity;
    }

    /// <summary>A guard that does nothing until its state machine is started.</summary>
    public GameEntity CreateEnemy(string id, Vector3 worldPosition, string? skin, float rotation, bool isTutorialLevel)
    {
        var config = ConfigManager.Of(id).enemyConfig;
        var entity = gameContext.CreateEntity();
        entity.AddId(id);
        entity.AddPosition(worldPosition);
        entity.AddRotation(rotation);
        entity.AddPrefab(Constants.Level.LEVEL_PREFAB_FOLDER + "EnemyBase");
        entity.AddMovementSpeed(config.speed, 1);
        entity.AddEnemy(null, new Vector2Int(-1, -1), -1, EnemySkin(SkinOr(skin, Constants.Level.DEFAULT_ENEMY_SKIN), config));
        entity.AddFieldOfView(Constants.Level.ENEMY_VIEW_MIN_RADIUS, Constants.Level.ENEMY_VIEW_RADIUS, Constants.Level.ENEMY_VIEW_ANGLE);
        entity.AddHealth(Constants.Level.ENEMY_HEALTH, Constants.Level.ENEMY_HEALTH);
        entity.AddShooter(
            Constants.Level.ENEMY_SHOOT_RATE, Constants.Level.ENEMY_ACCURACY, Constants.Level.ENEMY_DAMAGE, Constants.Level.PROJECTILE_SPEED, 0f);
        // GuardSteps.Halt writes to this component without asking whether it is there, so a guard
        // needs it from the start.
        entity.AddVelocity(Vector2.Zero, Constants.Level.ENEMY_MASS);
        // Each mark is a component index, so the configuration alone decides which extra
        // components, and thereby which groups, a guard gets.
        foreach (var mark in config.Marks)
        {
            entity.AddComponent(mark, entity.CreateComponent(mark));
        }

        AddStates(entity, isTutorialLevel);
        return entity;
    }

    /// <summary>
    /// The id is stored because HealSystem hands it back to CreateEnemy. The skin path is formed as
    /// for a living guard, so the same id and skin give the same look.
    /// </summary>
    public GameEntity CreateDeadEnemy(string id, Vector2 position, float rotation, string? skin)
    {
        var entity = CreateView(Constants.Level.LEVEL_PREFAB_FOLDER + "DeadEnemyBase", position, rotation);
        entity.AddDeadEnemy(id, EnemySkin(SkinOr(skin, Constants.Level.DEFAULT_ENEMY_SKIN), ConfigManager.Of(id).enemyConfig));
        return entity;
    }

    /// <summary>
    /// Skin "a" and prefab "b" give the skin folder followed by "a/b".
    /// </summary>
    private static string EnemySkin(string skin, EnemyConfig config) => $"{Constants.Level.ENEMY_SKIN_FOLDER}{skin}/{config.prefab}";

    /// <summary>
    /// The order matters: AddEnemyFSM creates the table of states, and a state must be in it before
    /// its transitions are added, because AddTransition silently drops those of an unknown state.
    /// </summary>
    private static void AddStates(GameEntity guard, bool isTutorialLevel)
    {
        guard.AddEnemyFSM();
        var machine = guard.enemyFSM;
        if (isTutorialLevel)
        {
            // Only Attack and Lost are answered here, so a tutorial guard who is called by others
            // stays where he is, and one who loses the drone goes back to idling instead of
            // chasing.
            machine.AddState(TutorialIdle, true);
            machine.AddState(Attack, false);
            machine.AddTransition(TutorialIdle, EnemyStateEvents.Attack, Attack);
            machine.AddTransition(Attack, EnemyStateEvents.Lost, TutorialIdle);
            return;
        }

        foreach (var state in (ReadOnlySpan<int>)[Idle, Patrol, Search, Seek, Attack, Chase])
        {
            machine.AddState(state, state == Patrol);
        }

        // The second state of each pair follows on Finished. A guard called from his patrol thus
        // goes Patrol, Seek, Search and back to Patrol, while one who gives up a chase joins that
        // path at Search.
        foreach (var (state, next) in (ReadOnlySpan<(int, int)>)[(Idle, Patrol), (Patrol, Idle), (Seek, Search), (Search, Patrol), (Chase, Search)])
        {
            machine.AddTransition(state, EnemyStateEvents.Finished, next);
            // This holds for Seek itself as well: its component is removed and added again, so a
            // new call restarts the walk.
            machine.AddTransition(state, EnemyStateEvents.Seek, Seek);
            machine.AddTransition(state, EnemyStateEvents.Attack, Attack);
        }

        // Attack is missing from the pairs above, so Lost is the one event that ends it; calls
        // from other guards do not pull an attacker away.
        machine.AddTransition(Attack, EnemyStateEvents.Lost, Chase);
    }
}
