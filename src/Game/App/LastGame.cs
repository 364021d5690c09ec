using Quorvel.Engine.Scene;
using Quorvel.Framework;
using Quorvel.Framework.Analytics.Client;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Http;
using Quorvel.Framework.Services;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>A game that ran before in this process must not reach into the next one. What is static and changes, ends here.</summary>
public static class LastGame
{
    public static void Forget()
    {
        ForgetServices();
        Contexts.sharedInstance = new Contexts();
        FloatingImageManager.Instance = new FloatingImageManager();
        FloatingTextManager.Instance = new FloatingTextManager();
        GameServices.Instance = new GameServices();
        Terminal.Instance = new Terminal();
        Snapshot.Instance = new Snapshot();
        MossSystem.MossState = false;
        LevelGameStateSystem.ForgetSkins();
        LevelPanel.Pieces.Clear();
    }

    /// <summary>The world and the game's own services stay.</summary>
    public static void ForgetServices()
    {
        ServiceLocator.Reset();
        EventDispatcher.Reset();
        TutorialEventDispatcher.Reset();
        ErrorReporting.Reset();
        QVApp.Reset();
        KA.Reset();
        WebAccess.Open();
        Context.Destroy();
        SceneObjectPool.Instance = new SceneObjectPool();
    }
}
