using BenchmarkDotNet.Attributes;
using Quorvel.Engine.Audio;

namespace Quorvel.Benchmarks;

/// <summary>What does a second of sound cost with music and 20 effects, each at a pitch of its own?</summary>
[MemoryDiagnoser]
public class MixerBenchmark
{
    private readonly Mixer mixer = new(AppContext.BaseDirectory);
    private readonly float[] buffer = new float[2 * Mixer.BufferFrames];

    [GlobalSetup]
    public void Start()
    {
        mixer.PlayMusic(mixer.Load("Sounds/Music/Background-2")!);
        var effect = mixer.Load("Sounds/Drone/Level/Won")!;
        for (var i = 0; i < 20; i++)
        {
            mixer.Play(effect, volume: .05f, pitch: 1.01f + .01f * i, loop: true);
        }
    }

    [GlobalCleanup]
    public void Close() => mixer.Dispose();

    [Benchmark]
    public void Second()
    {
        for (var i = 0; i < Mixer.SampleRate / Mixer.BufferFrames; i++)
        {
            mixer.Render(buffer);
        }
    }
}
