using System.Globalization;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Shows over a cell how far its dead ground is healed: while healing arrives, and for a moment when a finger asks. Of
/// several hundred tiles only those that show it are stepped.
/// </summary>
public sealed class TileHealing : SceneComponent, IStepped
{
    private const float HealingBarSpeed = 2f;
    private const float BarTime = 1f;

    private HealingBar? bar;
    private float requiredOrbs;
    private float currentRemainingOrbs;
    private float targetRemainingOrbs;
    private float barDisableTimer;
    private bool isBarAnimating;

    public TileHealing() => Enabled = false;

    /// <summary>The bar shows all the healing that has come so far.</summary>
    public event Action? CaughtUp;

    /// <summary>How the ground is found; nothing shows yet.</summary>
    public void Begin(int remaining, int required)
    {
        requiredOrbs = required;
        currentRemainingOrbs = targetRemainingOrbs = remaining / requiredOrbs;
    }

    /// <summary>Moves the bar to what is left.</summary>
    public void Continue(int remaining, int required)
    {
        requiredOrbs = required;
        if (required > 0)
        {
            MoveTo(remaining / requiredOrbs);
        }
    }

    /// <summary>Moves the bar to its end. Ground that needed nothing wakes at once.</summary>
    public void Complete()
    {
        if (requiredOrbs > 0f)
        {
            MoveTo(0f);
        }
        else
        {
            CaughtUp?.Invoke();
        }
    }

    public void ShowBriefly()
    {
        ShowBar();
        barDisableTimer = BarTime;
    }

    public void Step()
    {
        if (isBarAnimating)
        {
            Advance(Stage.Clock.DeltaTime);
        }

        if (barDisableTimer > 0f && (barDisableTimer -= Stage.Clock.DeltaTime) <= 0f)
        {
            SceneObjectPool.Instance.PoolObject(bar?.Node);
            bar = null;
        }

        Enabled = isBarAnimating || barDisableTimer > 0f;
    }

    protected override void OnReset()
    {
        bar = null;
        requiredOrbs = currentRemainingOrbs = targetRemainingOrbs = barDisableTimer = 0f;
        isBarAnimating = false;
    }

    private void MoveTo(float remaining)
    {
        if (MathF.Abs(targetRemainingOrbs - remaining) <= float.Epsilon)
        {
            return;
        }

        isBarAnimating = true;
        targetRemainingOrbs = remaining;
        barDisableTimer = 0f;
        ShowBar();
    }

    private void Advance(float seconds)
    {
        currentRemainingOrbs -= seconds * HealingBarSpeed;
        if (targetRemainingOrbs > currentRemainingOrbs)
        {
            currentRemainingOrbs = targetRemainingOrbs;
            isBarAnimating = false;
            barDisableTimer = BarTime;
            CaughtUp?.Invoke();
        }

        ShowProgress();
    }

    private void ShowBar()
    {
        if (bar is null)
        {
            var node = SceneObjectPool.Instance.GetObject("Prefabs/Tiles/HealingBar");
            node.Parent = Node;
            node.Active = true;
            bar = node.Get<HealingBar>();
        }

        ShowProgress();
        Enabled = true;
    }

    private void ShowProgress()
    {
        var healed = 1f - currentRemainingOrbs;
        bar?.Show(healed, string.Create(CultureInfo.InvariantCulture, $"{MathF.Round(healed * requiredOrbs)}/{requiredOrbs}"));
    }
}
