/*
 * Shows a banner with a report button once the log has seen an exception. Create builds it hidden
 * and adds the component to the scene; Step then asks TakeException, which gives true once and
 * clears the flag, so a closed banner stays closed until another exception comes.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Offers testers to write a report when an error has come.</summary>
public sealed class LogSnapshotSceneObject : SceneComponent, IStepped
{
    private readonly LogSnapshot log;
    private readonly RectNode container;

    private LogSnapshotSceneObject(LogSnapshot log, RectNode container) => (this.log, this.container) = (log, container);

    public static void Create(LogSnapshot log)
    {
        var root = DevWindow.CreateCanvas("LogSnapshotSceneObject");
        var container = Kit.Ground(root, new LinedPart(DevWindow.Row, DevWindow.Line, 24f), 1037f, 140f).At(Corner.Top, 0f, -DevWindow.Edge);
        container.Active = false;
        Kit.Label(container, "Something went wrong.", DevWindow.Text, 500f, 140f, Corner.Left).Place().At(Corner.Left, 36f);
        Kit.Button(container, Theme.Green, "Report", 260f, 96f, () =>
        {
            // Hidden before the report is made, so it is gone even when Take throws.
            container.Active = false;
            Snapshot.Instance.Take();
        }).Place().At(Corner.Right, -150f);
        var close = Kit.RoundButton(container, Theme.Blue, "close", 96f);
        close.Place().At(Corner.Right, -24f);
        close.Clicked += () => container.Active = false;
        root.Add(new LogSnapshotSceneObject(log, container));
    }

    public void Show() => container.Active = true;

    public void Step()
    {
        if (log.TakeException())
        {
            Show();
        }
    }

    /// <summary>
    /// The component owns the log it was given: once it is destroyed, the log gets no more records.
    /// </summary>
    protected override void OnDestroy() => log.Dispose();
}
