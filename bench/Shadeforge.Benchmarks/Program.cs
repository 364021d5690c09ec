using System.Globalization;
using BenchmarkDotNet.Running;
using Quorvel.Benchmarks;
using Quorvel.Engine.Desktop;
using Quorvel.Engine.Storage;
using SkiaSharp;

// overview           frames, start and memory in one table
// frames             only the first part of it
// play FOLDER        a bot plays in a window until somebody closes it; its progress is kept in the folder
// --filter '*Save*'  the single benchmarks
SKGraphics.Init();
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
switch (args)
{
    case ["overview"]:
        Overview.Run();
        break;
    case ["frames"]:
        Overview.PrintFrames();
        break;
    case ["play", var folder]:
        PlayerFolder.Current = Path.GetFullPath(folder);
        var game = new PlayedGame();
        game.Register();
        DesktopHost.Run(game);
        break;
    default:
        BenchmarkSwitcher.FromAssembly(typeof(Overview).Assembly).Run(args);
        break;
}
