/*
 * Checks what ErrorReporting writes to the report file through a FirebaseService in a temporary
 * folder. Faults come in by RecordException or, for those the engine caught, by EngineLog, and the
 * tests read the file back as text. The reporter is static, so it is reset before and after each
 * test. Start is a step of its own, because faults may come before it and must be kept.
 */
using Quorvel.Engine;
using Quorvel.Framework.Crash;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Shared;

public sealed class ErrorReportingTests : IDisposable
{
    private readonly TemporaryFolder folder = new();

    /// <summary>A game that ran before in this process may still have its reporter.</summary>
    public ErrorReportingTests() => ErrorReporting.Reset();

    private string Report => File.ReadAllText(folder.File(FirebaseService.FileName));

    public void Dispose()
    {
        ErrorReporting.Reset();
        folder.Dispose();
    }

    [Fact]
    public void A_fault_reported_before_the_start_is_kept_with_its_keys_and_the_callers_stack()
    {
        ErrorReporting.RecordException("Missing entity", "Camp grid entity is missing!", new Dictionary<string, string> { ["a"] = "1" });

        Start();

        Assert.Contains("Missing entity -- Camp grid entity is missing!", Report);
        Assert.Contains("a=1", Report);
        Assert.Contains(nameof(A_fault_reported_before_the_start_is_kept_with_its_keys_and_the_callers_stack), Report);
        // The stack has to begin at the caller, without the reporter's own method.
        Assert.DoesNotContain("ErrorReporting.RecordException", Report);
    }

    [Fact]
    public void A_fault_of_every_frame_does_not_fill_the_disk()
    {
        Start();

        for (var frame = 0; frame < 1000; frame++)
        {
            ErrorReporting.RecordException("Missing entity", "again");
        }

        // Splitting gives one piece more than there are matches. 1000 equal faults leave 10
        // entries, which fits one at each power of two from 1 to 512; the next would be due at
        // 1024.
        Assert.Equal(10, Report.Split("Missing entity").Length - 1);
        Assert.Contains("(x512)", Report);
    }

    [Fact]
    public void Only_the_first_exception_that_the_engine_caught_is_told_in_full()
    {
        Start();
        EngineLog.Error("first", new InvalidOperationException("cause"));
        EngineLog.Error("second", new InvalidOperationException("other"));
        ErrorReporting.RecordException("name", "later");

        Assert.Contains("cause", Report);
        Assert.DoesNotContain("other", Report);
        // The second exception is left out of the text but still counted.
        Assert.Contains("numberOfExceptions=2", Report);
    }

    private void Start()
    {
        var service = new FirebaseService(folder.Path);
        // The service is handed over before it starts, so faults held back until now can reach it.
        ErrorReporting.Initialize(service, "user");
        service.Start();
    }
}
