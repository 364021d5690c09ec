/*
 * Lays the active children of a rectangle out in equal cells, left to right and then down, and
 * reports the size that this block needs. Measuring and placing both go through ColumnsFor and
 * Count, so they agree on the number of columns and rows. Values set here pass through Set, which
 * invalidates the layout of the node when they differ.
 */
using System.Numerics;

namespace Quorvel.Engine.Ui;

/// <summary>
/// Children of one size, row by row. The alignment moves the block as a whole, so a last row that is not full starts
/// where the others do.
/// </summary>
public sealed class GridLayout : LayoutGroup
{
    private Vector2 cellSize = new(100f, 100f);
    private float rowSpacing;
    private int columns;

    public Vector2 CellSize
    {
        get => cellSize;
        set => Set(ref cellSize, value);
    }

    public float RowSpacing
    {
        get => rowSpacing;
        set => Set(ref rowSpacing, value);
    }

    /// <summary>0 = as many as fit.</summary>
    public int Columns
    {
        get => columns;
        set => Set(ref columns, value);
    }

    public override float PreferredWidth
    {
        get
        {
            // Without fixed columns the wish is one single row: 5 children of 100 with Spacing 10
            // ask for 5 * 110 - 10 = 540 plus padding.
            var inRow = columns > 0 ? Math.Min(columns, Count()) : Count();
            return (inRow * (cellSize.X + Spacing)) - (inRow > 0 ? Spacing : 0f) + Padding.Horizontal;
        }
    }

    public override float PreferredHeightFor(float width)
    {
        var inRow = ColumnsFor(width - Padding.Horizontal);
        // Rounds up, so 7 children in 3 columns give (7 + 2) / 3 = 3 rows. ColumnsFor returns at
        // least 1, which keeps the division valid.
        var rows = (Count() + inRow - 1) / inRow;
        return (rows * (cellSize.Y + rowSpacing)) - (rows > 0 ? rowSpacing : 0f) + Padding.Vertical;
    }

    internal override void Arrange(RectNode rect)
    {
        var size = rect.Size;
        var inner = size - new Vector2(Padding.Horizontal, Padding.Vertical);
        var inRow = ColumnsFor(inner.X);
        var blockWidth = (Math.Min(inRow, Count()) * (cellSize.X + Spacing)) - Spacing;
        // PreferredHeightFor already contains the padding, so it is taken from the full height and
        // not from the inner one.
        var above = Padding.Top + ((1f - Alignment.Y) * (size.Y - PreferredHeightFor(size.X)));
        var index = 0;
        for (var i = 0; i < rect.Children.Count; i++)
        {
            if (ChildAt(rect, i) is not { } child)
            {
                continue;
            }

            // The index counts placed children only, so a skipped child leaves no empty cell.
            var (row, column) = (index / inRow, index % inRow);
            var left = Padding.Left + (Alignment.X * (inner.X - blockWidth)) + (column * (cellSize.X + Spacing));
            child.Arrange(left, above + (row * (cellSize.Y + rowSpacing)), cellSize);
            index++;
        }
    }

    /// <summary>
    /// A row of n cells has n - 1 gaps; adding one Spacing lets the width divide evenly. 320 wide
    /// with cells of 100 and Spacing 10 gives 330.01 / 110 = 3, and the .01 keeps rounding from
    /// losing a column that just fits.
    /// </summary>
    private int ColumnsFor(float innerWidth) =>
        columns > 0 ? columns : Math.Max(1, (int)((innerWidth + Spacing + .01f) / (cellSize.X + Spacing)));

    private int Count()
    {
        var count = 0;
        for (var i = 0; i < Node.Children.Count; i++)
        {
            count += ChildAt(Node, i) is null ? 0 : 1;
        }

        return count;
    }
}
