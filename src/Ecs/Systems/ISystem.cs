namespace Quorvel.Ecs;

/// <summary>A piece of game logic; the interfaces below say in which steps of a frame or session it takes part.</summary>
public interface ISystem;

public interface IInitializeSystem : ISystem
{
    void Initialize();
}

public interface IExecuteSystem : ISystem
{
    void Execute();
}

public interface ICleanupSystem : ISystem
{
    void Cleanup();
}

public interface ITearDownSystem : ISystem
{
    void TearDown();
}

/// <summary>Something that gathers changes and can be told to start, to stop and to forget them.</summary>
public interface IReactive
{
    void Activate();

    void Deactivate();

    void Clear();
}
