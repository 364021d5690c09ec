using Quorvel.Framework.Services;

namespace Quorvel.Framework.Social;

/// <summary>The player's Facebook account.</summary>
public interface IFacebook : IService
{
    void Initialize();
    bool IsLoggedIn { get; }

    /// <summary>The player logged in once and has not logged out since.</summary>
    bool IsBound { get; }
}
