using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>One minion or egg of the camp.</summary>
public sealed class UIMinionBookEntry(Card card) : SceneComponent
{
    private GameEntity? entity;
    private Action<GameEntity>? onClicked;

    public static UIMinionBookEntry Create(SceneNode parent)
    {
        var card = Kit.Card(parent, "", 1, "crew", Theme.Green, "Merge", null);
        return card.Node.Add(new UIMinionBookEntry(card));
    }

    public void Set(GameEntity entity, Action<GameEntity> onClicked, bool isMergable)
    {
        (this.entity, this.onClicked) = (entity, onClicked);
        var config = ConfigManager.GetConfigEntity(entity)!;
        card.Name.Text = config.hasInfo ? config.info.name : "";
        ObjectPreview.Show(card.Picture, config);
        card.Picture.Material = null;
        Arrange(config, isMergable);
    }

    /// <summary>Somebody whom the player has yet to meet.</summary>
    public void SetUnknown(ConfigEntity config)
    {
        entity = null;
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

    protected override void OnWake() => card.Button.Button.Clicked += OnMergeButtonClicked;

    protected override void OnDestroy() => card.Button.Button.Clicked -= OnMergeButtonClicked;

    private void OnMergeButtonClicked() => onClicked?.Invoke(entity!);
}
