/*
 * Reads the service's settings from the shared context at each access, so a value changed there
 * counts from the next reading. Init opens the section with the version, and Validate reports a
 * missing section or values of the wrong type.
 */
namespace Quorvel.Framework.AbTest;

/// <summary>What the application may set for its tests, in the section "ctx/abservice".</summary>
internal sealed class ABTestServiceContextDef : ISubContextDef
{
    public const string NAME = "ctx/abservice";
    private const string VERSION_KEY = "SDKVersion";

    public static bool IsDisabled => Get("forcedisable", false);
    public static long SecondsBetweenCalls => Get("registertestcalltimelimit", ABTestServiceConsts.DEFAULT_CALL_REGISTER_TIME_RATE_LIMIT_SECONDS);
    public static EnumTestImplPolicy Policy => Get("testimplementationpolicy", EnumTestImplPolicy.STRICT);
    public static List<ITestImpl>? Implementations => Get<List<ITestImpl>?>("testimplementations", null);
    public static float Timeout => Get("abservicetimeoutvalue", ABTestServiceConsts.API.HTTP_TIMEOUT);

    public void Init() => ContextBuilder.Create().BeginContext(NAME).PutData(VERSION_KEY, ABTestServiceConsts.SDK_VERSION);

    public bool Validate(out string reason)
    {
        if (!Framework.Context.GetInstance().HasContext(NAME))
        {
            reason = $"Context {NAME}is missing.";
            return false;
        }

        // Faults are joined into one text, so several show at once: a text given for
        // "forcedisable" adds "Invalid:forcedisable,".
        var faults = string.Concat(
            Get(VERSION_KEY, "").Length == 0 ? $"Missing:{VERSION_KEY}," : "",
            Check<long>("registertestcalltimelimit"), Check<bool>("forcedisable"), Check<List<ITestImpl>>("testimplementations"));
        reason = faults.Length == 0 ? "" : $"Problem on context parameters : [{NAME}]: {faults}";
        return faults.Length == 0;
    }

    /// <summary>
    /// A missing value and one of another type both give the default. An int given for the time
    /// limit is not a long, so 43200 would apply.
    /// </summary>
    private static T Get<T>(string key, T def) => Framework.Context.GetInstance().GetData(NAME, key) is T value ? value : def;

    /// <summary>
    /// Null passes, because a setting may be left out.
    /// </summary>
    private static string Check<T>(string key) => Framework.Context.GetInstance().GetData(NAME, key) is null or T ? "" : $"Invalid:{key},";
}
