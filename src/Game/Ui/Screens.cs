using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Every panel and popup that the game names. Each is made here, once, and stays hidden until it is opened.</summary>
public static class Screens
{
    private static readonly Dictionary<string, Func<string, SceneComponent>> Panels = new()
    {
        ["camp_panel"] = id => new CampPanel(id),
        ["currency_panel"] = id => new CurrencyPanel(id),
        ["daily_quest_panel"] = id => new DailyQuestsPanel(id),
        ["daily_level_goals"] = id => new Panel(id),
        ["selected_object_panel"] = id => new SelectedObjectPanel(id),
        ["level_panel"] = id => new LevelPanel(id),
    };

    private static readonly Dictionary<string, Func<string, SceneComponent>> Popups = new()
    {
        ["shop_popup"] = id => new ShopPopup(id),
        ["settings_popup"] = id => new SettingsPopup(id),
        ["drone_popup"] = id => new DronePopup(id),
        ["drone_info_popup"] = id => new DroneInfoPopup(id),
        ["minion_book_popup"] = id => new MinionBookPopup(id),
        ["level_enter_popup"] = id => new LevelEnterPopup(id),
        ["out_of_energy_popup"] = id => new OutOfEnergyPopup(id),
        [GeneratorPopup.Id] = _ => new GeneratorPopup(),
        ["finish_generator_popup"] = id => new FinishGeneratorPopup(id),
        ["minion_bell_popup"] = id => new MinionBellPopup(id),
        ["chain_info_popup"] = id => new ChainInfoPopup(id),
        ["level_completed_popup"] = id => new PlainPopup(id, "Outpost", "What Moth brought home will be counted here. The chest is already in the grove."),
        ["generic_popup"] = id => new GenericPopup(id),
        ["loading_popup"] = id => new LoadingPopup(id),
        ["vip_pass_popup"] = id => new PlainPopup(id, "VIP pass", "Finer rewards for the daily wins will be offered here. The moles are ironing the ribbon."),
        ["skip_tier_popup"] = id => new PlainPopup(id, "Skip a step", "Gems will skip a step here. Walking is free."),
        ["daily_level_goals_popup"] = id => new PlainPopup(id, "Daily wins", "Rewards for a day's wins will wait here. The day has to get used to it."),
        ["new_discovery_popup"] = id => new NewDiscoveryPopup(id),
        ["new_area_unlocked_popup"] = id => new NewAreaUnlockedPopup(id),
        ["level_up_popup"] = id => new LevelUpPopup(id),
        ["rate_us"] = id => new PlainPopup(id, "Do you like it?", "You will be able to tell us here. The moles are nervous already."),
    };

    public static IReadOnlyCollection<string> PanelIds => Panels.Keys;

    public static IReadOnlyCollection<string> PopupIds => Popups.Keys;

    public static void AddPanels(SceneNode container) => Add(container, Panels);

    public static void AddPopups(SceneNode container) => Add(container, Popups);

    private static void Add(SceneNode container, Dictionary<string, Func<string, SceneComponent>> screens)
    {
        foreach (var (id, create) in screens)
        {
            var node = container.AddRect(id).Fill();
            node.Active = false;
            node.Add(create(id));
        }
    }
}
