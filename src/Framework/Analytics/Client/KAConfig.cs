using System.Runtime.InteropServices;
using Quorvel.Engine;
using Quorvel.Framework.Core.App;

namespace Quorvel.Framework.Analytics.Client;

public enum Mode
{
    DEBUG = 0,
    PROD = 1,
}

public enum Environment
{
    Sandbox = 0,
    Production = 1,
}

public enum BufferType
{
    SYNC = 0,
    ASYNC = 1,
    ASYNC_THREAD_OPTIMIZED = 2,
}

/// <summary>What the analytics client says about this installation, and where it sends to.</summary>
public sealed class KAConfig
{
    public const string SDK_VERSION = "2.0.1";

    public Mode Mode;
    public string UserUniqueId = "";
    public string IDFA = "";
    public string ApplicationId = "";
    public string ApplicationVersion = "";
    public string Device = Machine.Model is { Length: > 0 } model ? model : Engine.Device.Current.Graphics.Name;
    public string OS = RuntimeInformation.OSDescription;
    public string Timezone = TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.Now).ToString("c");
    public Environment Env = Environment.Production;

    /// <summary>"1" after a delivered event, "0" after a failed one.</summary>
    public string isSDKOnline = "1";
    public BufferType bufferType;

    /// <summary>Values added to every event, asked for anew each time.</summary>
    public Dictionary<string, Func<string>> PayloadAdditions = [];

    /// <summary>The folder of the client's files.</summary>
    public string Folder = "";

    /// <summary>Key and vector of the client's files, in hexadecimal digits: 32 of each.</summary>
    public string FileKey = "";

    public string? Address => ServiceSettings.Get(Env == Environment.Production ? "analytics.address" : "analytics.sandboxAddress");

    public string AttributionAddress => Address?.TrimEnd('/') + "/id-mapping";

    public KAConfig SetApplicationId(string value) => With(() => ApplicationId = value);
    public KAConfig SetMode(Mode value) => With(() => Mode = value);
    public KAConfig SetUserId(string value) => With(() => UserUniqueId = value);
    public KAConfig SetIDFA(string value) => With(() => IDFA = value);
    public KAConfig SetApplicationVersion(string value) => With(() => ApplicationVersion = value);
    public KAConfig SetEnvironment(Environment value) => With(() => Env = value);
    public KAConfig SetEnvironmentAutomatically() => SetEnvironment(Environment.Production);
    public KAConfig SetBuffertype(BufferType value) => With(() => bufferType = value);
    public KAConfig AddToPayload(string key, Func<string> value) => With(() => PayloadAdditions.Add(key, value));

    private KAConfig With(Action change)
    {
        change();
        return this;
    }
}
