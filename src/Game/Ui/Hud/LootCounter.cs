/*
 * Puts a chest on the panel with a label beside it that shows how many finds the camp rewards
 * hold. Add builds both; while enabled, the component makes the chest the target for flying finds
 * and counts again at each call from that target.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The chest in which finds travel home, with their number.</summary>
public sealed class LootCounter(Label number) : SceneComponent
{
    /// <summary>Where finds fly to.</summary>
    public const string Target = "drop";

    public static void Add(SceneNode panel)
    {
        var chest = Kit.Icon(panel, "Camp@chest", 104f).Place().At(Corner.TopLeft, Corner.Center, 562f, -104f);
        chest.Add(new FloatingImageReachScaler(Target));
        var number = Kit.Label(panel, "", Theme.Type.Amount, 70f, 64f, Corner.Left);
        number.Place().At(Corner.TopLeft, 612f, -72f);
        chest.Add(new LootCounter(number));
    }

    protected override void OnEnable()
    {
        FloatingImageManager.Instance.SetTarget(Target, this.Place());
        FloatingImageManager.Instance.AddTargetListener(Target, Count);
        Count();
    }

    protected override void OnDisable() => FloatingImageManager.Instance.RemoveTargetListener(Target, Count);

    private void Count()
    {
        // Without a rewards entity the sum is null and falls back to 0, which empties the label;
        // amounts of 2 and 3 show "5".
        var finds = Contexts.sharedInstance.game.campRewardsEntity?.campRewards.dropItems.Values.Sum() ?? 0;
        number.Text = finds > 0 ? $"{finds}" : "";
    }
}
