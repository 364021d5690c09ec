namespace Quorvel.Engine.Audio;

/// <summary>Plays one piece of music and fades between pieces. The game's thread orders, the device's thread plays.</summary>
internal sealed class MusicDeck
{
    private const float FadeSeconds = .3f;

    /// <summary>The piece that plays, then those that fade out.</summary>
    private readonly MusicStream?[] streams = new MusicStream?[4];

    /// <summary>Ordered last, for the game's thread only.</summary>
    private MusicStream? latest;
    private MusicStream? next;
    private volatile bool isStopped = true;

    public bool IsPlaying => !isStopped;

    public void Play(FlacClip clip, float volume, float pitch)
    {
        if (!isStopped && latest?.Clip == clip && latest.Pitch == pitch)
        {
            latest.Volume = volume;
            return;
        }

        var startFrame = !isStopped && latest?.Clip.Header.Frames == clip.Header.Frames ? latest.Frame : 0;
        latest = new MusicStream(clip, volume, pitch, startFrame, fadesIn: !isStopped);
        // One that never got to play has nothing to fade.
        Interlocked.Exchange(ref next, latest)?.Finish();
        isStopped = false;
    }

    public void Stop()
    {
        Interlocked.Exchange(ref next, null)?.Finish();
        isStopped = true;
    }

    /// <summary>Lets go of all files. Nothing is heard afterwards.</summary>
    public void Close()
    {
        Stop();
        foreach (var stream in streams)
        {
            stream?.Finish();
        }
    }

    public void Render(Span<float> mix, Span<float> scratch)
    {
        TakeNext();
        // When the disk is late, all music waits for it, so that versions of one piece stay together.
        foreach (var stream in streams)
        {
            if (stream is { IsFinished: false } && !stream.Has(mix.Length / 2))
            {
                return;
            }
        }

        for (var i = 0; i < streams.Length; i++)
        {
            if (streams[i] is not { } stream)
            {
                continue;
            }

            var stays = i == 0 && !isStopped;
            if (stream.IsFinished || !stream.Render(mix, scratch, stays ? 1 : 0, FadeSeconds))
            {
                stream.Finish();
                streams[i] = null;
            }
        }
    }

    /// <summary>Changes to the piece ordered last as soon as it can go on where the one before is.</summary>
    private void TakeNext()
    {
        if (Volatile.Read(ref next) is not { } stream || isStopped || !stream.Has(Mixer.BufferFrames))
        {
            return;
        }

        if (streams[0] is { } current && stream.IsVersionOf(current) && !stream.TrySkipTo(current.Frame))
        {
            return;
        }
        // The order may have been changed this very moment.
        if (Interlocked.CompareExchange(ref next, null, stream) != stream)
        {
            return;
        }

        streams[^1]?.Finish();
        Array.Copy(streams, 0, streams, 1, streams.Length - 1);
        streams[0] = stream;
    }
}
