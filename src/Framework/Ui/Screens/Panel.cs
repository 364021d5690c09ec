namespace Quorvel.UI;

/// <summary>A piece of the HUD. Several are shown at once.</summary>
public class Panel<TProperties>(string id) : ScreenController<TProperties>(id), IPanel
    where TProperties : class, IScreenProperties, new()
{
    public PanelPriority defaultPriority { get; init; } = PanelPriority.Normal;

    public virtual PanelPriority DefaultPriority => defaultPriority;
}

public class Panel(string id) : Panel<PanelProperties>(id);
