using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests;

/// <summary>An empty world without game data, and a folder of its own for what the player keeps.</summary>
public class NewGame : IDisposable
{
    public NewGame()
    {
        PlayerFolder.Current = Folder.Path;
        Stage.Current = new Stage();
        LastGame.Forget();
    }

    public TemporaryFolder Folder { get; } = new();

    public virtual void Dispose()
    {
        Stage.Current.Quit();
        Folder.Dispose();
        GC.SuppressFinalize(this);
    }
}
