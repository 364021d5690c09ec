/*
 * Collects the notes of a sound in two channels and, in Send, the mono signal that Room later
 * reads and answers. ToneRenderer calls Add once for each layer of a note.
 */
namespace Quorvel.SoundForge.Synthesis;

/// <summary>The stereo sound that notes are added to, with what they send to the room.</summary>
public sealed class Mix(int length)
{
    public const int Rate = 48000;

    public float[] Left { get; } = new float[length];
    public float[] Right { get; } = new float[length];
    public float[] Send { get; } = new float[length];
    public int Length => length;

    public void Add(int start, ReadOnlySpan<float> left, ReadOnlySpan<float> right, float leftLevel, float rightLevel, float room)
    {
        // Cuts off what passes the end: at start 90 of 100, a note of 20 samples adds 10. The
        // start must not be negative.
        var count = Math.Min(left.Length, length - start);
        for (var i = 0; i < count; i++)
        {
            var l = left[i] * leftLevel;
            var r = right[i] * rightLevel;
            Left[start + i] += l;
            Right[start + i] += r;
            Send[start + i] += (l + r) * .5f * room;
        }
    }
}
