namespace Quorvel.Framework.Social;

/// <summary>Who is logged in, and what he allowed.</summary>
public sealed record FacebookToken(string Text, string UserId, string[] Permissions);

/// <param name="Text">JSON; empty where there is nothing to say.</param>
/// <param name="Error">Null when all went well.</param>
/// <param name="IsCancelled">The player closed the dialog.</param>
public sealed record FacebookAnswer(string Text = "", string? Error = null, bool IsCancelled = false);

/// <summary>What the game asks of a Facebook client. All answers come on the main thread.</summary>
public interface IFacebookSdk
{
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }
    string AppId { get; }
    FacebookToken? Token { get; }

    void Init(Action onComplete);
    void LogIn(string[] permissions, Action<FacebookAnswer> onAnswer);
    void LogOut();

    /// <param name="path">Below the graph's address.</param>
    /// <param name="form">Posts these fields; null asks.</param>
    /// <param name="onAnswer">Gets the JSON.</param>
    void Graph(string path, IReadOnlyDictionary<string, string>? form, Action<FacebookAnswer> onAnswer);

    /// <param name="request">The payload is a JSON text already.</param>
    /// <param name="onAnswer">Gets {"to": [ids]}.</param>
    void AppRequest(AppRequest request, Action<FacebookAnswer> onAnswer);

    /// <summary>The bytes of a user's picture; null when it could not be loaded.</summary>
    void Picture(string userId, int size, Action<byte[]?> onAnswer);
}

/// <summary>A client that nobody is logged in to: there is none for the desktop.</summary>
public sealed class AbsentFacebookSdk : IFacebookSdk
{
    private static readonly FacebookAnswer refusal = new(Error: "There is no Facebook client on this system.");

    public bool IsInitialized { get; private set; }
    public bool IsLoggedIn => false;
    public string AppId => "";
    public FacebookToken? Token => null;

    public void Init(Action onComplete)
    {
        IsInitialized = true;
        onComplete();
    }

    public void LogIn(string[] permissions, Action<FacebookAnswer> onAnswer) => onAnswer(refusal);

    public void LogOut()
    {
    }

    public void Graph(string path, IReadOnlyDictionary<string, string>? form, Action<FacebookAnswer> onAnswer) => onAnswer(refusal);

    public void AppRequest(AppRequest request, Action<FacebookAnswer> onAnswer) => onAnswer(refusal);

    public void Picture(string userId, int size, Action<byte[]?> onAnswer) => onAnswer(null);
}
