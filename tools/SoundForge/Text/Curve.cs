namespace Quorvel.SoundForge.Text;

/// <summary>
/// A value that moves in straight lines: "400>900/.05>500/.2" starts at 400, is 900 after .05 s and 500 after another .2 s.
/// Values ending in x are multiples of the note's frequency.
/// </summary>
public sealed class Curve
{
    private readonly float[] times;
    private readonly float[] values;
    private readonly bool isMultiple;

    public Curve(string text, Func<string, float> parse)
    {
        var points = text.Split('>');
        times = new float[points.Length];
        values = new float[points.Length];
        isMultiple = text.Contains('x');
        for (var i = 0; i < points.Length; i++)
        {
            var slash = points[i].IndexOf('/');
            var value = slash < 0 ? points[i] : points[i][..slash];
            values[i] = parse(value.TrimEnd('x'));
            if (i > 0)
            {
                times[i] = times[i - 1] + (slash < 0 ? 0 : parse(points[i][(slash + 1)..]));
            }
        }
    }

    public bool IsConstant => values.Length == 1;

    public float At(float time)
    {
        var (i, share) = Place(time);
        return i + 1 < values.Length ? values[i] + (values[i + 1] - values[i]) * share : values[i];
    }

    /// <summary>The value as a frequency: these move in equal musical steps.</summary>
    public float HertzAt(float time, float note)
    {
        var (i, share) = Place(time);
        var hertz = i + 1 < values.Length ? values[i] * MathF.Pow(values[i + 1] / values[i], share) : values[i];
        return isMultiple ? hertz * note : hertz;
    }

    private (int Index, float Share) Place(float time)
    {
        var i = 0;
        while (i + 1 < times.Length && time >= times[i + 1])
        {
            i++;
        }

        return (i, i + 1 < times.Length ? (time - times[i]) / (times[i + 1] - times[i]) : 0);
    }
}
