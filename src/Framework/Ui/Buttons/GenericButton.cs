using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>A button with a text whose action is set from code.</summary>
public sealed class GenericButton(Button button, Label text) : SceneComponent
{
    private Action? clickAction;

    public Button Button { get; } = button;

    public Label Text { get; } = text;

    public void Set(string text, Action? action)
    {
        Text.Text = text;
        clickAction = action;
    }

    public void Clear() => clickAction = null;

    protected override void OnWake() => Button.Clicked += OnClicked;

    protected override void OnDestroy() => Button.Clicked -= OnClicked;

    protected override void OnReset() => Clear();

    private void OnClicked() => clickAction?.Invoke();
}
