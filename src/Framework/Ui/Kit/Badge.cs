using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>A number that pops up when it has something new to say.</summary>
public sealed class Badge(Label number) : SceneComponent
{
    private int count = -1;

    /// <summary>Shows an exclamation mark: there is something, and its number says nothing.</summary>
    public bool IsMark { get; set; }

    public void SetCount(int value)
    {
        if (value == count)
        {
            return;
        }

        var isNew = value > count && count >= 0;
        count = value;
        Node.Active = value > 0;
        number.Text = IsMark ? "!" : value.ToString(System.Globalization.CultureInfo.InvariantCulture);
        if (!isNew || !Node.ActiveInHierarchy)
        {
            return;
        }

        Stage.Tweens.CancelAll(this);
        Stage.Tweens.Value(this, 0f, 1f, Theme.Time.Badge, t => Node.Scale = new Vector2(t < .6f ? t * 2f : 1.2f - ((t - .6f) * .5f)))
            .Ease(Easing.Functions.Linear);
    }

    protected override void OnDisable()
    {
        Stage.Tweens.CancelAll(this);
        Node.Scale = Vector2.One;
    }
}
