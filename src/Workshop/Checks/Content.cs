using Quorvel.Ecs;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>One component of the game data and where it stands.</summary>
internal readonly record struct Row<T>(string File, string Id, T Value);

/// <summary>Everything that the checks look at, and the problems that they find.</summary>
internal sealed class Content
{
    private readonly Dictionary<Type, List<Row<IComponent>>> rows = [];
    private readonly Dictionary<(string Id, Type Type), IComponent> components = [];
    private readonly SortedSet<string> problems = new(StringComparer.Ordinal);

    public Content(TextAssets assets, string folder)
    {
        Assets = assets;
        Folder = folder;
        foreach (var path in Constants.ResourceKey.DATA_FILES)
        {
            Load(path);
        }

        CampMap = LoadCampMap();
    }

    public TextAssets Assets { get; }

    public string Folder { get; }

    /// <summary>Null when it cannot be read.</summary>
    public CampGameStateSystem.Map? CampMap { get; }

    public IReadOnlyCollection<string> Problems => problems;

    /// <summary>All files could be read. Else what one of them holds is missing everywhere.</summary>
    public bool IsWhole => Texts.Count == Constants.ResourceKey.DATA_FILES.Count;

    /// <summary>The text of each file that could be read, by its name.</summary>
    public Dictionary<string, string> Texts { get; } = [];

    public HashSet<string> Ids { get; } = [];

    public IEnumerable<Row<T>> All<T>() where T : class, IComponent =>
        rows.GetValueOrDefault(typeof(T), []).Select(row => new Row<T>(row.File, row.Id, (T)row.Value));

    public T? Find<T>(string? id) where T : class, IComponent =>
        id == null ? null : (T?)components.GetValueOrDefault((id, typeof(T)));

    public bool Has<T>(string? id) where T : class, IComponent => Find<T>(id) != null;

    /// <param name="row">Where the mistake is.</param>
    /// <param name="field">The field at fault.</param>
    /// <param name="message">What is wrong, and what would be right.</param>
    public void Report<T>(Row<T> row, string field, string message) where T : IComponent =>
        Report($"{row.File}: {row.Id}: {NameOf(typeof(T))}.{field}: {message}");

    public void Report(string problem) => problems.Add(problem);

    public static string NameOf(Type type) => ConfigComponentsLookup.componentNames[Array.IndexOf(ConfigComponentsLookup.componentTypes, type)];

    private void Load(string path)
    {
        var file = path[Constants.ResourceKey.GAME_DATA_FOLDER.Length..];
        if (Assets.Load(path) is not { } text)
        {
            Report($"{file}: The file is missing.");
            return;
        }

        try
        {
            foreach (var (id, _, component) in GameDataFile.Parse(text, file, fault => Report(fault.Message)).Entries)
            {
                Ids.Add(id);
                if (!components.TryAdd((id, component.GetType()), component))
                {
                    continue;
                }

                if (!rows.TryGetValue(component.GetType(), out var list))
                {
                    rows.Add(component.GetType(), list = []);
                }

                list.Add(new Row<IComponent>(file, id, component));
            }

            Texts.Add(file, text);
        }
        catch (GameDataException fault)
        {
            Report(fault.Message);
        }
    }

    private CampGameStateSystem.Map? LoadCampMap()
    {
        try
        {
            if (CampTileMapLoader.Read(Assets) is { } map)
            {
                return map;
            }

            Report("Camp map: The file holds no map.");
        }
        catch (Exception fault) when (fault is InvalidDataException or System.Xml.XmlException)
        {
            Report("Camp map: " + fault.Message);
        }

        return null;
    }
}
