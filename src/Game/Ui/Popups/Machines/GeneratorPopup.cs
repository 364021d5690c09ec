/*
 * Shows a machine's recipe, with the parts it needs on the left and the product on the right, and
 * starts the work. OnBeforeAppear binds the entity from Properties, creates one entry for each
 * requirement and then calls UpdateRequirements. That method also runs whenever the machine's
 * progress changes; it compares what is there with what is needed and enables the button once
 * nothing is missing. The button marks the entity to be filled and closes the popup.
 */
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Shows what a machine needs and what it makes of that, and starts it.</summary>
public sealed class GeneratorPopup() : GamePopup<GeneratorPopupProperties>(Id), IGeneratorRequirementProgressionListener
{
    public const string Id = "generator_popup";

    private PopupFrame window = null!;
    private ListController requirementsList = null!;
    private Image imagePreview = null!;
    private Label resultText = null!;
    private GenericButton makeButton = null!;
    private GameEntity? generator;

    public static void Open(GameEntity machine) => UIManager.Instance?.ShowPopup(Id, new GeneratorPopupProperties { entity = machine });

    public void OnGeneratorRequirementProgression(GameEntity entity, Dictionary<string, List<GameEntity>> currentAmounts) => UpdateRequirements();

    protected override void Build()
    {
        window = Kit.Window(Node, 981f, "", ReportAndClose);
        var row = window.Node.AddRect("Recipe", 869f, 330f);
        row.Add(new HorizontalLayout { Spacing = Theme.Space.Large, Alignment = Corner.Center });
        var list = row.AddRect("Parts", 190f, 230f);
        list.Add(new HorizontalLayout { Spacing = Theme.Space.Medium, Alignment = Corner.Center });
        list.Add(new ContentFitter(width: true));
        // The factory makes an entry whenever the list needs one; OnBeforeAppear decides how many
        // there are and what they show.
        requirementsList = list.Add(new ListController(() => UIGeneratorRequirementEntry.Create(list)));
        var arrow = Kit.Icon(row, "arrow", 96f);
        arrow.Node.Rotation = 180f;

        var product = row.AddRect("Product", 300f, 330f);
        imagePreview = Kit.OnStage(product, "juice_bottle", 280f, 220f);
        ((RectNode)imagePreview.Node.Parent!).At(Corner.Bottom, 0f, 64f);
        resultText = Kit.Label(product, "", Theme.Type.CardName, 300f, 56f);
        resultText.Place().At(Corner.Bottom);
        resultText.ShrinksToFit = true;
        makeButton = AddButton(window.Node, Theme.Green, "MAKE", 420f, 150f, "make", OnMakeButtonClicked);
    }

    protected override void OnBeforeAppear()
    {
        // An entity that is missing or no longer enabled is not bound, and the list is not filled
        // from it.
        if (Properties?.entity is not { isEnabled: true } entity)
        {
            return;
        }

        generator = entity;
        Listen(entity);
        window.Ribbon.Title = ConfigManager.Of(entity).info.name;
        resultText.Text = GeneratorProduct.Show(entity, null, imagePreview) ?? "";

        // Copied to a list because the entries are filled by index. A machine without requirements
        // gives an empty list, and so no entries.
        var requirements = entity.generator.requirements?.ToList() ?? [];
        requirementsList.CreateList<UIGeneratorRequirementEntry>(requirements.Count, (index, entry) =>
        {
            var (id, requirement) = requirements[index];
            entry.Set(id, requirement, entity.CountFood(id));
        });
        // Has to come after the list is made, since it walks over the entries and takes their ids
        // from them.
        UpdateRequirements();
    }

    private void UpdateRequirements()
    {
        // Starts true and stays so only if each entry has enough. Needing 3 and 2 with 3 and 1
        // there gives false; with no entries the button can be pressed.
        var isReady = true;
        foreach (var element in requirementsList.GetElements())
        {
            var entry = element.Get<UIGeneratorRequirementEntry>()!;
            // Relies on generator being bound whenever there are entries. An id that is not among
            // the requirements counts as needing the default of 0.
            var (required, current) = (generator!.generator.requirements!.GetValueOrDefault(entry.Id), generator.CountFood(entry.Id));
            entry.UpdateProgression(required, current);
            isReady &= current >= required;
        }

        makeButton.Button.Interactable = isReady;
    }

    private void OnMakeButtonClicked()
    {
        if (generator is { isEnabled: true })
        {
            // Only sets a flag on the entity; the parts are neither taken nor counted here.
            generator.isFillGenerator = true;
        }

        AppServices.Audio.PlayEffect(Constants.Audio.Clip.JUICE_PRODUCTION_STARTED, 1, 1);
        Close();
    }
}

/// <summary>The generator that waits for its parts.</summary>
public sealed class GeneratorPopupProperties : PopupProperties
{
    public GameEntity? entity;
}
