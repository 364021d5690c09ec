/*
 * Creates the game's panels and popups and hangs them into the scene. The two Create methods
 * return fresh objects on each call, and Add gives each one a node that fills the container and
 * bears the screen's ID.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Every panel and popup of the game. Each is made here, once, and stays hidden until it is opened.</summary>
public static class Screens
{
    public static IScreen[] CreatePanels() =>
    [
        new CampPanel(),
        new CurrencyPanel(),
        new DailyQuestsPanel(),
        new DailyLevelGoalsPanel(),
        new SelectedObjectPanel(),
        new LevelPanel(),
    ];

    public static IScreen[] CreatePopups() =>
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
        new LevelCompletedPopup(),
        new VIPPassPopup(),
        new SkipTierPopup(),
        new DailyLevelGoalsPopup(),
        new RateUsPopup(),
    ];

    public static void Add(SceneNode container, IEnumerable<IScreen> screens)
    {
        foreach (var screen in screens)
        {
            var node = container.AddRect(screen.ID).Fill();
            // Switched off before the screen is attached, so the screen joins an inactive node and
            // is not on view while the others are added.
            node.Active = false;
            // Each screen must also be a SceneComponent; the cast throws for one that is not.
            node.Add((SceneComponent)screen);
        }
    }
}
