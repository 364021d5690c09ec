using Quorvel.Engine.Scene;
using Quorvel.UI;

namespace Quorvel.Tutorial;

/// <summary>Lets all transitions of a step's view play its entrance.</summary>
public sealed class TutorialTransitionController : SceneComponent
{
    protected override void OnWake()
    {
        var transitions = new List<ITransition>();
        Node.CollectInChildren(transitions, includeInactive: false);
        transitions.ForEach(static transition => transition.Animate(TransitionType.Appear, static () => { }));
    }
}
