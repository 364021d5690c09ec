using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;

namespace Quorvel.Game.Tests;

/// <summary>
/// An empty world and an empty player's folder in place of the shared ones. All tests of the game share them,
/// so those that derive from this class run one after the other.
/// </summary>
[Collection("The shared game")]
public class NewGame : IDisposable
{
    public NewGame()
    {
        PlayerFolder.Current = Folder.Path;
        Contexts.sharedInstance = new Contexts();
        Stage.Current = new Stage();
    }

    public TemporaryFolder Folder { get; } = new();

    public virtual void Dispose()
    {
        Stage.Current.Quit();
        Folder.Dispose();
        GC.SuppressFinalize(this);
    }
}
