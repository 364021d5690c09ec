namespace Quorvel.UI;

public enum TransitionType
{
    Appear = 0,
    Disappear = 1,
}

/// <summary>Animates the coming and going of the screen that it stands in. All of them run in real time.</summary>
public interface ITransition
{
    /// <summary>Replaces what runs. The completion is called once, possibly at once.</summary>
    void Animate(TransitionType transitionType, Action onComplete);

    /// <summary>Stops without completion and leaves things as they are shown.</summary>
    void Cancel(TransitionType transitionType);
}
