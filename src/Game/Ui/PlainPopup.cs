using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>A popup that only says what it is for. It takes any properties and can be closed.</summary>
public sealed class PlainPopup(string id, string title, string text) : GamePopup(id)
{
    protected override void Build()
    {
        var window = Kit.Window(Node, 860f, title, Close);
        Kit.Text(window.Node, text, Theme.Type.Body, 700f);
        Kit.Button(window.Node, Theme.Green, "OK", 360f, 150f, Close);
    }
}
