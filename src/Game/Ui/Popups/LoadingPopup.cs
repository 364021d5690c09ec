using System.Numerics;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Eight lamps in a ring, while the player has to wait. Whoever opened it closes it.</summary>
public sealed class LoadingPopup(string id) : Popup(id)
{
    private const int Lamps = 8;

    protected override void Build()
    {
        var panel = Kit.Panel(Node, 300f, 300f);
        Kit.AddPopupTransitions(panel);
        var ring = panel.AddRect("Ring");
        ring.Add(new LoadingIndicator(-200f));
        for (var i = 0; i < Lamps; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Lamps);
            var lamp = Kit.Ground(ring, new LampPart(), 34f, 34f, isHitTarget: false).At(Corner.Center, 84f * sin, 84f * cos);
            lamp.Scale = new Vector2(1f - (.09f * i));
            lamp.Get<Shape>()!.Alpha = 1f - (.1f * i);
        }
    }
}
