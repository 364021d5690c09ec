using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Camp;

/// <summary>Feeds a generator with what lies on the board, the oldest first.</summary>
public sealed class FillGeneratorSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.Generator, GameMatcher.FillGenerator).Added());

    protected override bool Filter(GameEntity entity) => entity is { hasGenerator: true, isFillGenerator: true };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            if (entity.hasGeneratorRequirementProgression)
            {
                foreach (var (id, objects) in entity.generatorRequirementProgression.currentAmounts)
                {
                    Feed(entity.generator.requirements!, id, objects);
                }

                entity.ReplaceGenerator();
            }

            entity.isFillGenerator = false;
        }
    }

    private static void Feed(Dictionary<string, int> requirements, string id, List<GameEntity> objects)
    {
        foreach (var food in objects)
        {
            if (requirements[id] <= 0)
            {
                return;
            }

            if (!GeneratorExtensions.IsFood(food))
            {
                continue;
            }

            requirements[id]--;
            CampBoard.Lift(food);
            food.isDestroyed = true;
        }
    }
}
