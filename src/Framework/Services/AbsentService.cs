namespace Quorvel.Framework.Services;

/// <summary>Base of the services that stand in for an outside party this build does without.</summary>
public abstract class AbsentService : AbstractService
{
    public void Wake()
    {
    }

    public void Start()
    {
    }

    public void Destroy()
    {
    }
}
