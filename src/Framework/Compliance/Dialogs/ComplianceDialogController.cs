using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Framework.Compliance;

/// <summary>
/// Shows dialogs about privacy one at a time, over everything else. An answer first closes its dialog; when it opens no
/// other one, the next of the queue comes.
/// </summary>
public sealed class ComplianceDialogController : SceneComponent
{
    private const int Order = 25;

    private readonly Queue<ComplianceDialog> queue = [];
    private RectNode? window;
    private RectNode loading = null!;

    /// <summary>The last dialog is answered.</summary>
    public event Action? OnQueueCompleted;

    public event Action<DialogType>? OnShow;

    /// <summary>A link in the text of a dialog was tapped.</summary>
    public event Action<string>? OnLink;

    public DialogType CurrentDialogType { get; private set; }

    public static ComplianceDialogController Create(Stage stage)
    {
        var canvas = new RectNode("ComplianceCanvas");
        canvas.Add(new UiCanvas(order: Order));
        canvas.AddRect("Shade").Fill().Add(new Shape(new DarkGroundPart()) { IsHitTarget = true });
        var controller = canvas.Add(new ComplianceDialogController { loading = Kit.LoadingLamps(canvas) });
        controller.loading.Active = canvas.Active = false;
        canvas.Parent = stage.Root;
        return controller;
    }

    public ComplianceDialogController Add(ComplianceDialog dialog)
    {
        queue.Enqueue(dialog);
        return this;
    }

    /// <summary>Shows the next dialog of the queue.</summary>
    public void Dequeue()
    {
        if (queue.TryDequeue(out var next))
        {
            ShowDialog(next);
            return;
        }

        Node.Active = loading.Active;
        OnQueueCompleted?.Invoke();
    }

    /// <summary>Shows a dialog now, in place of the one that is there.</summary>
    public void ShowDialog(ComplianceDialog dialog)
    {
        Clear();
        Node.Active = true;
        CurrentDialogType = dialog.Type;
        window = ((RectNode)Node).AddRect(dialog.Type + "Dialog").Fill();
        DialogView.Build(window, dialog, Answer, link => OnLink?.Invoke(link));
        OnShow?.Invoke(dialog.Type);
    }

    public void ShowLoading() => Node.Active = loading.Active = true;

    public void HideLoading()
    {
        loading.Active = false;
        Node.Active = CurrentDialogType != DialogType.None;
    }

    private void Answer(Action answer)
    {
        Clear();
        answer();
        if (CurrentDialogType == DialogType.None && !loading.Active)
        {
            Dequeue();
        }
    }

    private void Clear()
    {
        CurrentDialogType = DialogType.None;
        window?.Destroy();
        window = null;
    }
}
