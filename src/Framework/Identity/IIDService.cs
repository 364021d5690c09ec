using Quorvel.Framework.Services;

namespace Quorvel.Framework.Identity;

/// <summary>The ids that belong to this installation: one made by the framework, and accounts of other platforms once they are bound.</summary>
public interface IIDService : IService
{
    string GetKestrineUserID();
    string GetQVDeviceID();

    /// <summary>Each Assign call answers false, and changes nothing, when such an id is bound already.</summary>
    bool AssignGameCenterID(string id);

    /// <summary>The getters of the platform ids answer an empty text until one is bound.</summary>
    string GetGameCenterID();
    bool AssignGooglePlayID(string id);
    string GetGooglePlayID();
    bool AssignFacebookID(string id);
    string GetFacebookID();
    bool AssignAmazonID(string id);
    string GetAmazonID();
    string GetNativeDeviceID();
    string GetIDFA();

    /// <summary>For ids that other modules know, such as a partner's account. No service takes any yet.</summary>
    void RegisterIDProvider(IIDProvider provider);

    /// <summary>The id of a registered provider; null as long as none are taken.</summary>
    string? GetID(string key);
}

/// <summary>A source of one more id.</summary>
public interface IIDProvider
{
    string GetIDKey();
    string GetID();
}
