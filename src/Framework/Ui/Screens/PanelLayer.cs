/*
 * Shows and hides registered panels by id and records the priority each was shown at. Init must
 * fill the containers before anything is shown, and a panel must be registered before its id is
 * used. SetPanels compares a wanted set with that record and goes through HideById and ShowById
 * for the differences.
 */
using Quorvel.Engine.Scene;

namespace Quorvel.UI;

/// <summary>The container of the panels of one priority.</summary>
public readonly record struct PanelLayers(PanelPriority priority, SceneNode layer);

/// <summary>Keeps the panels and the set of those that are shown.</summary>
public sealed class PanelLayer(params PanelLayers[] layers) : SceneComponent, ILayer
{
    private readonly Dictionary<PanelPriority, SceneNode> layersDict = [];
    private readonly Dictionary<string, IScreen> panels = [];
    /// <summary>
    /// Holds the resolved priority, never None, which SetPanels compares with the wanted one.
    /// </summary>
    private readonly Dictionary<string, PanelPriority> activePanels = [];

    public IReadOnlyList<PanelLayers> Layers => layers;

    /// <summary>
    /// Call it once: a second call throws on the priorities already added.
    /// </summary>
    public void Init()
    {
        foreach (var (priority, layer) in layers)
        {
            layersDict.Add(priority, layer);
        }
    }

    public void RegisterScreen(IScreen screen)
    {
        panels.Add(screen.ID, screen);
        screen.Init();
    }

    /// <summary>
    /// Throws on an unknown id or a priority without a container. A panel already shown is shown
    /// again and moves to the container of its new priority.
    /// </summary>
    public void ShowById(string id, IScreenProperties? properties)
    {
        var panel = panels[id];
        var panelProperties = (PanelProperties?)properties;
        var priority = GetPanelPriorityLayer((IPanel)panel, panelProperties);
        panel.SceneObject.SetParent(layersDict[priority], keepWorldPlacement: true);
        panel.Show(panelProperties);
        activePanels[id] = priority;
    }

    public void HideById(string id)
    {
        var panel = panels[id];
        if (activePanels.ContainsKey(id))
        {
            panel.Hide(null);
            activePanels.Remove(id);
        }
    }

    /// <summary>Shows these and hides all others. A panel that keeps its priority is not touched.</summary>
    public void SetPanels(IReadOnlyDictionary<string, PanelPriority> newPanels)
    {
        // The keys are copied because HideById removes from activePanels during the loop.
        foreach (var id in activePanels.Keys.ToArray())
        {
            if (!newPanels.ContainsKey(id))
            {
                HideById(id);
            }
        }

        foreach (var (id, priority) in newPanels)
        {
            if (activePanels.TryGetValue(id, out var current) && current == priority)
            {
                continue;
            }

            // Made from the panel's own properties type, which must derive from PanelProperties;
            // arguments of an earlier opening are not carried over.
            var properties = (PanelProperties)Activator.CreateInstance(panels[id].GetPropertiesType())!;
            properties.priority = priority;
            ShowById(id, properties);
        }
    }

    /// <summary>
    /// A copy, so a set saved by a popup stays as it was while panels change.
    /// </summary>
    public Dictionary<string, PanelPriority> GetActivePanels() => new(activePanels);

    public bool IsRegistered(string id) => panels.ContainsKey(id);

    public bool IsActive(string id) => panels[id].SceneObject.ActiveInHierarchy;

    private static PanelPriority GetPanelPriorityLayer(IPanel panel, PanelProperties? properties) =>
        properties is { priority: not PanelPriority.None } ? properties.priority
        : panel.DefaultPriority != PanelPriority.None ? panel.DefaultPriority
        : PanelPriority.Normal;
}
