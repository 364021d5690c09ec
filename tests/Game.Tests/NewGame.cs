using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Core;
using Quorvel.Tutorial;

namespace Quorvel.Game.Tests;

/// <summary>An empty world without game data, and a folder of its own for what the player keeps.</summary>
public class NewGame : IDisposable
{
    public NewGame()
    {
        PlayerFolder.Current = Folder.Path;
        Contexts.sharedInstance = new Contexts();
        Stage.Current = new Stage();
        EventDispatcher.Reset();
        TutorialEventDispatcher.Reset();
    }

    public TemporaryFolder Folder { get; } = new();

    public virtual void Dispose()
    {
        Stage.Current.Quit();
        Folder.Dispose();
        GC.SuppressFinalize(this);
    }
}
