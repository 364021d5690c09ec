using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>What is in the camp besides its entities: the player's view of it and the air over it.</summary>
internal static class CampScene
{
    public const string Path = "Camp";

    /// <summary>Where a new player begins.</summary>
    public static Vector2 MiddleOfLivingLand => Survey(static tile => tile is { deadIndex: 0, fogIndex: 0 }).Middle;

    public static SceneNode Create()
    {
        var root = new SceneNode(Path);
        root.Add(new CampCamera(Survey(static _ => true).Land, MiddleOfLivingLand, AppServices.Settings));
        root.Add(new Moon());
        root.Add(new SkyLanterns());
        new SceneNode("Forge gate") { Parent = root }.Add(new ForgeGate());
        root.Add(new Moonbeams());
        root.Add(new GroveAir());
        return root;
    }

    /// <summary>The box around all tiles of a kind, and the middle between them.</summary>
    private static (Box Land, Vector2 Middle) Survey(Func<CampGameStateSystem.Tile, bool> condition)
    {
        var map = CampTileMapLoader.Load()!;
        var land = new Box(new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var (sum, count) = (Vector2.Zero, 0);
        for (var x = 0; x < map.size.X; x++)
        {
            for (var y = 0; y < map.size.Y; y++)
            {
                if (string.IsNullOrEmpty(map.tiles[x, y].prefab) || !condition(map.tiles[x, y]))
                {
                    continue;
                }

                var place = CampCell.CentreOf(new Vector2Int(x, y));
                land = land.Union(new Box(place, place));
                (sum, count) = (sum + place, count + 1);
            }
        }

        return (land, sum / Math.Max(count, 1));
    }
}
