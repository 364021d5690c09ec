/*
 * Passes score requests on to the account's fbScore, where the cache and the loading are; nothing
 * is kept here. Callbacks may run before the call returns, since a cached score is answered at
 * once.
 */
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Social;

/// <summary>Scores, asked for where the account or a user is at hand.</summary>
public static class ScoreExtensions
{
    public static void SetScore(this IFacebook facebook, long score, Action? success = null, Action? failure = null) =>
        facebook.fbScore.SetScore(score, success, failure);

    public static void GetScore(this IFacebook facebook, string userId, Action<long> success, Action? failure = null) =>
        facebook.fbScore.GetScore(userId, success, failure);

    public static void GetMyScore(this IFacebook facebook, Action<long> success, Action? failure = null) => facebook.fbScore.GetMyScore(success, failure);

    public static void GetScoredFriends(this IFacebook facebook, bool includeSelf, Action<List<ScoredFBUser>> success, Action? failure = null) =>
        facebook.fbScore.GetScoredFriends(includeSelf, success, failure);

    /// <summary>
    /// A user knows only his id, so the account is looked up on each call and the request then
    /// takes the same path as the GetScore above.
    /// </summary>
    public static void GetScore(this FBUser user, Action<long> success, Action? failure = null) =>
        ServiceLocator.GetService<IFacebook>().GetScore(user.Id, success, failure);
}
