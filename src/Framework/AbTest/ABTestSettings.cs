namespace Quorvel.Framework.AbTest;

/// <summary>What the application may set for its tests, in the section "ctx/abservice".</summary>
internal sealed class ABTestServiceContextDef : ISubContextDef
{
    public const string NAME = "ctx/abservice";
    public const string SDK_VERSION = "2.6.0";

    public static bool IsDisabled => Get("forcedisable", false);
    public static long SecondsBetweenCalls => Get("registertestcalltimelimit", 43200L);
    public static EnumTestImplPolicy Policy => Get("testimplementationpolicy", EnumTestImplPolicy.STRICT);
    public static List<ITestImpl> Implementations => Get<List<ITestImpl>>("testimplementations", []);
    public static float Timeout => Get("abservicetimeoutvalue", 15f);

    public void Init() => ContextBuilder.Create().BeginContext(NAME).PutData("SDKVersion", SDK_VERSION);

    public bool Validate(out string reason)
    {
        var invalid = new[]
        {
            Is<long>("registertestcalltimelimit"), Is<bool>("forcedisable"), Is<List<ITestImpl>>("testimplementations"),
        }.OfType<string>().ToList();
        reason = invalid.Count == 0 ? "" : $"Problem on context parameters : [{NAME}]: Invalid:{string.Join(",Invalid:", invalid)},";
        return invalid.Count == 0;
    }

    private static T Get<T>(string key, T def) => Framework.Context.GetInstance().GetData(NAME, key) is T value ? value : def;

    /// <summary>The key when its value is of another kind.</summary>
    private static string? Is<T>(string key) => Framework.Context.GetInstance().GetData(NAME, key) is null or T ? null : key;
}
