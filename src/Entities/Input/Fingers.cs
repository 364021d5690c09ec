using System.Numerics;
using Quorvel.Ecs;

/// <summary>Where a finger is.</summary>
[Input(0)]
public sealed class FingerComponent : IComponent
{
    public Vector2 screenPosition;
    public Vector3 worldPosition;

    /// <summary>Asks anew at each call whether the finger is over the interface.</summary>
    public Func<bool> isOverGUI;
}

/// <summary>The finger has just touched.</summary>
[Input(1)]
public sealed class FingerDownComponent : IComponent;

/// <summary>Two fingers moved apart or together.</summary>
[Input(2)]
public sealed class FingerPinchComponent : IComponent
{
    public float diff;
}

/// <summary>The finger is held down.</summary>
[Input(3)]
public sealed class FingerSetComponent : IComponent;

/// <summary>The finger has just left.</summary>
[Input(4)]
public sealed class FingerUpComponent : IComponent;

/// <summary>The touch is used up.</summary>
[Input(6)]
public sealed class InputDestroyComponent : IComponent;

/// <summary>The touch began on the interface.</summary>
[Input(10)]
public sealed class OnGUIComponent : IComponent;
