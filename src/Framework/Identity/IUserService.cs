using Quorvel.Framework.Services;

namespace Quorvel.Framework.Identity;

/// <summary>The one id under which this installation is known to the maker's back ends.</summary>
public interface IUserService : IService
{
    string GetUserID();

    /// <summary>The advertising id; empty where there is none.</summary>
    string GetIDFA();

    /// <summary>No user id was stored when the game started.</summary>
    bool IsFirstInstall();

    /// <summary>The system's id of this device; empty where there is none.</summary>
    string GetDeviceID();
}
