using System.Numerics;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Hides a button until its part of the game opens. Then it pops in.</summary>
internal static class LockedButton
{
    private const float PopTime = .45f;

    /// <summary>Add the lock to what holds the button: it must go on watching while the button is away.</summary>
    /// <param name="button">What is hidden.</param>
    /// <param name="feature">The part of the game that it leads to.</param>
    /// <param name="changed">Called when it has come or gone.</param>
    public static UIFeatureLock Create(RectNode button, FeatureLock.Feature feature, Action? changed = null)
    {
        var watch = new UIFeatureLock(() => FeatureLock.Get(feature));
        watch.OnLocked += () =>
        {
            button.Active = false;
            changed?.Invoke();
        };
        watch.OnUnlocked += () =>
        {
            if (!button.Active)
            {
                button.Active = true;
                watch.Stage.Tweens.Value(button, 0f, 1f, PopTime, size => button.Scale = new Vector2(size)).Ease(Easing.Functions.BackEaseOut);
                changed?.Invoke();
            }
        };
        return watch;
    }
}
