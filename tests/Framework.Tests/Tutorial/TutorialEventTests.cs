using Quorvel.Tutorial;

namespace Quorvel.Framework.Tests.Tutorial;

[Collection(GlobalState.Name)]
public sealed class TutorialEventTests : IDisposable
{
    private readonly List<string> calls = [];

    public void Dispose() => TutorialEventDispatcher.Reset();

    [Fact]
    public void A_dispatch_inside_another_leaves_the_outer_one_its_listeners()
    {
        TutorialEventDispatcher.EventDispatchAction first = (_, _) => calls.Add("first");
        TutorialEventDispatcher.EventDispatchAction removed = (_, _) => calls.Add("removed");
        TutorialEvents.OnLevelUp.AddListener(first);
        TutorialEvents.OnLevelUp.AddListener(removed);
        TutorialEvents.OnLevelUp.AddListener((_, payload) =>
        {
            calls.Add("last " + payload!["level"]);
            TutorialEvents.OnLevelUp.RemoveListener(removed);
            TutorialEvents.OnTileHealed.Dispatch();
        });
        TutorialEvents.OnTileHealed.AddListener((_, _) => calls.Add("inner"));

        TutorialEvents.OnLevelUp.Dispatch(new Dictionary<string, object> { ["level"] = 3 });

        Assert.Equal(["last 3", "inner", "first"], calls);
    }
}
