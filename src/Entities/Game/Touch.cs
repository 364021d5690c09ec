using Quorvel.Ecs;

/// <summary>The player may drag the object.</summary>
[Game(33, Added = 45), Config(3, Added = 1)]
public sealed class DraggableComponent : IComponent;

/// <summary>The object answers to taps.</summary>
[Game(236), Config(39)]
public sealed class TappableComponent : IComponent;

/// <summary>Tapped in this frame.</summary>
[Game(237, Added = 238)]
public sealed class TappedComponent : IComponent;

/// <summary>Under the player's finger right now.</summary>
[Game(212, Added = 213, Removed = 214), Unique]
public sealed class PickUpComponent : IComponent;

/// <summary>Let go in this frame.</summary>
[Game(223, AnyAdded = 16), Unique]
public sealed class PutDownComponent : IComponent;
