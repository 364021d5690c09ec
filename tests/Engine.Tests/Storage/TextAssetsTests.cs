/*
 * Checks that a text is found by its path without the extension, and that a path which matches no
 * file gives null.
 */
using Quorvel.Engine.Storage;

namespace Quorvel.Engine.Tests.Storage;

public sealed class TextAssetsTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("assets");

    public void Dispose() => folder.Delete(true);

    [Theory]
    [InlineData("Data/Levels/mission_1", "map")]
    [InlineData("Data/Levels/mission_1.old", "old")]
    [InlineData("Data/Levels/mission", null)]
    [InlineData("Data/Nowhere/mission_1", null)]
    [InlineData("Data/../secret", null)]
    [InlineData("Data/Levels/*", null)]
    public void Finds_texts_by_path_without_extension(string path, string? text)
    {
        // Created as "data" but asked for as "Data", so case must not matter. The other names show
        // that neither a prefix, a wildcard nor a step out through ".." finds anything.
        var levels = folder.CreateSubdirectory("data/Levels").FullName;
        File.WriteAllText(Path.Combine(levels, "mission_1.tmx"), "map");
        File.WriteAllText(Path.Combine(levels, "mission_1.old.tmx"), "old");
        File.WriteAllText(Path.Combine(folder.FullName, "secret.txt"), "secret");

        Assert.Equal(text, new TextAssets(folder.FullName).Load(path));
    }
}
