namespace Quorvel.Framework.Logger;

/// <summary>
/// The process-wide registry of log writers, categories, filter rules and sinks. Writers of one name share a category,
/// so a rule reaches all of them.
/// </summary>
public sealed class QVLogger
{
    public const string DEFAULT_MOCK_LOG_COLOR = "#ff00ffff";
    public const string COLOR__RED = "#ff0000ff";
    public const string COLOR__GREEN = "#00ff00ff";
    public const string COLOR__BLUE = "#0000ffff";
    public const string COLOR__YELLOW = "#ffff00ff";
    public const string COLOR__PINK = "#ff1493ff";
    public const string COLOR__ORANGE = "#ff8c00ff";

    private static readonly QVLogger instance = new();

    private readonly Lock syncLock = new();
    private readonly PluginContainer pluginContainer = new();
    private readonly Configuration configuration = new();
    private readonly List<string> rulesStartedToBegining = [];
    private readonly Dictionary<string, Category> categories = [];

    private QVLogger()
    {
    }

    public static QVLogger GetInstance() => instance;

    public static LogWriter GetLogWriter(string categoryName) => instance.GetWriterInstance(categoryName);

    public static LogWriter GetLogWriter(Type type, bool i_useFullClassname = false) =>
        GetLogWriter(i_useFullClassname ? type.FullName! : type.Name);

    public static LogWriter GetLogWriter<T>(bool i_useFullClassname = false) => GetLogWriter(typeof(T), i_useFullClassname);

    public LogWriter GetWriterInstance(string categoryName) =>
        new(CreateCategoryInstance(categoryName), pluginContainer, configuration);

    public Category CreateCategoryInstance(string? name)
    {
        if (string.IsNullOrEmpty(name))
        {
            throw new ArgumentException("Category cannot be empty or null.");
        }

        lock (syncLock)
        {
            if (!categories.TryGetValue(name, out var category))
            {
                categories.Add(name, category = new Category(name));
                rulesStartedToBegining.ForEach(rule => category.SetFilterRule(rule));
            }

            return category;
        }
    }

    public void SetFilterRule(string rule)
    {
        lock (syncLock)
        {
            rulesStartedToBegining.Add(rule);
            foreach (var category in categories.Values)
            {
                category.SetFilterRule(rule);
            }
        }
    }

    public PluginContainer GetPluginContainer() => pluginContainer;
}
