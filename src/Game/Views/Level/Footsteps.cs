using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Guards are heard before they are seen: louder the nearer they are, and each kind with a tread of its own.</summary>
public sealed class Footsteps : SceneComponent, IStepped
{
    /// <summary>Beyond that nobody hears them.</summary>
    private const float Earshot = 8f;
    private const float Loudest = 1.6f;
    private const float StepLength = .55f;

    /// <summary>Speeds above this are a run.</summary>
    private const float RunSpeed = 1.5f;

    private static readonly string[] walking = [Constants.Audio.Clip.ENEMY_WALK_1, Constants.Audio.Clip.ENEMY_WALK_2, Constants.Audio.Clip.ENEMY_WALK_3];
    private static readonly string[] running = [Constants.Audio.Clip.ENEMY_RUN_1, Constants.Audio.Clip.ENEMY_RUN_2, Constants.Audio.Clip.ENEMY_RUN_3];

    private Vector2 last;
    private float way;
    private int count;

    /// <summary>Heavy ones tread lower.</summary>
    public float Pitch { get; set; } = 1f;

    public void Step()
    {
        var place = Node.WorldPosition.Flat();
        var step = Vector2.Distance(place, last);
        last = place;

        // A guard who has just been put there did not walk.
        if (step > StepLength || (way += step) < StepLength)
        {
            return;
        }

        way = 0f;
        if (Contexts.sharedInstance.game.playerEntity is { } drone && Vector2.Distance(drone.position.value.Flat(), place) is var distance && distance < Earshot)
        {
            var clips = step > RunSpeed * Stage.Clock.DeltaTime ? running : walking;
            var nearness = 1f - (distance / Earshot);
            AppServices.Audio.PlayEffect(clips[count++ % clips.Length], Loudest * nearness * nearness, Pitch);
        }
    }

    protected override void OnReset() => (way, Pitch) = (0f, 1f);
}
