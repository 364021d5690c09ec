/*
 * Walks the GeneratorConfig rows and tests production time and capacity, then looks up the
 * ObjectActionConfig of the same id for taps that would get in the way.
 */
namespace Quorvel.Shadeforge;

/// <summary>Machines produce something, take time and can be collected from.</summary>
internal sealed class GeneratorCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var row in content.All<GeneratorConfig>())
        {
            if (row.Value.timeToProduce.GetValue() <= 0)
            {
                content.Report(row, "timeToProduceStr", "It must be above 0 seconds.");
            }

            if (row.Value.actionCapacity < 1)
            {
                content.Report(row, "actionCapacity", "It must hold at least 1 product.");
            }

            // A missing ObjectActionConfig, a null tap and an empty one all pass; it takes at
            // least one action to be reported.
            if (content.Find<ObjectActionConfig>(row.Id)?.tap is { Length: > 0 })
            {
                content.Report(
                    $"{row.File}: {row.Id}: ObjectActionConfig.tap: A tap collects from a machine; with actions of its own it never would.");
            }
        }
    }
}
