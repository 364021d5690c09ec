using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Ends the input entities: at once those that are used up, at the end of the frame all others.</summary>
public sealed class InputDestroySystem(Contexts contexts)
    : ReactiveSystem<InputEntity>(contexts.input, InputMatcher.InputDestroy), ICleanupSystem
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

    protected override void Execute(InputEntity entity)
    {
        entity.Destroy();
    }
}
