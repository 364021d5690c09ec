/*
 * Checks that TutorialEventDispatcher keeps its place when a listener dispatches another event and
 * removes a listener of the running one. The dispatcher is static, hence the reset after each
 * test.
 */
using Quorvel.Tutorial;

namespace Quorvel.Framework.Tests.Tutorial;

[Collection(GlobalState.Name)]
public sealed class TutorialEventTests : IDisposable
{
    private readonly TutorialEvent outer = new("outer");
    private readonly TutorialEvent inner = new("inner");
    private readonly List<string> calls = [];

    public void Dispose() => TutorialEventDispatcher.Reset();

    [Fact]
    public void A_dispatch_inside_another_leaves_the_outer_one_its_listeners()
    {
        TutorialEventDispatcher.EventDispatchAction first = (_, _) => calls.Add("first");
        TutorialEventDispatcher.EventDispatchAction removed = (_, _) => calls.Add("removed");
        outer.AddListener(first);
        outer.AddListener(removed);
        // Added last but called first, so the removal happens before the dispatch has reached the
        // other two.
        outer.AddListener((_, payload) =>
        {
            calls.Add("last " + payload!["number"]);
            outer.RemoveListener(removed);
            inner.Dispatch();
        });
        inner.AddListener((_, _) => calls.Add("inner"));

        outer.Dispatch(new Dictionary<string, object> { ["number"] = 3 });

        // "removed" is skipped within the running dispatch, while "first" still gets its call
        // after the inner event.
        Assert.Equal(["last 3", "inner", "first"], calls);
    }
}
