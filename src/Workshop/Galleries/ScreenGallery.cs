/*
 * Registers pictures of the splash screen, the panels, the tutorial steps and the popups. Apart
 * from the two splash pictures, each scene goes through EnterCamp, which starts a whole game on
 * the stage, gives the player fixed belongings and closes what has popped up. The scene then
 * changes the game through Contexts.sharedInstance or opens a popup, and plays more time where a
 * step must settle before the next. The order matters, since EnterCamp sets up the shared state
 * that all of this reads.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Compliance;
using Quorvel.Tutorial;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The camp's panels, every popup as it opens over the camp of a new player, and the splash screen.</summary>
public static class ScreenGallery
{
    public static void Register()
    {
        Gallery.Add("splash", stage =>
        {
            // The number of steps is set before the progress, and the text is passed on its own,
            // so 12f and "12 / 19" must be kept in step by hand.
            var splash = UiScene.Create(stage).SplashScreen;
            splash.SetRequiredSteps(19);
            splash.Show(showBar: true);
            splash.SetProgression(12f, "12 / 19");
        });
        Gallery.Add("splash-notice", stage =>
        {
            UiScene.Create(stage).SplashScreen.Show(showBar: true);
            ShowDialog(stage, DialogType.Notice);
        }, afterSeconds: .5f);
        Gallery.Add("popup/privacy-over-menu", stage =>
        {
            EnterCamp(stage).ShowPopup(SettingsPopup.Id);
            // The settings get a second to open, so that the dialog comes up over a popup that
            // already stands.
            StagePicture.Play(stage, 1f);
            ShowDialog(stage, DialogType.PrivacySettings);
        }, afterSeconds: 1f);
        Gallery.Add("panel/camp", stage =>
        {
            EnterCamp(stage);
            AddQuests();
            // First throws on an empty group, so the camp must hold at least one harvester by now.
            Contexts.sharedInstance.game.GetGroup(GameMatcher.Harvester).First().AddSelectedCampObject(false);
        }, afterSeconds: 1f);
        // The number is the damage dealt at the end: 0 for the plain panel, 1 and 5 for the other
        // two.
        foreach (var (name, damage) in (ReadOnlySpan<(string, float)>)[("panel/level", 0f), ("panel/level-shielded", 1f), ("panel/level-hurt", 5f)])
        {
            Gallery.Add(name, stage =>
            {
                EnterCamp(stage);
                var game = Contexts.sharedInstance.game;
                Contexts.sharedInstance.player.PlayerData().metrics.data.completedLevelCount = 1;
                game.ChangeStateWithTransition(GameState.Level, -1f);
                // The player entity used below belongs to the level, so the change of state gets
                // three seconds first. The hit comes after that, and its picture is taken just .1
                // seconds later.
                StagePicture.Play(stage, 3f);
                game.playerEntity!.AddDamage(Vector2.UnitX, game.playerEntity!, damage);
            }, afterSeconds: .1f);
        }

        for (var i = 0; i < 4; i++)
        {
            // A for loop has one variable for all rounds, so without this copy each scene would
            // open the shop with 4, the value after the loop. The name needs no copy because it is
            // built at once.
            var index = i;
            Gallery.Add($"popup/shop_popup-{i}", stage =>
            {
                EnterCamp(stage);
                ShopPopup.Open(index);
            }, afterSeconds: 1f);
        }

        foreach (var won in (int[])[4, 7, 12])
        {
            Gallery.Add($"popup/level_enter_popup-{won}", stage =>
            {
                EnterCamp(stage);
                // Set before the popup opens, so that it opens for a player with 4, 7 or 12
                // completed levels.
                Contexts.sharedInstance.player.PlayerData().metrics.data.completedLevelCount = won;
                LevelEnterPopup.Open();
            }, afterSeconds: 1f);
        }

        Gallery.Add("popup/drone_popup-improved", stage =>
        {
            EnterCamp(stage);
            DronePopup.Open();
            StagePicture.Play(stage, 1f);
            // The improvement is sent as a command, after the popup has had a second to open. The
            // picture follows .3 seconds later, while the change is still fresh.
            Contexts.sharedInstance.player.CreateEntity().AddDroneStatUpgradeCmd("drone_shield");
        }, afterSeconds: .3f);

        Gallery.Add("popup/level_lost", stage =>
        {
            EnterCamp(stage);
            LevelCompletedPopup.Open(new LevelCompletedPopupProperties { levelCount = 7 });
        }, afterSeconds: 1.5f);

        Gallery.Add("popup/new_discovery_popup-scene", stage =>
        {
            EnterCamp(stage);
            UIManager.Instance!.ShowPopup(NewDiscoveryPopup.Id, new NewDiscoveryPopupProperties { id = "press" });
        }, afterSeconds: 3f);
        AddLessons();
        foreach (var popup in Screens.CreatePopups())
        {
            // The instance made here only lends its ID. EnterCamp runs before
            // PopupExamples.Create, because C# evaluates the target of a call before its
            // arguments; the examples need that camp.
            Gallery.Add("popup/" + popup.ID, stage => EnterCamp(stage).ShowPopup(popup.ID, PopupExamples.Create(popup.ID)), afterSeconds: 1.5f);
        }
    }

    /// <summary>
    /// First throws if the service has no example of the asked type.
    /// </summary>
    private static void ShowDialog(Stage stage, DialogType type) => ComplianceDialogController.Create(stage)
        .ShowDialog(new ComplianceService(new ComplianceOptions()).CreateExamples().First(dialog => dialog.Type == type));

    /// <summary>Each step over the camp, also those of levels.</summary>
    private static void AddLessons()
    {
        foreach (var step in TutorialContent.Read(TextAssets.Shipped).SelectMany(static source => source.Steps))
        {
            Gallery.Add("tutorial/" + step.Id, stage =>
            {
                var ui = EnterCamp(stage);
                // The step lights up something that a new camp may not show, so the quests or the
                // shop are brought up before the panel.
                if (step.Light is "claim_button" or "quest_list")
                {
                    AddQuests();
                }
                else if (step.Id == TutorialStepID.Step.SHOP_BUY_EGG)
                {
                    ShopPopup.Open();
                    StagePicture.Play(stage, 1f);
                }

                // Shown directly on the panel, since EnterCamp has switched the tutorial itself
                // off.
                ui.TutorialCanvas.Get<TutorialPanel>()!.ShowStep(new StepTutorialNode { id = step.Id });
            }, afterSeconds: 1.8f);
        }
    }

    /// <summary>One under way, one done, and one folded.</summary>
    private static void AddQuests()
    {
        var quests = Contexts.sharedInstance.quest;
        // The player's own daily quests go first, so that the three below are the ones in the
        // list.
        foreach (var quest in quests.GetGroup(QuestMatcher.DailyQuest))
        {
            quest.Destroy();
        }

        foreach (var id in (string[])["gold_4", "merge_1", "pick_1"])
        {
            quests.RequestQuest(id).isDailyQuest = true;
        }

        StagePicture.Play(Stage.Current, 1f);
        var data = quests.GetGroup(QuestMatcher.Quest).ToArray();
        (data[0].quest.data.current, data[1].quest.data.current) = (1540f, 15f);
        // The progress was written into the data in place. Putting the same data back through
        // ReplaceQuest makes it a change of the component.
        data[0].ReplaceQuest(data[0].quest.data);
        data[1].ReplaceQuest(data[1].quest.data);
        Contexts.sharedInstance.player.PlayerData().ReplaceDailyQuests(18_450f);
        var folds = new List<UIQuestElement>();
        UIManager.Instance!.Node.CollectInChildren(folds, includeInactive: false);
        var buttons = new List<Button>();
        // Counts on at least three visible quest elements, and on the last button inside the third
        // being the one that folds it.
        folds[2].Node.CollectInChildren(buttons);
        buttons[^1].Click();
    }

    private static UIManager EnterCamp(Stage stage)
    {
        new ShadeforgeGame().Start(new GameHost { Stage = stage, Sound = new SilentSoundPlayer(), IsHeadless = true });

        // Each picture shows the same player.
        GameServices.Data.DisablePersistency = true;
        StagePicture.Play(stage, 4f);
        AppServices.Tutorial.IsTutorialDisabled = true;
        var player = Contexts.sharedInstance.player.PlayerData();
        player.discoveryBook.discoveredChains.AddRange(["Moles", "Hedgehogs", "Lamp trees", "Wishing wells"]);
        player.discoveryBook.discoveredObjects.AddRange(["minion_egg", "minion_1", "minion_2", "hog_1", "wishing_well", "tree_2", "tree_3"]);
        GameServices.Wallet.SetCurrency("gold", 850);
        GameServices.Wallet.SetCurrency("upgrade_point", 5);
        string[] crew = ["minion_egg", "minion_egg", "minion_egg", "minion_1", "minion_2", "hog_egg"];
        // Zip stops at the shorter list, so with fewer than six empty cells the rest of the crew
        // is left out. The cells are copied to an array first because placing objects changes
        // which are empty.
        foreach (var (id, cell) in crew.Zip(Contexts.sharedInstance.game.GetGroup(GameMatcher.Empty).ToArray()))
        {
            GameServices.Entity.CreateCampObject(id, cell.position.value.Flat());
        }

        StagePicture.Play(stage, .5f);
        var ui = UIManager.Instance!;
        // Placing the crew may have raised news. The queue is cleared before the open popups are
        // hidden, and the last half second lets them go before the caller adds its own.
        ui.PopupQueue.Clear();
        ui.HideAllPopups();
        StagePicture.Play(stage, .5f);
        return ui;
    }
}
