/*
 * Checks actions that lead to other actions. Empty choices and ways back to the start are reported
 * for sequences and random actions alike; weights and the kind of each choice are tested only for
 * random ones. ActionTree supplies both the direct choices and the walk through what lies beneath
 * them.
 */
namespace Quorvel.Shadeforge;

/// <summary>Random finds lead to plain ones: a second draw would repeat the first, and a circle would never end.</summary>
internal sealed class RandomActionCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var row in content.All<ActionConfig>())
        {
            string[] choices = [.. ActionTree.Choices(row.Value)];
            // The "or" belongs to the type pattern, so the empty list is asked of both types.
            if (row.Value.deserializedActionData is ActionSequence or ExecuteRandomAction && choices.Length == 0)
            {
                content.Report(row, "actionData.actions", "There is nothing to choose from.");
            }

            // The walk starts at the choices and not at the row itself, so meeting row.Id means
            // that there is a way back.
            if (choices.Any(choice => ActionTree.Walk(content, choice, []).Any(step => step.Id == row.Id)))
            {
                content.Report(row, "actionData.actions", "It leads back to itself.");
            }

            if (row.Value.deserializedActionData is not ExecuteRandomAction random || random.actions == null)
            {
                continue;
            }

            foreach (var (choice, weight) in random.actions)
            {
                if (weight <= 0)
                {
                    content.Report(row, "actionData.actions", $"The weight of '{choice}' must be above 0.");
                }

                // An unknown choice gives null and passes the two tests below; ReferenceCheck
                // reports it.
                var action = content.Find<ActionConfig>(choice);
                if (action?.deserializedActionData is ExecuteRandomAction)
                {
                    content.Report(row, "actionData.actions", $"'{choice}' is random too; it would always draw the same number.");
                }

                if (row.Value.destroy && action != null && action.deserializedActionData is not SpawnObjects)
                {
                    content.Report(
                        row,
                        "actionData.actions",
                        $"'{choice}' must make objects, since this action removes what was tapped. Or let '{choice}' do the removing.");
                }
            }
        }
    }
}
