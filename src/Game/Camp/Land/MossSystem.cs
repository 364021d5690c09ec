/*
 * Grows moss on empty tiles after a random delay. A collector notes tiles whose Tile or Empty
 * state changed; UpdateTimers gives a timer to those that are empty and takes it from those that
 * are not, and Grow advances the timers and creates the moss when one runs out. Both wait for a
 * static switch that the tutorial turns on; while it is off at the start, a listener asks again at
 * tutorial step changes.
 */
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>Lets moss grow on ground that is left free for long, once the tutorial has come to it.</summary>
public sealed class MossSystem(Contexts contexts) : IInitializeSystem, IExecuteSystem, ITearDownSystem
{
    private static bool isGenerationEnabled;

    private readonly Group<GameEntity> growing = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.MossGeneration));

    private readonly Collector<GameEntity> changed =
        contexts.game.CreateCollector(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.Empty).AddedOrRemoved());

    /// <summary>Less than a second. A timer of days is too coarse for the time of one frame.</summary>
    private float passed;

    /// <summary>Whether moss grows at all.</summary>
    public static bool MossState
    {
        get => isGenerationEnabled;
        set => isGenerationEnabled = value;
    }

    public void Initialize()
    {
        isGenerationEnabled = GameServices.Tutorial.IsMossEnabled();
        if (!isGenerationEnabled)
        {
            TutorialStepChanged.AddListener(OnStepChanged);
        }
    }

    public void Execute()
    {
        if (isGenerationEnabled && CampBoard.Grid is { } grid)
        {
            // Grow comes first, so that a timer added in this frame does not get the seconds that
            // passed before it existed.
            Grow(grid);
            UpdateTimers();
        }

        // Also runs while growth is off or there is no board, so changes from such frames are
        // dropped.
        changed.Clear();
    }

    public void TearDown()
    {
        changed.Stop();
        TutorialStepChanged.RemoveListener(OnStepChanged);
    }

    private void Grow(EntityGrid grid)
    {
        // Only whole seconds go into the timers, the rest stays for later frames: .9 left over and
        // a frame of .2 give each timer 1 and keep about .1.
        passed += Stage.Current.Clock.DeltaTime;
        var seconds = MathF.Floor(passed);
        passed -= seconds;
        foreach (var tile in growing)
        {
            var moss = tile.mossGeneration;
            moss.timer += seconds;
            // The shared fraction counts here, so a tile need not wait for the next whole second.
            if ((double)moss.timer + passed <= moss.duration)
            {
                continue;
            }

            // The timer goes even if the cell turns out to be occupied; a new one needs another
            // change of the tile.
            tile.RemoveMossGeneration();
            var cell = tile.gridElement.position;
            if (grid.IsEmpty(CampBoard.Objects, cell, Vector2Int.One))
            {
                GameServices.Entity.CreateCampObject(GeneralVariablesConfig.Instance.mossId!, cell);
            }
        }
    }

    private void UpdateTimers()
    {
        foreach (var tile in changed)
        {
            // Equal flags mean that the timer already fits: an empty tile has one, an occupied
            // tile has none.
            if (!tile.isEnabled || tile.isDestroyed || tile.isEmpty == tile.hasMossGeneration)
            {
                continue;
            }

            if (tile.isEmpty)
            {
                tile.AddMossGeneration(0, NextDuration());
            }
            else
            {
                tile.RemoveMossGeneration();
            }
        }
    }

    private static float NextDuration()
    {
        var general = GeneralVariablesConfig.Instance;
        return RandomSource.Shared.Float(general.mossGenerationTimeMin, general.mossGenerationTimeMax);
    }

    private void OnStepChanged(string eventType, IReadOnlyDictionary<string, object>? payload)
    {
        isGenerationEnabled = GameServices.Tutorial.IsMossEnabled();
        if (isGenerationEnabled)
        {
            TutorialStepChanged.RemoveListener(OnStepChanged);
        }
    }
}
