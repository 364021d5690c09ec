/*
 * Turns tracked events and revenues into short texts and adds them, in order of arrival, to the
 * list that the creator passed in and can compare as a whole.
 */
using Quorvel.Framework.Analytics;

namespace Quorvel.Framework.Tests.Compliance;

/// <summary>Notes the kind of each event, and how far the player came in the dialogs.</summary>
internal sealed class StepRecorder(List<string> steps) : AbstractAnalyticsAdapter
{
    /// <summary>What was said about the last revenue.</summary>
    public IReadOnlyDictionary<string, string> Revenue { get; private set; } = new Dictionary<string, string>();

    public override void Start() => isReady = true;
    public override string GetImplementationId() => "Steps";
    /// <summary>
    /// Needs data with a type and throws without it. The step may be absent, which leaves the type
    /// followed by a space.
    /// </summary>
    public override void TrackEvent(string eventName, IReadOnlyDictionary<string, string>? data) => steps.Add($"{data!["type"]} {data.GetValueOrDefault("step")}");

    public override void TrackRevenue(int amount, IReadOnlyDictionary<string, string>? parameters)
    {
        // Only the latest parameters are kept, while the list gets a line for each revenue, such
        // as "coins 99" for product coins and amount 99.
        Revenue = parameters!;
        steps.Add($"{parameters!["productId"]} {amount}");
    }

    public override object? CreateServerRevenueEvent(int amount, IReadOnlyDictionary<string, string>? parameters) => null;
    /// <summary>
    /// These three throw, so a test that unexpectedly reaches them fails instead of passing
    /// unnoticed.
    /// </summary>
    public override void AddConfigFromContext(string key, Func<string> value) => throw new NotSupportedException();
    public override void RemoveConfigFromContext(string key) => throw new NotSupportedException();
    public override void DestroyAnalyticsData() => throw new NotSupportedException();

    public override void Enable(bool isEnabled)
    {
    }
}
