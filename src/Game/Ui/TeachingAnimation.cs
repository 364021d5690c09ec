/*
 * Draws a looping scene made of a background and moving pictures. Setting Path loads a Loop from
 * JSON and restarts the clock; PaintContent takes the time within the loop, asks each Actor for
 * its Key at that moment and paints the picture accordingly. Positions are given in a space of 760
 * x 440, which is scaled to the rectangle. A missing or unreadable scene raises
 * InvalidDataException from the Path setter.
 */
using System.Text.Json;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Engine.Ui;
using Quorvel.UI;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Plays a short scene without words again and again, as large as its rectangle. The scenes stand in "Data/Teach/".</summary>
public sealed class TeachingAnimation : Graphic
{
    public const float Width = 760f;
    public const float Height = 440f;

    private static readonly SKRoundRect window = new(SKRect.Create(Width, Height), Theme.Radius.Panel);

    /// <summary>
    /// Used again for each picture; only its opacity changes.
    /// </summary>
    private readonly SKPaint paint = new();
    private Loop? loop;
    private double start;

    /// <summary>The scene's path; it begins anew. None shows nothing.</summary>
    public string? Path
    {
        get;
        set
        {
            field = value;
            loop = string.IsNullOrEmpty(value) ? null : Loop.Load(TextAssets.Shipped, value);
            Rewind();
        }
    }

    /// <summary>Seconds since it began.</summary>
    public double Time => Stage.Clock.RealTime - start;

    /// <summary>In a frame of its own, that wide.</summary>
    public static TeachingAnimation Create(SceneNode parent, float width)
    {
        // The height follows from the scene's proportions, so a width of 380 gives 220.
        var frame = Kit.Ground(parent, new SkyPart(), width, width * Height / Width, isHitTarget: false, "Scene");
        var animation = frame.AddRect("Animation").Fill().Add(new TeachingAnimation());
        // Added after the animation, so that the edge lies over it.
        Kit.Ground(frame, new SkyEdgePart(), 0f, 0f, isHitTarget: false).Fill();
        return animation;
    }

    /// <summary>Shows the scene in its frame; without one the frame takes no room.</summary>
    public void Play(string? path)
    {
        // The parent is the frame made by Create, so the node must have one. Switching it off
        // hides the background and the edge along with the scene.
        Node.Parent!.Active = !string.IsNullOrEmpty(path);
        Path = path;
    }

    public void Rewind() => start = Stage.Clock.RealTime;

    protected override object? Content => loop;

    protected override bool IsStored => false;

    protected override void PaintContent(SKCanvas canvas, float width, float height)
    {
        var save = canvas.Save();
        // Scaling comes before clipping, because the rounded window is given in the scene's space
        // too.
        canvas.Scale(width / Width, height / Height);
        canvas.ClipRoundRect(window, SKClipOperation.Intersect, antialias: true);
        loop!.Back.Draw(canvas);
        // The remainder makes the scene repeat: 10 seconds into a scene of 4, it stands at 2.
        var time = (float)(Time % loop.Seconds);
        foreach (var actor in loop.Actors)
        {
            Paint(canvas, actor.Picture, actor.At(time));
        }

        canvas.RestoreToCount(save);
    }

    private void Paint(SKCanvas canvas, Sprite picture, in Key key)
    {
        // The default key has an opacity and a scale of 0, which is how an actor stays unseen
        // before its first key.
        if (key.Opacity <= 0f || key.Scale <= 0f)
        {
            return;
        }

        // Opacity runs from 0 to 1, and .5 becomes an alpha of 127.
        paint.Color = SKColors.White.WithAlpha((byte)(255f * key.Opacity));
        var save = canvas.Save();
        // In this order the picture turns and grows about its own origin, which lies at X, Y.
        canvas.Translate(key.X, key.Y);
        canvas.RotateDegrees(key.Turn);
        canvas.Scale(key.Scale);
        picture.Draw(canvas, paint);
        canvas.RestoreToCount(save);
    }

    /// <summary>Where a picture is at a moment.</summary>
    internal readonly record struct Key(float Time, float X, float Y, float Scale, float Turn, float Opacity);

    /// <summary>A picture and its way through the scene.</summary>
    internal sealed record Actor(Sprite Picture, Key[] Keys)
    {
        /// <summary>Nothing is seen before its first key; after its last it stays.</summary>
        public Key At(float time)
        {
            // Finds the first key later than the given time, which requires the keys to be sorted
            // by time. Of two keys with the same time the later one counts, which makes a sudden
            // jump possible.
            var next = 0;
            while (next < Keys.Length && Keys[next].Time <= time)
            {
                next++;
            }

            if (next == 0)
            {
                return default;
            }

            var from = Keys[next - 1];
            if (next == Keys.Length)
            {
                return from;
            }

            var to = Keys[next];
            // The next key is later than the time and the previous one is not, so the divisor is
            // above zero and the result lies from 0 up to, but not including, 1.
            var way = (time - from.Time) / (to.Time - from.Time);
            // Starts and ends gently: a quarter of the time covers about .16 of the way, half of
            // it exactly .5.
            way = way * way * (3f - (2f * way));
            return new Key(
                time,
                float.Lerp(from.X, to.X, way),
                float.Lerp(from.Y, to.Y, way),
                float.Lerp(from.Scale, to.Scale, way),
                float.Lerp(from.Turn, to.Turn, way),
                float.Lerp(from.Opacity, to.Opacity, way));
        }
    }

    /// <summary>What is drawn, from back to front, and how long until it begins anew.</summary>
    internal sealed record Loop(float Seconds, Sprite Back, Actor[] Actors)
    {
        /// <exception cref="InvalidDataException">There is no such scene, or it cannot be understood.</exception>
        public static Loop Load(TextAssets assets, string path)
        {
            try
            {
                using var text = JsonDocument.Parse(assets.Load(path) ?? throw new InvalidDataException($"There is no scene '{path}'."));
                var scene = text.RootElement;
                // The actors are read into an array right here, so faults in their keys still fall
                // under the catch below, and nothing refers to the document after it is disposed.
                return new Loop(
                    scene.GetProperty("seconds").GetSingle(),
                    Pictures.Get(scene.GetProperty("back").GetString()!),
                    [.. scene.GetProperty("parts").EnumerateArray().Select(ReadActor)]);
            }
            catch (Exception exception) when (exception is JsonException or KeyNotFoundException or InvalidOperationException or FormatException)
            {
                throw new InvalidDataException($"The scene '{path}' cannot be read: {exception.Message}", exception);
            }
        }

        private static Actor ReadActor(JsonElement actor)
        {
            // An actor is an array with the picture's name first and its keys after it.
            var parts = actor.EnumerateArray().ToArray();
            return new Actor(Pictures.Get(parts[0].GetString()!), [.. parts.Skip(1).Select(ReadKey)]);
        }

        private static Key ReadKey(JsonElement key)
        {
            // The order is time, x, y, scale, turn, opacity, and the last two may be left out. So
            // 0, 10, 20, 1 means no turn and full opacity.
            var values = key.EnumerateArray().Select(value => value.GetSingle()).ToArray();
            return values.Length is >= 4 and <= 6
                ? new Key(values[0], values[1], values[2], values[3], values.ElementAtOrDefault(4), values.Length < 6 ? 1f : values[5])
                : throw new FormatException("A key has 4 to 6 numbers.");
        }
    }
}
