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

    /// <summary>The first one stands beside the title picture, which stays in sight.</summary>
    private const float NoticeShade = .3f;

    private readonly LinkedList<ComplianceDialog> queue = [];
    private ComplianceDialog? current;
    private RectNode? window;
    private RectNode loading = null!;
    private Graphic shade = null!;

    /// <summary>The last dialog is answered.</summary>
    public event Action? OnQueueCompleted;

    public event Action<DialogType>? OnShow;

    /// <summary>A link in the text of a dialog was tapped.</summary>
    public event Action<string>? OnLink;

    public DialogType CurrentDialogType => current?.Type ?? DialogType.None;

    public static ComplianceDialogController Create(Stage stage)
    {
        var canvas = new RectNode("ComplianceCanvas");
        canvas.Add(new UiCanvas(order: Order));
        var shade = canvas.AddRect("Shade").Fill().Add(new Shape(new DarkGroundPart()) { IsHitTarget = true });
        var controller = canvas.Add(new ComplianceDialogController { loading = Kit.LoadingLamps(canvas), shade = shade });
        controller.loading.Active = canvas.Active = false;
        canvas.Parent = stage.Root;
        return controller;
    }

    public ComplianceDialogController Add(ComplianceDialog dialog)
    {
        queue.AddLast(dialog);
        return this;
    }

    /// <summary>Shows the dialog that is there again, after the one that is about to take its place.</summary>
    public void PromoteCurrentIntoQueue()
    {
        if (current != null)
        {
            queue.AddFirst(current);
        }
    }

    /// <summary>Shows the next dialog of the queue.</summary>
    public void Dequeue()
    {
        if (queue.First is { } next)
        {
            queue.RemoveFirst();
            ShowDialog(next.Value);
            return;
        }

        Node.Active = loading.Active;
        OnQueueCompleted?.Invoke();
    }

    /// <summary>Shows a dialog now, in place of the one that is there. One of the same type stays as it is.</summary>
    public void ShowDialog(ComplianceDialog dialog)
    {
        if (dialog.Type == CurrentDialogType)
        {
            return;
        }

        Clear();
        Node.Active = true;
        current = dialog;
        var isNotice = dialog.Type == DialogType.Notice;
        shade.Alpha = isNotice ? NoticeShade : 1f;
        window = ((RectNode)Node).AddRect(dialog.Type + "Dialog").Fill();
        var frame = DialogView.Build(window, dialog, Answer, link => OnLink?.Invoke(link));
        if (isNotice)
        {
            frame.Add(new BesidePicture());
        }

        OnShow?.Invoke(dialog.Type);
    }

    public void ShowLoading() => Node.Active = loading.Active = true;

    public void HideLoading()
    {
        loading.Active = false;
        Node.Active = CurrentDialogType != DialogType.None;
    }

    protected override void OnEnable() => UIManager.CoverPopups(true);

    protected override void OnDisable() => UIManager.CoverPopups(false);

    /// <summary>A fault in an answer must not leave the shade over the game.</summary>
    private void Answer(Action answer)
    {
        Clear();
        try
        {
            answer();
        }
        finally
        {
            if (CurrentDialogType == DialogType.None && !loading.Active)
            {
                Dequeue();
            }
        }
    }

    private void Clear()
    {
        current = null;
        window?.Destroy();
        window = null;
    }
}
