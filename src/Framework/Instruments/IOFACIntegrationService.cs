using Quorvel.Framework.Services;

namespace Quorvel.Framework.Instruments;

/// <summary>Decides before each purchase whether the player may buy.</summary>
public interface IOFACIntegrationService : IService
{
    /// <summary>Judges any address: "enabled", "blocked" or "error".</summary>
    void CheckIP(string ip, Action<string> onSuccess, Action onError);

    /// <summary>Judges this device: "enabled" or "blocked".</summary>
    void CheckStatusForClient(Action<string> onSuccess, Action onError);
}
