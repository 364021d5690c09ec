using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>Lets a key press the control on its node, wherever a finger could. Of several, the newest is meant.</summary>
public abstract class PressedByKey(Key key) : SceneComponent
{
    public Key Key => key;

    protected override void OnEnable() => UiRoot.Of(Stage).Input.Shortcuts.Add(this);

    protected override void OnDisable() => UiRoot.Of(Stage).Input.Shortcuts.Remove(this);
}

/// <summary>For the way out of what is open.</summary>
public sealed class EscapeKey() : PressedByKey(Key.Escape);

/// <summary>For the way on.</summary>
public sealed class EnterKey() : PressedByKey(Key.Enter);
