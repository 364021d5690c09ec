using System.Collections;

namespace Quorvel.Shadeforge;

/// <summary>
/// What a player is doing, frame by frame. It yields null for the next frame, a number for so many seconds of waiting, or
/// something else to do first.
/// </summary>
internal sealed class Doing
{
    private readonly Stack<IEnumerator> steps = new();
    private float pause;

    public bool IsBusy => steps.Count > 0;

    public bool IsPausing => pause > 0f;

    public void Start(IEnumerator step) => steps.Push(step);

    public void Step(float seconds)
    {
        pause = Math.Max(0f, pause - seconds);
        while (pause <= 0f && steps.TryPeek(out var step))
        {
            if (!step.MoveNext())
            {
                steps.Pop();
                continue;
            }

            if (step.Current is IEnumerator inner)
            {
                steps.Push(inner);
                continue;
            }

            pause = step.Current is float time ? time : 0f;
            return;
        }
    }
}
