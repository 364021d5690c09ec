namespace Quorvel.Engine.Tests.Audio;

[Collection("Engine log")]
public class ClipLoadingTests
{
    [Fact]
    public void Clips_are_found_by_their_whole_name()
    {
        using var log = new EngineLogCapture();
        using var sounds = new SoundFolder();
        var clip = sounds.Add("Sounds/Shop/Purchased.Gold", 10, _ => 0);
        Assert.Same(clip, sounds.Mixer.Load("Sounds/Shop/Purchased.Gold"));
        Assert.Null(sounds.Mixer.Load("Sounds/Shop/Purchased"));
        Assert.Single(log.Lines);
    }

    [Theory]
    [InlineData("")]
    [InlineData("RIFF1234WAVEfmt ")]
    [InlineData("RIFF1234WAVEdata\u007f\u007f\u007f\u007f")]
    public void A_damaged_file_is_reported_and_left_out(string content)
    {
        using var log = new EngineLogCapture();
        using var sounds = new SoundFolder();
        File.WriteAllText(sounds.PathOf("damaged"), content);
        Assert.Null(sounds.Mixer.Load("damaged"));
        Assert.Contains("damaged", Assert.Single(log.Lines).Message);
    }
}
