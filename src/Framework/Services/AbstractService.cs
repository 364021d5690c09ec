using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Services;

/// <summary>
/// Base of the services: a life-cycle status, a log writer named after the class and an optional settings section
/// that is checked when the service wakes. A service also implements its own interface, which extends <see cref="IService"/>.
/// </summary>
public abstract class AbstractService
{
    private readonly ISubContextDef? contextDef;

    protected AbstractService(ISubContextDef? contextDef = null, IReadOnlyDictionary<int, string>? errorMap = null)
    {
        this.contextDef = contextDef;
        if (errorMap is { Count: > 0 })
        {
            QVErrorRepository.RegisterError(errorMap);
        }
    }

    public EnumServiceStatus Status { get; set; } = EnumServiceStatus.NOT_STARTED;

    /// <summary>Present from the moment the registry wakes the service.</summary>
    protected LogWriter logger { get; private set; } = null!;

    internal void preAwake()
    {
        Status = EnumServiceStatus.AWAKING;
        logger = QVLogger.GetLogWriter(GetType());
        if (contextDef is null)
        {
            return;
        }

        contextDef.Init();
        if (!contextDef.Validate(out var reason))
        {
            throw QVExceptionHelper.CreateException(QVCoreErrors.SDK_SUB_CONTEXT_CANNOT_BE_VALIDATED, GetType(), reason);
        }
    }

    internal void postAwake() => Status = EnumServiceStatus.AWAKE;
    internal void preStart() => Status = EnumServiceStatus.STARTING;
    internal void postStart() => Status = EnumServiceStatus.STARTED;
    internal void preDestroy() => Status = EnumServiceStatus.DESTROYING;
    internal void postDestroy() => Status = EnumServiceStatus.DESTROYED;
}
