/*
 * Checks popups that reach beyond the game: links to support and the store page, and the notice
 * about a damaged save. The constructor puts a Browser in place of the current device, which notes
 * addresses instead of opening them. Device and settings are static, so Dispose restores both.
 */
using Quorvel.Engine;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core.App;
using Quorvel.Shadeforge;
using Quorvel.UI;

namespace Quorvel.Game.Tests.Ui.Popups;

public sealed class SystemPopupTests : IDisposable
{
    private readonly PopupGame game = new();
    /// <summary>
    /// Initialised before the constructor body runs, so it holds the earlier device and not the
    /// Browser.
    /// </summary>
    private readonly Device device = Device.Current;
    private readonly Browser browser = new();

    public SystemPopupTests() => Device.Current = browser;

    public void Dispose()
    {
        // The static values go back first: game.Dispose ends in an assertion, and if that throws,
        // nothing after it would run.
        ServiceSettings.Values = new Dictionary<string, string>();
        Device.Current = device;
        game.Dispose();
    }

    [Fact]
    public void APublisherNamesWhereLettersAndPraiseGo()
    {
        game.Open(SettingsPopup.Open);
        Assert.DoesNotContain("Support", game.Read(SettingsPopup.Id));
        game.Ui.HidePopup(SettingsPopup.Id);
        game.Camp.Frames(30);

        // Set between two openings: the first popup, without a mail address, must show no support
        // button, and the second must.
        ServiceSettings.Values = new Dictionary<string, string> { ["support.mail"] = "help@grove.example", ["store.page"] = "https://grove.example" };
        game.Open(SettingsPopup.Open);
        game.Press(SettingsPopup.Id, "<sprite name=mail> Support");
        game.Open(RateUsPopup.Open);
        game.Find<GenericButton>(RateUsPopup.Id).First().Node.Get<Quorvel.Engine.Ui.Button>()!.Click();
        // Only the start is compared, because the user's ID follows.
        Assert.StartsWith("mailto:help@grove.example?subject=Shadeforge%20Support&body=Shadeforge%20User%20ID:%20", browser.Opened[0]);
        Assert.Equal("https://grove.example", browser.Opened[1]);
    }

    [Fact]
    public void EscapeClosesTheNewsOfADamagedSave()
    {
        game.Open(() => SaveNotice.Tell(new SaveDamage(null)));
        Assert.True(game.Ui.IsActive(GenericPopup.Id));
        Stage.Current.Keyboard.Press(Key.Escape);
        game.Camp.Frames(30);
        Assert.False(game.Ui.IsActive(GenericPopup.Id));
    }

    private sealed class Browser : Device
    {
        public List<string> Opened { get; } = [];

        protected override bool Open(Uri address)
        {
            Opened.Add(address.OriginalString);
            return true;
        }
    }
}
