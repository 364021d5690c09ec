using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Every panel and popup of the game. Each is made here, once, and stays hidden until it is opened.</summary>
public static class Screens
{
    public const string DailyQuestPanel = "daily_quest_panel";
    public const string DailyLevelGoals = "daily_level_goals";

    public static IScreen[] CreatePanels() =>
    [
        new CampPanel(),
        new CurrencyPanel(),
        new DailyQuestsPanel(DailyQuestPanel),
        new Panel(DailyLevelGoals),
        new SelectedObjectPanel(),
        new LevelPanel(),
    ];

    public static IGamePopup[] CreatePopups() =>
    [
        new ShopPopup(),
        new SettingsPopup(),
        new DronePopup(),
        new DroneInfoPopup(),
        new MinionBookPopup(),
        new LevelEnterPopup(),
        new OutOfEnergyPopup(),
        new GeneratorPopup(),
        new FinishGeneratorPopup(),
        new MinionBellPopup(),
        new ChainInfoPopup(),
        new GenericPopup(),
        new LoadingPopup(),
        new NewDiscoveryPopup(),
        new NewAreaUnlockedPopup(),
        new LevelUpPopup(),
        new PlainPopup("level_completed_popup", "Outpost", "What Moth brought home will be counted here. The chest is already in the grove."),
        new PlainPopup(PlainPopup.VIPPass, "VIP pass", "Finer rewards for the daily wins will be offered here. The moles are ironing the ribbon."),
        new PlainPopup("skip_tier_popup", "Skip a step", "Gems will skip a step here. Walking is free."),
        new PlainPopup(PlainPopup.DailyWins, "Daily wins", "Rewards for a day's wins will wait here. The day has to get used to it."),
        new PlainPopup(PlainPopup.RateUs, "Do you like it?", "You will be able to tell us here. The moles are nervous already."),
    ];

    public static void Add(SceneNode container, IEnumerable<IScreen> screens)
    {
        foreach (var screen in screens)
        {
            var node = container.AddRect(screen.ID).Fill();
            node.Active = false;
            node.Add((SceneComponent)screen);
        }
    }
}
