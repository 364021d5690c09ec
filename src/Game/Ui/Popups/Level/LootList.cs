using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Names what Moth brings home, one thing after the other, and counts it up.</summary>
public sealed class LootList : SceneComponent
{
    private const float Width = 470f;
    private const float Height = 96f;
    private const float Delay = .14f;
    private const float CountTime = .5f;

    private readonly List<RectNode> entries = [];

    public void Clear()
    {
        entries.ForEach(static entry => entry.Destroy());
        entries.Clear();
    }

    /// <summary>The first has a line of its own, the others stand in pairs below; an odd last one stands in the middle.</summary>
    /// <param name="id">What was won.</param>
    /// <param name="count">How many; 0 says nothing of it.</param>
    /// <param name="more">Follows the name.</param>
    public void Add(string id, int count, string more = "")
    {
        if (ConfigManager.GetConfigEntity(id) is not { } config)
        {
            return;
        }

        var pill = Kit.Panel(Node, Width, Height, Height / 2f).At(Corner.Top, 0f, -((entries.Count + 1) / 2) * (Height + Theme.Space.Small));
        if (entries.Count > 0 && entries.Count % 2 == 0)
        {
            const float Side = (Width + Theme.Space.Medium) / 2f;
            (entries[^1].AnchoredPosition, pill.AnchoredPosition) = (new(-Side, pill.AnchoredPosition.Y), new(Side, pill.AnchoredPosition.Y));
        }

        entries.Add(pill);
        var picture = Kit.Picture(pill, "gift", 80f);
        picture.Sprite = ObjectPreview.PictureOf(config);
        picture.Place().At(Corner.Left, 24f);
        var name = Kit.Label(pill, config.info.name + more, Theme.Type.Body with { Color = Theme.White }, count > 0 ? 230f : 330f, Height, Corner.Left);
        name.ShrinksToFit = true;
        name.Place().At(Corner.Left, 120f);
        var amount = Kit.Label(pill, "", Theme.Type.Amount with { Size = 50f }, 100f, Height, Corner.Right);
        amount.Place().At(Corner.Right, -28f);

        pill.Scale = Vector2.Zero;
        var delay = Delay * entries.Count;
        Stage.Tweens.Scale(pill, Vector2.One, .3f).Ease(Easing.Functions.BackEaseOut).Delay(delay).InRealTime();
        if (count > 0)
        {
            Stage.Tweens.Value(amount, 0f, count, CountTime, shown => amount.Text = $"×{MathF.Ceiling(shown)}").Delay(delay).InRealTime();
        }
    }
}
