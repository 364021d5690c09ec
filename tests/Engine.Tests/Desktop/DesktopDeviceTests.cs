/*
 * Checks that DesktopDevice.AddCountry gives a bare language its country, as de becomes de_DE, and
 * answers en_US to words that are no usable locale.
 */
using Quorvel.Engine.Desktop;

namespace Quorvel.Engine.Tests.Desktop;

public class DesktopDeviceTests
{
    [Theory]
    [InlineData("de", "de_DE")]
    [InlineData("de-AT", "de_AT", Skip = GameCulture.HasNoOthers, SkipUnless = nameof(GameCulture.HasOthers), SkipType = typeof(GameCulture))]
    [InlineData("POSIX", "en_US")]
    [InlineData("german", "en_US")]
    [InlineData("UTF-8", "en_US")]
    [InlineData("français", "en_US")]
    public void ASystemThatTellsNoCountryStillHasALocale(string told, string locale) => Assert.Equal(locale, DesktopDevice.AddCountry(told));
}
