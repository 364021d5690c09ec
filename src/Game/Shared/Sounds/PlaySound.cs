using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge.Sounds; // the component of the same name starts a sound as an action

/// <summary>Lets a scene object make a sound: the clip of a key, else one of a group.</summary>
public sealed class PlaySound : SceneComponent
{
    public string? key { get; set; }
    public string? group { get; set; }
    public float volume { get; set; } = 1f;
    public float pitch { get; set; } = 1f;

    /// <summary>Plays each time the object appears.</summary>
    public bool playOnEnable { get; set; }

    public void Play()
    {
        if (!string.IsNullOrEmpty(key))
        {
            AppServices.Audio.PlayEffect(key, volume, pitch);
        }
        else if (!string.IsNullOrEmpty(group))
        {
            AppServices.Audio.PlayRandomEffectFromGroup(group, volume, pitch);
        }
    }

    protected override void OnEnable()
    {
        if (playOnEnable)
        {
            Play();
        }
    }
}
