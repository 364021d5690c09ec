namespace Quorvel.SoundForge.Patches;

/// <summary>One stroke of an instrument.</summary>
/// <param name="Pitch">Number of the note; null for an untuned stroke.</param>
/// <param name="Shift">Semitones by which it is off, also where a layer has its own frequency.</param>
public readonly record struct Note(double Time, int? Pitch, float Level, float Held, float Pan, float Shift, ulong Seed);

/// <summary>Layers with the notes they play and what they send to the room.</summary>
public sealed record Line(List<Layer> Layers, List<Note> Notes, float Room);
