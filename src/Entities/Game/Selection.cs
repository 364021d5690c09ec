using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Features;

/// <summary>The object that the player looks at; up once the finger has left it.</summary>
[Game(105, Added = 230, Removed = 231, AnyRemoved = 18, AnyAdded = 17), Unique]
public sealed class SelectedCampObjectComponent : IComponent
{
    public bool isUp;
}
