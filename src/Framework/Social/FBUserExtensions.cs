using Quorvel.Framework.Services;

namespace Quorvel.Framework.Social;

/// <summary>What can be asked of a user at hand.</summary>
public static class FBUserExtensions
{
    private static IFacebook Facebook => ServiceLocator.GetService<IFacebook>();

    public static bool IsSelf(this FBUser user) => user.Id == Facebook.GetUserId();

    public static void GetScore(this FBUser user, Action<long> success, Action? failure = null) => Facebook.fbScore.GetScore(user.Id, success, failure);

    public static void GetMyPicture(this IFacebook facebook, Action<byte[]> success, Action? failure = null) =>
        facebook.fbPicture.GetPicture(facebook.GetUserId() ?? "", success, failure);

    public static void GetPicture(this FBUser user, Action<byte[]> success, Action? failure = null) => Facebook.fbPicture.GetPicture(user.Id, success, failure);
}
