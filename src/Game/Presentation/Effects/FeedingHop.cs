using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>What a machine is fed with hops into it.</summary>
public static class FeedingHop
{
    /// <summary>The window in which the player ordered it has to go first.</summary>
    private const float Delay = .2f;

    private const float Duration = .5f;
    private const float Height = 1.6f;
    private const float Depth = -2f;

    /// <summary>Over the ground: where machines have their openings.</summary>
    private const float Opening = .7f;

    public static void Play(GameEntity food, GameEntity machine)
    {
        if (ConfigManager.GetConfigEntity(food) is not { hasInfo: true, info.image: { } image })
        {
            return;
        }

        var start = food.position.value.Flat();

        // In a bubble it is as small as everything there.
        var size = machine.hasGridElement ? machine.gridElement.size : Vector2Int.One;
        var end = machine.position.value.Flat() + CampCell.MiddleOf(size.X, size.Y) + new Vector2(0f, Opening);
        var thing = Stage.Current.Add("Food");
        thing.Position = new Vector3(start, Depth);
        thing.Add(new SpriteRenderer(image) { Layer = DrawLayer.Effect, HasShadow = false });
        Stage.Current.Tweens.Value(thing, 0f, 1f, Duration, way =>
        {
            thing.Position = new Vector3(Vector2.Lerp(start, end, way) + new Vector2(0f, Height * 4f * way * (1f - way)), Depth);
            thing.Scale = new Vector2(1f - (.6f * Easing.Interpolate(way, Easing.Functions.CubicEaseIn)));
        }).Delay(Delay).OnComplete(thing.Destroy);
    }
}
