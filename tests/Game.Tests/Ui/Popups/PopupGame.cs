using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;
using Quorvel.UI;

namespace Quorvel.Game.Tests.Ui.Popups;

/// <summary>The running camp with its interface, and a finger that presses what it reads.</summary>
internal sealed class PopupGame : IDisposable
{
    public PopupGame()
    {
        ObjectTagLookup.Initialize();
        Ui = UiScene.Create(Stage.Current);
        Camp.Enter();
        Ui.PopupQueue.Clear();
        Ui.HideAllPopups();
        Camp.Frames(30);
    }

    public CampGame Camp { get; } = new();

    public UIManager Ui { get; }

    public PlayerEntity Player => Camp.Contexts.player.playerDataEntity!;

    /// <summary>Opens a popup and lets it come to rest.</summary>
    public void Open(Action open)
    {
        open();
        Camp.Frames(30);
    }

    /// <summary>All that can be read on the popup now.</summary>
    public string Read(string id) => string.Join('\n', Find<Label>(id).Select(label => label.Text));

    /// <summary>Presses the first button with this text as often as hasty fingers do. It may be one that cannot be pressed.</summary>
    public void Press(string id, string text, int times = 1)
    {
        var pressed = Find<GenericButton>(id).First(button => button.Text.Text == text).Button;
        for (var i = 0; i < times; i++)
        {
            pressed.Click();
        }
    }

    public void Dispose()
    {
        string[] errors = [.. Camp.Errors];
        Camp.Dispose();
        Assert.True(errors.Length == 0, string.Join('\n', errors.Select(error => error.Split('\n')[0])));
    }

    /// <summary>What is shown of this kind on the popup now.</summary>
    public List<T> Find<T>(string id)
        where T : class
    {
        var found = new List<T>();
        Ui.PopupLayer.GetPopups()[id].SceneObject.CollectInChildren(found, includeInactive: false);
        return found;
    }
}
