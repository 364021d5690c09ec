/*
 * Loads typefaces and turns strings into placed glyphs. HarfBuzz picks and places the glyphs and
 * Skia draws them, both from the same font data, so the numbers from Shape fit only a font made by
 * CreateFont of the same face. Of gives the face for a weight, and For swaps it for a system face
 * where characters are missing. Faces are kept in static caches once made.
 */
using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>
/// The values index FontFace.Faces, so the order there has to match this one.
/// </summary>
public enum FontWeight
{
    Regular,
    Bold,
    Black,
}

/// <summary>A typeface with what is needed to set words in it. The files lie beside the program.</summary>
internal sealed class FontFace
{
    /// <summary>
    /// Each file is read when its weight is first asked for. A failed load is remembered too and
    /// throws again at each later use.
    /// </summary>
    private static readonly Lazy<FontFace>[] Faces =
    [
        new(() => Load("Roboto-Regular.ttf")),
        new(() => Load("Roboto-Bold.ttf")),
        new(() => Load("Roboto-Black.ttf")),
    ];

    private static readonly ConcurrentDictionary<string, FontFace> SystemFaces = new();

    /// <summary>Asking the system takes as long as setting a whole page.</summary>
    private static readonly ConcurrentDictionary<int, FontFace?> FacesOfLetters = new();

    private readonly Face face;
    private readonly Font shaper;
    private readonly float unitsPerEm;

    public FontFace(SKTypeface typeface)
    {
        Typeface = typeface;
        using var stream = typeface.OpenStream(out var index) ?? throw new InvalidOperationException($"The font {typeface.FamilyName} cannot be read");

        // The shaper reads the file's bytes as long as it lives, which is to the end of the program.
        var bytes = Marshal.AllocHGlobal(stream.Length);
        stream.Read(bytes, stream.Length);
        face = new Face(new Blob(bytes, stream.Length, MemoryMode.ReadOnly), index);
        unitsPerEm = face.UnitsPerEm;
        shaper = new Font(face);
        // Makes the shaper answer in the font's own units, which Shape relies on when it
        // multiplies by size / unitsPerEm.
        shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        shaper.SetFunctionsOpenType();
    }

    public SKTypeface Typeface { get; }

    public static FontFace Of(FontWeight weight) => Faces[(int)weight].Value;

    /// <summary>The face itself or, where it lacks a character, one of the system's that has it.</summary>
    public FontFace For(string text)
    {
        foreach (var rune in text.EnumerateRunes())
        {
            // The first character that is missing here but found elsewhere decides for the whole
            // text; later ones are not checked against that face. Characters found nowhere are
            // passed over, and their null is cached as well, which spares a second search.
            if (!shaper.TryGetNominalGlyph(rune.Value, out _) && FacesOfLetters.GetOrAdd(rune.Value, FindInSystem) is { } other)
            {
                return other;
            }
        }

        return this;
    }

    public bool Has(int rune) => shaper.TryGetNominalGlyph(rune, out _);

    public SKFont CreateFont(float size, bool isItalic) => new(Typeface, size)
    {
        Edging = SKFontEdging.Antialias,
        Hinting = SKFontHinting.None,
        LinearMetrics = true,
        Subpixel = true,
        SkewX = isItalic ? -.2f : 0f,
    };

    /// <summary>Glyphs with their places along the line, kerned.</summary>
    public ShapedText Shape(string text, float size)
    {
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(text);
        // Script and direction are guessed from the buffer's text, so this has to stand between
        // adding and shaping.
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        var glyphs = new ushort[infos.Length];
        var places = new SKPoint[infos.Length];
        var (x, scale) = (0f, size / unitsPerEm);
        for (var i = 0; i < infos.Length; i++)
        {
            // After shaping, Codepoint holds a glyph number, no longer a character.
            glyphs[i] = (ushort)infos[i].Codepoint;
            // Offsets shift this glyph alone, while the advance moves all that follow. With 2048
            // units and size 32 the scale is 1/64, so an advance of 1024 gives 16. HarfBuzz counts
            // y upwards and Skia downwards, hence the minus.
            places[i] = new SKPoint(x + (positions[i].XOffset * scale), -positions[i].YOffset * scale);
            x += positions[i].XAdvance * scale;
        }

        return new ShapedText(glyphs, places, x);
    }

    private static FontFace? FindInSystem(int rune) =>
        SystemFonts.Find(rune)
        ?? (SKFontManager.Default.MatchCharacter(rune) is { } typeface
            ? SystemFaces.GetOrAdd(typeface.FamilyName, static (_, found) => new FontFace(found), typeface)
            : null);

    private static FontFace Load(string file)
    {
        var path = Path.Combine(AppContext.BaseDirectory, "fonts", file);
        return new FontFace(SKTypeface.FromFile(path) ?? throw new FileNotFoundException($"The font {path} is missing", path));
    }
}

internal readonly record struct ShapedText(ushort[] Glyphs, SKPoint[] Places, float Width);
