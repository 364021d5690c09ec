namespace Quorvel.SoundForge.Synthesis;

/// <summary>Random numbers that depend on nothing but where in the texts they are used, so that a text always sounds the same.</summary>
public struct RandomNumbers
{
    private ulong state;

    public RandomNumbers(ulong seed) => state = seed;

    public RandomNumbers(string section, int line, int note)
    {
        state = 14695981039346656037;
        foreach (var letter in section)
        {
            state = (state ^ letter) * 1099511628211;
        }

        state = (state ^ (uint)line) * 1099511628211;
        state = (state ^ (uint)note) * 1099511628211;
    }

    public ulong Next()
    {
        state += 0x9E3779B97F4A7C15;
        var mixed = (state ^ (state >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return mixed ^ (mixed >> 31);
    }

    /// <summary>From 0 to 1.</summary>
    public float Share() => (Next() >> 40) * (1f / (1 << 24));

    /// <summary>From -1 to 1.</summary>
    public float Signed() => Share() * 2 - 1;

    public int Below(int count) => (int)(Next() % (ulong)count);
}
