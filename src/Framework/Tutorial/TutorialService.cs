using Quorvel.Engine.Storage;
using Quorvel.Framework.Logger;
using Quorvel.Framework.Services;
using Quorvel.UI;

namespace Quorvel.Tutorial;

/// <summary>
/// Knows what the player has been taught, and teaches the rest: every group waits for its moment, and the first that shows
/// something has the screen until it ends. It is registered under its own class. What no graph teaches counts as completed.
/// </summary>
/// <param name="persistency">Keeps the progress.</param>
/// <param name="loadGraphs">Reads what there is to teach.</param>
/// <param name="settings">Remembers on this device that the tutorial is switched off.</param>
public sealed partial class TutorialService(ITutorialPersistency persistency, Func<TutorialGraphs> loadGraphs, StoredSettings settings)
    : AbstractService, IService
{
    private const string DisabledKey = "tutorial_disabled";

    private readonly Dictionary<string, EntryTutorialNode> entryNodes = [];
    private readonly OrderedDictionary<string, TutorialGraph> graphs = [];
    private bool isTutorialDisabled;

    public TutorialData TutorialData { get; set; } = new();

    public LogWriter Logger => logger;

    /// <summary>While it is disabled, everything counts as completed and nothing is shown.</summary>
    public bool IsTutorialDisabled
    {
        get => isTutorialDisabled;
        set
        {
            if (isTutorialDisabled == value)
            {
                return;
            }

            var step = CurrentStepNode;
            if (value)
            {
                Disable();
            }
            else
            {
                Enable();
            }

            settings.Save();
            if (step is not null)
            {
                TutorialStepChanged.Dispatch(null, null);
            }
        }
    }

    public void Wake()
    {
    }

    public void Start()
    {
    }

    public void Destroy()
    {
    }

    /// <summary>Call it once the saved game has been read. Without an interface there is nobody to teach.</summary>
    public void Initialize()
    {
        isTutorialDisabled = settings.GetInt(DisabledKey) == 1;
        LoadData();
        if (UIManager.Instance is not { TutorialCanvas: var canvas })
        {
            Logger.Warning("There is no interface that could show the tutorial");
            return;
        }

        tutorialPanel = canvas.Get<TutorialPanel>() ?? canvas.Add(new TutorialPanel(this));
        Logger.Info("Tutorial Panel initialized.");
        var list = loadGraphs();
        Logger.Info("Loaded graphs asset.");
        foreach (var (_, name, text) in list.graphs.Where(static data => data.isEnabled))
        {
            Logger.Info("Loading graph " + name);
            LoadGraph(text);
        }

        Logger.Info("Initialization complete.");
    }

    public void LoadGraph(string text)
    {
        foreach (var entry in TutorialGraphReader.Read(text).OfType<EntryTutorialNode>())
        {
            entryNodes.Add(entry.id, entry);
            var graph = new TutorialGraph(this, entry);
            graphs.Add(entry.id, graph);
            if (!isTutorialDisabled)
            {
                graph.Start();
            }
        }
    }

    public void LoadData()
    {
        Logger.Info("Start loading data.");
        TutorialData = persistency.Load();

        // A damaged save may have nothing in their place, and the game could not start.
        TutorialData.completedGroup ??= [];
        TutorialData.completedSteps ??= [];
        Logger.Info("Data loaded.");
    }

    public void SaveData()
    {
        Logger.Info("Start saving data.");
        persistency.Save(TutorialData);
        Logger.Info("Data saved.");
    }

    public bool IsGroupCompleted(string groupId) =>
        isTutorialDisabled || TutorialData.completedGroup.Contains(groupId) || !graphs.ContainsKey(groupId);

    public bool IsStepCompleted(string stepId) =>
        isTutorialDisabled || TutorialData.completedSteps.Contains(stepId) || !graphs.Values.Any(graph => graph.HasStep(stepId));

    public void SetGroupCompleted(string groupId)
    {
        if (!TutorialData.completedGroup.Contains(groupId))
        {
            Logger.Info("Setting group completed: " + groupId);
            TutorialData.completedGroup.Add(groupId);
            SaveData();
        }
    }

    public void SetStepCompleted(string stepId)
    {
        if (!TutorialData.completedSteps.Contains(stepId))
        {
            Logger.Info("Setting step completed: " + stepId);
            TutorialData.completedSteps.Add(stepId);
            SaveData();
        }
    }

    private void Disable()
    {
        SetCurrentStep(null, null, null);
        foreach (var graph in graphs.Values)
        {
            graph.Clear();
        }

        isTutorialDisabled = true;
        settings.SetInt(DisabledKey, 1);
        Logger.Info("Tutorial disabled.");
    }

    private void Enable()
    {
        isTutorialDisabled = false;
        StartAll();
        settings.Delete(DisabledKey);
        Logger.Info("Tutorial enabled.");
    }
}
