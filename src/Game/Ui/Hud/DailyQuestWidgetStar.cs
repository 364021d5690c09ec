/*
 * Shows a quest's completion as one of two star icons laid over each other at the lower left of
 * the given node. Create builds both, and each call of Set leaves exactly one active.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Tells of a folded quest whether it is done.</summary>
public sealed class DailyQuestWidgetStar(SceneNode empty, SceneNode filled) : SceneComponent
{
    private const float Size = 44f;

    public static DailyQuestWidgetStar Create(RectNode well)
    {
        var node = well.AddRect("Star", Size, Size).At(Corner.BottomLeft, -8f, -8f);
        return node.Add(new DailyQuestWidgetStar(Kit.Icon(node, "star_empty", Size).Node, Kit.Icon(node, "star", Size).Node));
    }

    public void Set(bool isCompleted)
    {
        empty.Active = !isCompleted;
        filled.Active = isCompleted;
    }
}
