namespace Quorvel.Shadeforge;

public sealed class ObjectPreviewerSettings
{
    public Quality quality { get; set; }

    /// <summary>Pixels for each unit that was asked for.</summary>
    public enum Quality
    {
        Full = 0,
        Half = 1,
        Quarter = 2,
        Double = 3,
    }
}
