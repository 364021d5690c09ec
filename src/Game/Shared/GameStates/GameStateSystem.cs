using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Prepares, runs and clears away one state of the game. Derive one system for each state.</summary>
public abstract class GameStateSystem(Contexts contexts) : IInitializeSystem, IExecuteSystem, ITearDownSystem
{
    protected readonly GameContext gameContext = contexts.game;

    private Collector<GameEntity> changeCollector = null!;
    private Collector<GameEntity> stateCollector = null!;
    private bool isCurrent;

    public abstract GameState State { get; }

    public void Initialize()
    {
        changeCollector = gameContext.CreateCollector(GameMatcher.ChangeGameState.Added());
        stateCollector = gameContext.CreateCollector(GameMatcher.GameState.Added());
        if (!gameContext.hasGameState)
        {
            gameContext.SetGameState(GameState.None);
        }
    }

    public void Execute()
    {
        // The change that has happened comes before the next one: what is being left must have been entered.
        if (stateCollector.Count > 0)
        {
            stateCollector.Clear();
            OnStateChanged();
        }

        if (changeCollector.Count > 0)
        {
            changeCollector.Clear();
            if (gameContext.changeGameStateEntity is { } request)
            {
                OnChangeRequested(request.changeGameState.state);
            }
        }

        if (isCurrent)
        {
            OnExecute();
        }
    }

    public void TearDown()
    {
        changeCollector.Stop();
        stateCollector.Stop();
    }

    /// <summary>A change to this state was asked for.</summary>
    protected virtual void OnEntering()
    {
    }

    /// <summary>This is the state now.</summary>
    protected virtual void OnEntered()
    {
    }

    /// <summary>In every frame from then on.</summary>
    protected virtual void OnExecute()
    {
    }

    /// <summary>A change away from this state was asked for.</summary>
    protected virtual void OnExiting()
    {
    }

    /// <summary>This is the state no more.</summary>
    protected virtual void OnExited()
    {
    }

    private void OnChangeRequested(GameState next)
    {
        if (gameContext.gameState.currentState == State)
        {
            OnExiting();
        }

        if (next == State)
        {
            OnEntering();
            Announce(isBefore: true);
        }
    }

    private void OnStateChanged()
    {
        if (isCurrent)
        {
            OnExited();
            isCurrent = false;
        }

        if (gameContext.gameState.currentState == State)
        {
            OnEntered();
            Announce(isBefore: false);
            isCurrent = true;
        }
    }

    private void Announce(bool isBefore) =>
        TutorialEvents.OnGameStateChanged.Dispatch(new Dictionary<string, object> { ["state"] = State, ["isBefore"] = isBefore });
}
