/*
 * Wraps an event id and passes calls on to TutorialEventDispatcher, which keeps the listeners, so
 * two instances with the same id share them. The conversions let a plain id stand for an event and
 * the other way round.
 */
namespace Quorvel.Tutorial;

/// <summary>Something the player did that the tutorial may be waiting for.</summary>
public sealed class TutorialEvent(string id)
{
    public string id { get; } = id;

    public static implicit operator TutorialEvent(string id) => new(id);

    public static implicit operator string(TutorialEvent tutorialEvent) => tutorialEvent.id;

    public void AddListener(TutorialEventDispatcher.EventDispatchAction callback) => TutorialEventDispatcher.AddEventListener(id, callback);

    public void RemoveListener(TutorialEventDispatcher.EventDispatchAction callback) => TutorialEventDispatcher.RemoveEventListener(id, callback);

    public void Dispatch(IReadOnlyDictionary<string, object>? payload = null) => TutorialEventDispatcher.DispatchEvent(id, payload);
}
