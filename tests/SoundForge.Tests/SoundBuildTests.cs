/*
 * Builds sounds into a temporary folder and checks which files are written, kept, deleted or
 * refused. The tests run several builds over one folder, since each build depends on what the
 * earlier ones left there. Build is for texts without faults; tests of faults run SoundBuild
 * themselves.
 */
namespace Quorvel.SoundForge.Tests;

public sealed class SoundBuildTests : IDisposable
{
    /// <summary>
    /// Tap.Gold plays the instrument wood, while Back uses an oscillator directly. A change to wood
    /// therefore concerns Tap.Gold alone.
    /// </summary>
    private const string Text = "[wood]\nsine d=.1\n[Camp/UI/Tap.Gold] lufs=-30 room=0\nwood n=A4\n[Camp/UI/Back] lufs=-30 room=0\ntri n=A4 d=.1";

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("rendered");

    public void Dispose() => folder.Delete(true);

    [Fact]
    public void Only_what_changed_is_rendered_again()
    {
        Assert.Equal(["Back", "Tap.Gold"], Build(Text));
        Assert.Empty(Build(Text + " # a comment"));
        Assert.Equal(["Tap.Gold"], Build(Text.Replace("sine d=.1", "sine d=.12")));
        // The longer wood was built one line above, so only the change from tri to sine is new.
        Assert.Equal(["Back"], Build(Text.Replace("sine d=.1", "sine d=.12").Replace("tri", "sine")));

        // The text stays the same here; the spoilt file alone must lead to a new rendering.
        File.WriteAllText(Path.Combine(folder.FullName, "Camp", "UI", "Back.flac"), "damaged");
        Assert.Equal(["Back"], Build(Text.Replace("sine d=.1", "sine d=.12").Replace("tri", "sine")));
        // Cuts the section of Back out of the text, and its file has to go with it.
        Build(Text[..Text.IndexOf("[Camp/UI/Back]", StringComparison.Ordinal)]);
        Assert.False(File.Exists(Path.Combine(folder.FullName, "Camp", "UI", "Back.flac")));
    }

    [Fact]
    public void A_sound_with_a_fault_is_reported_by_every_build()
    {
        // The second round changes nothing, yet it must report the fault again and not take the
        // sound for finished.
        var sections = SoundText.Read(Text.Replace("tri n=A4 d=.1", "tri n=A4 d=2"));
        for (var i = 0; i < 2; i++)
        {
            var fault = Assert.Single(new SoundBuild(sections, folder.FullName).Run());
            Assert.Contains("Camp/UI/Back", fault.Message);
            Assert.False(File.Exists(Path.Combine(folder.FullName, "Camp", "UI", "Back.flac")));
        }
    }

    [Fact]
    public void An_instrument_that_now_contains_itself_is_reported()
    {
        Build(Text);
        // The section wood now names itself as its oscillator.
        var sections = SoundText.Read(Text.Replace("sine d=.1", "wood d=.1"));
        Assert.Contains("wood contains itself", Assert.Single(new SoundBuild(sections, folder.FullName).Run()).Message);
    }

    /// <summary>The names of the files written.</summary>
    private string[] Build(string text)
    {
        // The clock of a disk may stand still for longer than a short sound takes.
        Array.ForEach(Files(), file => file.LastWriteTimeUtc = DateTime.UnixEpoch);
        Assert.Empty(new SoundBuild(SoundText.Read(text), folder.FullName).Run());
        // A file that no longer bears the time set above was written by this build. Sorting makes
        // the result independent of the order of rendering.
        var written = Files().Where(file => file.LastWriteTimeUtc != DateTime.UnixEpoch);
        return [.. written.Select(file => Path.GetFileNameWithoutExtension(file.Name)).Order()];
    }

    private FileInfo[] Files() => folder.GetFiles("*.flac", SearchOption.AllDirectories);
}
