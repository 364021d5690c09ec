using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The cloud over a cell of locked land. It is stepped only while it parts.</summary>
public sealed class TileFog : SceneComponent, IStepped
{
    private const float CloudFadeTime = .2f;

    /// <summary>The clouds begin to move before they are due.</summary>
    private const float PartingTime = .8f;

    /// <summary>Seconds after the unlocking, for each unit between the middle of the land and the tile.</summary>
    private const float RippleTime = .2f;

    /// <summary>Rows of one cloud would look like tiles of a roof.</summary>
    private static readonly string[] front = ["Camp@fog", "Camp@fog_2", "Camp@fog_3"];

    /// <summary>Wide and pale, so that the inside of the fog is calm.</summary>
    private static readonly string[] inside = ["Camp@fog_deep", "Camp@fog_deep_2"];

    private readonly SpriteRenderer cloud;
    private float cloudTimer;
    private float partingTime;
    private Vector2 landMiddle;
    private bool isStill;
    private uint kind;

    public TileFog(SpriteRenderer cloud)
    {
        this.cloud = cloud;
        Enabled = false;
    }

    /// <param name="isThere">Whether the cell is locked.</param>
    /// <param name="cell">Chooses between clouds.</param>
    public void Show(bool isThere, Vector2Int cell)
    {
        kind = (uint)((cell.X * 73856093) ^ (cell.Y * 19349663)) / 7;
        (cloud.Enabled, cloud.FlipX) = (isThere, kind / 6 % 2 == 0);
        ChoosePicture();
    }

    /// <summary>Only the front of the fog drifts: the rest is many clouds, and nobody would see them move.</summary>
    public void SetStill(bool value)
    {
        if (isStill == value)
        {
            return;
        }

        isStill = cloud.IsStill = value;
        ChoosePicture();
        if (value)
        {
            StillLand.Add(cloud);
        }
        else
        {
            StillLand.Remove(cloud);
        }
    }

    /// <summary>The fog opens from the middle of the land, and each cloud drifts away from there.</summary>
    public void Part(Vector2 middle)
    {
        landMiddle = middle;
        cloudTimer = (Vector2.Distance(Node.WorldPosition.Flat(), middle) * RippleTime) + CloudFadeTime;
        partingTime = 0f;
        Enabled = true;
    }

    public void Step()
    {
        if (cloudTimer <= PartingTime && partingTime == 0f)
        {
            partingTime = cloudTimer;
            var way = Node.WorldPosition.Flat() - landMiddle;
            way = way == Vector2.Zero ? way : Vector2.Normalize(way);
            cloud.Motion = new FogParting((float)(Stage.Clock.Time % 3600.0), (1.3f * way) + new Vector2(0f, .4f), partingTime);
        }

        cloudTimer -= Stage.Clock.DeltaTime;
        if (partingTime > 0f)
        {
            cloud.Alpha = MathF.Max(cloudTimer, 0f) / partingTime;
        }

        cloud.Enabled = Enabled = cloudTimer > 0f;
    }

    private void ChoosePicture()
    {
        var clouds = isStill ? inside : front;
        cloud.Sprite = Pictures.Get(clouds[kind % clouds.Length]);
    }

    protected override void OnReset() => cloudTimer = partingTime = 0f;
}
