using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>The whole game, on any host: a window, a picture of the running game or a bot.</summary>
public sealed class ShadeforgeGame : IGame
{
    public string Title => "Shadeforge";

    /// <summary>The console and all that comes with it. Players must not have it.</summary>
    public bool HasDeveloperTools { get; init; }

    public void Register()
    {
        DataService.ReadAhead();
        PresentationTemplates.Register();
        ContextUITemplates.Register();
    }

    public void Start(GameHost host)
    {
        LastGame.Forget();
        LogOutput.Start(PlayerFolder.Current);
        if (!host.IsHeadless)
        {
            PrepareBackdrops(host.Stage.Display);
        }

        MainCamera.Create(host.Stage);
        UiScene.Create(host.Stage);
        host.Stage.Add("Init").Add(new Init(host));
        if (HasDeveloperTools)
        {
            DeveloperTools.Start();
        }
    }

    /// <summary>The first picture needs both, and they take longer than all else in it.</summary>
    private static void PrepareBackdrops(Display display)
    {
        foreach (var name in (string[])["Parts@splash_back", "Camp@backdrop"])
        {
            var picture = Pictures.Get(name);
            picture.Prepare(display.Height / picture.Area.Height);
        }
    }
}
