using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The game's one message box. Whoever opens it says all that it shows; what is left out takes no room.</summary>
public sealed class GenericPopup(string id) : Popup<GenericPopupProperties>(id)
{
    private PopupFrame window = null!;
    private Image image = null!;
    private Label description = null!;
    private ListController buttonListController = null!;

    /// <summary>A message with one button that closes it, as does the close button.</summary>
    [TerminalCommand("show_generic_popup")]
    public static void ShowGenericPopup(string title, string description, string buttonText) =>
        UIManager.Instance!.ShowPopup("generic_popup", new GenericPopupProperties
        {
            title = title,
            description = description,
            showCloseButton = true,
            buttons = [new ButtonData(buttonText, ButtonColor.Green, static () => UIManager.Instance!.HidePopup("generic_popup"))],
        });

    protected override void Build()
    {
        window = Kit.Window(Node, 860f, "", Close);
        image = Kit.Picture(window.Node, "gift", 260f);
        description = Kit.Text(window.Node, "", Theme.Type.Body, 700f);
        var buttons = window.Node.AddRect("Buttons", 700f, 150f);
        buttons.Add(new VerticalLayout { Spacing = Theme.Space.Medium, Alignment = Corner.Top });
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
        buttonListController.CreateList<GenericButton>(content.buttons.Count, (index, button) => button.Set(content.buttons[index].text, content.buttons[index].onClicked));
    }

    protected override void OnBeforeDisappear() => Properties?.onClose?.Invoke();
}
