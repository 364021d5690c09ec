using Quorvel.Ecs;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// All minions and eggs of the camp by their chains. Three of a kind can be merged from here. It follows the camp while
/// it is open.
/// </summary>
public sealed class MinionBookPopup() : GamePopup(Id),
    IAnyCampObjectListener, IAnyBubbledListener, IAnyBubbledRemovedListener, IAnyCarriedListener, IAnyCarriedRemovedListener
{
    public const string Id = "minion_book_popup";
    public const string All = "All";

    private const int Partners = 2;

    private static readonly Matcher<GameEntity> Listed = GameMatcher.AnyOf(GameMatcher.Harvester, GameMatcher.Egg)
        .NoneOf(GameMatcher.Destroyed, GameMatcher.Bubbled, GameMatcher.Carried, GameMatcher.DeadObject);

    private readonly SortedDictionary<string, List<GameEntity>> entityBreedMap = new(StringComparer.Ordinal);
    private PopupFrame window = null!;
    private ListController tabListController = null!;
    private ListController contentListController = null!;
    private ScrollArea scrollArea = null!;
    private RectNode nobody = null!;
    private string chainId = All;

    private static GameContext Game => Contexts.sharedInstance.game;

    public static void Open() => UIManager.Instance?.ShowPopup(Id);

    public void OnAnyCampObject(GameEntity entity) => UpdateContentIfItIsMinion(entity, "OnAnyCampObject");

    public void OnAnyBubbled(GameEntity entity, string bubbleUid) => UpdateContentIfItIsMinion(entity, "OnAnyBubbled " + bubbleUid);

    public void OnAnyBubbledRemoved(GameEntity entity) => UpdateContentIfItIsMinion(entity, "OnAnyBubbledRemoved");

    public void OnAnyCarried(GameEntity entity, string carrierUid) => UpdateContentIfItIsMinion(entity, "OnAnyCarried " + carrierUid);

    public void OnAnyCarriedRemoved(GameEntity entity) => UpdateContentIfItIsMinion(entity, "OnAnyCarriedRemoved");

    protected override void Build()
    {
        window = ListWindow.Create(Node, 1033f, All, Close);
        var view = window.Node.AddRect("Tabs").FillTop(177f, 80f, 44f, 44f);
        var tabs = Kit.ScrollArea(view, 14f, default, isHorizontal: true);
        view.Get<ClipArea>()!.Outset = new Insets(8f, 30f, 8f, 0f);
        tabs.Content.Get<HorizontalLayout>()!.Alignment = Corner.BottomLeft;
        tabListController = tabs.Content.Add(new ListController(() => UIMinionBookTab.Create(tabs.Content).Node));

        scrollArea = ListWindow.AddList(window, 250f, 0f);
        var items = scrollArea.Content.AddRect("Items", 930f);
        items.Add(new GridLayout { CellSize = new(448f, 476f), Columns = 2, Spacing = Theme.Space.Medium, RowSpacing = Theme.Space.Large });
        items.Add(new ContentFitter());
        contentListController = items.Add(new ListController(() => UIMinionBookEntry.Create(items).Node));
        nobody = scrollArea.Content.AddRect("Nobody", 800f, 1000f);
        Kit.Text(nobody, "Nobody here yet.\nMerge three eggs to meet the first mole.", Theme.Type.Body, 800f).Place().At(Corner.Center, 0f, -160f);
        ((RectNode)Kit.OnStage(nobody, "Camp@minion_egg", 420f, 340f).Node.Parent!).At(Corner.Center, 0f, 40f);
    }

    protected override void OnBeforeAppear()
    {
        ListenToCamp();
        ShowChain(All);
        if (entityBreedMap.Count > 0)
        {
            tabListController.ClearList();
            tabListController.AddElement<UIMinionBookTab>(tab => tab.Set(All, OnTabClicked));
            foreach (var chain in entityBreedMap.Keys)
            {
                tabListController.AddElement<UIMinionBookTab>(tab => tab.Set(chain, OnTabClicked));
            }
        }

        UpdateTabs();
    }

    /// <summary>The first two that could join this one.</summary>
    private static List<GameEntity> FindPartners(GameEntity entity) =>
        [.. Game.GetEntitiesWithId(entity.id.value).Where(other => other.CanMergeWith(entity)).Take(Partners)];

    private static bool CanMerge(GameEntity entity) => FindPartners(entity).Count == Partners;

    private void UpdateMap()
    {
        entityBreedMap.Clear();
        foreach (var entity in Game.GetGroup(Listed))
        {
            if (ConfigManager.GetConfigEntity(entity) is not { hasObjectChain: true } config)
            {
                continue;
            }

            if (!entityBreedMap.TryGetValue(config.objectChain.id, out var members))
            {
                entityBreedMap.Add(config.objectChain.id, members = []);
            }

            members.Add(entity);
        }
    }

    private void UpdateContent()
    {
        UpdateMap();
        window.Ribbon.Title = chainId;
        GameEntity[] shown = [.. chainId == All ? entityBreedMap.Values.SelectMany(static members => members) : entityBreedMap.GetValueOrDefault(chainId) ?? []];
        contentListController.CreateList<UIMinionBookEntry>(
            shown.Length, (index, entry) => entry.Set(shown[index], OnMergeButtonClicked, CanMerge(shown[index])));
        nobody.Active = shown.Length == 0;
        UpdateTabs();
        AnalyticsUtils.SendMinionBookEvent(entityBreedMap);
    }

    private void UpdateTabs()
    {
        foreach (var element in tabListController.GetElements())
        {
            var tab = element.Get<UIMinionBookTab>()!;
            tab.SetSelected(tab.ID == chainId);
        }
    }

    private void OnTabClicked(string id)
    {
        if (id != chainId)
        {
            ShowChain(id);
        }
    }

    private void ShowChain(string id)
    {
        chainId = id;
        scrollArea.Offset = 0f;
        UpdateContent();
        ListWindow.PlayEntrance(contentListController);
    }

    private void OnMergeButtonClicked(GameEntity mainEntity)
    {
        Report(mainEntity.id.value + "_merge");
        MergeRules.Request(mainEntity, FindPartners(mainEntity));
        Close();
    }

    private void UpdateContentIfItIsMinion(GameEntity? entity, string info)
    {
        if (entity is not { isEnabled: true, hasId: true })
        {
            ErrorReporting.RecordException("MinionBook", $"Minion book listener is null {info} | {entity}");
        }
        else if (ConfigManager.GetConfigEntity(entity).HasTag("Minion"))
        {
            UpdateContent();
        }
    }
}
