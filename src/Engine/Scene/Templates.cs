namespace Quorvel.Engine.Scene;

/// <summary>A scene object that can be made again and again. There is one for each path, so it may serve as a key.</summary>
public sealed class Template(string path, Func<SceneNode> create)
{
    public string Path { get; } = path;

    /// <summary>A new copy that hangs nowhere yet.</summary>
    public SceneNode Create() => create();

    public override string ToString() => Path;
}

/// <summary>All scene objects that can be asked for by path. Each module adds its own before the game starts.</summary>
public static class Templates
{
    private static readonly Dictionary<string, Template> ByPath = new(StringComparer.Ordinal);
    private static readonly List<Func<string, Func<SceneNode>?>> Families = [];

    /// <summary>A path that is already known gets the new factory.</summary>
    public static void Add(string path, Func<SceneNode> create) => ByPath[path] = new Template(path, create);

    /// <summary>Serves paths made of a folder and an id. The function answers null for a path that is not its own.</summary>
    public static void AddFamily(Func<string, Func<SceneNode>?> resolve) => Families.Add(resolve);

    public static Template? Find(string path)
    {
        if (ByPath.TryGetValue(path, out var template))
        {
            return template;
        }

        foreach (var family in Families)
        {
            if (family(path) is { } create)
            {
                Add(path, create);
                return ByPath[path];
            }
        }

        return null;
    }
}
