using System.Globalization;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>A fixed number, or a range from which each reading draws anew.</summary>
public readonly struct MinMaxValue
{
    private readonly bool isSingle;
    private readonly float value;
    private readonly float min;
    private readonly float max;

    public MinMaxValue(float value)
    {
        isSingle = true;
        this.value = value;
        min = max = -1;
    }

    public MinMaxValue(float min, float max)
    {
        value = -1;
        this.min = min;
        this.max = max;
    }

    /// <summary>Reads "a" or "a,b".</summary>
    public MinMaxValue(string text)
    {
        var parts = text.Split(',');
        this = parts.Length > 1 ? new MinMaxValue(Parse(parts[0]), Parse(parts[1])) : new MinMaxValue(Parse(text));
    }

    /// <summary>The smallest number that can come up.</summary>
    public float Least => isSingle ? value : min;

    /// <summary>The largest whole number that can come up.</summary>
    public int Most => isSingle ? (int)value : Math.Max((int)min, (int)max - 1);

    /// <summary>Both ends of a range can come up.</summary>
    public float GetValue() => isSingle ? value : RandomSource.Shared.Float(min, max);

    public static implicit operator float(MinMaxValue range) => range.GetValue();

    /// <summary>The upper end of a range does not come up, unless it is the lower one too.</summary>
    public static implicit operator int(MinMaxValue range) =>
        range.isSingle ? (int)range.value : RandomSource.Shared.Int((int)range.min, (int)range.max);

    public override string ToString() => isSingle
        ? value.ToString(CultureInfo.InvariantCulture)
        : string.Create(CultureInfo.InvariantCulture, $"min: {min} max: {max}");

    private static float Parse(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
}
