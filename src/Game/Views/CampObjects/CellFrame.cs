/*
 * Repeats one sprite over a block of Size.X by Size.Y camp cells, beginning at the node's own cell
 * and stepping along the two cell axes. One paint, with its alpha fixed at construction, serves
 * the whole block and is disposed with the component.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Draws a picture on the ground of each cell that an object covers; its node is the lower left one.</summary>
public sealed class CellFrame(Sprite sprite, float alpha = 1f) : SceneComponent, IDrawable
{
    private readonly SKPaint paint = new() { Color = SKColors.White.WithAlpha((byte)(255f * alpha)) };

    public Vector2Int Size { get; set; } = Vector2Int.One;

    public DrawLayer Layer => DrawLayer.Ground;

    public int Order => GroundOrder.Highlight;

    public bool IsIn(in Box view) => new Box(new Vector2(-3f, -1f), new Vector2(5f, 5f)).Transform(Node.WorldMatrix).Touches(view);

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        for (var x = 0; x < Size.X; x++)
        {
            for (var y = 0; y < Size.Y; y++)
            {
                var place = (CampCell.AlongX * x) + (CampCell.AlongY * y);
                // Applied from left to right: the picture shrinks to a hundredth and is turned
                // over in Y, moves to its cell, then goes through the node into pixels.
                canvas.SetMatrix((Matrix3x2.CreateScale(.01f, -.01f) * Matrix3x2.CreateTranslation(place) * Node.WorldMatrix * toPixels).ToSkia());
                sprite.Draw(canvas, paint);
            }
        }
    }

    protected override void OnReset() => Size = Vector2Int.One;

    protected override void OnDestroy() => paint.Dispose();
}
