using System.Diagnostics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;
using Quorvel.UI;

namespace Quorvel.Benchmarks;

/// <summary>The game as a program shows it, with a bot at play that tells every half minute how much memory is in use.</summary>
internal sealed class PlayedGame : IGame
{
    private readonly ShadeforgeGame game = new();

    public string Title => game.Title;

    public void Register() => game.Register();

    public void Start(GameHost host)
    {
        game.Start(host);
        host.Stage.Add("Bot").Add(new Bot());
    }

    private sealed class Bot : SceneComponent, ILateStepped
    {
        private const double SecondsBetweenReports = 30;

        private readonly Stopwatch watch = Stopwatch.StartNew();
        private CampPlayer? player;
        private double nextReport;
        private int frames;

        public void LateStep()
        {
            if (Contexts.sharedInstance.game.hasCamera)
            {
                player ??= new CampPlayer(Stage, seed: Environment.ProcessId, playsLevels: true)
                {
                    Decided = what => Console.WriteLine($"{watch.Elapsed:mm\\:ss}    {what}"),
                };

                // A page that holds up the game does not hold up whoever reads it.
                player.Play(Stage.Clock.RealDeltaTime);
            }
            else
            {
                // The first start asks for the terms before anything else.
                Stage.Root.GetInChildren<GenericButton>(includeInactive: false)?.Button.Click();
            }

            frames++;
            if (watch.Elapsed.TotalSeconds < nextReport)
            {
                return;
            }

            nextReport += SecondsBetweenReports;
            var collected = GC.GetTotalMemory(forceFullCollection: true);
            Console.WriteLine(
                $"{watch.Elapsed:mm\\:ss}  program {Environment.WorkingSet >> 20} MB, heap {collected / 1048576.0:0.0} MB, {frames} steps");
        }
    }
}
