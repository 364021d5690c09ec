namespace Quorvel.Engine.Audio;

/// <summary>
/// A place for one running effect. The game's thread fills it while it is free, the device's thread plays it and frees it;
/// the state tells whose turn it is, so neither ever waits.
/// </summary>
internal sealed class EffectVoice
{
    private const float StopSeconds = .008f;

    private short[] samples = [];
    private double place;
    private double step;
    private float gain;
    private Ramp fade;
    private volatile bool isRunning;
    private volatile bool isStopping;

    public bool IsRunning => isRunning;
    public bool IsStopping => isStopping;

    /// <summary>Number of the start; it tells the owner of an old <see cref="Voice"/> that the place has been given away.</summary>
    public int Id { get; private set; }
    public bool Loops { get; private set; }

    public void Start(int id, short[] clip, float volume, double speed, bool loop)
    {
        Id = id;
        Loops = loop;
        samples = clip;
        place = 0;
        step = speed;
        gain = volume;
        fade = new Ramp(1);
        isStopping = false;
        isRunning = true;
    }

    public void Stop() => isStopping = true;

    /// <summary>Adds the effect to a mix.</summary>
    /// <param name="scratch">As long as the mix.</param>
    public void Render(Span<float> mix, Span<float> scratch)
    {
        if (!isStopping)
        {
            isRunning = Resampler.Add(mix, samples, Loops, ref place, step, gain);
            return;
        }

        scratch.Clear();
        var goesOn = Resampler.Add(scratch, samples, Loops, ref place, step, gain);
        fade.Apply(scratch, 0, StopSeconds);
        for (var i = 0; i < mix.Length; i++)
        {
            mix[i] += scratch[i];
        }

        isRunning = goesOn && fade.Level > 0;
    }
}
