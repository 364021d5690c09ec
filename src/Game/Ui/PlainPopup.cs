using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>A popup that has nothing of its own to say yet. It takes any properties and can be closed.</summary>
public sealed class PlainPopup(string id, string title) : Popup(id)
{
    protected override void Build()
    {
        var window = Kit.Window(Node, 860f, title, Close);
        Kit.Text(window.Node, "Nothing to see here yet.", Theme.Type.Body, 700f);
        Kit.Button(window.Node, Theme.Green, "OK", 360f, 150f, Close);
    }
}
