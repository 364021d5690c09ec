using Quorvel.Ecs;

/// <summary>Takes no input at all.</summary>
[Input(7), Unique]
public sealed class InputDisabledComponent : IComponent;

/// <summary>So many things keep the player from dragging.</summary>
[Input(8), Unique]
public sealed class InputDraggableDisabledComponent : IComponent
{
    public int counter;
}

/// <summary>So many things keep the player from tapping and selecting.</summary>
[Input(9), Unique]
public sealed class InputTapDisabledComponent : IComponent
{
    public int counter;
}
