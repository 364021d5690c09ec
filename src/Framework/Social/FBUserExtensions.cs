/*
 * Offers short calls for scores and pictures, which it passes on to the fbScore and fbPicture
 * objects of the Facebook service. The extensions of IFacebook use the instance they are called
 * on, while those of FBUser have none and fetch it from the ServiceLocator.
 */
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Social;

/// <summary>Scores and pictures, asked for where the account or a user is at hand.</summary>
public static class FBUserExtensions
{
    /// <summary>
    /// Looked up at each use and not kept, so it follows a Reset of the registry. It throws when no
    /// IFacebook service has started.
    /// </summary>
    private static IFacebook Facebook => ServiceLocator.GetService<IFacebook>();

    /// <summary>
    /// The adapter gives a null id without a token, and that matches no user who has an id.
    /// </summary>
    public static bool IsSelf(this FBUser user) => user.Id == Facebook.GetUserId();

    public static void GetScore(this FBUser user, Action<long> success, Action? failure = null) => Facebook.fbScore.GetScore(user.Id, success, failure);

    public static void GetScore(this IFacebook facebook, string userId, Action<long> success, Action? failure = null) =>
        facebook.fbScore.GetScore(userId, success, failure);

    public static void GetMyScore(this IFacebook facebook, Action<long> success, Action? failure = null) => facebook.fbScore.GetMyScore(success, failure);

    public static void SetScore(this IFacebook facebook, long score, Action? success = null, Action? failure = null) =>
        facebook.fbScore.SetScore(score, success, failure);

    public static void GetScoredFriends(this IFacebook facebook, bool includeSelf, Action<List<ScoredFBUser>> success, Action? failure = null) =>
        facebook.fbScore.GetScoredFriends(includeSelf, success, failure);

    public static void GetPicture(this IFacebook facebook, string userId, Action<byte[]> success, Action? failure = null) =>
        facebook.fbPicture.GetPicture(userId, success, failure);

    /// <summary>
    /// Without a user id the request still goes out, with an empty id in place of null.
    /// </summary>
    public static void GetMyPicture(this IFacebook facebook, Action<byte[]> success, Action? failure = null) =>
        facebook.fbPicture.GetPicture(facebook.GetUserId() ?? "", success, failure);

    public static void GetPicture(this FBUser user, Action<byte[]> success, Action? failure = null) => Facebook.fbPicture.GetPicture(user.Id, success, failure);
}
