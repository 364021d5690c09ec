/*
 * Checks the healing orbs: their power, their flight, and the object on the ground that each one
 * turns into. Run goes through the orbs one at a time, then looks at all of them together for a
 * kind worth exactly 1.
 */
namespace Quorvel.Shadeforge;

/// <summary>An orb that finds no more grey ground lies down as "orb_ground_" and the number at the end of its own id.</summary>
internal sealed class OrbCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var row in content.All<HealingOrbConfigComponent>())
        {
            if (row.Value.healingPower < 1)
            {
                content.Report(row, "healingPower", "It must be at least 1.");
            }

            // The pattern also fails when the id has no MovementSpeedComponent, so a missing one
            // and a speed of 0 give the same message.
            if (content.Find<MovementSpeedComponent>(row.Id) is not { baseSpeed: > 0 })
            {
                content.Report($"{row.File}: {row.Id}: MovementSpeed.baseSpeed: An orb must be able to fly.");
            }

            // The cut keeps the underscore: "healing_orb_3" gives "_3" and so "orb_ground_3".
            // Without an underscore, Math.Max turns -1 into 0 and the whole id is appended.
            var asleep = "orb_ground" + row.Id[Math.Max(0, row.Id.LastIndexOf('_'))..];
            var wakingActions = content.Find<ObjectActionConfig>(asleep)?.doubleTap ?? [];
            if (!ActionTree.Products(content, wakingActions).Contains(row.Id) || !wakingActions.Any(id => content.Find<ActionConfig>(id)?.destroy == true))
            {
                content.Report(row, "healingPower", $"There must be an object '{asleep}' whose double tap makes this orb and removes the object.");
            }
        }

        // All is also true of an empty list, so data without orbs is reported too.
        if (content.All<HealingOrbConfigComponent>().All(row => row.Value.healingPower != 1))
        {
            content.Report("CampObjects: One kind of orb must have a healingPower of 1, or healing that is left over gets lost.");
        }
    }
}
