namespace Quorvel.Engine.Audio;

/// <summary>A level that moves in a straight line, so that no change clicks.</summary>
internal struct Ramp(float level)
{
    public float Level { get; private set; } = level;

    /// <summary>Takes stereo samples towards the target, in steps that go from 0 to 1 in the given time.</summary>
    public void Apply(Span<float> stereo, float target, float seconds)
    {
        var step = 1 / (seconds * Mixer.SampleRate);
        var i = 0;
        for (; i < stereo.Length && Level != target; i += 2)
        {
            Level = Level < target ? Math.Min(target, Level + step) : Math.Max(target, Level - step);
            stereo[i] *= Level;
            stereo[i + 1] *= Level;
        }

        if (Level == 1)
        {
            return;
        }

        foreach (ref var sample in stereo[i..])
        {
            sample *= Level;
        }
    }
}
