using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Data;

/// <summary>
/// Runs the actions of a frame: what was asked for before is done and gone when it has run. What an action itself asks
/// for comes in the next frame.
/// </summary>
public sealed class ActionSystems : Feature
{
    public ActionSystems(Contexts contexts)
    {
        Add(new ExecuteActionSystem(contexts));
        Add(new ActionSequenceSystem(contexts));
        Add(new SpawnObjectsActionSystem(contexts));
        Add(new BuyObjectActionSystem(contexts));
        Add(new AddCurrencyActionSystem(contexts));
        Add(new ExecuteRandomActionActionSystem(contexts));
        Add(new FloatingTextActionSystem(contexts));
        Add(new PlaySoundActionSystem(contexts));
        Add(new PlayVFXActionSystem(contexts));
        Add(new DestroySelfActionSystem(contexts));
        Add(new ActionDestroySystem(contexts));
    }
}
