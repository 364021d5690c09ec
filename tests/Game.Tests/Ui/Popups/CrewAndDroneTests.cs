/*
 * Plays through the popups about minions, object chains, drone abilities and energy. A test first
 * sets the wallet or the player's data, then opens a popup through PopupGame, presses buttons by
 * their exact text and lets frames pass before it checks. Prices are part of the button texts, so
 * a changed price in the configs makes a press fail to find its button.
 */
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui.Popups;

public sealed class CrewAndDroneTests : IDisposable
{
    private const string Book = MinionBookPopup.Id;
    private const string Energy = OutOfEnergyPopup.Id;

    private readonly PopupGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheBookFollowsTheCampAndMergesThreeOfAKind()
    {
        game.Open(MinionBookPopup.Open);
        AddEggs(2);
        Assert.Contains("Mole egg", game.Read(Book));
        Assert.DoesNotContain("Merge", game.Read(Book));

        // The third egg arrives while the book is open, so the Merge button can appear only if the
        // book follows the camp.
        AddEggs(1);
        game.Press(Book, "Merge");
        game.Camp.Frames(120);
        Assert.Contains(game.Camp.Objects, entity => entity.id.value == "minion_1");
        // Dead objects can still be in the list, so the merged eggs need only be marked as dead.
        Assert.DoesNotContain(game.Camp.Objects, entity => entity is { id.value: "minion_egg", isDeadObject: false });
        Assert.False(game.Ui.IsActive(Book));
    }

    [Fact]
    public void AChainVeilsWhatIsStillToBeDiscoveredButNotItsPlainBeginning()
    {
        game.Player.discoveryBook.discoveredObjects.Clear();
        game.Player.discoveryBook.discoveredObjects.Add("tree_2");
        game.Open(() => ChainInfoPopup.Open("Lamp trees"));
        // The book holds tree_2 alone, yet just the last of the five entries is veiled: missing
        // from the book is not enough to be hidden.
        Assert.Equal([false, false, false, false, true], game.Find<ChainInfoEntry>(ChainInfoPopup.Id).Select(entry => entry.Node.Find("Veil")!.Active));
    }

    [Fact]
    public void AnAbilityGrowsForItsPriceUntilThePointsAreGone()
    {
        GameServices.Wallet.SetCurrency("upgrade_point", 3);
        game.Open(DronePopup.Open);
        game.Press(DronePopup.Id, "<sprite name=\"upgrade_point\">2");
        game.Camp.Frames(30);
        Assert.Contains("Hull", game.Read(DroneInfoPopup.Id));
        // The second click follows with no frame between and must not buy again: of 3 points one
        // upgrade takes 2, which leaves level 2 and 1 point.
        game.Press(DroneInfoPopup.Id, "<sprite name=\"upgrade_point\">2", times: 2);
        game.Camp.Frames(30);

        Assert.Equal((2, 1), (game.Player.droneStats.Stats["health"].Level, GameServices.Wallet.GetCurrency("upgrade_point")));
        Assert.Contains("LVL2", game.Read(DronePopup.Id));
        // The next level costs 4 and 1 point is left, so this press must not bring the info popup
        // back.
        game.Press(DronePopup.Id, "<sprite name=\"upgrade_point\">4");
        game.Camp.Frames(30);
        Assert.False(game.Ui.IsActive(DroneInfoPopup.Id));
    }

    [Fact]
    public void ARefillLeadsBackToPlay()
    {
        GameServices.Wallet.SetCurrency("energy", 0);
        GameServices.Wallet.SetCurrency("gem", 20);
        game.Open(OutOfEnergyPopup.Open);
        // The 20 gems would cover both clicks, so the 10 left at the end show that the refill was
        // charged once.
        game.Press(Energy, "Refill\n<sprite name=\"gem\">10", times: 2);
        game.Camp.Frames(15);
        // After 15 frames the figure on the popup is still climbing towards 5; the popup closes
        // later and hands over to the level entry.
        Assert.Contains("<sprite name=\"energy\">2", game.Read(Energy));
        game.Camp.Frames(90);
        Assert.Equal((5, 10), (GameServices.Wallet.GetCurrency("energy"), GameServices.Wallet.GetCurrency("gem")));
        Assert.False(game.Ui.IsActive(Energy));
        Assert.True(game.Ui.IsActive(LevelEnterPopup.Id));
    }

    /// <summary>After an hour away the store is full, and its timer rests.</summary>
    [Theory]
    [InlineData(478f, 1)]
    [InlineData(3600f, 6)]
    public void WaitingEndsHoweverTheEnergyCame(float seconds, int energy)
    {
        GameServices.Wallet.SetCurrency("energy", 0);
        game.Open(OutOfEnergyPopup.Open);
        Assert.True(game.Ui.IsActive(Energy));
        // Moving the timer on stands for time spent away. 478 seconds bring one energy; an hour
        // has room for seven such spans (7 × 478 = 3346), but the store stops at 6.
        game.Player.energy.timer += seconds;
        game.Camp.Frames(200);
        Assert.Equal(energy, GameServices.Wallet.GetCurrency("energy"));
        Assert.False(game.Ui.IsActive(Energy));
    }

    [Fact]
    public void NobodyPaysForARefillWhenTheEnergyIsThere()
    {
        GameServices.Wallet.SetCurrency("energy", 0);
        GameServices.Wallet.SetCurrency("gem", 20);
        game.Open(OutOfEnergyPopup.Open);
        // The energy arrives with the popup open and no frame passes before the press, so the
        // popup has had no frame in which to close. The button itself must see that no refill is
        // needed.
        GameServices.Wallet.SetCurrency("energy", 6);
        game.Press(Energy, "Refill\n<sprite name=\"gem\">10");
        game.Camp.Frames(30);
        Assert.Equal(20, GameServices.Wallet.GetCurrency("gem"));
        Assert.False(game.Ui.IsActive(Energy));
    }

    private void AddEggs(int count)
    {
        for (var i = 0; i < count; i++)
        {
            // The empty field is looked up anew for each egg, since the one before may have filled
            // the last.
            GameServices.Entity.CreateCampObject("minion_egg", game.Camp.Context.GetGroup(GameMatcher.Empty).First().gridElement.position);
        }

        game.Camp.Frames(2);
    }
}
