/*
 * Pins down the exact text that UIUtils makes from numbers and time spans. The formatters are
 * static and get plain values, so no stage is needed, and trailing spaces count in the comparison.
 */
using Quorvel.UI;

namespace Quorvel.Framework.Tests;

public sealed class UIUtilsTests
{
    /// <summary>
    /// Decimals are cut, so 999999 gives 999.99K and not 1000K, though .256 is expected as 0.26.
    /// From 1e15 on, a factor of 1000 moves the letters on by one: 1e23 is 100 times 1e21, hence
    /// 100ac.
    /// </summary>
    [Theory]
    [InlineData(1999d, true, "1.99K")]
    [InlineData(1130d, true, "1.13K")]
    [InlineData(2300d, true, "2.3K")]
    [InlineData(999999d, true, "999.99K")]
    [InlineData(1000d, true, "1K")]
    [InlineData(999.999d, true, "999.99")]
    [InlineData(1.5e6, true, "1.5M")]
    [InlineData(1e15, true, "1aa")]
    [InlineData(1e18, true, "1ab")]
    [InlineData(1e23, true, "100ac")]
    [InlineData(.256, true, "0.26")]
    [InlineData(.7, false, "0")]
    [InlineData(12.9, false, "12")]
    [InlineData(-1500d, true, "-1500")]
    public void NumbersAreShortAndNeverRoundedUp(double value, bool showsDecimals, string expected) =>
        Assert.Equal(expected, UIUtils.FormatNumber(value, showsDecimals));

    /// <summary>
    /// 90000 seconds are 25 hours. With a day present, the clock text reads days, hours, minutes,
    /// and the lite text leaves the day out.
    /// </summary>
    [Theory]
    [InlineData(0f, "00m 00s ", "00:00", "00m", "00m")]
    [InlineData(59.5f, "00m 59s ", "00:59", "00m", "00m")]
    [InlineData(3725f, "1h 02m ", "1:02:05", "1h02m", "1h02m")]
    [InlineData(90000f, "1d 1h 00m ", "1:01:00", "1h00m", "1d1h00m")]
    [InlineData(86400f, "1d 0h 00m ", "1:00:00", "00m", "1d0h00m")]
    public void TimesNameTheTwoOrThreeLargestUnits(float seconds, string text, string clock, string lite, string liteWithDay)
    {
        var span = TimeSpan.FromSeconds(seconds);
        Assert.Equal(
            (text, clock, lite, liteWithDay),
            (UIUtils.FormatTime(seconds), UIUtils.FormatTime(span), UIUtils.FormatTimeLite(span), UIUtils.FormatTimeLiteWithDay(span)));
    }

    [Fact]
    public void ChosenUnitsTakeWhatTheOthersHold()
    {
        var span = TimeSpan.FromSeconds(3725);
        // The span is 1h 2m 5s. Hours are not chosen, so the hour moves into the minutes: 60 + 2 =
        // 62.
        Assert.Equal("62m5s", UIUtils.FormatTimee(span, UIUtils.TimeFlags.Minutes | UIUtils.TimeFlags.Seconds));
        Assert.Equal("", UIUtils.FormatTimee(span, 0));
        Assert.Equal("+1.5K", UIUtils.SignedNumber(1500, formatted: true));
        Assert.Equal("+5", UIUtils.SignedNumber(5, formatted: false));
        Assert.Equal("0", UIUtils.SignedNumber(0, formatted: true));
    }
}
