
namespace Quorvel.Shadeforge;

/// <summary>What the systems and screens around generators have in common.</summary>
public static class GeneratorExtensions
{
    /// <summary>Whether the generator stands idle and has room for another product.</summary>
    public static bool CanGenerate(this GameEntity entity) =>
        !entity.hasGenerating
        && entity.generator.actionStorage.Count < ConfigManager.Of(entity).generatorConfig.actionCapacity;

    /// <summary>Whether the generator stands idle and still misses an object of this kind.</summary>
    public static bool Wants(this GameEntity entity, string id) =>
        entity.hasGenerator && entity.generator.requirements?.GetValueOrDefault(id) > 0 && entity.CanGenerate();

    /// <summary>Announces what was changed in place.</summary>
    public static void ReplaceGenerator(this GameEntity entity)
    {
        var generator = entity.generator;
        entity.ReplaceGenerator(generator.requirements, generator.actionStorage, generator.remainingTime, generator.lastSeed);
    }

    /// <summary>How many objects of the kind a fill would find now. Screens show it.</summary>
    public static int CountFood(this GameEntity entity, string id) =>
        entity.hasGeneratorRequirementProgression && entity.generatorRequirementProgression.currentAmounts.TryGetValue(id, out var objects)
            ? objects.Count(IsFood)
            : 0;

    /// <summary>Whether it is a machine that stands idle while all that it wants lies about.</summary>
    public static bool CanBeFed(this GameEntity entity) => entity is { hasGenerator: true, generator.requirements: { Count: > 0 } wanted }
        && entity.CanGenerate() && wanted.All(food => entity.CountFood(food.Key) >= food.Value);

    /// <summary>Whether the object is alive and nothing else is being done with it.</summary>
    internal static bool IsFood(GameEntity entity) => MergeRules.IsFree(entity) && entity is { isDeadObject: false, hasSleeping: false };
}
