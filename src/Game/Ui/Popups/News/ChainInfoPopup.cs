/*
 * Lists the members of one object chain in a scrolling window, sorted by level. Open passes the id
 * of the chain, Build makes the empty window once, and OnPropertiesSet looks up the chain and has
 * the list controller fill one ChainInfoEntry for each member. An entry builds its row in Create
 * and takes its content in Set, where the player's discovery book decides whether the veil covers
 * it.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Everything that one kind of thing grows into, level by level.</summary>
public sealed class ChainInfoPopup() : GamePopup<ChainInfoPopupProperties>(Id)
{
    public const string Id = "chain_info_popup";

    private PopupFrame window = null!;
    private ScrollArea scrollArea = null!;
    private ListController listController = null!;

    public static void Open(string chain) => UIManager.Instance?.ShowPopup(Id, new ChainInfoPopupProperties { chainId = chain });

    protected override void Build()
    {
        window = ListWindow.Create(Node, 981f, "", Close);
        scrollArea = ListWindow.AddList(window, 96f, Theme.Space.Medium);
        ListWindow.Fit(window, scrollArea);
        // The controller calls this factory when it needs a row, so the scroll area must exist
        // before it.
        listController = scrollArea.Content.Add(new ListController(() => ChainInfoEntry.Create(scrollArea.Content).Node));
    }

    protected override void OnPropertiesSet()
    {
        var chainId = Properties?.chainId ?? "";
        // Sorted into an array once, because the callback below picks the members by index. An
        // unset chain id becomes an empty one before the lookup.
        var chain = Contexts.sharedInstance.config.GetEntitiesWithObjectChain(chainId).OrderBy(config => config.objectChain.level).ToArray();
        window.Ribbon.Title = chainId;
        // Back to the top, or a chain would open at the place where the one before was left.
        scrollArea.Offset = 0f;
        listController.CreateList<ChainInfoEntry>(chain.Length, (index, entry) => entry.Set(chain[index].id.value));
        ListWindow.PlayEntrance(listController);
    }
}

/// <summary>One level of a chain. Those that the player has not seen yet lie under a veil.</summary>
public sealed class ChainInfoEntry(Row row, Label level, SceneNode undiscoveredState) : SceneComponent
{
    private const float Width = 861f;

    public static ChainInfoEntry Create(SceneNode parent)
    {
        var row = Kit.Row(parent, Width, "shop", "", "");
        row.Picture.Fit = ImageFit.Snug;
        row.Name.Place().At(Corner.TopLeft, 182f, -20f);
        row.Name.ShrinksToFit = true;
        // The text begins at 182 and is 651 wide, so it ends at 833 and leaves 28 free at the
        // right edge of the row.
        row.Detail.Place().Size = new(Width - 210f, 92f);
        row.Detail.Place().At(Corner.TopLeft, 182f, -74f);
        row.Detail.Style = Theme.Type.Small with { LineHeight = 1.2f };
        row.Detail.Alignment = Corner.TopLeft;
        row.Detail.Wraps = row.Detail.ShrinksToFit = true;

        var level = Kit.LevelPill(row.Node, 1);
        ((RectNode)level.Node.Parent!).At(Corner.TopRight, -20f, -22f);
        // Created at size 0 and then stretched over the whole row. It is no hit target, so it
        // takes no pointer from what lies beneath.
        var veil = Kit.Ground(row.Node, new PlainPart(Engine.Color.FromHex("#211c5799"), Theme.Radius.Panel), 0f, 0f, isHitTarget: false, "Veil").Fill();
        Kit.Icon(veil, "lock", 96f).Place().At(Corner.Left, Corner.Center, 88f);
        return row.Node.Add(new ChainInfoEntry(row, level, veil));
    }

    public void Set(string id)
    {
        // What is too plain to be a discovery is never in the book.
        var config = ConfigManager.Of(id);
        var book = Contexts.sharedInstance.player.PlayerData().discoveryBook;
        undiscoveredState.Active = config.hasDiscoverable && !book.discoveredObjects.Contains(id);
        if (config.hasInfo)
        {
            row.Name.Text = config.info.name;
            row.Detail.Text = ObjectDescription.GetObjectDescription(config, null);
            ObjectPreview.Show(row.Picture, config);
        }

        // Without an object config the level counts as 0, and the pill, which is the parent of the
        // label, is hidden. LVL0 is therefore written but not seen.
        var reached = config.hasObjectConfig ? config.objectConfig.level : 0;
        level.Text = $"LVL{reached}";
        level.Node.Parent!.Active = reached > 0;
    }
}

/// <summary>The chain of merges that is shown.</summary>
public sealed class ChainInfoPopupProperties : PopupProperties
{
    public string? chainId;
}
