using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Every panel and popup that the game names. Each is made here, once, and stays hidden until it is opened.</summary>
public static class Screens
{
    private static readonly Dictionary<string, Func<string, SceneComponent>> Panels = new()
    {
        ["camp_panel"] = id => new Panel(id),
        ["currency_panel"] = id => new Panel(id),
        ["daily_quest_panel"] = id => new Panel(id),
        ["daily_level_goals"] = id => new Panel(id),
        ["selected_object_panel"] = id => new Panel(id),
        ["level_panel"] = id => new Panel(id),
    };

    private static readonly Dictionary<string, Func<string, SceneComponent>> Popups = new()
    {
        ["shop_popup"] = id => new PlainPopup(id, "Shop"),
        ["settings_popup"] = id => new PlainPopup(id, "Settings"),
        ["drone_popup"] = id => new PlainPopup(id, "Drone"),
        ["drone_info_popup"] = id => new PlainPopup(id, "Drone"),
        ["minion_book_popup"] = id => new PlainPopup(id, "Crew"),
        ["level_enter_popup"] = id => new PlainPopup(id, "Outpost"),
        ["out_of_energy_popup"] = id => new PlainPopup(id, "Out of energy"),
        ["generator_popup"] = id => new PlainPopup(id, "Workshop"),
        ["finish_generator_popup"] = id => new PlainPopup(id, "At work"),
        ["minion_bell_popup"] = id => new PlainPopup(id, "Wake the crew"),
        ["chain_info_popup"] = id => new PlainPopup(id, "Chain"),
        ["level_completed_popup"] = id => new PlainPopup(id, "Outpost"),
        ["generic_popup"] = id => new PlainPopup(id, "Message"),
        ["loading_popup"] = id => new PlainPopup(id, "Loading"),
        ["vip_pass_popup"] = id => new PlainPopup(id, "VIP pass"),
        ["skip_tier_popup"] = id => new PlainPopup(id, "Skip tier"),
        ["daily_level_goals_popup"] = id => new PlainPopup(id, "Daily wins"),
        ["new_discovery_popup"] = id => new PlainPopup(id, "New discovery!"),
        ["new_area_unlocked_popup"] = id => new PlainPopup(id, "New land!"),
        ["level_up_popup"] = id => new PlainPopup(id, "Level up!"),
        ["rate_us"] = id => new PlainPopup(id, "Do you like it?"),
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
