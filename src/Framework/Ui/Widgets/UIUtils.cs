using System.Globalization;
using System.Text;

namespace Quorvel.UI;

/// <summary>Numbers and times as the interface writes them.</summary>
public static class UIUtils
{
    private static readonly string[] predefinedSuffixes = ["", "K", "M", "B", "T"];

    [Flags]
    public enum TimeFlags
    {
        Days = 1,
        Hours = 2,
        Minutes = 4,
        Seconds = 8,
    }

    /// <summary>Two decimals at most and a sign for the thousands, never rounded up: 1999 is 1.99K.</summary>
    public static string FormatNumber(double value, bool showFloatingPoints)
    {
        var number = showFloatingPoints ? value : Math.Floor(value);
        if (!(number >= 1d) || double.IsInfinity(number))
        {
            return string.Format(CultureInfo.CurrentCulture, "{0:0.##}", number);
        }

        // The written digits are cut: dividing 1130 by 1000 would give 1.12K.
        var parts = number.ToString("R", CultureInfo.InvariantCulture).Split('E');
        var mantissa = decimal.Parse(parts[0], CultureInfo.InvariantCulture);
        var exponent = parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : 0;
        for (; mantissa >= 10m; exponent++)
        {
            mantissa /= 10m;
        }

        var thousands = exponent / 3;
        for (var i = 0; i < exponent % 3; i++)
        {
            mantissa *= 10m;
        }

        var shown = Math.Floor(mantissa * 100m) / 100m;
        return shown.ToString("0.##", CultureInfo.CurrentCulture) + Suffix(thousands);
    }

    public static string SignedNumber(double number, bool formatted)
    {
        var sign = number > 0d ? "+" : "";
        return formatted ? sign + FormatNumber(number, true)
            : number > 0d ? string.Format(CultureInfo.CurrentCulture, "+{0}", number)
            : number.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>"1h 02m ", with a blank after every part.</summary>
    public static string FormatTime(float seconds) => FormatTimeFull(TimeSpan.FromMilliseconds(Math.Round(seconds * 1000d)));

    /// <summary>"1d 1h 00m ", "1h 02m " or "02m 05s ".</summary>
    public static string FormatTimeFull(TimeSpan span) => Choose(
        span,
        "{0:D1}d {1:D1}h {2:D2}m ",
        "{1:D1}h {2:D2}m ",
        "{2:D2}m {3:D2}s ");

    /// <summary>"1:01:00" from a day up, in days, hours and minutes, else in hours, minutes and seconds, or "02:05".</summary>
    public static string FormatTime(TimeSpan span) => Choose(span, "{0:D1}:{1:D2}:{2:D2}", "{1:D1}:{2:D2}:{3:D2}", "{2:D2}:{3:D2}");

    /// <summary>"1h02m"; whole days are left out.</summary>
    public static string FormatTimeLite(TimeSpan span) => Choose(span - TimeSpan.FromDays(span.Days), "", "{1:D1}h{2:D2}m", "{2:D2}m");

    /// <summary>"1d1h00m".</summary>
    public static string FormatTimeLiteWithDay(TimeSpan span) => Choose(span, "{0:D1}d{1:D1}h{2:D2}m", "{1:D1}h{2:D2}m", "{2:D2}m");

    /// <summary>Only the chosen units; what the missing ones hold goes to the next smaller one.</summary>
    public static string FormatTimee(TimeSpan span, TimeFlags flags)
    {
        var (hours, minutes, seconds) = (span.Hours, span.Minutes, span.Seconds);
        hours += flags.HasFlag(TimeFlags.Days) ? 0 : 24 * span.Days;
        minutes += flags.HasFlag(TimeFlags.Hours) ? 0 : 60 * hours;
        seconds += flags.HasFlag(TimeFlags.Minutes) ? 0 : 60 * minutes;
        var text = new StringBuilder();
        Append(TimeFlags.Days, span.Days, 'd');
        Append(TimeFlags.Hours, hours, 'h');
        Append(TimeFlags.Minutes, minutes, 'm');
        Append(TimeFlags.Seconds, seconds, 's');
        return text.ToString();

        void Append(TimeFlags flag, int value, char unit)
        {
            if (flags.HasFlag(flag))
            {
                text.Append(CultureInfo.InvariantCulture, $"{value:D1}{unit}");
            }
        }
    }

    private static string Choose(TimeSpan span, string withDays, string withHours, string rest) => string.Format(
        CultureInfo.InvariantCulture,
        span.Days >= 1 ? withDays : span.Hours >= 1 ? withHours : rest,
        span.Days,
        span.Hours,
        span.Minutes,
        span.Seconds);

    private static string Suffix(int thousands)
    {
        if (thousands < predefinedSuffixes.Length)
        {
            return predefinedSuffixes[thousands];
        }

        var index = thousands - predefinedSuffixes.Length;
        return $"{(char)('a' + (index / 26))}{(char)('a' + (index % 26))}";
    }
}
