/*
 * Tests the energy price, refill time and refill amount of each GeneralVariablesConfig row on
 * their own, so one row can bring up to three reports.
 */
namespace Quorvel.Shadeforge;

/// <summary>The play button asks for 1 energy, and bought energy must fit.</summary>
internal sealed class EnergyCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var row in content.All<GeneralVariablesConfig>())
        {
            if (row.Value.data.levelEnergyCost != 1)
            {
                content.Report(row, "levelEnergyCost", "It must be 1.");
            }

            if (row.Value.data.energyRefillDuration <= 0)
            {
                content.Report(row, "energyRefillDuration", "It must be above 0 seconds.");
            }

            // Without an ENERGY currency the limit is null, the comparison is false and nothing is
            // reported; an amount equal to the limit passes.
            if (row.Value.data.energyRefillAmount > content.Find<CurrencyConfigComponent>(Constants.Currencies.ENERGY)?.initialLimit)
            {
                content.Report(row, "energyRefillAmount", "It is more than the limit of the energy.");
            }
        }
    }
}
