/*
 * Follows the actions of harvestable objects to their ends and tests the order of destruction in
 * sequences. Run goes through the HarvestableConfig rows first, where CheckEnds looks at normal
 * and special actions alike. Then it goes through all ActionConfig rows, so CheckSequence also
 * sees sequences that no harvestable uses.
 */
namespace Quorvel.Shadeforge;

/// <summary>A minion is free again when it has put down what it picked, so every picking must end with something on the board.</summary>
internal sealed class HarvestCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var row in content.All<HarvestableConfig>())
        {
            if (row.Value.action is not { Length: > 0 })
            {
                content.Report(row, "action", "It must have at least one action.");
            }

            // This runs even after the report above, since CheckEnds takes a null list as one
            // without ends.
            CheckEnds(content, row, "action", row.Value.action);
            CheckEnds(content, row, "specialAction", row.Value.specialAction);
        }

        foreach (var row in content.All<ActionConfig>())
        {
            if (row.Value.deserializedActionData is ActionSequence { actions.Count: > 0 } sequence)
            {
                CheckSequence(content, row, [.. sequence.actions.Keys]);
            }
        }
    }

    private static void CheckEnds(Content content, Row<HarvestableConfig> row, string field, string[]? actions)
    {
        foreach (var (id, end) in (actions ?? []).SelectMany(action => ActionTree.Ends(content, action)))
        {
            // One key with a GridObjectComponent is enough; other keys beside it may lack one. An
            // end of another kind than SpawnObjects is reported too.
            if (end.deserializedActionData is not SpawnObjects { objects: { } objects } || !objects.Keys.Any(content.Has<GridObjectComponent>))
            {
                content.Report(row, field, $"'{id}' puts nothing on the board, so the minion would never be free again.");
            }
        }
    }

    private static void CheckSequence(Content content, Row<ActionConfig> row, string[] steps)
    {
        for (var i = 0; i < steps.Length; i++)
        {
            var isLast = i == steps.Length - 1;
            // The flag must be true on the last step and false before it: of three steps, the
            // first two must keep the object and the third must destroy it. A step whose id is
            // unknown is passed over here.
            if (content.Find<ActionConfig>(steps[i]) is { } step && step.destroy != isLast)
            {
                content.Report(row, "actionData.actions", isLast
                    ? $"The last step '{steps[i]}' needs \"destroy\": true."
                    : $"'{steps[i]}' destroys the object before the sequence has ended.");
            }
        }
    }
}
