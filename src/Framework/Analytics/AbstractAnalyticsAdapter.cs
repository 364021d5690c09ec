/*
 * Gives analytics back ends a link to their service, a ready flag and a way to fill fields from
 * the service's context section. SetService must come first, as GetService throws while no service
 * is set. A derived Start, such as that of AdjustAdapter, chains HasContext and the SetConfig
 * calls with && and keeps the outcome in isReady, so the first failure ends the chain.
 */
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Analytics;

/// <summary>
/// The values are bits and combine: Required | Nullable is 3, where the key must exist but a value
/// of the wrong kind only empties the field.
/// </summary>
[Flags]
public enum ConfigOptions
{
    None = 0,
    Required = 1,

    /// <summary>A value of the wrong kind empties the field instead of being a fault.</summary>
    Nullable = 2,
}

/// <summary>Base of the back ends: keeps the service and reads settings from its section.</summary>
public abstract class AbstractAnalyticsAdapter : IAnalyticsAdapter
{
    /// <summary>
    /// GetType() is the concrete class, so the log writer is made for the derived adapter and not
    /// for this base.
    /// </summary>
    protected AbstractAnalyticsAdapter() => logger = QVLogger.GetLogWriter(GetType());

    protected IAnalyticsService? service { get; private set; }
    protected bool isReady { get; set; }
    protected LogWriter logger { get; }

    public virtual void SetService(IAnalyticsService? service) => this.service = service;

    public IAnalyticsService GetService() => service ?? throw new InvalidOperationException($"{GetType().Name} belongs to no analytics service");

    public bool IsReady() => isReady;

    public abstract object? CreateServerRevenueEvent(int amount, IReadOnlyDictionary<string, string>? parameters);
    public abstract void TrackRevenue(int amount, IReadOnlyDictionary<string, string>? parameters);
    public abstract void TrackEvent(string eventName, IReadOnlyDictionary<string, string>? data);
    public abstract void AddConfigFromContext(string key, Func<string> value);
    public abstract void RemoveConfigFromContext(string key);
    public abstract void DestroyAnalyticsData();
    public abstract void Enable(bool isEnabled);
    public abstract string GetImplementationId();

    public virtual void Start()
    {
    }

    public virtual void Wake()
    {
    }

    public virtual void Destroy()
    {
    }

    protected static bool CheckOption(ConfigOptions options, ConfigOptions option) => (options & option) == option;

    protected bool HasContext()
    {
        var isDefined = Context.GetInstance().HasContext(AnalyticsServiceConsts.Context.NAME);
        if (!isDefined)
        {
            logger.Critical($"The context '{AnalyticsServiceConsts.Context.NAME}' is not defined. Analytics Service will not be initialized.");
        }

        return isDefined;
    }

    protected bool SetConfigEnumFromContext<T>(ref T field, string key, ConfigOptions options = ConfigOptions.None) where T : struct, Enum =>
        SetConfigFromContext(ref field, key, options);

    /// <summary>Fills the field from the settings; false when the adapter cannot work with what is there.</summary>
    protected bool SetConfigFromContext<T>(ref T field, string key, ConfigOptions options = ConfigOptions.None)
    {
        var context = Context.GetInstance();
        if (!context.ContainsData(AnalyticsServiceConsts.Context.NAME, key))
        {
            if (!CheckOption(options, ConfigOptions.Required))
            {
                // An absent optional key counts as success and leaves the field as it was, so a
                // default from its declaration survives.
                return true;
            }

            logger.Critical($"The context does not contain mandatory property '{key}'. Analytics Service will not be initialized.");
            return false;
        }

        // The type must match without conversion: a stored int does not fill a long field. A
        // stored null matches no T either and goes the way of a wrong type.
        if (context.GetData(AnalyticsServiceConsts.Context.NAME, key) is T value)
        {
            field = value;
            return true;
        }

        if (CheckOption(options, ConfigOptions.Nullable))
        {
            // Null for a reference type, zero for a number.
            field = default!;
            return true;
        }

        logger.Critical($"The context does not contain a valid {key}. It should be type of {typeof(T).Name}.");
        return false;
    }
}
