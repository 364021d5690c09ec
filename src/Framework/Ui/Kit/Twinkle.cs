using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.UI;

/// <summary>Grows and shrinks its node like a star. Different phases keep neighbours out of step.</summary>
public sealed class Twinkle(float phase) : SceneComponent, IStepped
{
    public void Step() => Node.Scale = new Vector2(.8f + (.2f * MathF.Sin((float)(2.4 * Stage.Clock.Time) + (9f * phase))));
}
