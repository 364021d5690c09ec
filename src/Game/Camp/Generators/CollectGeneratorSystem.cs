using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// Hands out stored products: all that are of the same kind as the oldest one, or everything when the generator goes away.
/// </summary>
public sealed class CollectGeneratorSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Generator, GameMatcher.CollectGenerator))
{
    private readonly ActionContext actionContext = contexts.action;

    /// <summary>The first thing that the action gives with this seed; null when it gives nothing.</summary>
    public static string? GetActionObjectResultType(string action, int seed) =>
        ActionExtensions.GetActionContent(action, seed).Keys.FirstOrDefault(id => !string.IsNullOrEmpty(id));

    protected override void Execute(GameEntity entity)
    {
        var action = ConfigManager.Of(entity).generatorConfig.action;
        if (!string.IsNullOrEmpty(action) && entity.generator.actionStorage.Count > 0)
        {
            Release(entity, action, entity.generator.actionStorage);
        }

        AppServices.Audio.PlayEffect(Constants.Audio.Clip.GENERATOR_OBJECT_COLLECTED, 1, 1);
        entity.ReplaceGenerator();
        entity.isCollectGenerator = false;
        AnalyticsUtils.SendPGeneratorEvent("collect", entity.id.value);
    }

    private void Release(GameEntity entity, string action, List<int> seeds)
    {
        var kind = GetActionObjectResultType(action, seeds[0]);
        for (var i = seeds.Count - 1; i >= 0; i--)
        {
            if (!entity.isDestroyed && GetActionObjectResultType(action, seeds[i]) != kind)
            {
                continue;
            }

            actionContext.ExecuteAction(action, ActionExtensions.InfoOf(entity, "collect_generator", seeds[i]));
            seeds.RemoveAt(i);
        }
    }
}
