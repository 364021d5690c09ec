/*
 * Checks the settings store through real files in a temporary folder that each test gets for
 * itself and deletes afterwards. A value counts as stored only when a second SettingsFile on the
 * same path reads it back. The last test runs a separate writer process and kills it, to show that
 * a save leaves either the old or the new content.
 */
using Quorvel.Engine.Storage;

namespace Quorvel.Engine.Tests.Storage;

public sealed class SettingsFileTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("settings");
    private string FilePath => Path.Combine(folder.FullName, "settings.json");

    public void Dispose() => folder.Delete(true);

    [Fact]
    public void Values_outlast_the_program_once_saved()
    {
        var settings = new SettingsFile(FilePath);
        settings.SetInt("count", int.MinValue);
        settings.SetFloat("zoom", 5);
        settings.SetFloat("odd", float.NaN);
        settings.SetText("name", "Ä \"||\" \n 🦉");
        settings.SetInt("kind", 1);
        settings.SetText("kind", "text now");
        settings.SetText("gone", "");
        settings.Delete("gone");
        settings.Save();
        // Set after Save, so the file must still hold int.MinValue.
        settings.SetInt("count", 3);

        var again = new SettingsFile(FilePath);
        Assert.Equal(int.MinValue, again.GetInt("count"));
        Assert.Equal(5, again.GetFloat("zoom"));
        Assert.Equal(float.NaN, again.GetFloat("odd"));
        Assert.Equal("Ä \"||\" \n 🦉", again.GetText("name"));
        // A key has one kind at a time: the text replaced the number, and GetInt falls back to 0.
        Assert.Equal((0, "text now"), (again.GetInt("kind"), again.GetText("kind")));
        Assert.Equal((false, "", 0f), (again.Has("gone"), again.GetText("gone"), again.GetFloat("gone")));

        again.DeleteAll();
        again.Save();
        Assert.False(new SettingsFile(FilePath).Has("name"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("{\"Numbers\":{\"a\":1},\"Texts\":{\"b\":")]
    [InlineData("{\"Numbers\":{\"a\":1},\"Texts\":{\"b\":null}}")]
    public void A_broken_file_is_kept_under_another_name(string broken)
    {
        // The second round shows that a new broken file does not overwrite the copy kept from the
        // first.
        for (var round = 1; round <= 2; round++)
        {
            File.WriteAllText(FilePath, broken);
            var settings = new SettingsFile(FilePath);
            // In two of the cases "a" can be read before the damage, yet nothing of a broken file
            // may be taken over.
            Assert.False(settings.Has("a"));
            settings.SetInt("a", 2);
            settings.Save();
            Assert.Equal(2, new SettingsFile(FilePath).GetInt("a"));
            Assert.Equal(Enumerable.Repeat(broken, round), folder.GetFiles("*.broken*").Select(file => File.ReadAllText(file.FullName)));
        }
    }

    /// <summary>Callers go on after this kind of error, and after no other.</summary>
    [Fact]
    public void A_place_that_must_not_be_written_is_an_error_of_the_disk()
    {
        var settings = new SettingsFile(FilePath);
        // A directory of this name blocks the save. Assert.Throws wants the exact type, so an
        // UnauthorizedAccessException would fail the test.
        folder.CreateSubdirectory("settings.json.new");
        Assert.Throws<IOException>(settings.Save);
    }

    [Fact]
    public void Killing_the_program_never_harms_the_file()
    {
        for (var kill = 0; kill < 3; kill++)
        {
            // For a missing file this gives a date in 1601, so in the first round any write counts
            // as newer.
            var before = File.GetLastWriteTimeUtc(FilePath);
            using (var writer = SettingsWriter.Start(FilePath))
            {
                // Wait for a completed write first; killing the process before that would prove
                // nothing.
                Assert.True(SpinWait.SpinUntil(() => File.GetLastWriteTimeUtc(FilePath) > before, 10_000));

                // Strike when the file looks unfinished, or at some moment if it never does.
                SpinWait.SpinUntil(() => new FileInfo(FilePath).Length < SettingsWriter.Count * 8, 50 + kill);
                writer.Kill();
                // The process must be gone before the file is read, or it could still be changing
                // it.
                writer.WaitForExit();
            }

            var settings = new SettingsFile(FilePath);
            // A mix of two rounds would give two distinct values, and a lost key would add an
            // empty text.
            var values = Enumerable.Range(0, SettingsWriter.Count).Select(i => settings.GetText(i.ToString())).Distinct();
            Assert.Equal(8, Assert.Single(values).Length);
            Assert.Empty(folder.GetFiles("*.broken*"));
        }
    }
}
