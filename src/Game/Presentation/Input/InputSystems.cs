using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Everything that fingers do in the camp. Each system sees every touch; the order decides which acts first.</summary>
public sealed class InputSystems(Contexts contexts) : Feature(
    new TapCleanUpSystem(contexts),
    new TapInputSystem(contexts),
    new DoubleTapInputSystem(contexts),
    new DragInputSystem(contexts),
    new SelectInputSystem(contexts),
    new PickUpSystem(contexts),
    new DragSystem(contexts),
    new GridObjectDragSystem(contexts),
    new PutDownSystem(contexts),
    new DeadTileTapSystem(contexts),
    new InputDestroySystem(contexts));
