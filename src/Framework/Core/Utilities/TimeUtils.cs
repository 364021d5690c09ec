namespace Quorvel.Framework.Core;

/// <summary>The clock of timestamps: whole seconds since 1970 in UTC.</summary>
public static class TimeUtils
{
    public static readonly DateTime Epoch = DateTime.UnixEpoch;

    /// <summary>Where the time comes from; whoever plays faster than life sets another.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    public static long GetEpochTimestamp() => ToEpochSeconds(GetCurrentDate());

    public static long GetTime() => GetEpochTimestamp();

    public static DateTime GetCurrentDate() => Clock.GetUtcNow().UtcDateTime;

    /// <summary>Rounds down. The value is taken as UTC whatever its kind says.</summary>
    public static long ToEpochSeconds(DateTime time) => (long)Math.Floor((time - Epoch).TotalSeconds);

    public static DateTime FromEpochSeconds(long seconds) => Epoch.AddSeconds(seconds);
}
