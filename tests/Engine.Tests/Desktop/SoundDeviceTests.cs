/*
 * Checks that a SoundDevice recovers when its output stops asking for sound or can't be opened,
 * with SDL's dummy and disk drivers in place of hardware. The hints hold for the whole process and
 * must be set before the device is made. Both tests then call LookForServer again and again until
 * the effect shows or time runs out.
 */
using Quorvel.Engine.Desktop;
using Quorvel.Engine.Tests.Audio;
using static SDL.SDL3;

namespace Quorvel.Engine.Tests.Desktop;

public class SoundDeviceTests
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    public unsafe SoundDeviceTests()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only there the sound goes with its server.");

        // Each test has a driver of its own, before which the machine's would come.
        SDL_UnsetEnvironmentVariable(SDL_GetEnvironment(), "SDL_AUDIO_DRIVER"u8);
        SDL_UnsetEnvironmentVariable(SDL_GetEnvironment(), "SDL_AUDIODRIVER"u8);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(6, true)]
    public void ADeviceThatAsksNoMoreIsOpenedAnew(int secondsOfSilence, bool isOpenedAnew)
    {
        // A device without hardware that asks for a hundredth of a second now and then.
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        // The scale stretches the hundredth of a second between requests: 300 makes it 3 seconds.
        SDL_SetHint(SDL_HINT_AUDIO_DUMMY_TIMESCALE, $"{100 * secondsOfSilence}");
        using var sounds = new SoundFolder();
        sounds.Add("knock", 4800, _ => 0);
        using var device = new SoundDevice();
        // Reset once the slow device is open, so that one opened later asks at the usual pace and
        // the knock soon ends.
        SDL_ResetHint(SDL_HINT_AUDIO_DUMMY_TIMESCALE);

        var knock = device.Player.Play(device.Player.Load(Path.ChangeExtension(sounds.PathOf("knock"), null))!);
        bool IsOver()
        {
            device.LookForServer();
            return !device.Player.IsPlaying(knock);
        }

        // After 3 seconds of silence the device must be kept, so the knock is still unfinished
        // when the 5 seconds are over.
        Assert.Equal(isOpenedAnew, SpinWait.SpinUntil(IsOver, isOpenedAnew ? Patience : TimeSpan.FromSeconds(5)));
    }

    [Fact]
    public void SoundComesBackToAWindowThatWasRestoredWithoutAServer()
    {
        // A file takes the place of the server. Without its folder it can't be opened.
        using var folder = new TemporaryFolder();
        var server = Directory.CreateDirectory(Path.Combine(folder.Path, "server"));
        var heard = new FileInfo(Path.Combine(server.FullName, "sound"));
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "disk"u8);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, heard.FullName);
        using var device = new SoundDevice();
        device.SetPaused(true);
        server.Delete(true);
        // Resuming finds no folder to write to. The folder returns only afterwards, so sound can
        // come back only through LookForServer.
        device.SetPaused(false);
        server.Create();

        bool IsHeard()
        {
            device.LookForServer();
            heard.Refresh();
            return heard is { Exists: true, Length: > 0 };
        }

        Assert.True(SpinWait.SpinUntil(IsHeard, Patience));
    }
}
