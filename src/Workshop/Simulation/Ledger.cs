/*
 * Listens to the analytics events of the game and adds them up into flows of currency, quest
 * records and daily wins, which Write turns into a report. Count sorts the events by name and
 * hands those of quests to CountQuest. Lands and Idle do not come from events: whoever runs the
 * game fills them in.
 */
using System.Globalization;

namespace Quorvel.Shadeforge;

/// <summary>What a designer wants to know of a simulated game: where money comes from and goes to, and what was achieved when.</summary>
public sealed class Ledger : IDisposable
{
    private const int Longest = 6;

    /// <summary>
    /// Amounts by source, kept apart for each pair of event and currency, so that earning and
    /// spending the same currency never mix.
    /// </summary>
    private readonly Dictionary<(string Event, string Currency), Dictionary<string, double>> flows = [];

    private readonly Dictionary<string, QuestRecord> quests = [];

    /// <summary>
    /// The event is static and holds on to this ledger, which goes on counting until Dispose takes
    /// the handler off.
    /// </summary>
    public Ledger() => AnalyticsUtils.Sent += Count;

    public int Quests { get; private set; }

    public int DailyWins { get; private set; }

    /// <summary>Minutes of play at which each land opened.</summary>
    public List<double> Lands { get; } = [];

    /// <summary>Seconds in the camp without anything to do.</summary>
    public float Idle { get; set; }

    public void Dispose() => AnalyticsUtils.Sent -= Count;

    public void Write(TextWriter output)
    {
        output.WriteLine($"lands opened at {string.Join(", ", Lands.Select(minute => minute.ToString("0", CultureInfo.InvariantCulture)))} min; "
            + $"{Quests} quests and {DailyWins} daily rewards claimed; {Idle / 60f:0.0} min without anything to do");
        WriteQuests(output);
        foreach (var ((name, currency), sources) in flows.OrderBy(flow => flow.Key))
        {
            // The sum covers all sources, also those that are not listed below.
            var sum = sources.Values.Sum();
            if (sum == 0d)
            {
                // The first of some things is free.
                continue;
            }

            // Sources of 300 and 100 give 75 % and 25 %. With more than six sources the shares
            // shown can add up to less than 100 %.
            var largest = sources.OrderByDescending(source => source.Value).Take(Longest)
                .Select(source => $"{source.Key} {100d * source.Value / sum:0} %");
            output.WriteLine($"{currency} {(name == Constants.Analytics.ECON_EARN ? "earned" : "spent")}: {sum:0} ({string.Join(", ", largest)})");
        }
    }

    /// <summary>Those that nobody ever finished may be out of reach.</summary>
    private void WriteQuests(TextWriter output)
    {
        // A quest is listed once its time has run out at least once and it was never claimed; Best
        // shows how near it came.
        var open = quests.Where(quest => quest.Value is { Claimed: 0, Missed: > 0 }).OrderBy(quest => quest.Key)
            .Select(quest => $"{quest.Key} ({quest.Value.Best:0} of {quest.Value.Goal:0}, {quest.Value.Missed} times)").ToList();
        output.WriteLine(open.Count == 0 ? "every quest was finished at least once" : $"quests never finished: {string.Join(", ", open)}");
    }

    private void CountQuest(IReadOnlyDictionary<string, string> data)
    {
        var id = data["quest_id"];
        if (!quests.TryGetValue(id, out var quest))
        {
            // The goal is taken from the first event of a quest id and stays, while later events
            // change only progress and counts.
            quests.Add(id, quest = new QuestRecord { Goal = double.Parse(data["goal"], CultureInfo.InvariantCulture) });
        }

        // Progress may start again from a lower value under the same id, so the highest is kept.
        quest.Best = Math.Max(quest.Best, double.Parse(data["progress"], CultureInfo.InvariantCulture));
        if (data["step"] == "collect")
        {
            quest.Claimed++;
            Quests++;
        }
        else if (data["step"] == "time_out")
        {
            quest.Missed++;
        }
    }

    private void Count(string name, IReadOnlyDictionary<string, string> data)
    {
        switch (name)
        {
            case Constants.Analytics.ECON_EARN or Constants.Analytics.ECON_SPEND:
                var key = (name, data["currency"]);
                // An empty item id falls back to the type, so that such amounts still have a
                // source to stand under.
                var source = data["item_id"] is { Length: > 0 } item ? item : data["type"];
                flows.TryAdd(key, []);
                flows[key][source] = flows[key].GetValueOrDefault(source) + double.Parse(data["amount"], CultureInfo.InvariantCulture);
                break;
            case Constants.Analytics.DAILY_QUEST: CountQuest(data); break;
            // Other steps of the daily goals are passed over, as are events of any other name.
            case Constants.Analytics.DAILY_LEVEL_GOALS when data["step"] == "claim": DailyWins++; break;
        }
    }

    private sealed class QuestRecord
    {
        public double Goal { get; init; }

        public double Best { get; set; }

        public int Claimed { get; set; }

        /// <summary>Days that ended before the quest was done.</summary>
        public int Missed { get; set; }
    }
}
