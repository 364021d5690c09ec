/*
 * Builds the splash screen and paints its picture. Build puts the picture, bar, text and lamp on
 * the canvas and adds two helpers: LampBar moves the bar smoothly towards the loading progress,
 * and Footing swaps the picture's part when the screen's foot changes. PicturePart paints in
 * layers, with the ground first, then the scene with its things and logo, and a shade over the
 * lower edge last.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>The picture behind the loading bar: the camp under the moon, with the game's name.</summary>
public static class SplashView
{
    public static SplashScreen Build(RectNode canvas)
    {
        var picture = canvas.Add(new Shape(new PicturePart(0f)) { IsHitTarget = true });
        var bar = Kit.Bar(canvas, Theme.GoldFill, 800f, 54f);
        bar.Place().At(Corner.Bottom, 0f, 192f);
        var text = Kit.Label(canvas, "", Theme.Type.Body with { Outline = Theme.Ink }, 800f, 60f);
        text.Place().At(Corner.Bottom, 0f, 104f);
        // The lamp is a child of the bar, so the anchors that LampBar sets are fractions of the
        // bar's width.
        var lamp = Kit.Ground(bar.Node, new LampPart(), 52f, 52f, isHitTarget: false).At(Corner.Left, Corner.Center);
        canvas.Active = false;
        var screen = canvas.Add(new SplashScreen(bar.Node, bar.Node.Add(new LampBar(bar, lamp)), text));
        canvas.Add(new Footing(screen, picture));
        return screen;
    }

    /// <summary>Lets the picture make room for a window below it.</summary>
    private sealed class Footing(SplashScreen screen, Shape picture) : SceneComponent, ILateStepped
    {
        private float foot;

        public void LateStep()
        {
            // The part is an immutable record, so a new foot needs a new part. Comparing first
            // avoids replacing it at each step.
            if (foot != screen.Foot)
            {
                foot = screen.Foot;
                picture.Part = new PicturePart(foot);
            }
        }
    }

    /// <summary>A lamp travels at the tip of the bar. Loading comes in leaps; the bar glides after it.</summary>
    private sealed class LampBar(Bar bar, RectNode lamp) : SceneComponent, IStepped, IFraction
    {
        private const float Haste = 12f;

        /// <summary>
        /// The progress to reach; bar.Value is what is shown at the moment.
        /// </summary>
        public float Value { get; set; }

        public void Step()
        {
            var ahead = Value - bar.Value;
            // Covers a share of the remaining way that depends on the time passed, so the glide
            // looks alike at any frame rate: at 1/60 second it is 1 - e^-0.2, about 18 percent.
            // That alone would never quite arrive, so the last .002 is jumped.
            Show(MathF.Abs(ahead) < .002f ? Value : bar.Value + (ahead * (1f - MathF.Exp(-Haste * Stage.Clock.RealDeltaTime))));
        }

        /// <summary>
        /// On being enabled the bar jumps to its value without gliding.
        /// </summary>
        protected override void OnEnable() => Show(Value);

        private void Show(float value)
        {
            if (bar.Value != value)
            {
                bar.Value = value;
            }

            // The lamp stops at 3 percent of the width, so at a value of 0 it does not hang over
            // the left end.
            var place = new Vector2(Math.Clamp(value, .03f, 1f), .5f);
            (lamp.AnchorMin, lamp.AnchorMax) = (place, place);
        }
    }

    private sealed record PicturePart(float Foot) : Part
    {
        /// <summary>
        /// The size of the drawing in which the places in Things and the measures of the logo are
        /// given.
        /// </summary>
        private const float Width = 1125f;
        private const float Height = 2436f;

        /// <summary>The trees at each end may come again in a wide window. There is only one moon.</summary>
        private const float End = .29f;

        /// <summary>Nothing stands below that part of the height.</summary>
        private const float Needed = .86f;

        /// <summary>The colour in which the drawing ends below.</summary>
        private static readonly SKColor Ground = SKColor.Parse("#153a5c");

        /// <summary>
        /// Painted in this order, so later things cover earlier ones where they overlap.
        /// </summary>
        private static readonly (string Name, float X, float Y, float Scale)[] Things =
        [
            ("Camp@burrow", 262f, 1800f, 1.3f),
            ("Camp@tree_5", 915f, 1745f, 2.7f),
            ("Camp@minion_1", 572f, 1830f, 1.45f),
            ("Camp@minion_2", 730f, 1905f, 1.75f),
            ("Camp@minion_egg", 952f, 1905f, 1.3f),
            ("Camp@fruit_2", 472f, 1945f, 1.25f),
            ("Camp@tree_2", 1030f, 2035f, 1.3f),
            ("Camp@moss", 120f, 2010f, 1.2f),
            ("Parts@drone_hero", 562f, 1180f, 1.85f),
        ];

        public override float Bleed => 0f;

        public override void Paint(SKCanvas canvas, float width, float height)
        {
            // Shrinks the scene only when the foot would cover its needed part. At a height of
            // 2436, a foot of 300 changes nothing, while one of 600 gives 1836 / .86, about 2135,
            // so that the needed 86 percent end where the foot begins.
            var scene = MathF.Min(height, (height - Foot) / Needed);
            using var ground = new SKPaint { Color = Ground };
            // Begins two units above the scene's lower edge and is painted before it, so no gap
            // can show at the seam.
            canvas.DrawRect(0f, scene - 2f, width, height - scene + 2f, ground);
            PaintScene(canvas, width, scene);
            using var shader = new Gradient("#0b082600, #0b0826bf").Down(height - 536f, height);
            using var shade = new SKPaint { Shader = shader };
            canvas.DrawRect(0f, height - 536f, width, 536f, shade);
        }

        private static void PaintScene(SKCanvas canvas, float width, float height)
        {
            Pictures.Get("Parts@splash_back").Fill(canvas, width, height, End);

            // Things keep their size on high screens and stand on the lower edge.
            var scale = MathF.Min(height / Height, 1f);
            canvas.Save();
            // Anchors the drawing at the middle of the lower edge. In a scene of 600 x 1218 the
            // scale is .5, and a thing at 262, 1800 lands at about 150, 900.
            canvas.Translate(width / 2f, height);
            canvas.Scale(scale);
            canvas.Translate(-Width / 2f, -Height);
            foreach (var (name, x, y, size) in Things)
            {
                canvas.Save();
                canvas.Translate(x, y);
                canvas.Scale(size);
                Pictures.Get(name).Draw(canvas);
                canvas.Restore();
            }

            canvas.Restore();
            // Drawn after the restore, in the scene's own coordinates, because the logo hangs from
            // the upper edge and not from the lower.
            DrawLogo(canvas, width, scale);
        }

        private static void DrawLogo(SKCanvas canvas, float width, float scale)
        {
            var logo = Pictures.Get("Parts@logo");
            var (logoWidth, top) = (1065f * scale, 112f * scale);
            logo.Draw(canvas, SKRect.Create((width - logoWidth) / 2f, top, logoWidth, logoWidth * logo.Area.Height / logo.Area.Width));
        }
    }
}
