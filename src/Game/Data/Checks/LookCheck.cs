using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Every thing of the camp has its line in <see cref="Looks"/>, and every line its thing; the drawing is as wide as the cells that it covers.</summary>
internal sealed class LookCheck : ICheck
{
    /// <summary>What one cell is drawn with at most, and two side by side; four are drawn wider.</summary>
    private const float OneCell = 400f;
    private const float TwoCells = 500f;

    public void Run(Content content)
    {
        foreach (var id in Looks.All.Keys.Where(id => !content.Ids.Contains(id) && !Pictures.Has("Level@" + id)))
        {
            content.Report($"Looks: {id}: There is no such thing in the game data, and no picture 'Level@{id}'.");
        }

        foreach (var row in content.All<PrefabComponent>().Where(row => !content.Has<DropItemConfig>(row.Id)))
        {
            if (!Looks.All.TryGetValue(row.Id, out var look))
            {
                content.Report($"Looks: {row.Id}: It has no line there.");
                continue;
            }

            var picture = "Camp@" + (look.Picture ?? row.Id);
            if (!Pictures.Has(picture))
            {
                content.Report($"Looks: {row.Id}: There is no picture '{picture}'.");
            }
            else if (content.Find<GridObjectComponent>(row.Id) is { size: var size } && CellsOf(Pictures.Get(picture)) is var drawn && drawn != (size.X, size.Y))
            {
                content.Report(row, "name", $"'{picture}' is drawn for {drawn.Columns} x {drawn.Rows} cells, but GridObject.size is {size.X} x {size.Y}.");
            }
        }
    }

    private static (int Columns, int Rows) CellsOf(Sprite picture) => picture.Area.Width switch
    {
        > TwoCells => (2, 2),
        > OneCell => (2, 1),
        _ => (1, 1),
    };
}
