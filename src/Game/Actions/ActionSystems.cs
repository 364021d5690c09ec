using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// Runs the actions of a frame: what was asked for before is done and gone when it has run. What an action itself asks
/// for comes in the next frame.
/// </summary>
public sealed class ActionSystems : Feature
{
    private const int MaxRounds = 10;

    private static ActionSystems? running;

    private readonly ActionContext context;

    public ActionSystems(Contexts contexts)
    {
        running = this;
        context = contexts.action;
        Add(new TapActionSystem(contexts));
        Add(new DoubleTapActionSystem(contexts));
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

    /// <summary>
    /// Does between two frames what was asked for and not yet done. Actions are not saved, so call it before the game is
    /// saved for good.
    /// </summary>
    public static void FinishAll()
    {
        for (var round = 0; round < MaxRounds && running?.context.Entities.Count > 0; round++)
        {
            running.Execute();
        }
    }
}
