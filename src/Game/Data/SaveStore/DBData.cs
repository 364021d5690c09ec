namespace Quorvel.Shadeforge;

/// <summary>One saved key: its JSON text and when it was last written (UTC).</summary>
public readonly record struct DBData(string value, DateTime writeDate);
