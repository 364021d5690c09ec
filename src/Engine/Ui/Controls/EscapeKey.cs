using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>Lets the Escape key press the control on its node, wherever a finger could. Of several, the newest is meant.</summary>
public sealed class EscapeKey : SceneComponent
{
    protected override void OnEnable() => UiRoot.Of(Stage).Input.WaysOut.Add((RectNode)Node);

    protected override void OnDisable() => UiRoot.Of(Stage).Input.WaysOut.Remove((RectNode)Node);
}
