namespace Quorvel.Framework.Logger;

public enum LogLevel
{
    Verbose = 0,
    Debug = 1,
    Info = 2,
    Warning = 3,
    Critical = 4,
    Fatal = 5,

    /// <summary>Coloured start-up banners; a line calls it "Debug".</summary>
    Custom = 6,
}
