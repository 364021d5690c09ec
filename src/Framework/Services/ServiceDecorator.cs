namespace Quorvel.Framework.Services;

/// <summary>Wraps a registered service and keeps its status in step with its life-cycle calls.</summary>
public sealed class ServiceDecorator(IService serviceToDecorate) : IService
{
    private readonly AbstractService? serviceAsAbstractService = serviceToDecorate as AbstractService;

    /// <summary>The service's status, or null for a service that keeps none.</summary>
    public EnumServiceStatus? Status => serviceAsAbstractService?.Status;

    public IService getOriginalService() => serviceToDecorate;

    public void Wake()
    {
        serviceAsAbstractService?.preAwake();
        serviceToDecorate.Wake();
        serviceAsAbstractService?.postAwake();
    }

    public void Start()
    {
        serviceAsAbstractService?.preStart();
        serviceToDecorate.Start();
        serviceAsAbstractService?.postStart();
    }

    public void Destroy()
    {
        serviceAsAbstractService?.preDestroy();
        serviceToDecorate.Destroy();
        serviceAsAbstractService?.postDestroy();
    }
}
