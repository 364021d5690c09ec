using Quorvel.Ecs;

/// <summary>A small model of its own for the tests, with one component of each kind.</summary>
public sealed class ToyAttribute(int index) : ContextAttribute(index);

public partial class ToyEntity;

[Toy(0, Added = 5, Removed = 6, AnyAdded = 7, AnyRemoved = 8)]
public sealed class SizeComponent : IComponent
{
    public int width;
    public int height;
}

[Toy(1)]
public sealed class NameComponent : IComponent
{
    [UniqueEntityIndex]
    public string value = "";
}

[Toy(2)]
public sealed class ColourComponent : IComponent
{
    [EntityIndex]
    public int value;
}

[Toy(3, Added = 9)]
public sealed class BrokenComponent : IComponent;

[Toy(4), Unique]
public sealed class FavouriteComponent : IComponent
{
    public string reason = "";
}
