/*
 * Reports drawings that cannot be read and picture names in the data that lead to no drawing. Run
 * first passes the SVG files under Pictures.Folder to CheckDrawing, then goes through the rows
 * that name pictures. Single names go to Check, which asks Pictures.Has; scenes go to CheckScene,
 * which loads the loop and looks at its actors and its background.
 */
using System.Xml;
using System.Xml.Linq;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Every picture and every scene that the data names has been drawn, and no drawing is broken.</summary>
internal sealed class PictureCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var file in Directory.EnumerateFiles(Pictures.Folder, "*.svg", SearchOption.AllDirectories))
        {
            CheckDrawing(content, file);
        }

        foreach (var row in content.All<InfoComponent>())
        {
            Check(content, row, "image", row.Value.image);
            if (!string.IsNullOrEmpty(row.Value.video))
            {
                CheckScene(content, row.Value.video);
            }
        }

        foreach (var file in Directory.EnumerateFiles(Path.Combine(content.Folder, "data", "Teach"), "*.json"))
        {
            // Scenes are loaded by asset name, not by file path: "merge.json" in that folder
            // becomes "Data/Teach/merge".
            CheckScene(content, "Data/Teach/" + Path.GetFileNameWithoutExtension(file));
        }

        foreach (var row in content.All<QuestConfig>())
        {
            Check(content, row, "imageData.image", row.Value.imageSprite);
        }

        foreach (var row in content.All<ShopCategory>())
        {
            foreach (var image in row.Value.image ?? [])
            {
                Check(content, row, "image", image);
            }
        }

        foreach (var row in content.All<CurrencyConfigComponent>())
        {
            // The prefix is put on before Check sees the name, so an empty richTextSprite is
            // looked up as "Icons@" and not skipped as empty.
            Check(content, row, "richTextSprite", "Icons@" + row.Value.richTextSprite);
        }

        foreach (var row in content.All<EnemyConfig>())
        {
            Check(content, row, "prefab", "Level@" + row.Value.prefab);
        }

        foreach (var row in content.All<DropItemConfig>())
        {
            Check(content, row, "floatingImageId", "Level@" + row.Value.floatingImageId);
        }
    }

    /// <summary>Players would see a red cross in its place.</summary>
    private static void CheckDrawing(Content content, string file)
    {
        var name = Path.GetRelativePath(Pictures.Folder, file);
        try
        {
            // Both calls run only for the errors they throw. Broken XML skips the view box, so a
            // drawing gives at most one finding; exceptions of other types go on to the caller.
            XDocument.Load(file);
            SvgText.ReadViewBox(File.ReadAllText(file));
        }
        catch (Exception fault) when (fault is XmlException or FormatException)
        {
            content.Report($"{name}: {fault.Message}");
        }
    }

    private static void CheckScene(Content content, string path)
    {
        try
        {
            var scene = TeachingAnimation.Loop.Load(content.Assets, path);
            // A scene can load although pictures are missing, so the picture of each actor and the
            // background are asked one by one.
            foreach (var picture in scene.Actors.Select(actor => actor.Picture).Append(scene.Back).Where(picture => picture.IsMissing))
            {
                content.Report($"{path}: There is no picture '{picture.Name}'.");
            }
        }
        catch (InvalidDataException fault)
        {
            content.Report(fault.Message);
        }
    }

    private static void Check<T>(Content content, Row<T> row, string field, string? picture) where T : Quorvel.Ecs.IComponent
    {
        // An empty name means that no picture is wanted, and passes.
        if (!string.IsNullOrEmpty(picture) && !Pictures.Has(picture))
        {
            content.Report(row, field, $"There is no picture '{picture}'.");
        }
    }
}
