namespace Quorvel.Framework.Core;

/// <summary>What layouts may want to know about the device.</summary>
public static class QVDeviceInfo
{
    /// <summary>Whether a notch cuts into the screen; no desktop has one.</summary>
    public static bool IsPhoneX() => false;
}
