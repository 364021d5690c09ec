/*
 * Compares the game data, the Looks table and the pictures with one another. Run first asks for
 * the pictures of guards, then goes from Looks to the data and from the data back to Looks, so a
 * gap on either side shows. At last it compares the size of board objects with the cells that
 * CellsOf reads from the width of their picture.
 */
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Every thing has its line in <see cref="Looks"/>, and every line its thing and pictures. A drawing is as wide as its cells.</summary>
internal sealed class LookCheck : ICheck
{
    /// <summary>What one cell is drawn with at most, and two side by side; four are drawn wider.</summary>
    private const float OneCell = 400f;
    /// <summary>
    /// The upper bound for two cells; a wider drawing counts as 2 x 2.
    /// </summary>
    private const float TwoCells = 500f;

    public void Run(Content content)
    {
        foreach (var row in content.All<EnemyConfig>())
        {
            // A guard needs two pictures, one for standing and one for having fallen, and each
            // missing one is reported by itself.
            string[] drawings = [row.Value.prefab, LevelSkinTemplates.FallenOf(row.Value.prefab)];
            foreach (var drawing in drawings.Where(static drawing => !Pictures.Has("Level@" + drawing)))
            {
                content.Report(row, "prefab", $"There is no picture 'Level@{drawing}'.");
            }
        }

        foreach (var id in Looks.All.Keys)
        {
            if (!content.Ids.Contains(id))
            {
                content.Report($"Looks: {id}: There is no such thing in the game data.");
            }

            RequirePicture(content, id, Looks.PictureOf(id));
        }

        foreach (var id in content.All<PrefabComponent>().Select(row => row.Id).Where(id => !Looks.All.ContainsKey(id)))
        {
            content.Report($"Looks: {id}: It has no line there.");
        }

        foreach (var row in content.All<GridObjectComponent>())
        {
            var (picture, size) = (Looks.PictureOf(row.Id), row.Value.size);
            // A missing picture is passed over, as there is no width to measure. An object of 1 x
            // 2 cells with a picture is always reported, because CellsOf never gives that shape.
            if (Pictures.Has(picture) && CellsOf(Pictures.Get(picture)) is var drawn && drawn != (size.X, size.Y))
            {
                content.Report(row, "size", $"It is {size.X} x {size.Y}, but '{picture}' is drawn for {drawn.Columns} x {drawn.Rows} cells.");
            }
        }
    }

    private static void RequirePicture(Content content, string id, string picture)
    {
        if (!Pictures.Has(picture))
        {
            content.Report($"Looks: {id}: There is no picture '{picture}'.");
        }
    }

    /// <summary>
    /// Goes by width alone: 400 gives 1 x 1, 450 and 500 give 2 x 1, and 501 gives 2 x 2.
    /// </summary>
    private static (int Columns, int Rows) CellsOf(Sprite picture) => picture.Area.Width switch
    {
        > TwoCells => (2, 2),
        > OneCell => (2, 1),
        _ => (1, 1),
    };
}
