/*
 * Checks the console by itself, without a running game: lines go straight into Execute, and the
 * shared log is compared with the expected entries. Create loads a terminal with the small Sample
 * commands and the built-in ones, all on one settings object, so a second terminal made in a test
 * sees what the first has stored. The terminal is also set as the shared instance, which Dispose
 * replaces with an empty one.
 */
using Quorvel.Engine.Storage;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.DevTools;

/// <summary>What the console says to a typed line.</summary>
public sealed class TerminalTests : IDisposable
{
    private readonly StoredSettings settings = new();
    private readonly Terminal terminal;

    public TerminalTests()
    {
        terminal = Terminal.Instance = Create();
        TerminalLogger.Clear();
    }

    public void Dispose() => Terminal.Instance = new Terminal();

    /// <summary>
    /// The expected log entries are parted by "|". A line is trimmed and then split at single
    /// spaces, so "give  3" has an empty id and the amount 3. A property without a value is read,
    /// with one it is set, and further values are ignored, as in "speed 2 3". The number 77 is
    /// refused for a day, because no day has it.
    /// </summary>
    [Theory]
    [InlineData("   ", "]")]
    [InlineData(" give gem 3 ", "] give gem 3|ran: gem 3")]
    [InlineData("give gem", "] give gem|Usage: give <id:System.String> <amount:System.Int32> ")]
    [InlineData("give gem much", "] give gem much|Usage: give <id:System.String> <amount:System.Int32> ")]
    [InlineData("give  3", "] give  3|ran:  3")]
    [InlineData("gvie", "] gvie|Cannot find command 'gvie'")]
    [InlineData("xylophone", "] xylophone|Cannot find command 'xylophone'")]
    [InlineData("speed", "] speed|speed: 1.5")]
    [InlineData("speed fast", "] speed fast|Wrong type: speed <System.Single>")]
    [InlineData("speed 2 3", "] speed 2 3|now 2")]
    [InlineData("day Friday", "] day Friday|now Friday")]
    [InlineData("day 77", "] day 77|Wrong type: day <System.DayOfWeek>")]
    [InlineData("help give", "] help give|give\nUsage: give <id:System.String> <amount:System.Int32> \nGives things")]
    [InlineData("help day", "] help day|day\nUsage: day <System.DayOfWeek>\n")]
    [InlineData("help", "] help|Usage: help <cmd:System.String> ")]
    public void ALineIsAnswered(string line, string log)
    {
        terminal.Execute(line);
        Assert.Equal(log.Split('|'), Terminal.Logger.Entries);
    }

    [Fact]
    public void WhatACommandThrowsIsShownAndPassedOn()
    {
        Assert.Throws<InvalidOperationException>(() => terminal.Execute("fail"));
        Assert.Contains("<color=red>it broke</color>", Terminal.Logger.Entries);
    }

    /// <summary>
    /// The numbers are no commands, yet they are kept. 22 lines with text come in: 1 drops out as
    /// the oldest, the second 5 moves to the front instead of being listed twice, and the blank
    /// line is left out. That leaves 5, 21, 20 and so on down to 2.
    /// </summary>
    [Fact]
    public void TheLast20LinesAreKeptNewestFirst()
    {
        foreach (var line in Enumerable.Range(1, 21).Select(number => $" {number} ").Append("5").Append(" "))
        {
            terminal.Execute(line);
        }

        var history = Enumerable.Range(2, 20).Reverse().Except([5]).Prepend(5).Select(number => number.ToString());
        Assert.Equal(history, terminal.GetCommandHistory());
        // A new terminal on the same settings has the same history, so it is stored without a
        // separate call to save.
        Assert.Equal(history, Create().GetCommandHistory());

        terminal.ClearCommandHistory();
        Assert.Equal("[]", settings.GetText("terminal_command_history"));
    }

    /// <summary>
    /// Commands come first, then properties, each in alphabetical order. The typed text may stand
    /// anywhere in the id: "e" finds "give" and "timescale" but not "day".
    /// </summary>
    [Theory]
    [InlineData("", "clear_command_history,close,cmdlist,fail,give,help,day,speed,timescale")]
    [InlineData("e", "clear_command_history,close,give,help,speed,timescale")]
    [InlineData("x", "")]
    public void IdsAreCompletedCommandsFirst(string typed, string ids) => Assert.Equal(ids, string.Join(',', terminal.GetSimilarCommands(typed)));

    /// <summary>
    /// Null means that there is no source: for an amount, for a position past the last parameter
    /// and for an unknown command. A property has just one value, so its source answers at any
    /// position, even 7.
    /// </summary>
    [Fact]
    public void ArgumentsAreCompletedWhereThereIsASource()
    {
        Assert.Equal(["gem", "gold"], terminal.GetArgumentAutoComplete("give", 0, "g"));
        Assert.Null(terminal.GetArgumentAutoComplete("give", 1, "g"));
        Assert.Null(terminal.GetArgumentAutoComplete("give", 2, "g"));
        Assert.Null(terminal.GetArgumentAutoComplete("", 0, ""));
        Assert.Equal(["Friday"], terminal.GetArgumentAutoComplete("day", 7, "F"));
    }

    private Terminal Create()
    {
        var created = new Terminal();
        created.Load([typeof(Sample), typeof(TerminalCommands)], settings);
        return created;
    }

    public static class Sample
    {
        /// <summary>
        /// The getter returns a fixed value and the setter only logs, so the log shows what the
        /// typed text was converted to.
        /// </summary>
        [TerminalProperty("speed")]
        public static float Speed
        {
            get => 1.5f;
            set => Terminal.Logger.Log($"now {value}");
        }

        [TerminalProperty("day")]
        public static DayOfWeek Day
        {
            get => default;
            set => Terminal.Logger.Log($"now {value}");
        }

        [TerminalCommand("give", "Gives things")]
        public static void Give(string id, int amount) => Terminal.Logger.Log($"ran: {id} {amount}");

        [TerminalCommand("fail")]
        public static void Fail() => throw new InvalidOperationException("it broke");

        /// <summary>
        /// The second attribute names a parameter that Give does not have. Loading has to get over
        /// that.
        /// </summary>
        [TerminalCommandAutoComplete("give", "id")]
        [TerminalCommandAutoComplete("give", "nothing")]
        public static IReadOnlyList<string> Things(string text) => [.. new[] { "gem", "gold" }.Where(id => id.Contains(text))];

        [TerminalCommandAutoComplete("day", "")]
        public static IReadOnlyList<string> Days(string text) => ["Friday"];
    }
}
