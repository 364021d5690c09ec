/*
 * Builds the properties that a popup is opened with, chosen by the popup's id, and changes the
 * running game to match: it places machines, fills a burrow with sleepers, or sets rewards and
 * goals. The state lives in Contexts.sharedInstance and GameServices, so a camp must already run
 * on Stage.Current when Create is called. AddMachine also plays time and closes open popups, so
 * Create has to finish before its popup is shown.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Something to show in each popup that needs to be told. The camp of a player stands by then.</summary>
public static class PopupExamples
{
    /// <summary>
    /// The switch runs just the arm that matches, so a popup changes the camp only when its own
    /// example is asked for. An id without an arm gives null, which means that the popup opens
    /// without properties.
    /// </summary>
    public static PopupProperties? Create(string popup) => popup switch
    {
        DroneInfoPopup.Id => new DroneInfoPopupProperties { id = "drone_speed" },
        GeneratorPopup.Id => new GeneratorPopupProperties { entity = AddMachine("oven") },
        FinishGeneratorPopup.Id => new FinishGeneratorPopupProperties { entity = AddBusyPress() },
        MinionBellPopup.Id => new MinionBellPopupProperties { entity = AddBurrow() },
        ChainInfoPopup.Id => new ChainInfoPopupProperties { chainId = "Lamp trees" },
        NewDiscoveryPopup.Id => new NewDiscoveryPopupProperties
        {
            id = "tree_4",
            rewards = new Dictionary<string, double> { ["gem"] = 5, ["gold"] = 100 },
        },
        NewAreaUnlockedPopup.Id => new NewAreaUnlockedPopupProperties(Contexts.sharedInstance.game.GetEntityWithLockedLand(3)!),
        LevelUpPopup.Id => new LevelUpPopupProperties { level = 5, upgradePoints = 2 },
        LevelCompletedPopup.Id => WinLevel(),
        SkipTierPopup.Id => new SkipTierPopupProperties { tierId = "tier_3" },
        DailyLevelGoalsPopup.Id => WinToday(),
        GenericPopup.Id => new GenericPopupProperties
        {
            title = "Purchase Failed",
            description = "There is no store on this device. Nothing was charged.",
            sprite = Pictures.Get("gem"),
            showCloseButton = true,
            buttons =
            [
                new ButtonData("OK", ButtonColor.Green, GenericPopup.Dismiss),
                new ButtonData("Tell me more", ButtonColor.Green, GenericPopup.Dismiss),
            ],
        },
        _ => null,
    };

    private static LevelCompletedPopupProperties WinLevel()
    {
        // The rewards do not travel in the properties; they are set in the game context before the
        // popup opens.
        Contexts.sharedInstance.game.ReplaceCampRewards("chest_iron", new() { ["tree_1"] = 4, ["fruit_1"] = 12, ["lantern_1"] = 2 });
        return new LevelCompletedPopupProperties { levelCount = 7, isWin = true };
    }

    /// <summary>One reward taken, one waiting.</summary>
    private static PopupProperties? WinToday()
    {
        var goals = Contexts.sharedInstance.player.PlayerData().dailyLevelGoals;
        goals.isFreeRewardClaimed["tier_1"] = true;
        goals.wins = 3;
        // Null here is not a missing example: the goals were changed in the player's data above,
        // and there is nothing to hand over.
        return null;
    }

    private static GameEntity AddBusyPress()
    {
        var press = AddMachine("press");
        press.AddGenerating(300f, 20f);
        return press;
    }

    private static GameEntity AddBurrow()
    {
        var home = AddMachine("burrow");
        // The link goes both ways: the queue holds the ids of the sleepers in this order, and
        // AddSleeper stores the id of the home in each sleeper.
        home.home.queue.AddRange(((string[])["minion_1", "hog_1", "minion_2"]).Select(id => AddSleeper(id, home)));
        return home;
    }

    /// <summary>A machine in the middle of the camp, with all that it needs beside it.</summary>
    private static GameEntity AddMachine(string id)
    {
        var place = Contexts.sharedInstance.game.camera.comp.Position;
        var machine = GameServices.Entity.CreateCampObject(id, place).GetObjectInside();
        if (machine.hasGenerator)
        {
            // One object is placed for each kind of food; the amounts in the requirements play no
            // part.
            foreach (var food in machine.generator.requirements!.Keys)
            {
                GameServices.Entity.CreateCampObject(food, place);
            }
        }

        StagePicture.Play(Stage.Current, .1f);
        // The play before this gives news about the new objects time to come up. The queue is
        // emptied before the open popups are hidden, so none is left waiting to follow them.
        UIManager.Instance!.PopupQueue.Clear();
        UIManager.Instance.HideAllPopups();
        StagePicture.Play(Stage.Current, 1f);
        return machine;
    }

    private static string AddSleeper(string id, GameEntity home)
    {
        var minion = GameServices.Entity.CreateCampObject(id, Vector2.Zero);
        minion.ReplaceHarvester(1);
        minion.isAvailable = false;
        minion.AddSleeping(home.uniqueId.id);

        // Its power could open a land, and that news would cover the picture.
        minion.RemovePower();
        return minion.uniqueId.id;
    }
}
