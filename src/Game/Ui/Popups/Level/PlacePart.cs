using Quorvel.Engine.Drawing;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>A view of an outpost from above: as many rows from the middle of its map as fit, under the light of the moon.</summary>
/// <param name="Grid">Ground and blocks, by the names of their pictures.</param>
internal sealed record PlacePart(string?[][,] Grid) : Part
{
    private static readonly Gradient Dusk = new("#1b1650a0, #1b165030 .45, #1b1650b0");

    public override float Bleed => 0f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        var (columns, rows) = (Grid[0].GetLength(0), Grid[0].GetLength(1));
        var cell = MathF.Max(width / columns, height / rows);
        var first = Math.Max(0, (int)((rows - (height / cell)) / 2f));
        canvas.Save();
        canvas.ClipRect(SKRect.Create(width, height));

        // Blocks rise over what lies behind them, and their edges only over the ground.
        ReadOnlySpan<(int, string?)> layers = [(LevelBoard.Floor, null), (LevelBoard.Obstacles, "block_edge"), (LevelBoard.Obstacles, null)];
        foreach (var (layer, picture) in layers)
        {
            for (var y = Math.Min(rows, first + (int)(height / cell) + 2) - 1; y >= first; y--)
            {
                for (var x = 0; x < columns; x++)
                {
                    if (Grid[layer][x, y] is { Length: > 0 } id)
                    {
                        Draw(canvas, picture ?? PictureOf(id), cell, (x + .5f) * cell, height - ((y - first + .5f) * cell));
                    }
                }
            }
        }

        using var shader = Dusk.Down(0f, height);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(0f, 0f, width, height, paint);
        canvas.Restore();
    }

    private static string PictureOf(string id) => id == "Box1" ? "box_1" : id;

    private static void Draw(SKCanvas canvas, string picture, float cell, float x, float y)
    {
        var save = canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(cell / 100f);
        Pictures.Get("Level@" + picture).Draw(canvas);
        canvas.RestoreToCount(save);
    }
}
