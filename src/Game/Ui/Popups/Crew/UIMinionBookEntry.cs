using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>One minion or egg of the camp, and how fresh he is.</summary>
public sealed class UIMinionBookEntry(Card card, Label state) : SceneComponent
{
    private GameEntity? entity;
    private Action<GameEntity>? onClicked;

    public static UIMinionBookEntry Create(SceneNode parent)
    {
        var card = Kit.Card(parent, "", 1, "crew", Theme.Green, "Merge", null);
        var pill = Kit.Ground(card.Node, new PillPart(), 160f, 46f, isHitTarget: false, "State").At(Corner.TopRight, -14f, -76f);
        var state = Kit.Label(pill, "", Theme.Type.Level with { Color = Theme.White }, 160f, 46f);
        return card.Node.Add(new UIMinionBookEntry(card, state));
    }

    /// <param name="entity">Who it is.</param>
    /// <param name="onClicked">Merges him.</param>
    /// <param name="isMergable">Whether two like him are there.</param>
    public void Set(GameEntity entity, Action<GameEntity> onClicked, bool isMergable)
    {
        if (this.entity != entity)
        {
            UiRoot.Of(Stage).Input.Release(card.Button.Node);
        }

        (this.entity, this.onClicked) = (entity, onClicked);
        var config = ConfigManager.Of(entity);
        card.Name.Text = config.hasInfo ? config.info.name : "";
        ObjectPreview.Show(card.Picture, config);
        var strength = entity.hasHarvester ? $"{entity.harvester.currentStamina}/{config.harvesterConfig.stamina}<sprite name=pick>" : "";
        ShowState(entity.hasSleeping ? "Asleep" : strength);
        var level = config.hasObjectConfig ? config.objectConfig.level : 0;
        card.Level.Text = $"LVL{level}";
        card.Level.Node.Parent!.Active = level >= 1;

        // Without the button the object has the card to itself.
        card.Button.Node.Active = isMergable;
        ((RectNode)card.Picture.Node.Parent!).At(Corner.Bottom, 0f, isMergable ? 146f : 90f);
    }

    protected override void OnWake() => card.Button.Button.Clicked += OnMergeButtonClicked;

    protected override void OnDestroy() => card.Button.Button.Clicked -= OnMergeButtonClicked;

    private void ShowState(string text)
    {
        state.Text = text;
        state.Node.Parent!.Active = text.Length > 0;
    }

    private void OnMergeButtonClicked() => onClicked?.Invoke(entity!);
}
