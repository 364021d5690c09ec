namespace Quorvel.Framework.Social;

/// <summary>What the player has allowed, and more that he may be asked for.</summary>
public static class FacebookPermissions
{
    public static void GetPermissions(this IFacebookSdk sdk, Action<IReadOnlyList<string>> success, Action? failure = null) =>
        sdk.Graph("/me/permissions", null, answer =>
        {
            if (answer.Error == null && Graph.Read(answer.Text) is { } found)
            {
                success([.. Graph.Data(found).Select(entry => entry["permission"]?.ToString() ?? "")]);
            }
            else
            {
                failure?.Invoke();
            }
        });

    /// <param name="sdk">The client.</param>
    /// <param name="permissions">What the game wants to publish.</param>
    /// <param name="success">Runs when the player is logged in.</param>
    /// <param name="failure">Also when he closes the dialog.</param>
    public static void LoginWithPublishPermissions(this IFacebookSdk sdk, string[] permissions, Action success, Action failure) =>
        sdk.LogIn(permissions, answer => (answer.Error == null && sdk.IsLoggedIn ? success : failure)());
}
