namespace Quorvel.Engine.Audio;

/// <summary>One running effect. The default value is a voice that never plays.</summary>
public readonly record struct Voice(int Id);
