using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The ground and the fog of all tiles, each drawn as one picture: that halves the time of a frame.</summary>
internal static class CampLand
{
    private static StillPictures? ground;
    private static StillPictures? fog;

    public static void Add(SpriteRenderer picture)
    {
        ref var all = ref Find(picture);
        if (all is null or { IsDestroyed: true })
        {
            all = Stage.Current.Add("Land").Add(new StillPictures(picture.Layer));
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

    private static ref StillPictures? Find(SpriteRenderer picture) => ref picture.Layer == DrawLayer.Fog ? ref fog : ref ground;
}
