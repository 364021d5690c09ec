using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>One rule that data, maps, pictures and sounds must keep.</summary>
internal interface ICheck
{
    void Run(Content content);
}

/// <summary>Looks for mistakes in everything that authors write, so that they show before the game is played.</summary>
public static class ContentCheck
{
    private static readonly ICheck[] checks =
    [
        new KnownNamesCheck(), new RequiredIdsCheck(), new ReferenceCheck(), new TextCheck(), new TemplateCheck(), new PictureCheck(), new LookCheck(), new SoundCheck(),
        new ChainCheck(), new GrowthCheck(), new BoardBodyCheck(), new MinionCheck(), new OrbCheck(), new GeneratorCheck(), new HarvestCheck(),
        new RandomActionCheck(), new RewardCheck(), new LevelRewardCheck(), new DiscoveryCheck(), new CurrencyBagCheck(), new DropItemCheck(),
        new ObtainableCheck(), new ShopCheck(), new ResaleCheck(), new TableCheck(), new EnergyCheck(), new DroneUpgradeCheck(), new QuestCheck(), new FeatureLockCheck(),
        new LevelCheck(), new LevelMapCheck(), new CampMapCheck(), new TutorialCheck(),
    ];

    /// <summary>Writes one line for each problem and gives their number.</summary>
    /// <param name="assetsFolder">The folder that holds "data" and "sounds"; pictures are looked for where the program takes them from.</param>
    /// <param name="output">Takes the lines.</param>
    public static int Run(string assetsFolder, TextWriter output)
    {
        var content = new Content(new TextAssets(assetsFolder), assetsFolder);
        foreach (var check in content.IsWhole ? checks : [])
        {
            check.Run(content);
        }

        foreach (var problem in content.Problems)
        {
            output.WriteLine(problem);
        }

        output.WriteLine(content.Problems.Count == 0 ? "No problems found." : $"{content.Problems.Count} problems found.");
        return content.Problems.Count;
    }
}
