using Quorvel.Framework.Services;

namespace Quorvel.Framework.Instruments;

/// <summary>Decides before each purchase whether the player may buy; the status is "enabled" or "blocked".</summary>
public interface IOFACIntegrationService : IService
{
    void CheckStatusForClient(Action<string> onSuccess, Action onError);
}
