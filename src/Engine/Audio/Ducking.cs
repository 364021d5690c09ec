/*
 * Start, on the game's thread, only raises a flag; Apply, on the device's thread, takes it up at
 * the next block of music and alone changes the ramp and the countdown.
 */
namespace Quorvel.Engine.Audio;

/// <summary>Lowers the music while something great is heard.</summary>
internal sealed class Ducking
{
    private const float Lowered = .631f;
    private const float DownSeconds = .05f;
    private const float HoldSeconds = .6f;
    private const float UpSeconds = .8f;

    private Ramp level = new(1);
    private int framesLeft;
    private volatile bool isAsked;

    public void Start() => isAsked = true;

    public void Apply(Span<float> music)
    {
        if (isAsked)
        {
            isAsked = false;
            // 28800 frames, the fall included; another request starts the count anew and does not
            // add to it.
            framesLeft = (int)(HoldSeconds * Mixer.SampleRate);
        }

        if (framesLeft > 0)
        {
            // The ramp's time is for a change of 1: .05 / .369 is about .136 s, so this smaller
            // step takes .05 s.
            level.Apply(music, Lowered, DownSeconds / (1 - Lowered));
            framesLeft -= music.Length / 2;
        }
        else
        {
            level.Apply(music, 1, UpSeconds / (1 - Lowered));
        }
    }
}
