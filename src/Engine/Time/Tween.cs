namespace Quorvel.Engine.Time;

/// <summary>
/// Moves one value from a start to an end. The start value is set when the tween is made, also before a delay;
/// cancelling leaves the value where it is; the completion runs exactly once, or never after a plain cancel.
/// </summary>
public sealed class Tween
{
    private readonly Action<float>? setter;
    private readonly float from;
    private readonly float to;
    private readonly float duration;
    private Func<float, float>? curve;
    private Easing.Functions ease;
    private Action? onComplete;
    private float delay;
    private float elapsed;
    private bool usesRealTime;

    internal Tween(object? target, float from, float to, float duration, Action<float>? setter)
    {
        Target = target;
        this.from = from;
        this.to = to;
        this.duration = duration;
        this.setter = setter;
        IsRunning = true;
        setter?.Invoke(from);
    }

    public object? Target { get; }

    public bool IsRunning { get; private set; }

    public Tween Ease(Easing.Functions function)
    {
        ease = function;
        return this;
    }

    public Tween Curve(Func<float, float> function)
    {
        curve = function;
        return this;
    }

    public Tween Delay(float seconds)
    {
        delay = seconds;
        return this;
    }

    /// <summary>Runs on while the game's time is slowed or stopped.</summary>
    public Tween InRealTime(bool real = true)
    {
        usesRealTime = real;
        return this;
    }

    public Tween OnComplete(Action action)
    {
        onComplete += action;
        return this;
    }

    /// <summary>With completion, the value jumps to its end and the completion runs.</summary>
    public void Cancel(bool complete = false)
    {
        if (!IsRunning)
        {
            return;
        }

        if (complete)
        {
            Finish();
        }
        else
        {
            IsRunning = false;
        }
    }

    internal void Step(Clock clock)
    {
        if (!IsRunning)
        {
            return;
        }

        elapsed += usesRealTime ? clock.RealDeltaTime : clock.DeltaTime;
        if (elapsed < delay)
        {
            return;
        }

        // Adding sixty sixtieths gives slightly less than a second: without the tolerance every tween would last a frame longer.
        if (elapsed - delay + 1e-5f >= duration)
        {
            Finish();
            return;
        }

        var fraction = (elapsed - delay) / duration;
        setter?.Invoke(from + ((to - from) * (curve?.Invoke(fraction) ?? Easing.Interpolate(fraction, ease))));
    }

    private void Finish()
    {
        IsRunning = false;
        setter?.Invoke(curve is null ? to : from + ((to - from) * curve(1f)));
        onComplete?.Invoke();
    }
}
