using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Quorvel.Engine.Audio;
using SDL;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>Lets the system's sound device ask the mixer for samples. Where there is none, time passes without sound.</summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private const long BetweenLooks = 1000;
    private const long LongestWait = 8000;

    /// <summary>A device that wants no samples for longer is lost. Some headsets take seconds to wake.</summary>
    private const long LongestSilence = 5000;

    private readonly Mixer mixer = new(AppContext.BaseDirectory) { Loudness = 1.41f };
    private GCHandle handle;
    private SDL_AudioStream* stream;

    /// <summary>The one that played last. By another the game would take the sound card before a new server can.</summary>
    private string? lastDriver;

    private bool isLost;

    /// <summary>When the device last wanted samples, or was opened.</summary>
    private long lastAsked;

    private long wait = BetweenLooks;
    private long nextLook;

    public SoundDevice()
    {
        handle = GCHandle.Alloc(this);
        Start();
    }

    public ISoundPlayer Player => mixer;

    /// <summary>Silences the game. A device that is only held would go on asking for silence, so it is closed.</summary>
    public void SetPaused(bool isPaused)
    {
        mixer.Paused = isPaused;
        if (isPaused)
        {
            // The mixer fades out first.
            SDL_Delay(30);
            Stop();
        }
        else
        {
            Start();
        }
    }

    /// <summary>
    /// Call it in every round. A sound server on Linux that ends, as at an update, takes all devices along, and nobody tells when
    /// it was started anew.
    /// </summary>
    public void LookForServer()
    {
        var now = Environment.TickCount64;
        if (now < nextLook || !OperatingSystem.IsLinux())
        {
            return;
        }

        // The devices of PulseAudio go with it. Those of PipeWire stay in the list and only ask no more.
        var isPlaying = !isLost && now - Volatile.Read(ref lastAsked) < LongestSilence && HasDevices();
        if (!isPlaying)
        {
            Stop();
            Start();
        }

        // To ask takes longer than a frame. A system that stays without sound is asked less and less.
        wait = isPlaying ? BetweenLooks : Math.Min(2 * wait, LongestWait);
        nextLook = now + wait;
    }

    public void Dispose()
    {
        Stop();
        handle.Free();
        mixer.Dispose();
    }

    private static bool HasDevices()
    {
        int count;
        SDL_free(SDL_GetAudioPlaybackDevices(&count));
        return count > 0;
    }

    private void Start()
    {
        stream = Open(lastDriver);
        isLost = stream == null && lastDriver is not null;
        if (stream != null)
        {
            lastDriver = SDL_GetCurrentAudioDriver();
        }
        else
        {
            EngineLog.Warning($"No sound device could be opened: {SDL_GetError()}");
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);

            // Effects still have to come to their end. After the next pause a device may be there.
            stream = Open("dummy");
        }

        Volatile.Write(ref lastAsked, Environment.TickCount64);
        SDL_ResumeAudioStreamDevice(stream);
    }

    private void Stop()
    {
        SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <param name="driver">Null for the first that works.</param>
    private SDL_AudioStream* Open(string? driver)
    {
        if (driver is not null)
        {
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, driver);
        }

        var isThere = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        SDL_ResetHint(SDL_HINT_AUDIO_DRIVER);
        if (!isThere)
        {
            return null;
        }

        // PulseAudio and PipeWire keep no second buffer: this is all that they play while the mixer's thread has to wait for others.
        var frames = SDL_GetCurrentAudioDriver() is "pulseaudio" or "pipewire" ? 4 * Mixer.BufferFrames : Mixer.BufferFrames;
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, $"{frames}");
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.SampleRate };
        return SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle.ToIntPtr(handle));
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint device, SDL_AudioStream* stream, int missingBytes, int totalBytes)
    {
        var sound = (SoundDevice)GCHandle.FromIntPtr(device).Target!;
        Volatile.Write(ref sound.lastAsked, Environment.TickCount64);
        var samples = stackalloc float[2 * Mixer.BufferFrames];
        for (var missing = missingBytes / sizeof(float); missing > 0; missing -= 2 * Mixer.BufferFrames)
        {
            var count = Math.Min(missing, 2 * Mixer.BufferFrames);
            sound.mixer.Render(new Span<float>(samples, count));
            SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
        }
    }
}
