/*
 * Turns hex text into four float channels and packs them into one integer; the text has alpha
 * last, the integer has it first, so the two layouts are not interchangeable.
 */
using System.Globalization;
using System.Text.Json.Serialization;

namespace Quorvel.Engine;

/// <summary>A colour of four floats from 0 to 1, alpha not multiplied in.</summary>
public readonly record struct Color(
    [property: JsonPropertyName("r")] float R,
    [property: JsonPropertyName("g")] float G,
    [property: JsonPropertyName("b")] float B,
    [property: JsonPropertyName("a")] float A = 1f)
{
    public static readonly Color White = new(1, 1, 1);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>Reads "RRGGBB" or "RRGGBBAA", with or without "#".</summary>
    public static Color FromHex(string hex)
    {
        var digits = hex.AsSpan().TrimStart('#');
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value))
        {
            throw new FormatException($"'{hex}' is not a colour: expected #RRGGBB or #RRGGBBAA");
        }

        if (digits.Length == 6)
        {
            // Shifts RGB up to make room for an opaque alpha, 3a3a86 becoming 3a3a86ff, so that
            // both lengths unpack alike.
            value = (value << 8) | 0xff;
        }

        return new Color((value >> 24) / 255f, ((value >> 16) & 0xff) / 255f, ((value >> 8) & 0xff) / 255f, (value & 0xff) / 255f);
    }

    public uint ToArgb() => (Byte(A) << 24) | (Byte(R) << 16) | (Byte(G) << 8) | Byte(B);

    /// <summary>
    /// Clamping keeps a channel beyond 1 from spilling into its neighbour's bits in ToArgb: 1.2
    /// gives 306, then 255.
    /// </summary>
    private static uint Byte(float value) => (uint)Math.Clamp(MathF.Round(value * 255f), 0f, 255f);
}
