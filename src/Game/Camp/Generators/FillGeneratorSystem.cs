/*
 * Answers the FillGenerator mark by using up objects that GeneratorRequirementProgressionSystem
 * has listed for the generator, then announces the lowered counts so that StartGeneratorSystem can
 * react.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Feeds a generator with what lies on the board, the oldest first.</summary>
public sealed class FillGeneratorSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Generator, GameMatcher.FillGenerator))
{
    protected override void Execute(GameEntity entity)
    {
        if (entity.hasGeneratorRequirementProgression)
        {
            foreach (var (id, objects) in entity.generatorRequirementProgression.currentAmounts)
            {
                Feed(entity, id, objects);
            }

            entity.ReplaceGenerator();
        }

        entity.isFillGenerator = false;
    }

    private static void Feed(GameEntity generator, string id, List<GameEntity> objects)
    {
        var requirements = generator.generator.requirements!;
        foreach (var food in objects)
        {
            // Tested before each object, so the count stops at zero: with 2 missing and 3 listed,
            // the third stays on the board.
            if (requirements[id] <= 0)
            {
                return;
            }

            if (!GeneratorExtensions.IsFood(food))
            {
                continue;
            }

            requirements[id]--;
            FeedingHop.Play(food, generator);
            CampBoard.Lift(food);
            // The object stays in the list being looped over;
            // GeneratorRequirementProgressionSystem takes it out later.
            food.isDestroyed = true;
        }
    }
}
