/*
 * Lists the drone's upgrades with the player's points, and celebrates those that have just gone
 * up. OnBeforeAppear starts listening to the player entity and fills the list; each later change
 * of the drone's stats runs UpdateContent again. That method compares the new levels with those
 * shown before to find what was improved. A press on a row opens the info popup, which sends the
 * upgrade command, and the result comes back through the listener.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The drone with all that can be improved about it.</summary>
public sealed class DronePopup() : GamePopup(Id), IAnyDroneStatsListener
{
    public const string Id = "drone_popup";

    /// <summary>Until the first improvement.</summary>
    private const string Lesson = "Data/Teach/drone_upgrades";

    private ListController listController = null!;
    private Label upgradePointText = null!;
    private TeachingAnimation lesson = null!;
    private SceneNode drone = null!;
    private StarBurst stars = null!;
    /// <summary>
    /// Levels from the last UpdateContent, in the order of GetUpgrades. Empty means there is
    /// nothing to compare with, so nothing is celebrated.
    /// </summary>
    private int[] shownLevels = [];

    public static void Open() => UIManager.Instance?.ShowPopup(Id);

    /// <summary>
    /// The arguments aren't needed: UpdateContent reads the stats from the player itself.
    /// </summary>
    public void OnAnyDroneStats(PlayerEntity entity, Dictionary<string, DroneStat> stats) => UpdateContent();

    protected override void Build()
    {
        var window = ListWindow.Create(Node, 981f, "Drone", Close);
        var stage = Kit.Well(window.Node, 0f, 320f, Theme.Radius.Panel).FillTop(320f, 92f, 28f, 28f);
        Kit.Ground(stage, GlowPart.Cool, 620f, 300f, isHitTarget: false);
        drone = Kit.OnStage(stage, "Parts@drone_hero", 380f, 250f).Node;
        ((RectNode)drone.Parent!).At(Corner.Bottom, 0f, 26f);
        lesson = TeachingAnimation.Create(stage, 510f);
        stars = stage.AddRect("Stars", 760f, 460f).At(Corner.Center).Add(new StarBurst());

        var pill = Kit.Ground(window.Node, new PillPart(), 560f, 66f, isHitTarget: false, "Points").At(Corner.Top, Corner.Center, 0f, -424f);
        upgradePointText = Kit.Label(pill, "", Theme.Type.Amount, 520f, 66f);
        var list = ListWindow.AddList(window, 474f, Theme.Space.Medium);
        listController = list.Content.Add(new ListController(() => UIDroneUpgradeItem.Create(list.Content).Node));
    }

    protected override void OnBeforeAppear()
    {
        // GamePopup stops listening in Hide, so it has to begin anew at each opening.
        Listen(Contexts.sharedInstance.player.PlayerData());
        // Must come before UpdateContent, or levels gained while the popup was closed would be
        // celebrated on opening.
        shownLevels = [];
        UpdateContent();
        // Works on the rows, so they have to be filled first.
        ListWindow.PlayEntrance(listController);
    }

    private static ConfigEntity[] GetUpgrades() => ConfigManager.GetConfigEntities(ConfigMatcher.DroneUpgradeConfig);

    private void UpdateContent()
    {
        var points = Constants.Currencies.UPGRADE_POINT;
        upgradePointText.Text = $"Upgrade Points: {Constants.UI.RichTextSprites.GetCurrencyRichText(points)}{GameServices.Wallet.GetCurrency(points)}";
        var stats = Contexts.sharedInstance.player.PlayerData().droneStats.Stats;
        // The lesson plays while all stats are at level 1; a single one at level 2 ends it.
        lesson.Play(stats.Values.All(stat => stat.Level == 1) ? Lesson : null);
        var upgrades = GetUpgrades();
        // Upgrades, levels and rows share one index. Each upgrade's type must be present in the
        // stats, or the lookup throws.
        var levels = Array.ConvertAll(upgrades, upgrade => stats[upgrade.droneUpgradeConfig.type].Level);
        listController.CreateList<UIDroneUpgradeItem>(upgrades.Length, (index, item) =>
        {
            item.Set(index, upgrades[index].id.value, OnTabClicked);
            // With levels 1 and 2 shown before and 1 and 3 now, just the second row celebrates.
            if (shownLevels.Length > 0 && levels[index] > shownLevels[index])
            {
                item.Celebrate();
                Celebrate();
            }
        });
        // Stored after the rows are filled, because their callback still needs the old levels.
        shownLevels = levels;
    }

    private void Celebrate()
    {
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.DRONE_SPEED_BOOST);
        stars.Play();
        // Sets the scale outright, so upgrades in quick succession don't make the drone grow
        // further.
        drone.Scale = new Vector2(1.5f);
        Stage.Tweens.Scale(drone, Vector2.One, .7f).Ease(Easing.Functions.ElasticEaseOut).InRealTime();
    }

    private void OnTabClicked(int index)
    {
        // The index is a place in the same query that filled the rows, so both must keep the same
        // order.
        var upgrade = GetUpgrades()[index].id.value;
        DroneInfoPopup.Open(upgrade);
        Report(upgrade);
    }
}
