/*
 * Builds a pill with an icon, a text and either a count or a draining bar, and fits its width to
 * them. Create makes the node and its parts, SetIcon picks the picture, and Set fills in a quest
 * and ends in Arrange, which lays out the visible parts from left to right. A time goal may be set
 * again and again: after the first call only its bar changes.
 */
using System.Globalization;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>A small pill with one goal of the level and how far it is.</summary>
public sealed class ObjectiveTrackerElement : SceneComponent
{
    private const float Height = 64f;
    private const float IconRoom = 76f;
    private const float Gap = 14f;
    private const float SliderWidth = 168f;

    /// <summary>The share of the time at which it becomes short.</summary>
    private const float ShortTime = .25f;

    private static readonly TextStyle textStyle = Theme.Type.Amount with { Weight = FontWeight.Bold, Size = 36f };

    private Image icon = null!;
    private Label infoText = null!;
    private Label valueText = null!;
    private Bar valueSlider = null!;
    /// <summary>
    /// The quest drawn last, by which Set knows a time goal that is already laid out.
    /// </summary>
    private QuestEntity? shown;

    public static SceneNode Create()
    {
        // The width of 300 lasts only until the first Set, when Arrange replaces it.
        var node = new RectNode("Goal") { SizeDelta = new(300f, Height) };
        node.Add(new Shape(new PanelPart(Height / 2f)));
        return node.Add(new ObjectiveTrackerElement
        {
            icon = (Image)Kit.Icon(node, "kill", 62f).Place().At(Corner.Left, 6f).Get<Image>()!,
            infoText = AddText(node, Theme.White),
            valueText = AddText(node, Theme.White),
            valueSlider = Kit.Bar(node, Theme.SkyFill, SliderWidth, 24f, 1f),
        }).Node;
    }

    /// <summary>Which kind of goal the pill is for.</summary>
    public void SetIcon(string picture) => icon.Sprite = Engine.Drawing.Pictures.Get("Icons@" + picture);

    public void Set(QuestEntity quest)
    {
        if (quest.isTimeTracker)
        {
            // In whole pixels, or the bar would be made anew in every frame.
            valueSlider.Value = MathF.Round((1 - (quest.quest.data.current / quest.quest.data.goal)) * SliderWidth) / SliderWidth;
            // With current 48 and goal 60, a share of .2 is left: 33.6 of 168 units round to 34,
            // which gives about .202. That is below ShortTime, so the bar turns rose.
            valueSlider.Fill = valueSlider.Value < ShortTime ? Theme.RoseFill : Theme.SkyFill;
            if (shown == quest)
            {
                // Text and width do not depend on the time left, so measuring them again is
                // spared.
                return;
            }
        }

        shown = quest;
        infoText.Text = ConfigManager.GetConfigEntity(quest.id.value)?.info.description ?? "";
        var (current, goal) = (quest.quest.data.current, quest.quest.data.goal);
        valueSlider.Node.Active = quest.isTimeTracker;
        // A detected tracker that is no time goal has neither count nor bar, just icon and text.
        valueText.Node.Active = !quest.isTimeTracker && !quest.isDetectedTracker;
        if (valueText.Node.Active)
        {
            // The count is cut, not rounded: 2.9 of 5 reads "2/5".
            valueText.Text = string.Create(CultureInfo.InvariantCulture, $"{(int)current}/{goal}");
        }

        Arrange();
    }

    private static Label AddText(RectNode node, Engine.Color color)
    {
        var label = Kit.Label(node, "", textStyle with { Color = color }, 10f, Height, Corner.Left);
        label.Place().At(Corner.Left);
        return label;
    }

    /// <summary>The pill is as wide as what it says.</summary>
    private void Arrange()
    {
        // Reads the preferred widths and which parts are active, so Set must have written both
        // before. A text of 200 and a count of 50 make 76 + 200 + 14 + 50 + 28 = 368.
        var end = IconRoom;
        infoText.Place().At(Corner.Left, end);
        end += infoText.PreferredWidth;
        if (valueText.Node.Active)
        {
            valueText.Place().At(Corner.Left, end + Gap);
            end += Gap + valueText.PreferredWidth;
        }

        if (valueSlider.Node.Active)
        {
            valueSlider.Place().At(Corner.Left, end + Gap);
            end += Gap + SliderWidth;
        }

        this.Place().Width = end + 28f;
    }
}
