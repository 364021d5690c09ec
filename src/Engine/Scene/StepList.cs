namespace Quorvel.Engine.Scene;

/// <summary>The components that take part in one phase of a frame, in the order in which they woke.</summary>
internal sealed class StepList<T>
    where T : class
{
    private readonly List<T> members = [];

    public void Add(SceneComponent component)
    {
        if (component is T member)
        {
            members.Add(member);
        }
    }

    /// <summary>Components that wake meanwhile take part from the next pass on.</summary>
    public void Run(Action<T> step, bool onlyLive = true)
    {
        var hasDestroyed = false;
        for (int i = 0, count = members.Count; i < count; i++)
        {
            var component = (SceneComponent)(object)members[i];
            if (component.IsDestroyed)
            {
                hasDestroyed = true;
            }
            else if (component.IsLive || !onlyLive)
            {
                try
                {
                    step(members[i]);
                }
                catch (Exception exception)
                {
                    EngineLog.Error($"{component.GetType().Name} on '{component.Node.Name}' failed", exception);
                }
            }
        }

        if (hasDestroyed)
        {
            members.RemoveAll(static member => ((SceneComponent)(object)member).IsDestroyed);
        }
    }
}
