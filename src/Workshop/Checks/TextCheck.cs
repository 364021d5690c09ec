/*
 * Checks the texts that the player reads. Names and descriptions are not in the rows that Run goes
 * through but in the InfoComponent with the same id, so NeedName and the quest test look that up
 * by row.Id. Floating texts are tested for their colour only.
 */
namespace Quorvel.Shadeforge;

/// <summary>Whatever the player meets has a name, quests say what to do, and floating texts can be seen.</summary>
internal sealed class TextCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var row in content.All<PrefabComponent>())
        {
            NeedName(content, row);
        }

        foreach (var row in content.All<EnemyConfig>())
        {
            NeedName(content, row);
        }

        foreach (var row in content.All<CurrencyConfigComponent>())
        {
            NeedName(content, row);
        }

        foreach (var row in content.All<DroneUpgradeConfigComponent>())
        {
            NeedName(content, row);
        }

        // Quests that belong to levels are included here, unlike in QuestCheck.
        foreach (var row in content.All<QuestConfig>())
        {
            // A quest without an Info gives null and gets the same message as one with an empty
            // description.
            var text = content.Find<InfoComponent>(row.Id)?.description;
            if (string.IsNullOrEmpty(text))
            {
                content.Report($"{row.File}: {row.Id}: Info.description: A quest must say what to do.");
            }
            else if (!UIQuestElement.HasRoomFor(text))
            {
                content.Report($"{row.File}: {row.Id}: Info.description: The row of a quest holds two lines of about eighteen letters.");
            }
        }

        foreach (var row in content.All<ActionConfig>())
        {
            // The pattern matches only FloatingText, so actions of other types pass. An alpha of
            // exactly 1 passes and anything below it is reported.
            if (row.Value.deserializedActionData is FloatingText { color.A: < 1 })
            {
                content.Report(row, "actionData.color", "A floating text needs a colour with a = 1, or it cannot be seen.");
            }
        }
    }

    private static void NeedName<T>(Content content, Row<T> row) where T : Quorvel.Ecs.IComponent
    {
        // A missing InfoComponent and an empty name are treated alike.
        if (string.IsNullOrEmpty(content.Find<InfoComponent>(row.Id)?.name))
        {
            content.Report($"{row.File}: {row.Id}: Info.name is missing.");
        }
    }
}
