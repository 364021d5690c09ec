/*
 * Builds the card for one requirement of a machine: Create makes the nodes and attaches the
 * component to them, Set then binds it to an object, and UpdateProgression alone is enough when
 * only the amounts change.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>One kind of thing that a machine needs, and how many of it there are.</summary>
public sealed class UIGeneratorRequirementEntry : SceneComponent
{
    public required Image preview { get; init; }

    public required Label progressionText { get; init; }

    public required Bar progressionBar { get; init; }

    public required SceneNode completedTick { get; init; }

    /// <summary>Of the object.</summary>
    public string Id { get; private set; } = "";

    public static RectNode Create(SceneNode parent)
    {
        var well = Kit.Well(parent, 190f, 230f);
        var preview = well.AddRect("Part", 150f, 140f).Add(new Image { Fit = ImageFit.Standing });
        preview.Place().At(Corner.Top, 0f, -16f);
        var (bar, text) = Kit.FigureBar(well, Theme.GreenFill, 150f, 18f, 40f);
        bar.Place().At(Corner.Bottom, 0f, 16f);
        var tick = Kit.Icon(well, "check", 64f).Place().At(Corner.TopRight, 8f, 8f);
        well.Add(new UIGeneratorRequirementEntry { preview = preview, progressionText = text, progressionBar = bar, completedTick = tick });
        return well;
    }

    public void Set(string id, int requirement, int current)
    {
        Id = id;
        preview.Sprite = ObjectPreview.PictureOf(ConfigManager.GetConfigEntity(id));
        UpdateProgression(requirement, current);
    }

    public void UpdateProgression(int requirement, int current)
    {
        // A requirement of 0 gives a full bar instead of a division by zero. The cast keeps the
        // fraction: 3 of 4 gives .75, where whole numbers would give 0.
        progressionBar.Value = requirement == 0 ? 1 : (float)current / requirement;
        progressionText.Text = $"{current}/{requirement}";
        // More than enough counts as complete too, and so does 0/0, in step with the full bar
        // above.
        completedTick.Active = current >= requirement;
    }
}
