using Quorvel.Engine.Audio;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine;

/// <summary>A game that a host can run, in a window or without one.</summary>
public interface IGame
{
    /// <summary>Shown as the window's title.</summary>
    string Title { get; }

    /// <summary>Adds templates and the like. Called once, before anything else.</summary>
    void Register();

    /// <summary>Builds the game on the host's stage, which is empty. What throws here ends the program with its message.</summary>
    void Start(GameHost host);
}

/// <summary>
/// What a game runs on, besides <see cref="Storage.PlayerFolder"/>. A window, a picture of the running game and a bot
/// each give their own.
/// </summary>
public sealed class GameHost
{
    public required Stage Stage { get; init; }

    public required ISoundPlayer Sound { get; init; }

    /// <summary>Nobody watches: there is no window and no sound.</summary>
    public bool IsHeadless { get; init; }
}
