/*
 * Passes picture requests on to the account's fbPicture, which looks in its cache before it asks
 * the client; a bare FBUser holds no account, so its form takes one from ServiceLocator.
 */
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Social;

/// <summary>Pictures, asked for where the account or a user is at hand.</summary>
public static class PictureExtensions
{
    public static void GetPicture(this IFacebook facebook, string userId, Action<byte[]> success, Action? failure = null) =>
        facebook.fbPicture.GetPicture(userId, success, failure);

    /// <summary>
    /// Without a user id the request still goes on, with an empty id.
    /// </summary>
    public static void GetMyPicture(this IFacebook facebook, Action<byte[]> success, Action? failure = null) =>
        facebook.GetPicture(facebook.GetUserId() ?? "", success, failure);

    public static void GetPicture(this FBUser user, Action<byte[]> success, Action? failure = null) =>
        ServiceLocator.GetService<IFacebook>().GetPicture(user.Id, success, failure);
}
