using Quorvel.Engine.Drawing;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The game's one message box. Whoever opens it says all that it shows; what is left out takes no room.</summary>
public sealed class GenericPopup() : GamePopup<GenericPopupProperties>(Id)
{
    public const string Id = "generic_popup";

    private PopupFrame window = null!;
    private Image image = null!;
    private Label description = null!;
    private ListController buttonListController = null!;

    public static void Open(GenericPopupProperties message) => UIManager.Instance?.ShowPopup(Id, message);

    public static void Dismiss() => UIManager.Instance?.HidePopup(Id);

    /// <summary>A message with one button that closes it, as does the close button.</summary>
    [TerminalCommand("show_generic_popup")]
    public static void ShowGenericPopup(string title, string description, string buttonText) =>
        Open(new GenericPopupProperties
        {
            title = title,
            description = description,
            showCloseButton = true,
            buttons = [new ButtonData(buttonText, ButtonColor.Green, Dismiss)],
        });

    protected override void Build()
    {
        window = Kit.Window(Node, 860f, "", Close);
        image = Kit.Picture(window.Node, "gift", 260f);
        description = Kit.Text(window.Node, "", Theme.Type.Body, 700f);
        var buttons = window.Node.AddRect("Buttons", 700f, 150f);
        buttons.Add(new VerticalLayout { Spacing = Theme.Space.Large + Theme.Space.Small, Alignment = Corner.Top });
        buttons.Add(new ContentFitter());
        buttonListController = buttons.Add(new ListController(() => Kit.Button(buttons, Theme.Green, "", 420f, 150f).Node));
    }

    protected override void OnPropertiesSet()
    {
        var content = Properties ?? new GenericPopupProperties();
        window.Ribbon.Node.Active = !string.IsNullOrEmpty(content.title);
        window.Ribbon.Title = content.title ?? "";
        description.Node.Active = !string.IsNullOrEmpty(content.description);
        description.Text = content.description ?? "";
        image.Node.Active = content.sprite is not null;
        image.Sprite = content.sprite;
        window.Close!.Node.Active = content.showCloseButton;

        buttonListController.Node.Active = content.buttons.Count > 0;
        buttonListController.CreateList<GenericButton>(content.buttons.Count, (index, button) =>
        {
            button.Set(content.buttons[index].text, content.buttons[index].onClicked);
            button.Node.Get<ButtonLook>()!.Colors = content.buttons[index].buttonColor == ButtonColor.Blue ? Theme.Blue : Theme.Green;
        });
    }

    protected override void OnBeforeDisappear() => Properties?.onClose?.Invoke();
}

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

/// <summary>One button of a message. Blue is for what the player may regret or skip.</summary>
public readonly record struct ButtonData(string text, ButtonColor buttonColor, Action onClicked);

public enum ButtonColor
{
    Green = 0,
    Blue,
}
