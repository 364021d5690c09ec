using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

public sealed partial class EntityService
{
    /// <summary>
    /// Makes a camp object on the free cell nearest to a point. It goes into the given bubble instead, or into a new one
    /// when the board is full; then the bubble is returned. What needs no cell stays at the point.
    /// </summary>
    public GameEntity CreateCampObject(string id, Vector2 position, GameEntity? bubble = null)
    {
        var config = ConfigManager.Of(id);
        var gridEntity = gameContext.campGridEntity;
        if (gridEntity == null)
        {
            ErrorReporting.RecordException("Missing entity", "Camp grid entity is missing!");
        }

        var entity = gameContext.CreateEntity();
        entity.AddId(id);
        entity.isNewObject = true;
        entity.AddUniqueId(CreateUniqueId());
        entity.AddPosition(new Vector3(position, 0));
        if (gridEntity == null || !config.hasGridObject)
        {
            InitializeCampObject(entity);
            return entity;
        }

        var size = config.gridObject.size;
        var grid = gridEntity.grid.grid;
        var cell = bubble == null
            ? CampGridHelper.GetPlaceableEmptyCell(grid.ClampGridPosition(grid.Presenter.GetGridPosition(position), size), size, null)
            : null;
        if (cell is not { } free)
        {
            bubble = entity.AddToBubble(bubble);
            entity.ReplacePosition(bubble.position.value);
            InitializeCampObject(entity);
            return bubble;
        }

        PlaceCampObject(entity, gridEntity, free, size);
        InitializeCampObject(entity);
        return entity;
    }

    /// <summary>Makes a camp object on this cell. When the cell is taken, the object goes where it finds room.</summary>
    public GameEntity CreateCampObject(string id, Vector2Int gridPosition)
    {
        var gridEntity = gameContext.campGridEntity!;
        var grid = gridEntity.grid.grid;
        var size = ConfigManager.Of(id).gridObject.size;
        if (!grid.IsEmpty(CampBoard.Objects, gridPosition, size))
        {
            return CreateCampObject(id, grid.Presenter.GetWorldPosition(gridPosition));
        }

        var entity = gameContext.CreateEntity();
        entity.AddId(id);
        PlaceCampObject(entity, gridEntity, gridPosition, size);
        InitializeCampObject(entity);
        entity.isNewObject = true;
        return entity;
    }

    /// <summary>
    /// Completes a camp object that was just read from a save. When its cell is taken, it waits in a bubble. An object
    /// that the game data no longer has is destroyed.
    /// </summary>
    public GameEntity CreatePersistedCampObject(GameEntity entity)
    {
        if (ConfigManager.GetConfigEntity(entity) == null)
        {
            entity.isDestroyed = true;
            return entity;
        }

        if (entity.hasGridElement)
        {
            var (position, size) = (entity.gridElement.position, entity.gridElement.size);
            if (!PlaceCampObject(entity, gameContext.campGridEntity!, position, size))
            {
                entity.RemoveGridElement();
                entity.AddToBubble(null);
            }
        }

        InitializeCampObject(entity);
        return entity;
    }

    private static bool PlaceCampObject(GameEntity entity, GameEntity gridEntity, Vector2Int cell, Vector2Int size)
    {
        var grid = gridEntity.grid.grid;
        entity.ReplaceGridElement(gridEntity, CampBoard.Objects, cell, size);
        entity.ReplacePosition(new Vector3(grid.Presenter.GetWorldPosition(cell), 0));
        return grid.TrySet(CampBoard.Objects, cell, size, entity);
    }

    /// <summary>Gives an object what its kind needs. What a saved object brought along stays as it is.</summary>
    private void InitializeCampObject(GameEntity entity)
    {
        if (!entity.hasUniqueId)
        {
            entity.AddUniqueId(CreateUniqueId());
        }

        var config = ConfigManager.Of(entity.id.value);
        if (!entity.hasSleeping && !entity.hasBubbled && !entity.hasCarried)
        {
            entity.AddPrefab(BaseCampObjectTemplate.Path);
        }

        entity.isAvailable = !entity.hasSleeping && !entity.hasCarrying;
        entity.isDraggable = config.isDraggable;
        entity.isTappable = config.isTappable;
        entity.isCampObject = true;
        entity.isHarvestable = config.hasHarvestableConfig;
        entity.isEgg = config.HasTag("Egg");
        if (config.hasMovementSpeed)
        {
            entity.AddMovementSpeed(config.movementSpeed.baseSpeed, 1);
        }

        if (config.hasPower)
        {
            entity.AddPower(config.power.point);
        }

        if (config.hasStorage)
        {
            entity.AddStorage(config.storage.currency, config.storage.amount);
        }

        if (config.hasObjectConfig && config.objectConfig.tapAnimation)
        {
            entity.AddTapAnimation(NextTapAnimation(), 0);
        }

        InitializeProgress(entity, config);
    }

    private static void InitializeProgress(GameEntity entity, ConfigEntity config)
    {
        if (config.hasHealingOrbConfig && !entity.hasHealingOrb)
        {
            entity.AddHealingOrb(null, null, Vector2.Zero, config.healingOrbConfig.healingPower);
        }

        if (config.hasHarvesterConfig && !entity.hasHarvester)
        {
            entity.AddHarvester(config.harvesterConfig.stamina);
        }

        if (config.hasHomeConfig && !entity.hasHome)
        {
            entity.AddHome([], 0);
        }

        if (config.hasGeneratorConfig)
        {
            InitializeGenerator(entity, config.generatorConfig.inputRequirements);
        }
    }

    /// <summary>A machine that was saved when it needed other things begins to gather anew.</summary>
    private static void InitializeGenerator(GameEntity entity, Dictionary<string, int>? needs)
    {
        if (!entity.hasGenerator)
        {
            entity.AddGenerator(null, [], 0, RandomSource.Shared.Int(0, int.MaxValue - 1));
        }

        var generator = entity.generator;
        if (needs?.Count != generator.requirements?.Count || needs?.Keys.All(generator.requirements!.ContainsKey) == false)
        {
            // A copy: the requirements count down while the generator is fed.
            generator.requirements = needs == null ? null : new(needs);
        }
    }

    private static float NextTapAnimation()
    {
        var general = GeneralVariablesConfig.Instance;
        return RandomSource.Shared.Float(general.tapAnimationCooldownMin, general.tapAnimationCooldownMax);
    }
}
