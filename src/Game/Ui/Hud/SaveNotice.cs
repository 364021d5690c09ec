/*
 * Keeps a paper notice on a canvas of its own under the stage root and asks the data service about
 * once a second whether there is a problem to show. Tell stands apart from this: it opens a popup
 * about a damaged save, with the date it goes on from if there is one.
 */
using System.Globalization;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Stands over everything as long as the player's progress is not being saved, and says why.</summary>
public sealed class SaveNotice : SceneComponent, IStepped
{
    private const int Order = 15;
    private const float BelowPurse = -170f;
    private const float BetweenLooks = 1f;

    private Label text = null!;
    private RectNode paper = null!;
    private float sinceLook;

    public static void Create(Stage stage)
    {
        var canvas = new RectNode("SaveNotice");
        canvas.Add(new UiCanvas(order: Order));
        canvas.Add(new SaveNotice());
        canvas.Parent = stage.Root;
    }

    /// <summary>Tells once what a damaged save has cost.</summary>
    public static void Tell(SaveDamage damage) => GenericPopup.ShowGenericPopup(
        "A damaged save",
        damage.GoesOnFrom is { } date
            ? $"Your saved game was damaged. The grove is as it was on {date.ToLocalTime().ToString("d MMMM 'at' HH:mm", CultureInfo.InvariantCulture)}."
            : "Your saved game was damaged. What could still be read is here.",
        "Go on");

    public void Step()
    {
        sinceLook += Stage.Clock.RealDeltaTime;
        if (sinceLook < BetweenLooks)
        {
            return;
        }

        // The count starts at zero, so a problem shows about a second after creation at the
        // earliest, and a solved one may linger as long.
        sinceLook = 0f;
        var problem = GameServices.Data.Problem;
        // Only the paper is switched off; the component sits on the canvas node, which stays
        // active to go on looking.
        paper.Active = problem is not null;
        text.Text = problem ?? "";
    }

    protected override void OnWake()
    {
        (paper, text) = Kit.Paper(Node, "", 860f);
        paper.At(Corner.Top, 0f, BelowPurse);
        paper.Active = false;
    }
}
