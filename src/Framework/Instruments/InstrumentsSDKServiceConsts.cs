/*
 * Holds the name and version texts of the address service module.
 */
namespace Quorvel.Framework.Instruments;

public static class InstrumentsSDKServiceConsts
{
    public const string SERVICE_MODULE_NAME = "INSTRUMENTS-API";
    public const string SDK_VERSION = "0.5.1";
}
