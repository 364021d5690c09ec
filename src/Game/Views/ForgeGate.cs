using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The gate of the forge, behind the far edge of the last land. It looks out of the fog, and is bright once that has gone.</summary>
public sealed class ForgeGate : SceneComponent, IStepped
{
    private const int LastLand = 6;

    private static readonly Color dusk = Color.FromHex("#6a68b4");

    private readonly Vector2Int cell = new(14, 30);
    private SpriteRenderer gate = null!;

    private static bool IsOpen => Contexts.sharedInstance.player.playerDataEntity is { hasUnlockedLands: true } player && player.unlockedLands.indices.Contains(LastLand);

    public void Step()
    {
        var color = IsOpen ? Color.White : dusk;
        if (gate.Color != color)
        {
            gate.Color = color;
            StillLand.Refresh(gate);
        }
    }

    protected override void OnWake()
    {
        Node.WorldPosition = new Vector3(CampCell.CentreOf(cell) - new Vector2(0f, .4f), 0f);

        // Behind the edge of the land.
        gate = Node.Add(new SpriteRenderer("Camp@forge_gate") { Layer = DrawLayer.Ground, Order = GroundOrder.Edge - 1 });
        Node.Add(new StillView(gate));
    }
}
