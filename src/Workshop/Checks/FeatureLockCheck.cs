/*
 * Tests the tutorial locks in each GeneralVariablesConfig row. Run hands the type and data of one
 * feature at a time to Check, together with a name that serves to build the field name in the
 * report. Check tests type and data apart, so one feature can bring two reports.
 */
using System.Text.Json;

namespace Quorvel.Shadeforge;

/// <summary>Each part of the game that opens later says which step or group of the tutorial opens it.</summary>
internal sealed class FeatureLockCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var row in content.All<GeneralVariablesConfig>())
        {
            var data = row.Value.data;
            Check(content, row, "shop", data.tutorialLockShopType, data.tutorialLockShopData);
            Check(content, row, "minion_book", data.tutorialLockMinionBookType, data.tutorialLockMinionBookData);
            Check(content, row, "drone_upgrade", data.tutorialLockDroneUpgradeType, data.tutorialLockDroneUpgradeData);
            Check(content, row, "level_challenge", data.tutorialLockLevelChallengeType, data.tutorialLockLevelChallengeData);
            Check(content, row, "quests", data.tutorialLockQuestsType, data.tutorialLockQuestsData);
            Check(content, row, "daily_quests", data.tutorialLockDailyQuestsType, data.tutorialLockDailyQuestsData);
            Check(content, row, "player_level", data.tutorialLockPlayerLevelType, data.tutorialLockPlayerLevelData);
        }
    }

    private static void Check(Content content, Row<GeneralVariablesConfig> row, string feature, string? type, string? data)
    {
        if (type != "Tutorial")
        {
            content.Report(row, $"tutorial_lock_{feature}_type", "It must be \"Tutorial\".");
        }

        try
        {
            // Missing data becomes an empty text, which is no JSON, so it ends in the same report
            // as broken JSON.
            using var document = JsonDocument.Parse(data ?? "");
            // GetProperty throws KeyNotFoundException for a missing field and
            // InvalidOperationException when the root is no object; GetString throws the latter
            // for a number.
            var (kind, id) = (document.RootElement.GetProperty("type").GetString(), document.RootElement.GetProperty("id").GetString());
            // This is the way out without a report: a Step with an empty id parses well but still
            // falls through to it.
            if (kind is "Group" or "Step" && !string.IsNullOrEmpty(id))
            {
                return;
            }
        }
        catch (Exception fault) when (fault is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            // Reported below, like a wrong type.
        }

        content.Report(row, $"tutorial_lock_{feature}_data", "It must be a text like {\"type\":\"Group\",\"id\":\"InGame\"}; the type is Group or Step.");
    }
}
