using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>All that happens in a frame: gameplay first, then views and the news of what changed, destruction last.</summary>
public sealed class GameSystems(Contexts contexts) : Feature(
    "_Systems",
    new InitializeGameSystem(contexts),
    new GameStateSystems(contexts),
    new InputSystems(contexts),
    new CameraSystems(contexts),
    new LevelSystems(contexts),
    new CampSystems(contexts),
    new PlayerSystems(contexts),
    new QuestSystems(contexts),
    new AddViewSystem(contexts),
    new GameEventSystems(contexts),
    new PlayerEventSystems(contexts),
    new QuestEventSystems(contexts),
    new CampObjectUISystem(contexts),
    new ContextUISystem(contexts),
    new VFXSystem(contexts),
    new DestroyViewSystem(contexts),
    new DestroyEntitySystem(contexts),
    new DestroyTimerSystem(contexts));
