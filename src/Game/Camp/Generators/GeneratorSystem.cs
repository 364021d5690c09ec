using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Lets productions go on and stores what they make. A generator that needs no food catches up after the player was away.
/// </summary>
public sealed class GeneratorSystem(Contexts contexts) : IExecuteSystem
{
    private const int SeedCount = int.MaxValue - 1;

    private static readonly Vector2 signHeight = new(0f, 1.5f);

    /// <summary>The sign is itself part of the interface.</summary>
    private static readonly Vector2 besideSign = new(1.5f, 0f);

    private readonly Group<GameEntity> running = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Generator, GameMatcher.Generating));

    public void Execute()
    {
        if (running.Count == 0)
        {
            return;
        }

        var deltaTime = Stage.Current.Clock.DeltaTime;
        foreach (var entity in running)
        {
            Advance(entity, deltaTime);
        }
    }

    private static void Advance(GameEntity entity, float deltaTime)
    {
        var (duration, before) = (entity.generating.duration, entity.generating.generateTime);
        var time = entity.generating.generateTime = before + deltaTime;

        // Timers on the screen count whole seconds.
        if (MathF.Floor(time) > MathF.Floor(before))
        {
            entity.ReplaceGenerating(duration, time);
        }

        if (time >= duration)
        {
            Finish(entity, duration, time);
        }
    }

    private static void Finish(GameEntity entity, float duration, float time)
    {
        var generator = entity.generator;
        var isFed = generator.requirements is { Count: > 0 };
        var capacity = ConfigManager.GetConfigEntity(entity)!.generatorConfig.actionCapacity;
        Store(generator, isFed ? 1 : (int)(time / duration), capacity);
        if (generator.actionStorage.Count < capacity)
        {
            generator.remainingTime = isFed ? 0 : time % duration;
        }

        if (isFed)
        {
            AppServices.Audio.PlayEffect(Constants.Audio.Clip.JUICE_PRODUCTION_COMPLETE, 1, 1);
            TellUnlessSeen(entity);
        }

        entity.RemoveGenerating();
        entity.ReplaceGenerator();
        AnalyticsUtils.SendPGeneratorEvent("achieve", entity.id.value);
    }

    /// <summary>The quests may lie over the machine's sign, and who has fed it waits.</summary>
    private static void TellUnlessSeen(GameEntity entity)
    {
        var sign = entity.position.value.Flat() + CampCell.TopOf(CampBoard.SizeOf(entity)) + signHeight;
        if (Contexts.sharedInstance.game.cameraEntity is { hasCamera: true, camera.comp: var view } && ConfigManager.GetConfigEntity(entity) is { hasInfo: true } config
            && (!view.Shows(sign) || (IsCovered(view, sign - besideSign) && IsCovered(view, sign + besideSign))))
        {
            NewsBanner.Show("", ObjectPreview.PictureOf(config), config.info.name, "Done. Tap it to collect.");
        }
    }

    private static bool IsCovered(Camera view, Vector2 place) => Stage.Current.Pointers.IsOverUi(view.WorldToScreen(place));

    private static void Store(GeneratorComponent generator, int count, int capacity)
    {
        for (var i = 0; i < count && generator.actionStorage.Count < capacity; i++)
        {
            generator.actionStorage.Add(generator.lastSeed);
            generator.lastSeed = (generator.lastSeed + 1) % SeedCount;
        }
    }
}
