using System.Runtime.InteropServices;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

public static partial class AnalyticsUtils
{
    /// <param name="type">The action of the button.</param>
    /// <param name="screen">The class of the screen that holds it.</param>
    public static void SendUIEvent(string? type, string screen) => Send(Constants.Analytics.UI, new() { ["type"] = type ?? "", ["screen"] = screen });

    /// <param name="groupId">The group that teaches the step.</param>
    /// <param name="stepId">The step.</param>
    /// <param name="timeSpent">Seconds the player looked at it.</param>
    public static void SendTutorialFunnelEvent(string groupId, string stepId, float timeSpent) => Send(Constants.Analytics.TUTORIAL_FUNNEL, new()
    {
        ["tutorial_group_id"] = groupId,
        ["step_id"] = stepId,
        ["time_spent"] = Text(timeSpent),
    });

    /// <param name="step">The part of the start that is done.</param>
    /// <param name="time">Seconds of game time since the start.</param>
    public static void SendLoadEvent(string step, float time) =>
        Send(Constants.Analytics.LOAD, new() { ["step"] = step, ["timeDelta"] = Text((int)(time * 1000f)) });

    /// <summary>Says where the saved game lies, without the name of the person whose folder it is.</summary>
    public static void SendStoragePathEvent()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        var path = PlayerFolder.Current;
        Send(Constants.Analytics.STORAGE_PATH, new() { ["p"] = home.Length > 0 ? path.Replace(home, "~") : path });
    }

    public static void SendDeviceInfoEvent()
    {
        var graphics = Device.Current.Graphics;
        Send(Constants.Analytics.DEVICE_INFO, new()
        {
            ["graphicsDeviceName"] = graphics.Name,
            ["graphicsDeviceType"] = graphics.Type,
            ["graphicsDeviceVendor"] = graphics.Vendor,
            ["graphicsDeviceVersion"] = graphics.Version,
            // No system tells it to everybody.
            ["graphicsMemorySize"] = "",
            ["graphicsMultiThreaded"] = graphics.IsMultiThreaded.ToString(),
            ["graphicsShaderLevel"] = Text(graphics.ShaderLevel),
            ["processorCount"] = Text(Environment.ProcessorCount),
            ["processorType"] = Machine.Processor is { Length: > 0 } processor ? processor : RuntimeInformation.ProcessArchitecture.ToString(),
            ["systemMemorySize"] = Text(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024 * 1024)),
            ["screen_dpi"] = Text(Stage.Current.Display.DotsPerInch),
            ["screen_res"] = $"{Stage.Current.Display.Width} x {Stage.Current.Display.Height}",
        });
    }
}
