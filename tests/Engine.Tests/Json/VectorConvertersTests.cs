/*
 * Writes a record of vectors, a cell and a color to JSON and reads it back, with the exact text as
 * the measure.
 */
using System.Numerics;
using System.Text.Json;
using Quorvel.Engine.Json;

namespace Quorvel.Engine.Tests.Json;

public class VectorConvertersTests
{
    /// <summary>
    /// Only the two vectors get converters here; the cell and the color must find their short names
    /// without.
    /// </summary>
    private static readonly JsonSerializerOptions options = new() { IncludeFields = true, Converters = { new Vector2Converter(), new Vector3Converter() } };

    [Fact]
    public void Values_keep_their_short_names()
    {
        // The largest int would come back as 2147483648 if it went through a float.
        var values = new Values(new Vector2(0.1f, -2), new Vector3(1, 2, 3.5f), new Vector2Int(int.MaxValue, -4), new Color(1, 0.5f, 0, 0.25f));
        const string json = """{"Point":{"x":0.1,"y":-2},"Place":{"x":1,"y":2,"z":3.5},"Cell":{"x":2147483647,"y":-4},"Tint":{"r":1,"g":0.5,"b":0,"a":0.25}}""";

        Assert.Equal(json, JsonSerializer.Serialize(values, options));
        Assert.Equal(values, JsonSerializer.Deserialize<Values>(json, options));
    }

    private record Values(Vector2 Point, Vector3 Place, Vector2Int Cell, Color Tint);
}
