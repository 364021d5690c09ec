/*
 * Adds up analytics events while a simulated game runs and prints a summary on request. Creating a
 * Ledger subscribes it to AnalyticsUtils.Sent, and from then on Count sorts each event into flows
 * or the claim counters. Lands and Idle are filled from outside, and Write only reads.
 */
using System.Globalization;

namespace Quorvel.Shadeforge;

/// <summary>What a designer wants to know of a simulated game: where money comes from and goes to, and what was achieved when.</summary>
public sealed class Ledger : IDisposable
{
    private const int Longest = 6;

    /// <summary>
    /// Total per source, kept apart by event and currency, so earning and spending gold are two
    /// entries.
    /// </summary>
    private readonly Dictionary<(string Event, string Currency), Dictionary<string, double>> flows = [];

    public Ledger() => AnalyticsUtils.Sent += Count;

    public int Quests { get; private set; }

    public int DailyWins { get; private set; }

    /// <summary>Minutes of play at which each land opened.</summary>
    public List<double> Lands { get; } = [];

    /// <summary>Seconds in the camp without anything to do.</summary>
    public float Idle { get; set; }

    /// <summary>
    /// The event is static and holds on to the ledger, which goes on counting until this runs.
    /// </summary>
    public void Dispose() => AnalyticsUtils.Sent -= Count;

    public void Write(TextWriter output)
    {
        output.WriteLine($"lands opened at {string.Join(", ", Lands.Select(minute => minute.ToString("0", CultureInfo.InvariantCulture)))} min; "
            + $"{Quests} quests and {DailyWins} daily rewards claimed; {Idle / 60f:0.0} min without anything to do");
        foreach (var ((name, currency), sources) in flows.OrderBy(flow => flow.Key))
        {
            var sum = sources.Values.Sum();
            // Shares refer to the full sum: 600 and 200 give 75 % and 25 %. With more than six
            // sources the printed shares leave a remainder.
            var largest = sources.OrderByDescending(source => source.Value).Take(Longest)
                .Select(source => $"{source.Key} {100d * source.Value / sum:0} %");
            output.WriteLine($"{currency} {(name == Constants.Analytics.ECON_EARN ? "earned" : "spent")}: {sum:0} ({string.Join(", ", largest)})");
        }
    }

    private void Count(string name, IReadOnlyDictionary<string, string> data)
    {
        switch (name)
        {
            case Constants.Analytics.ECON_EARN or Constants.Analytics.ECON_SPEND:
                var key = (name, data["currency"]);
                // The item names the source; the type steps in when the item is empty.
                var source = data["item_id"] is { Length: > 0 } item ? item : data["type"];
                flows.TryAdd(key, []);
                flows[key][source] = flows[key].GetValueOrDefault(source) + double.Parse(data["amount"], CultureInfo.InvariantCulture);
                break;
            case Constants.Analytics.DAILY_QUEST when data["step"] == "collect": Quests++; break;
            case Constants.Analytics.DAILY_LEVEL_GOALS when data["step"] == "claim": DailyWins++; break;
        }
    }
}
