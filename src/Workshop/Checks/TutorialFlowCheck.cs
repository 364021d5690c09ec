/*
 * Reports lessons of one tutorial source that could be missed, stay on screen or ask a question
 * with a fixed answer. Run is the way in: it looks at the groups' triggers and ends, then at the
 * condition lines of groups and steps alike, then at each step. Most rules compare the raw text of
 * triggers and lines; TutorialWords parses it only where the kind of node matters. Findings go to
 * content.Report and do not stop the run, so one source can give several. Whether the source opens
 * a feature is worked out once, at construction, from the configs that content holds then.
 */
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>No lesson comes at the wrong moment, stays for ever or is missed.</summary>
internal sealed class TutorialFlowCheck(Content content, TutorialSource source)
{
    /// <summary>Before the first merge nothing else can happen.</summary>
    private const string FirstStep = "Merge_Seeds";

    private const string LevelEnd = "popup level_completed_popup opened";

    /// <summary>Groups whose end opens a part of the game.</summary>
    private readonly bool opensFeature = content.All<GeneralVariablesConfig>()
        .Any(row => LocksOf(row.Value.data).Any(text => text?.Contains($"\"{source.Id}\"") == true));

    /// <summary>
    /// Entries may be null. The constructor searches these texts for the source's id within its
    /// quotes, so that "shop" is not found in "shop_2". A lock missing from this list leaves the
    /// groups that open it out of the 'end quietly' rule.
    /// </summary>
    public static string?[] LocksOf(GeneralVariablesConfig.Data data) =>
    [
        data.tutorialLockShopData, data.tutorialLockMinionBookData, data.tutorialLockDroneUpgradeData, data.tutorialLockLevelChallengeData,
        data.tutorialLockQuestsData, data.tutorialLockDailyQuestsData, data.tutorialLockPlayerLevelData,
    ];

    public void Run()
    {
        // One group that both has the trigger and shows something is enough for the whole source;
        // the two in separate groups do not count.
        var hasWayFromCamp = source.Whens.Exists(static when => when.Triggers.Contains("camp shown") && Shows(when));
        foreach (var when in source.Whens)
        {
            // Array.Find gives the first such trigger or null, so a group is reported once however
            // many it has.
            if (!hasWayFromCamp && Shows(when) && Array.Find(when.Triggers, IsOnce) is { } once)
            {
                Report(when.Line, $"'{once}' happens once, perhaps while another lesson has the screen: it also needs a way from 'camp shown'.");
            }

            // Lines are tuples, so Find gives a default one, with a null Text, when nothing
            // matches; the pattern on Text tells that from a hit.
            if (opensFeature && when.Lines.Find(static line => IsEnd(line.Text)) is { Text: not null } end)
            {
                Report(end.Line, "What this group opens would stay shut until the next lesson: use 'end quietly'.");
            }
        }

        source.Whens.Concat(source.Steps.SelectMany(static step => step.Whens)).SelectMany(static when => when.Lines).ToList().ForEach(CheckGrey);
        source.Steps.ForEach(CheckStep);
    }

    private static bool Shows(TutorialSource.When when) => when.Lines.Exists(static line => line.Text.StartsWith("show ", StringComparison.Ordinal));

    /// <summary>
    /// Takes the bare word and the end behind a condition, as in "if a: end". 'end quietly' matches
    /// neither form, which is what lets it pass the rule in Run.
    /// </summary>
    private static bool IsEnd(string line) => line is "end" || line.EndsWith(": end", StringComparison.Ordinal);

    private static bool IsOnce(string trigger) =>
        trigger.StartsWith("found", StringComparison.Ordinal) || trigger.EndsWith(" reached", StringComparison.Ordinal);

    /// <summary>Left alone, a hint of the camp goes by itself, or with the popup that it belongs to.</summary>
    private static bool GoesByItself(string trigger) => TutorialWords.Trigger(trigger) is
        OnDelayedCallTriggerTutorialNode or OnPopupClosedTriggerTutorialNode or OnStepButtonClickedTriggerTutorialNode { buttonId: not "gone" };

    private void CheckStep(TutorialStepSource step)
    {
        // The triggers of all the step's groups are pooled, so a single one that ends the hint by
        // itself clears the step.
        var triggers = step.Whens.SelectMany(static when => when.Triggers).ToList();
        var isInLevel = triggers.Contains(LevelEnd);
        if (!isInLevel && step.Id != FirstStep && !triggers.Exists(GoesByItself))
        {
            Report(step.Line, "The hint would stay for ever when the player does nothing: it needs a time like '20 s'.");
        }

        if (step.IsCheckpoint && (isInLevel || step.Page is not null))
        {
            Report(step.Line, "A closed game goes on in the camp, so neither pages nor steps of a level can 'keep'.");
        }
    }

    /// <summary>Grey things count for "has", so such a question would always be answered with yes.</summary>
    private void CheckGrey((int Line, string Text) line)
    {
        // Without a camp map there is nothing to compare with, and only lines with a condition ask
        // anything.
        if (content.CampMap is not { } map || !line.Text.StartsWith("if ", StringComparison.Ordinal))
        {
            return;
        }

        // "if a or b: end" loses its first three characters, is cut at the first colon to "a or
        // b", and gives the questions "a" and "b".
        foreach (var question in line.Text[3..].Split(':')[0].Split(" or "))
        {
            if (TutorialWords.Condition(question) is HasObjectConditionTutorialNode asked && FindGrey(map, asked) is { } grey)
            {
                Report(line.Line, $"'{grey}' stands grey on the map, so '{question}' is always true.");
            }
        }
    }

    /// <summary>
    /// Gives the id on the first dead cell that answers the question, or null when none does.
    /// </summary>
    private string? FindGrey(CampGameStateSystem.Map map, IObjectDefinition asked)
    {
        foreach (var cell in CampMapCheck.Cells(map))
        {
            // An object answers by its own id, its chain or one of its tags. The null test on
            // chainId matters: without it, a question that names no chain would equal an object
            // that has none.
            if (map.tiles[cell.X, cell.Y].deadIndex > 0 && map.objects[cell.X, cell.Y] is { } id
                && (asked.objectId == id
                    || (asked.chainId is not null && content.Find<ObjectChain>(id)?.id == asked.chainId)
                    || (asked.tag is not null && content.Find<ObjectTag>(id)?.tags.Contains(asked.tag) == true)))
            {
                return id;
            }
        }

        return null;
    }

    private void Report(int line, string message) => content.Report($"{source.File}:{line}: {message}");
}
