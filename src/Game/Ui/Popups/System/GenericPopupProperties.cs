using Quorvel.Engine.Drawing;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>What "generic_popup", the game's message box, shows. What is not given is left out.</summary>
public sealed class GenericPopupProperties : PopupProperties
{
    public string? title;
    public Sprite? sprite;
    public string? description;
    public List<ButtonData> buttons = [];
    public Action? onClose;
    public bool showCloseButton;
}

/// <summary>One button of a message.</summary>
public readonly record struct ButtonData(string text, ButtonColor buttonColor, Action onClicked);

public enum ButtonColor
{
    Green = 0,
}
