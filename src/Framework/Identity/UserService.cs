/*
 * Holds the one user id of this installation, a hash of a random Guid. Start reads it from the
 * store, makes one if it is missing or a known duplicate, writes the result back and puts it into
 * the core context. GetUserID answers from memory and makes an id itself if none is there yet.
 * Without a store such an id lasts only as long as this object.
 */
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Identity;

public static class UserServiceConsts
{
    public const string PERSISTENCY__USER_ID_KEY = "userService_UserId";

    /// <summary>Ids that were handed to more than one install and are replaced when met.</summary>
    public static readonly IReadOnlySet<string> KNOWN_DUPLICATE_USER_ID_MAP = new HashSet<string> { "00112233445566778899aabbccddeeff" };
}

public sealed class UserService : AbstractService, IUserService
{
    [ServiceDependency(typeof(IPersistencyService))]
    private readonly IPersistencyService? dataStoreProvider = null;

    private string? userID;
    private bool firstInstallFlag;

    public string GetUserID()
    {
        // Reached when asked before Start, or without a store. An id made this way is not saved
        // here; Start keeps it on a first install, but a stored id replaces it.
        if (string.IsNullOrEmpty(userID))
        {
            userID = GenerateUserID();
        }

        return userID;
    }

    // Desktop systems offer neither id.
    public string GetIDFA() => "";

    public string GetDeviceID() => "";

    public bool IsFirstInstall() => firstInstallFlag;

    public void Wake()
    {
    }

    public void Start()
    {
        if (dataStoreProvider is not null)
        {
            Identify(dataStoreProvider);
        }

        ContextBuilder.Create().BeginContext(CoreAppConsts.Context.NAME).PutData(CoreAppConsts.Context.KEY__USER_ID, userID, true);
    }

    public void Destroy()
    {
    }

    private void Identify(IPersistencyService store)
    {
        // Taken before the write at the end, which creates the key. A key with an empty value does
        // not count as a first install, yet still gets a new id.
        firstInstallFlag = !store.HasKey(UserServiceConsts.PERSISTENCY__USER_ID_KEY);
        if (!firstInstallFlag)
        {
            userID = store.GetString(UserServiceConsts.PERSISTENCY__USER_ID_KEY);
            logger.Info("User found in data storage. Reading userId from database: " + userID);
        }

        if (string.IsNullOrEmpty(userID))
        {
            userID = GenerateUserID();
            logger.Info("User cannot be found in data storage (firstInstall:true). Generating userId: " + userID);
        }
        else if (UserServiceConsts.KNOWN_DUPLICATE_USER_ID_MAP.Contains(userID))
        {
            // The old id is kept only for the log line, which ties the two together.
            var oldUserID = userID;
            userID = GenerateUserID();
            logger.Info($"User id is in known duplicate user id's map, so regenerating [oldUserId:{oldUserID}, newUserId:{userID}]");
        }

        // Written on each path, also when the id was only read, so after this the key exists and
        // the next start is no first install.
        store.SetString(UserServiceConsts.PERSISTENCY__USER_ID_KEY, userID, flush: true);
    }

    /// <summary>
    /// Only a random Guid goes into the hash, no device id, so a lost user id cannot be worked out
    /// again.
    /// </summary>
    private string GenerateUserID()
    {
        logger.Info("Device id is blacklisted not using for user id generation [deviceID:]");
        var id = MD5Tool.CalculateMD5Hash(Guid.NewGuid().ToString());
        logger.Info($"Generated Id for user: {id}[skipDeviceID:True]");
        return id;
    }
}
