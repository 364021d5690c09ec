/*
 * Holds the ids of the tutorial's groups and steps as text constants, with a list of the names of
 * each kind. Group and Step each fill their own All by handing their type to NamesIn, which reads
 * the constants back through reflection. A constant added to either class is therefore in its list
 * without a second entry. The lists are built once, when their class is initialised, and the field
 * is not set again after that.
 */
namespace Quorvel.Shadeforge;

/// <summary>Names that the texts of the tutorial may use. Saved games keep them, so none ever changes.</summary>
public static class TutorialStepID
{
    /// <summary>
    /// The values are exact text, so case and underscores count: game_start and GameStart_1 are two
    /// groups, not two spellings of one.
    /// </summary>
    public static class Group
    {
        public const string GAME_START = "game_start";
        public const string GAMESTART_1 = "GameStart_1";
        public const string HARVESTOR_DISCOVERY = "Harvestor_Discovery";
        public const string POSTGAME_1 = "PostGame_1";
        public const string INGAME = "InGame";
        public const string MEDIC_1 = "Medic_1";
        public const string RADIO_1 = "Radio_1";
        public const string ARMORED_1 = "Armored_1";
        public const string BASICGAMEPLAYVIDEO = "BasicGameplayVideo";
        public const string DRONEUPGRADESVIDEO = "DroneUpgradesVideo";
        public const string MOSSVIDEO = "MossVideo";
        /// <summary>
        /// The number is only part of the name and says nothing of the place in this class, where 2
        /// stands before 1.
        /// </summary>
        public const string DAILYQUESTS_2 = "DailyQuests_2";
        public const string DAILYQUESTS_1 = "DailyQuests_1";
        public const string OPENCHESTVIDEO = "OpenChestVideo";
        public const string MERGINGVIDEO = "MergingVideo";
        public const string OGENERATORSVIDEO = "OGeneratorsVideo";
        public const string PGENERATORSVIDEO = "PGeneratorsVideo";
        public const string FIRSTLOOTOPEN = "FirstLootOpen";

        /// <summary>
        /// Holds the constants of Group alone, since reflection on this type does not look into
        /// Step. Using a constant such as GAME_START does not run this initialiser, because its
        /// value is built into the code that uses it; such code must be built again if a value
        /// changes.
        /// </summary>
        public static readonly IReadOnlyList<string> All = NamesIn(typeof(Group));
    }

    public static class Step
    {
        public const string GAME_START_STEP_1 = "game_start_step_1";
        public const string GAME_START_STEP_2 = "game_start_step_2";
        public const string GAME_START_STEP_3 = "game_start_step_3";
        public const string GAME_START_STEP_4 = "game_start_step_4";
        public const string GAME_START_STEP_5 = "game_start_step_5";
        public const string WELCOME_TEXT = "Welcome_text";
        public const string HIGHLIGHT_CHEST = "Highlight_Chest";
        public const string POPUP_1 = "PopUp_1";
        public const string TREE_MERGING = "Tree_Merging";
        public const string MERGE_SEEDS = "Merge_Seeds";
        public const string PLAY_LEVEL_TEXT = "Play_Level_Text";
        public const string EMPTY_FILL_UP = "Empty_fill_up";
        public const string LEVEL_START_BUTTON = "Level_Start_Button";
        public const string TREE_1_DISCOVERY = "Tree_1_Discovery";
        public const string LAST_STEP = "Last_Step";
        public const string OPEN_LEVEL_LOOT = "Open_Level_Loot";
        public const string LEVEL_LOOT_DISCOVERY = "Level_Loot_Discovery";
        public const string EMPTY_STEP = "Empty_Step";
        public const string GOON_POPUP = "GoOn_PopUp";
        public const string HARVESTOR_WORK_POPUP = "Harvestor_Work_PopUp";
        public const string EMPTY_DISCOVERY_STEP = "Empty_Discovery_Step";
        public const string INGAME_STEP_1 = "InGame_Step_1";
        public const string INGAME_STEP_2 = "InGame_Step_2";
        public const string ARMORED_POPUP_1 = "Armored_Popup_1";
        public const string RADIO_POPUP_1 = "Radio_Popup_1";
        public const string MEDIC_POPUP_1 = "Medic_Popup_1";
        public const string BASICGAMEPLAY_POPUP_1 = "BasicGameplay_Popup_1";
        public const string BASICGAMEPLAY_POPUP_2 = "BasicGameplay_Popup_2";
        /// <summary>
        /// The value is spelled Baic, and saved games hold it that way. Under another spelling, a
        /// saved entry for this step would no longer match.
        /// </summary>
        public const string BAICGAMEPLAY_TAP_RESTRICTION_2 = "BaicGameplay_Tap_Restriction_2";
        public const string BASICGAMEPLAY_INTRO_1 = "BasicGameplay_Intro_1";
        public const string BAICGAMEPLAY_TAP_RESTRICTION_1 = "BaicGameplay_Tap_Restriction_1";
        public const string EMPTY_2 = "Empty_2";
        public const string EMPTY_3 = "Empty_3";
        public const string MERGING_PLAYBTNTAP = "Merging_PlayBtnTap";
        public const string MERGING_PLAYBTNTAPPOPUP = "Merging_PlayBtnTapPopup";
        public const string BASICGAMEPLAY_EMPTY = "BasicGameplay_Empty";
        public const string MERGING_POPUP_1 = "Merging_Popup_1";
        public const string LIFEORB_POPUP_1 = "LifeOrb_Popup_1";
        public const string CHESTOPEN_POPUP_1 = "ChestOpen_Popup_1";
        public const string MINIONS_POPUP_1 = "Minions_Popup_1";
        public const string MOSS_POPUP_1 = "Moss_Popup_1";
        public const string OGENERATORS_POPUP_1 = "OGenerators_Popup_1";
        public const string PGENERATORS_POPUP_1 = "PGenerators_Popup_1";
        public const string CHESTOPEN_PLAYBLOCKER = "ChestOpen_PlayBlocker";
        public const string MERGING_HIGHLIGHT = "Merging_Highlight";
        public const string CHESTOPEN_INTRO_POPUP_1 = "ChestOpen_Intro_Popup_1";
        public const string MERGING_INTRO_POPUP_1 = "Merging_Intro_Popup_1";
        public const string DRONEUPGRADES_POPUP = "DroneUpgrades_Popup";
        public const string FIRSTLOOTOPEN_1 = "FirstLootOpen_1";
        public const string DRONEUPGRADES_BUTTON_PROMPT = "DroneUpgrades_Button_Prompt";
        public const string DAILYQUESTS_VIDEO_POPUP = "DailyQuests_Video_Popup";
        public const string DAILYQUESTS_COLLECT_REWARD = "DailyQuests_Collect_Reward";
        public const string SHOP_POPUP_1 = "Shop_Popup_1";
        /// <summary>
        /// Highlght is the spelling in both the constant and its value, so a search for Highlight
        /// does not find this step.
        /// </summary>
        public const string SHOP_HIGHLGHT_1 = "Shop_Highlght_1";
        public const string DAILYQUESTS_HIGHLIGHT = "DailyQuests_Highlight";
        public const string LIFEORB_MERGING = "LifeOrb_Merging";
        public const string SHOP_BUY_EGG = "Shop_Buy_Egg";
        public const string LIFEORB_TAP = "LifeOrb_Tap";
        public const string DOUBLETAP_ORB_PLAYBLOCKER = "DoubleTap_Orb_PlayBlocker";
        public const string SHOP_CLOSE = "Shop_Close";
        public const string MERGE_MINIONS = "Merge_Minions";
        public const string DRONEUPGRADES_EMPTY_WAITFORPOPUPCLOSE = "DroneUpgrades_Empty_WaitForPopupClose";
        public const string DRONEUPGRADES_PLAYBTNTAP = "DroneUpgrades_PlayBtnTap";
        public const string DRONEUPGRADES_PLAYBTNTAPPOPUP = "DroneUpgrades_PlayBtnTapPopup";

        /// <summary>
        /// One flat list: nothing in it tells which group a step belongs to.
        /// </summary>
        public static readonly IReadOnlyList<string> All = NamesIn(typeof(Step));
    }

    /// <summary>
    /// GetFields gives the public fields, and IsLiteral keeps the constants and drops All, which is
    /// static readonly. For GAME_START the result is its value, game_start, not the name of the
    /// field. The cast needs each public constant here to be a string: a const int would throw and,
    /// inside a static initialiser, leave All unusable. Reflection promises no order, so don't rely
    /// on that of the list; equal values would appear twice.
    /// </summary>
    private static string[] NamesIn(Type names) =>
        [.. names.GetFields().Where(static field => field.IsLiteral).Select(static field => (string)field.GetRawConstantValue()!)];
}
