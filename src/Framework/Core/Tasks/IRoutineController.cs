using System.Collections;
using Quorvel.Engine.Time;

namespace Quorvel.Framework.Core;

/// <summary>Starts and stops routines for code that should not know where they run.</summary>
public interface IRoutineController
{
    Routine Start(IEnumerator routine);
    void Stop(Routine routine);
}

/// <summary>Runs them on the <see cref="SceneAttachment"/>.</summary>
public sealed class RoutineControllerImpl : IRoutineController
{
    public Routine Start(IEnumerator routine) => SceneAttachment.AttachRoutine(routine);

    public void Stop(Routine routine) => SceneAttachment.KillRoutine(routine);
}
