using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>
/// A bar that fills one segment after the other, between limits such as the experience of each level. Changes run at a
/// fixed number of segments a second, however wide these are.
/// </summary>
public sealed class AnimatedProgressBar(IFraction bar, float speed = 1f) : SceneComponent, IStepped
{
    private float[]? limits;
    private Func<int, float>? getLimit;
    private int maxIndex;
    private int lastIndex = -1;
    private float start;
    private float target;
    private float current;
    private float duration;
    private float currentDuration;

    /// <summary>The value entered another segment; before the first limit the index is -1.</summary>
    public event Action<int>? OnLimitsChanged;

    /// <summary>The value within its segment, and the segment's length.</summary>
    public event Action<float, float>? OnValueChanged;

    public float Value => current;

    public int CurrentFLimit => lastIndex;

    public bool IsAnimating { get; private set; }

    /// <summary>The segment in which the value is or will be.</summary>
    public int StartingLimitIndex => Find(target).Index;

    public void Initialize(float[] limits, float initial)
    {
        (this.limits, getLimit, maxIndex) = (limits, null, limits.Length);
        Start(initial);
    }

    /// <summary>The function is also asked for the limit -1.</summary>
    public void Initialize(float initial, Func<int, float> getLimit, int maxIndex)
    {
        (limits, this.getLimit, this.maxIndex) = (null, getLimit, maxIndex);
        Start(initial);
    }

    public void SetValue(float value, bool isAnimated)
    {
        currentDuration = 0f;
        if (!isAnimated)
        {
            IsAnimating = false;
            Start(value);
            return;
        }

        (target, start, IsAnimating) = (value, current, true);
        duration = MathF.Abs(value - current);
    }

    /// <summary>The next frame ends the animation.</summary>
    public void CompleteAnimation()
    {
        if (IsAnimating)
        {
            currentDuration = duration - .001f;
        }
    }

    public void Step()
    {
        if (!IsAnimating)
        {
            return;
        }

        var index = Math.Min(lastIndex + 1, maxIndex - 1);
        currentDuration += Stage.Clock.DeltaTime * MathF.Abs(Limit(index) - Limit(index - 1)) * speed;

        // A way of no length is done at once, also while the time stands still.
        var fraction = duration > 0f ? currentDuration / duration : 1f;
        IsAnimating = fraction < 1f;
        current = IsAnimating ? start + ((target - start) * fraction) : target;
        Show(current);
    }

    private void Start(float value)
    {
        target = start = current = value;
        Show(value);
    }

    private void Show(float value)
    {
        var (fraction, index) = Find(value);
        bar.Value = fraction;
        var next = Math.Min(index + 1, maxIndex - 1);
        OnValueChanged?.Invoke(value - Limit(next - 1), Limit(next) - Limit(next - 1));
        if (index != lastIndex)
        {
            OnLimitsChanged?.Invoke(index);
            lastIndex = index;
        }
    }

    private (float Fraction, int Index) Find(float value)
    {
        var above = 0;
        while (above < maxIndex && Limit(above) <= value)
        {
            above++;
        }

        var end = Math.Min(above, maxIndex - 1);
        var length = Limit(end) - Limit(end - 1);
        return (length != 0f ? (value - Limit(end - 1)) / length : 1f, above - 1);
    }

    private float Limit(int index) =>
        limits is not null ? index < 0 ? 0f : index < limits.Length ? limits[index] : float.MaxValue
        : getLimit?.Invoke(index) ?? throw new InvalidOperationException("Animated progressbar is not initialized");
}
