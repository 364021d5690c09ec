namespace Quorvel.Engine;

/// <summary>A text that brings the player back, from a moment of the calendar on.</summary>
/// <param name="Title">Says it all where there is room for one line only.</param>
/// <param name="Text">The rest.</param>
/// <param name="Due">In UTC.</param>
/// <param name="Interval">After which it comes again; null for once.</param>
public sealed record Reminder(string Title, string Text, DateTime Due, TimeSpan? Interval = null);

/// <summary>Reminders that wait for their time, each under a number of its own. Whoever has a window asks for them while it is put away.</summary>
public sealed class Reminders
{
    private readonly OrderedDictionary<int, Reminder> waiting = [];

    public void Set(int id, Reminder reminder) => waiting[id] = reminder;

    public void Remove(int id) => waiting.Remove(id);

    public void Clear() => waiting.Clear();

    /// <summary>The next one whose time has come; null when none is due.</summary>
    public Reminder? TakeDue(DateTime now)
    {
        for (var i = 0; i < waiting.Count; i++)
        {
            var (id, reminder) = waiting.GetAt(i);
            if (reminder.Due <= now)
            {
                if (reminder.Interval is { } interval)
                {
                    waiting[id] = reminder with { Due = now + interval };
                }
                else
                {
                    waiting.RemoveAt(i);
                }

                return reminder;
            }
        }

        return null;
    }
}
