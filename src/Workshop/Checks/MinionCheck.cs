/*
 * Tests minions, which are the objects with a HarvesterConfig, and then homes. For a minion, Run
 * looks up speed, chain and tag under the same id, and each gap brings its own report.
 */
namespace Quorvel.Shadeforge;

/// <summary>Minions can walk, be called and tire; homes let them recover.</summary>
internal sealed class MinionCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var row in content.All<HarvesterConfig>())
        {
            if (row.Value.stamina < 1)
            {
                content.Report(row, "stamina", "A minion needs at least 1.");
            }

            // The pattern fails for a missing component as well as for a speed of 0 or less, so
            // both are reported here.
            if (content.Find<MovementSpeedComponent>(row.Id) is not { baseSpeed: > 0 })
            {
                content.Report($"{row.File}: {row.Id}: MovementSpeed.baseSpeed: A minion must be able to walk.");
            }

            if (!content.Has<ObjectChain>(row.Id))
            {
                content.Report($"{row.File}: {row.Id}: ObjectChain: A minion must belong to a chain.");
            }

            // A minion without an ObjectTag gives null and is reported like one whose tags lack
            // the word.
            if (content.Find<ObjectTag>(row.Id)?.tags.Contains("Minion") != true)
            {
                content.Report($"{row.File}: {row.Id}: ObjectTag: A minion needs the tag 'Minion'.");
            }
        }

        foreach (var row in content.All<HomeConfig>())
        {
            if (row.Value.rechargeTime <= 0)
            {
                content.Report(row, "rechargeTime", "It must be above 0 seconds.");
            }
        }
    }
}
