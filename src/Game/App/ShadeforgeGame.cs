using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Logger;
using Quorvel.Framework.Services;
using Quorvel.Shadeforge.Presentation;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>The whole game, on any host: a window, a picture of the running game or a bot.</summary>
public sealed class ShadeforgeGame : IGame
{
    private static bool isLogging;

    public string Title => "Shadeforge";

    public void Register()
    {
        ScreenGallery.Register();
        PresentationTemplates.Register();
        PresentationGallery.Register();
        ContextUITemplates.Register();
        ContextUIGallery.Register();
    }

    public void Start(GameHost host)
    {
        Forget();
        if (!isLogging)
        {
            LogOutput.Start(PlayerFolder.Current);
            isLogging = true;
        }

        MainCamera.Create(host.Stage);
        UiScene.Create(host.Stage);
        host.Stage.Add("Init").Add(new Init(host));
    }

    /// <summary>A game that ran before in this process must not reach into this one.</summary>
    private static void Forget()
    {
        ServiceLocator.Reset();
        EventDispatcher.Reset();
        TutorialEventDispatcher.Reset();
        ErrorReporting.Reset();
        QVApp.Reset();
        Context.Destroy();
        Contexts.sharedInstance = new Contexts();
        SceneObjectPool.Instance = new SceneObjectPool();
        GameServices.Forget();
    }
}
