using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>One minion or egg of the camp: how fresh he is, and a tap that leads to him.</summary>
public sealed class UIMinionBookEntry(Card card, Label state, Button button) : SceneComponent
{
    private GameEntity? entity;
    private Action<GameEntity>? onClicked;
    private Action<GameEntity>? onFound;

    public static UIMinionBookEntry Create(SceneNode parent)
    {
        var card = Kit.Card(parent, "", 1, "crew", Theme.Green, "Merge", null);
        var pill = Kit.Ground(card.Node, new PillPart(), 160f, 46f, isHitTarget: false, "State").At(Corner.TopRight, -14f, -76f);
        var state = Kit.Label(pill, "", Theme.Type.Level with { Color = Theme.White }, 160f, 46f);
        return card.Node.Add(new UIMinionBookEntry(card, state, card.Node.Add<Button>()));
    }

    /// <param name="entity">Who it is.</param>
    /// <param name="onClicked">Merges him.</param>
    /// <param name="isMergable">Whether two like him are there.</param>
    /// <param name="onFound">Shows where he is.</param>
    public void Set(GameEntity entity, Action<GameEntity> onClicked, bool isMergable, Action<GameEntity> onFound)
    {
        (this.entity, this.onClicked, this.onFound) = (entity, onClicked, onFound);
        var config = ConfigManager.GetConfigEntity(entity)!;
        card.Name.Text = config.hasInfo ? config.info.name : "";
        ObjectPreview.Show(card.Picture, config);
        card.Picture.Material = null;
        ShowState(entity.hasSleeping ? "Asleep" : entity.hasHarvester ? $"{entity.harvester.currentStamina}/{config.harvesterConfig.stamina}<sprite name=pick>" : "");
        Arrange(config, isMergable);
    }

    /// <summary>Somebody whom the player has yet to meet.</summary>
    public void SetUnknown(ConfigEntity config)
    {
        entity = null;
        ShowState("");
        card.Name.Text = "Who is it?";
        ObjectPreview.ShowStill(card.Picture, config);
        card.Picture.Material = Material.Silhouette;
        Arrange(config, isMergable: false);
    }

    private void Arrange(ConfigEntity config, bool isMergable)
    {
        var level = config.hasObjectConfig ? config.objectConfig.level : 0;
        card.Level.Text = $"LVL{level}";
        card.Level.Node.Parent!.Active = level >= 1;

        // Without the button the object has the card to itself.
        card.Button.Node.Active = isMergable;
        ((RectNode)card.Picture.Node.Parent!).At(Corner.Bottom, 0f, isMergable ? 146f : 90f);
    }

    protected override void OnWake()
    {
        card.Button.Button.Clicked += OnMergeButtonClicked;
        button.Clicked += OnFound;
    }

    protected override void OnDestroy()
    {
        card.Button.Button.Clicked -= OnMergeButtonClicked;
        button.Clicked -= OnFound;
    }

    private void ShowState(string text)
    {
        state.Text = text;
        state.Node.Parent!.Active = text.Length > 0;
    }

    private void OnFound()
    {
        if (entity is { isEnabled: true } found)
        {
            onFound?.Invoke(found);
        }
    }

    private void OnMergeButtonClicked() => onClicked?.Invoke(entity!);
}
