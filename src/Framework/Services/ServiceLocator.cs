/*
 * Boots services in batches and hands them out by interface type. LoadServices first makes the
 * whole batch known, then takes each service through Initialize, which fills its marked fields
 * through Resolve and passes it to Boot. Resolve calls Initialize again for a dependency that has
 * not booted, so the recursion brings dependencies up first, whatever their place in the batch. A
 * service enters serviceDict only after its Start has returned, and the lookups read that map.
 * Callbacks left with GetServiceAsync wait until the end of a batch.
 */
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Services;

/// <summary>Optional check at the end of a batch; its answer is the answer of <see cref="ServiceLocator.LoadServices"/>.</summary>
public delegate bool ConfigurationFunction();

/// <summary>
/// The process-wide registry of services by interface. Batches boot in order, each service after the services it
/// depends on; a service can be looked up once its start call has returned. Main thread only.
/// </summary>
public sealed class ServiceLocator
{
    private static readonly LogWriter logger = QVLogger.GetLogWriter(nameof(ServiceLocator));
    private static ServiceLocator? instance;

    /// <summary>
    /// Services whose Wake and Start have both returned. A dependency stands before the services
    /// that caused it to boot.
    /// </summary>
    private readonly OrderedDictionary<Type, ServiceDecorator> serviceDict = [];
    /// <summary>
    /// Callbacks waiting for a service, by interface. A key stays, with an empty list, after its
    /// callbacks have run.
    /// </summary>
    private readonly OrderedDictionary<Type, List<Action<IService>>> serviceLoadActionDict = [];
    /// <summary>
    /// Interfaces whose Initialize is still running; meeting one of them again while resolving a
    /// dependency means a cycle.
    /// </summary>
    private readonly HashSet<Type> wipServices = [];
    /// <summary>
    /// What the batches have offered, booted or not. Resolve takes from here the dependencies it
    /// still has to boot.
    /// </summary>
    private readonly Dictionary<Type, IService> availableServices = [];
    private bool firstRun = true;

    private ServiceLocator()
    {
    }

    /// <summary>
    /// Created on first use, and again on the first use after Reset. There is no lock, hence the
    /// rule about the main thread.
    /// </summary>
    public static ServiceLocator Instance => instance ??= new ServiceLocator();

    public bool isBooted { get; private set; }

    public static T GetService<T>() where T : class => (T)Instance.GetService(typeof(T));

    public static bool HasService<T>() where T : class => Instance.HasService(typeof(T));

    /// <summary>Forgets the registry, so that the application can be started anew in the same process.</summary>
    public static void Reset() => instance = null;

    public bool LoadServices(OrderedDictionary<Type, IService> services, ConfigurationFunction? postLoad = null)
    {
        // Checked before anything is added, so a refused batch leaves the registry as it was.
        // FirstOrDefault gives null when no key is known yet.
        if (services.Keys.FirstOrDefault(availableServices.ContainsKey) is { } offeredTwice)
        {
            throw new ArgumentException($"A service for {offeredTwice.FullName} was already offered", nameof(services));
        }

        // The whole batch is made known before any service boots, so that a service may depend on
        // one that comes later in the same batch.
        foreach (var (type, service) in services)
        {
            availableServices.Add(type, service);
        }

        foreach (var (type, service) in services)
        {
            ValidateDeclaration(type, service);
            // The service may have booted already as a dependency. With the batch A, B, where A
            // needs B, Initialize(A) boots B first, and B is skipped when the loop comes to it.
            if (!serviceDict.ContainsKey(type))
            {
                Initialize(type, service);
            }
        }

        if (firstRun)
        {
            isBooted = true;
            firstRun = false;
        }

        // Runs after the boot loop, so the check can look up the new services. A false answer is
        // logged and returned, but undoes nothing, and the waiting callbacks still run.
        var result = postLoad?.Invoke() ?? true;
        logger.Info("Loading services " + (result ? "completed successfully!" : "failed!"));
        RunWaitingCallbacks();
        return result;
    }

    public IService GetService(Type? type)
    {
        // A service is not found here during its own Wake or Start, because Boot adds it only
        // afterwards. Null and unknown types end in the same logged exception.
        if (type is not null && serviceDict.TryGetValue(type, out var decorator))
        {
            return decorator.getOriginalService();
        }

        var message = QVExceptionHelper.CreateErrorMessage(
            QVCoreErrors.SERVICE_NOT_INITIALIZED_OR_NOT_FOUND, type, type?.FullName ?? "UNKNOWN");
        logger.Critical(message);
        throw new QVException(QVCoreErrors.SERVICE_NOT_INITIALIZED_OR_NOT_FOUND, message);
    }

    /// <summary>Calls back at once when the service has started, else at the end of the batch that starts it.</summary>
    public void GetServiceAsync<T>(Action<IService> callback) where T : class
    {
        // Called directly, so an exception from the callback reaches the caller; for a waiting
        // callback it is caught and logged.
        if (IsServiceStarted(typeof(T)))
        {
            callback(GetService(typeof(T)));
            return;
        }

        if (!serviceLoadActionDict.TryGetValue(typeof(T), out var callbacks))
        {
            serviceLoadActionDict.Add(typeof(T), callbacks = []);
        }

        callbacks.Add(callback);
    }

    public bool HasService(Type? type) => type is not null && serviceDict.ContainsKey(type);

    /// <summary>
    /// A service that keeps no status counts as started, since being in the map already proves that
    /// its Start has returned. After Destroy, a service with a status no longer counts.
    /// </summary>
    public bool IsServiceStarted(Type? type) =>
        type is not null && serviceDict.TryGetValue(type, out var decorator)
        && (decorator.Status ?? EnumServiceStatus.STARTED) == EnumServiceStatus.STARTED;

    public EnumServiceStatus GetServiceStatus(Type? type)
    {
        // This is also the answer while a service is waking or starting, because it is not in the
        // map yet.
        if (type is null || !serviceDict.TryGetValue(type, out var decorator))
        {
            return EnumServiceStatus.NOT_STARTED;
        }

        if (decorator.Status is { } status)
        {
            return status;
        }

        logger.Critical("Trying to check status of a service which is implemented with Service API V1 from a V2 API method. "
            + "\"ServiceLocator.Instance.GetServiceStatus(Type)\" method only works with services implemnented V2. "
            + "Please update your service implementation.");
        return EnumServiceStatus.NOT_STARTED;
    }

    /// <summary>Destroys every service in the order it was registered. The destroyed instances can still be looked up.</summary>
    public void Destroy()
    {
        foreach (var decorator in serviceDict.Values)
        {
            decorator.Destroy();
        }

        availableServices.Clear();
        isBooted = false;
    }

    private static void ValidateDeclaration(Type type, IService service)
    {
        // Both halves are needed: the key must be a service interface, and the instance must
        // implement it, or the cast in GetService<T> would fail later.
        if (!typeof(IService).IsAssignableFrom(type) || !type.IsInstanceOfType(service))
        {
            throw QVExceptionHelper.CreateException(
                QVCoreErrors.SERVICE_DECLARATION_ERROR,
                "Invalid interface declared for Service, {0} ({1})",
                service.ToString() ?? "",
                service.GetType().FullName!);
        }
    }

    private void Initialize(Type type, IService service)
    {
        // Marked before the dependencies are resolved, so that a path leading back to this type is
        // noticed. The finally block takes the mark away even when resolving throws.
        wipServices.Add(type);
        try
        {
            // Fields are filled before Boot, so Wake and Start can use them. An exception from
            // Resolve is not caught by Boot and leaves LoadServices, which ends the batch.
            foreach (var slot in ServiceDependencies.Of(service.GetType()))
            {
                slot.Field.SetValue(service, Resolve(slot.Dependency, service));
            }

            Boot(type, service);
        }
        finally
        {
            wipServices.Remove(type);
        }
    }

    private IService Resolve(Type dependency, IService service)
    {
        // If A needs B and B needs A, Initialize(A) marks A, resolving B starts Initialize(B), and
        // resolving A then finds the mark and throws. Without this the recursion would not end.
        if (wipServices.Contains(dependency))
        {
            throw QVExceptionHelper.CreateException(
                QVCoreErrors.SERVICE_CIRCULAR_DEPENDENCY_ERROR,
                "Circular dependency found between {0} and {1}",
                service.ToString() ?? "",
                dependency.FullName!);
        }

        if (!serviceDict.ContainsKey(dependency))
        {
            if (!availableServices.TryGetValue(dependency, out var available))
            {
                throw QVExceptionHelper.CreateException(
                    QVCoreErrors.SERVICE_DEPENDENCY_NOT_INITIALIZED_OR_NOT_FOUND, service.GetType(), dependency.FullName!);
            }

            Initialize(dependency, available);
        }

        // Boot logs a failure without throwing. If the dependency failed, this lookup throws, so
        // its owner does not start without it.
        var resolved = GetService(dependency);
        logger.Info($"Injecting service \"{resolved.GetType().FullName}\" as dependency to \"{service.GetType().FullName}\"");
        return resolved;
    }

    private void Boot(Type type, IService service)
    {
        try
        {
            var decorator = new ServiceDecorator(service);
            decorator.Wake();
            logger.Info($"Service \"{type.FullName}\" is awake!");
            decorator.Start();
            logger.Info($"Service \"{type.FullName}\" is started!");
            // Added only after Start has returned; an exception in either call leaves the service
            // out of the lookups.
            serviceDict.Add(type, decorator);
        }
        catch (Exception ex)
        {
            // The exception stops here, so services that do not depend on this one can still boot.
            logger.Critical($"Unable to initialize service {service.GetType().FullName}. ex: {ex}");
        }
    }

    private void RunWaitingCallbacks()
    {
        // A callback may ask for further services, which changes the map.
        foreach (var type in serviceLoadActionDict.Keys.ToArray())
        {
            if (!IsServiceStarted(type))
            {
                continue;
            }

            // Copied and cleared before the calls, so a callback that loads another batch does not
            // set off the same callbacks twice, and one that registers again does not disturb the
            // loop.
            var waiting = serviceLoadActionDict[type].ToArray();
            serviceLoadActionDict[type].Clear();
            var service = GetService(type);
            foreach (var callback in waiting)
            {
                try
                {
                    callback(service);
                }
                catch (Exception ex)
                {
                    // One failing callback does not keep the others from running.
                    logger.Critical("Executing a callback for non-loaded yet services throws an exception: " + ex);
                }
            }
        }
    }
}
