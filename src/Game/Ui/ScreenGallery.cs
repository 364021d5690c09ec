/*
 * Registers scenes with the gallery, each as a function that builds its state on a stage when it
 * is called. The splash scene needs only the interface, whereas each popup scene first runs
 * EnterCamp, which starts a headless game, fills in some progress and clears away open popups.
 * Popups that need data get it from the Properties table, whose entries are functions because some
 * of them read the running game.
 */
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge.Data;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Every popup as it opens over the camp of a new player, and the splash screen.</summary>
public static class ScreenGallery
{
    /// <summary>What the popups show that need to be told.</summary>
    private static readonly Dictionary<string, Func<PopupProperties>> Properties = new()
    {
        ["new_discovery_popup"] = () => new NewDiscoveryPopupProperties
        {
            id = "tree_4",
            rewards = new Dictionary<string, double> { ["gem"] = 5, ["gold"] = 100 },
        },
        ["new_area_unlocked_popup"] = () => new NewAreaUnlockedPopupProperties(Contexts.sharedInstance.game.GetEntityWithLockedLand(3)!),
        ["level_up_popup"] = () => new LevelUpPopupProperties { level = 5, upgradePoints = 2 },
        ["generic_popup"] = () => new GenericPopupProperties
        {
            title = "Purchase Failed",
            description = "There is no store on this device. Nothing was charged.",
            sprite = Pictures.Get("gem"),
            showCloseButton = true,
            buttons = [new ButtonData("OK", ButtonColor.Green, static () => { }), new ButtonData("Tell me more", ButtonColor.Green, static () => { })],
        },
    };

    public static void Register()
    {
        UiGallery.Register();
        Gallery.Add("splash", stage =>
        {
            var splash = UiScene.Create(stage).SplashScreen;
            // The steps must agree with the progress and the text set below, which show 12 of 19.
            splash.SetRequiredSteps(19);
            splash.Show(showBar: true);
            splash.SetProgression(12f, "12 / 19");
        });
        for (var i = 0; i < 4; i++)
        {
            // A for loop has one variable for all its turns, so without this copy each of the four
            // functions would see 4 once the loop is over.
            var index = i;
            Gallery.Add($"popup/shop_popup-{i}", stage => EnterCamp(stage).ShowPopup("shop_popup", new ShopPopupProperties { index = index }), afterSeconds: 1f);
        }

        foreach (var id in Screens.PopupIds)
        {
            // EnterCamp is evaluated before the properties, so the entry that looks up locked land
            // finds the game started. An id without an entry opens with null.
            Gallery.Add("popup/" + id, stage => EnterCamp(stage).ShowPopup(id, Properties.GetValueOrDefault(id)?.Invoke()), afterSeconds: 1f);
        }
    }

    private static UIManager EnterCamp(Stage stage)
    {
        new ShadeforgeGame().Start(new GameHost { Stage = stage, Sound = new SilentSoundPlayer(), IsHeadless = true });
        // Lets the started game run for four seconds before its player data is read and changed.
        StagePicture.Play(stage, 4f);
        var player = Contexts.sharedInstance.player.playerDataEntity!;
        player.discoveryBook.discoveredChains.AddRange(["Moles", "Hedgehogs", "Lamp trees", "Wishing wells"]);
        player.discoveryBook.discoveredObjects.AddRange(["minion_egg", "minion_1", "wishing_well", "tree_1", "tree_2", "tree_3"]);
        GameServices.Wallet.SetCurrency("gold", 850);
        GameServices.Wallet.SetCurrency("upgrade_point", 5);
        var ui = UIManager.Instance!;
        // What the start has queued is dropped before the open popups are hidden, so that it does
        // not get in the way of the popup to be shown.
        ui.PopupQueue.Clear();
        ui.HideAllPopups();
        StagePicture.Play(stage, .5f);
        return ui;
    }
}
