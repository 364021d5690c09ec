using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>Ends the input entities: at once those that are used up, at the end of the frame all others.</summary>
public sealed class InputDestroySystem(Contexts contexts) : ReactiveSystem<InputEntity>(contexts.input), ICleanupSystem
{
    private readonly Group<InputEntity> inputEntities = contexts.input.GetGroup(InputMatcher.AnyOf(
        InputMatcher.FingerDown, InputMatcher.FingerUp, InputMatcher.FingerSet, InputMatcher.FingerPinch, InputMatcher.DoubleTap));

    public void Cleanup()
    {
        foreach (var entity in inputEntities)
        {
            entity.Destroy();
        }
    }

    protected override Collector<InputEntity> GetTrigger(Context<InputEntity> context) => context.CreateCollector(InputMatcher.InputDestroy.Added());

    protected override bool Filter(InputEntity entity) => entity.isInputDestroy;

    protected override void Execute(List<InputEntity> entities)
    {
        foreach (var entity in entities)
        {
            entity.Destroy();
        }
    }
}
