/*
 * Reads the tutorial's lessons, compiles them to find mistakes in their text, and then checks what
 * they speak of against the content. Run works in a fixed order: all lessons are read, the set of
 * taught groups is filled, and only then is each lesson checked, since one may ask about another.
 * CheckLocks comes last and uses the same set to test the names in the general settings.
 * TutorialFlowCheck is run for each lesson as a part of this.
 */
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Ui;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>Every lesson can be read, speaks of what exists, and ends.</summary>
internal sealed class TutorialCheck : ICheck
{
    /// <summary>
    /// Compared with Label.PreferredWidth, so it is in the same unit. A line of exactly this width
    /// still fits.
    /// </summary>
    private const float PaperText = 616f;
    private const int MostLines = 2;

    /// <summary>
    /// Places that a step can light or point at by a fixed name. Places of goods are worked out in
    /// IsPlace instead.
    /// </summary>
    private static readonly string[] places = ["play_button", "shop_button", "drone_button", "drone_part", "claim_button", "quest_list"];

    /// <summary>
    /// The popups are made here just to read their ids, once for each instance of this check.
    /// </summary>
    private readonly HashSet<string> popups = [.. Screens.CreatePopups().Select(static popup => popup.ID)];
    /// <summary>
    /// Ids of the groups that are switched on. Run fills it before CheckNames and CheckLocks read
    /// it.
    /// </summary>
    private readonly HashSet<string> taught = [];

    public void Run(Content content)
    {
        // The set belongs to the instance, so without this a second Run would still hold the
        // groups of the first.
        taught.Clear();
        // ToList makes all the reading happen now, before the set is filled. A group that has no
        // file or cannot be read comes back as null, and OfType drops it.
        var sources = TutorialStepID.Group.All.Select(id => Read(content, id)).OfType<TutorialSource>().ToList();
        // A group that is off counts as not taught, so conditions and locks that name it are
        // reported. Its own text is still checked below.
        taught.UnionWith(sources.Where(static source => !source.IsOff).Select(static source => source.Id));
        sources.ForEach(source => Check(content, source));
        // The opposite direction: files in the folder whose name is not in the list, and which are
        // therefore not read above.
        foreach (var name in content.Assets.NamesIn("tutorial").Except(TutorialStepID.Group.All))
        {
            content.Report($"tutorial/{name}: Nobody is taught this before its name stands in TutorialStepID.");
        }

        CheckLocks(content);
    }

    private static TutorialSource? Read(Content content, string id)
    {
        try
        {
            if (content.Assets.Load(TutorialContent.Folder + id) is not { } text)
            {
                return null;
            }

            var source = TutorialSourceReader.Read("tutorial/" + id, text);
            // The result is thrown away; the call is there for the exception it raises on a faulty
            // text. Only a source that compiles is returned, so the later checks see no others.
            TutorialCompiler.Compile(source);
            return source;
        }
        catch (TutorialSourceException fault)
        {
            // Reading stops at the first mistake, so a faulty lesson gives one finding, and the
            // next one may show only after it is corrected.
            content.Report(fault.Message);
            return null;
        }
    }

    private static void Report(Content content, TutorialSource source, int line, string message) => content.Report($"{source.File}:{line}: {message}");

    private void Check(Content content, TutorialSource source)
    {
        // source.File comes from the name in the list, while source.Id is what goes into taught.
        // If they differed, a lesson would count under a name other than the one it was loaded by.
        if (source.File != "tutorial/" + source.Id)
        {
            Report(content, source, 1, $"The group '{source.Id}' must stand in the file of its name.");
        }

        new TutorialFlowCheck(content, source).Run();
        source.Whens.ForEach(when => CheckWhen(content, source, when, isStep: false));
        // A step may be shown from the group's own blocks or from those of any step, so the lines
        // of both are put together. The comparison is exact: a step "merge" needs a line that
        // reads just "show merge".
        var whens = source.Whens.Concat(source.Steps.SelectMany(static step => step.Whens));
        var shown = whens.SelectMany(static when => when.Lines).Select(static line => line.Text).ToHashSet();
        foreach (var step in source.Steps)
        {
            step.Whens.ForEach(when => CheckWhen(content, source, when, isStep: true));
            if (!shown.Contains("show " + step.Id))
            {
                Report(content, source, step.Line, $"Nothing shows the step '{step.Id}'.");
            }

            CheckStep(content, source, step);
        }
    }

    private void CheckWhen(Content content, TutorialSource source, TutorialSource.When when, bool isStep)
    {
        foreach (var trigger in when.Triggers)
        {
            // The "!" only quiets the compiler. It leans on Read, which lets through only what
            // TutorialCompiler has accepted.
            CheckNames(content, source, when.Line, TutorialWords.Trigger(trigger)!);
        }

        foreach (var (line, text) in when.Lines)
        {
            // Blocks of the group itself may wait for popups; only those inside a step are
            // reported.
            if (isStep && text == "wait popups")
            {
                Report(content, source, line, "Popups wait until the step has gone, so this would wait for ever.");
            }

            // "if a or b: c" loses its "if ", is cut at the colon to "a or b", and gives the two
            // questions "a" and "b". Other lines give none.
            foreach (var question in text.StartsWith("if ", StringComparison.Ordinal) ? text[3..].Split(':')[0].Split(" or ") : [])
            {
                CheckNames(content, source, line, TutorialWords.Condition(question)!);
            }
        }
    }

    private void CheckNames(Content content, TutorialSource source, int line, TutorialNode node)
    {
        // Gives the first name that does not exist, or null if nothing is wrong. Most arms skip a
        // null id by their pattern, but currencyId is matched with var and is looked up even when
        // null.
        var unknown = node switch
        {
            IObjectDefinition found => Unknown(content, found.objectId, found.chainId, found.tag),
            PopupTriggerTutorialNode { popupId: { } id } when !popups.Contains(id) => id,
            OnObjectPurchasedTriggerTutorialNode { objectId: { Length: > 0 } id } when !content.Has<ObjectConfig>(id) => id,
            HasCurrencyConditionTutorialNode { currencyId: var id } when !content.Has<CurrencyConfigComponent>(id) => id,
            HasEnemyInLevelConditionTutorialNode { enemyId: { } id } when !content.Has<EnemyConfig>(id) => id,
            IsTutorialGroupCompletedConditionTutorialNode { groupId: { } id } when !taught.Contains(id) => id,
            _ => null,
        };
        if (unknown is not null)
        {
            Report(content, source, line, $"'{unknown}' does not exist.");
        }
    }

    /// <summary>
    /// Tests the object, then the chain, then the tag, and returns the first one that is unknown. A
    /// part that is null was not named and passes, so null as the result means that all named parts
    /// exist.
    /// </summary>
    private static string? Unknown(Content content, string? objectId, string? chainId, string? tag) =>
        objectId is not null && !content.Has<PrefabComponent>(objectId) ? objectId
        : chainId is not null && !content.All<ObjectChain>().Any(row => row.Value.id == chainId) ? chainId
        : tag is not null && !content.All<ObjectTag>().Any(row => row.Value.tags.Contains(tag)) ? tag
        : null;

    private static void CheckStep(Content content, TutorialSource source, TutorialStepSource step)
    {
        if (!TutorialStepID.Step.All.Contains(step.Id))
        {
            Report(content, source, step.Line, $"'{step.Id}' is no known name of a step.");
        }

        // A level ends with its result; who leaves the camp must not take the hint along.
        var triggers = step.Whens.SelectMany(static when => when.Triggers).ToHashSet();
        // One of the two triggers is enough. They are compared as whole texts, so another wording
        // does not count.
        if (!triggers.Overlaps(["camp left", "popup level_completed_popup opened"]))
        {
            Report(content, source, step.Line, "The step would stay when the player leaves: it needs 'camp left', or in levels the result.");
        }

        if (step.Light is { } place && !IsPlace(content, place))
        {
            Report(content, source, step.Line, $"There is no place '{place}' to light.");
        }

        // The order matters: TutorialGesture is built in the second branch only, when the gesture
        // is known. That branch reports just the first target the hand cannot find.
        if (step.Point is { } gesture && !TutorialGesture.IsKnown(gesture))
        {
            Report(content, source, step.Line, $"'{gesture}' is no gesture: use tap, double tap or merge.");
        }
        else if (step.Point is { } known && new TutorialGesture(known).Targets.FirstOrDefault(target => !CanPointAt(content, target)) is { } missing)
        {
            Report(content, source, step.Line, $"The hand finds no '{missing}'.");
        }

        if (step.Look is { } target && !content.Has<PrefabComponent>(target))
        {
            Report(content, source, step.Line, $"'{target}' does not exist.");
        }

        if (step.Scene is { } scene && content.Assets.Load(TutorialStepViews.Scenes + scene) is null)
        {
            Report(content, source, step.Line, $"There is no scene '{scene}'.");
        }

        if (step.Image is { } image && !Pictures.Has(image))
        {
            Report(content, source, step.Line, $"There is no picture '{image}'.");
        }

        // The number of lines is limited in any case, but their width is measured only for a step
        // without a page.
        if (step.Say.Count > MostLines || (step.Page is null && step.Say.Exists(static line => new Label(line, Theme.Type.OnLight).PreferredWidth > PaperText)))
        {
            Report(content, source, step.Line, "The paper holds two lines of about forty letters.");
        }
    }

    /// <summary>
    /// The split stops after two pieces, so "buy_healing_orb_1" gives "buy" and "healing_orb_1".
    /// Without that limit the id would be cut up as well and the pattern would not match.
    /// </summary>
    private static bool IsPlace(Content content, string id) =>
        places.Contains(id) || (id.Split('_', 2) is ["shop" or "buy", var goods] && content.Has<ObjectConfig>(goods));

    private static bool CanPointAt(Content content, string target)
    {
        // The target is cut into words because TutorialWords.Object reads an object, a chain or a
        // tag from them. The next line uses that only if the target is no fixed word, place or
        // enemy.
        var (objectId, chainId, tag) = TutorialWords.Object(target.Split(' '));
        return target is "floor" or "grey" || IsPlace(content, target) || content.Has<EnemyConfig>(target) || Unknown(content, objectId, chainId, tag) is null;
    }

    /// <summary>A name that nobody teaches would count as taught, and open all at once.</summary>
    private void CheckLocks(Content content)
    {
        foreach (var row in content.All<GeneralVariablesConfig>())
        {
            var data = row.Value.data;
            // The two group ids are put in quotation marks to look like names inside the texts of
            // LocksOf, so that one search serves them all.
            foreach (var text in TutorialFlowCheck.LocksOf(data).Append($"\"{data.tutorialFirstMissionGroupId}\"").Append($"\"{data.tutorialMossEnableGroupId}\""))
            {
                // The marks are part of the search, so the group "shop" is not found inside
                // "shop_two". Texts that contain "Step" in quotation marks are passed over; for
                // the others one taught group is enough.
                if (text?.Contains("\"Step\"") != true && !taught.Any(group => text?.Contains($"\"{group}\"") == true))
                {
                    content.Report(row, "tutorial", $"No lesson has the name in {text}.");
                }
            }
        }
    }
}
