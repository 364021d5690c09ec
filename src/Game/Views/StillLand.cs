using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>What stands still in camp and levels, each layer of it drawn as one picture: that halves the time of a frame.</summary>
internal static class StillLand
{
    private static StillPictures? ground;
    private static StillPictures? blocks;
    private static StillPictures? fog;

    public static void Add(SpriteRenderer picture)
    {
        ref var all = ref Find(picture);
        if (all is null or { IsDestroyed: true })
        {
            all = Stage.Current.Add("Land").Add(new StillPictures(picture.Layer, picture.Layer == DrawLayer.Object ? LevelOrder.Blocks : 0));
        }

        all.Add(picture);
    }

    public static void Remove(SpriteRenderer? picture)
    {
        if (picture is not null && Find(picture) is { IsDestroyed: false } all)
        {
            all.Remove(picture);
        }
    }

    /// <summary>The picture looks different now.</summary>
    public static void Refresh(SpriteRenderer picture) => Find(picture)?.Refresh(picture.WorldBox);

    private static ref StillPictures? Find(SpriteRenderer picture)
    {
        switch (picture.Layer)
        {
            case DrawLayer.Fog:
                return ref fog;
            case DrawLayer.Object:
                return ref blocks;
            default:
                return ref ground;
        }
    }
}

/// <summary>Lets the pictures of its node be drawn together with all others that stand still.</summary>
internal sealed class StillView(params SpriteRenderer[] pictures) : SceneComponent
{
    protected override void OnEnable() => Array.ForEach(pictures, StillLand.Add);

    protected override void OnDisable() => Array.ForEach(pictures, StillLand.Remove);
}
