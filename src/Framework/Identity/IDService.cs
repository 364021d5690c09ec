/*
 * Keeps a stored map from id type to id: one device id made here, and accounts of other platforms
 * that can each be bound once. Start loads the map, makes and saves a device id if there is none,
 * and only then lets the Assign calls through. Getters read the map in memory, and each change is
 * written back whole through Save. The user id, advertising id and system device id are not in the
 * map but are asked of the user service on each call.
 */
using Quorvel.Framework.Core;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Identity;

public static class IDServiceConsts
{
    /// <summary>
    /// The whole map lies under this one key as JSON. Under another key the stored ids would not be
    /// found, and a new device id would be made.
    /// </summary>
    public const string PERSISTENCY__ID_MAP = "razu/id/idmap";

    /// <summary>
    /// These texts are the keys inside the stored map, so changing one loses sight of the id saved
    /// under it.
    /// </summary>
    public static class ID_TYPES
    {
        public const string QV_DEVICE_ID = "qvdevice_id";
        public const string APPLE_GAME_CENTER_ID = "apple_gamecenter_id";
        public const string GOOGLE_PLAY_ID = "google_play_id";
        public const string FACEBOOK_ID = "facebook_id";
        public const string AMAZON_ID = "amazon_id";
    }

    public static class Context
    {
        public const string NAME = "ctx/idservice";
        public const string KEY__QV_DEVICE_ID = "qvdeviceid";
    }
}

public sealed class IDService : AbstractService, IIDService
{
    [ServiceDependency(typeof(IPersistencyService))]
    private readonly IPersistencyService persistencyService = null!;

    [ServiceDependency(typeof(IUserService))]
    private readonly IUserService userService = null!;

    /// <summary>
    /// An absent key and an empty value mean the same here: no id is bound.
    /// </summary>
    private OrderedDictionary<string, string> idMap = [];
    private bool initialized;

    public string GetKestrineUserID() => userService.GetUserID();
    public string GetNativeDeviceID() => userService.GetDeviceID();
    public string GetIDFA() => userService.GetIDFA();
    public string GetQVDeviceID() => GetKnownID(IDServiceConsts.ID_TYPES.QV_DEVICE_ID);
    public string GetGameCenterID() => GetKnownID(IDServiceConsts.ID_TYPES.APPLE_GAME_CENTER_ID);
    public string GetGooglePlayID() => GetKnownID(IDServiceConsts.ID_TYPES.GOOGLE_PLAY_ID);
    public string GetFacebookID() => GetKnownID(IDServiceConsts.ID_TYPES.FACEBOOK_ID);
    public string GetAmazonID() => GetKnownID(IDServiceConsts.ID_TYPES.AMAZON_ID);
    public bool AssignGameCenterID(string id) => assignID(IDServiceConsts.ID_TYPES.APPLE_GAME_CENTER_ID, id);
    public bool AssignGooglePlayID(string id) => assignID(IDServiceConsts.ID_TYPES.GOOGLE_PLAY_ID, id);
    public bool AssignFacebookID(string id) => assignID(IDServiceConsts.ID_TYPES.FACEBOOK_ID, id);
    public bool AssignAmazonID(string id) => assignID(IDServiceConsts.ID_TYPES.AMAZON_ID, id);

    public void Wake()
    {
    }

    public void Start()
    {
        var stored = persistencyService.GetString(IDServiceConsts.PERSISTENCY__ID_MAP);
        if (!string.IsNullOrEmpty(stored))
        {
            // An unreadable map is replaced: the ids in it can be bound again.
            idMap = JSONHelpers.Deserialize<OrderedDictionary<string, string>>(stored) ?? [];
        }

        if (GetQVDeviceID().Length > 0)
        {
            logger.Info("QVDeviceID value found, reading value...");
        }
        else
        {
            logger.Info("QVDeviceID value not found, generating new one...");
            var device = GenerateDeviceID();
            logger.Info($"Generated QVDeviceID is \"{device}\"");
            // Saved at once, because the next start could not work out the same id again.
            idMap[IDServiceConsts.ID_TYPES.QV_DEVICE_ID] = device;
            Save();
        }

        // Comes after the branch above, so that the context gets the device id whether it was read
        // or just made.
        ContextBuilder.Create().BeginContext(IDServiceConsts.Context.NAME)
            .PutData(IDServiceConsts.Context.KEY__QV_DEVICE_ID, GetQVDeviceID(), true);
        LogSummary();
        initialized = true;
    }

    public void RegisterIDProvider(IIDProvider provider)
    {
    }

    public string? GetID(string key) => null;

    public void Destroy()
    {
    }

    private string GetKnownID(string key) => idMap.TryGetValue(key, out var id) && !string.IsNullOrEmpty(id) ? id : "";

    private bool assignID(string key, string id)
    {
        // Before Start has read the map, a new id could hide one that is already stored, so early
        // calls are refused.
        if (!initialized)
        {
            return false;
        }

        // A bound id stays for good: a second call answers false even when it brings the same id.
        if (GetKnownID(key).Length > 0)
        {
            logger.Info(key + " already assigned, cannot override...");
            return false;
        }

        // An id of ten characters is logged as its first four, since min(4, 10 / 2) is 4; one of
        // six characters as its first three.
        logger.Info($"{key} assigned to {Shown(id)}successfully...");
        idMap[key] = id;
        Save();
        return true;
    }

    private void LogSummary()
    {
        string[] accounts =
        [
            IDServiceConsts.ID_TYPES.APPLE_GAME_CENTER_ID,
            IDServiceConsts.ID_TYPES.GOOGLE_PLAY_ID,
            IDServiceConsts.ID_TYPES.AMAZON_ID,
            IDServiceConsts.ID_TYPES.FACEBOOK_ID,
        ];
        logger.Info(string.Join('\n',
        [
            "-- ID Service information " + new string('-', 65),
            Line(IDServiceConsts.ID_TYPES.QV_DEVICE_ID),
            "-- Kestrine User ID: " + userService.GetUserID(),
            "-- IDFA: " + userService.GetIDFA(),
            "-- OS Device ID: " + userService.GetDeviceID(),
            .. accounts.Select(Line),
            new string('-', 137),
        ]));

        string Line(string type) => $"-- {type}: {(GetKnownID(type) is { Length: > 0 } id ? Shown(id) : "NOT_FOUND!")}";
    }

    /// <summary>Enough to recognise an id, too little to use it. Accounts of other platforms may look like any number.</summary>
    private static string Shown(string id) => id[..Math.Min(4, id.Length / 2)] + "…";

    private void Save() => persistencyService.SetString(IDServiceConsts.PERSISTENCY__ID_MAP, QVJson.Serialize(idMap), flush: true);

    /// <summary>
    /// Hashes the device id, user id, advertising id, time and a fresh Guid, so two calls give
    /// different ids even on one device in the same moment. Where the system has no device id,
    /// another Guid takes its place.
    /// </summary>
    private string GenerateDeviceID()
    {
        var device = userService.GetDeviceID() is { Length: > 0 } id ? id : Guid.NewGuid().ToString();
        return MD5Tool.CalculateMD5Hash(
            $"{device}-{userService.GetUserID()}-{userService.GetIDFA()}-{TimeUtils.GetEpochTimestamp()}-{Guid.NewGuid()}");
    }
}
