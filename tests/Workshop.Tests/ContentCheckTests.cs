/*
 * Breaks the shipped content in one place at a time and expects the content check to name that
 * mistake. A fixture copies the content once into a temporary folder, and the tests of the class
 * share that copy, so a test that changes it must put it back before the next one starts. A test
 * finds its file through PathOf, writes the mistake, lets Check run over the folder and compares
 * the printed text. Two tests check the shipped content itself, one of them with a broken drawing
 * put among the pictures for a moment.
 */
using System.Text.RegularExpressions;
using Quorvel.Engine.Drawing;
using Quorvel.Shadeforge;

namespace Quorvel.Workshop.Tests;

/// <summary>The shipped content is right, and each typical mistake in it is found and named.</summary>
public sealed class ContentCheckTests(ContentCheckTests.Copy copy) : IClassFixture<ContentCheckTests.Copy>
{
    /// <summary>
    /// The whole output must be this sentence, so a single further line fails the test. The cases
    /// below lean on this: in clean content, a message can only come from the mistake just made.
    /// </summary>
    [Fact]
    public void TheGameHasNoProblems() => Assert.Equal("No problems found.", Check(Copy.Shipped));

    /// <summary>
    /// The pattern is a regular expression, so a dot stands for any character but a line break, and
    /// (?s) lifts that limit where a match must run over several lines. A replacement may use
    /// groups: "${1}2" puts back what came before the number and then writes 2, while "$12" would
    /// not mean group 1 followed by a 2. Some messages stop after the place, as in "tree_1:
    /// Prefab.name: ", and leave the rest of the wording open.
    /// </summary>
    [Theory]
    // The file, a text in it (a pattern), what an author makes of it, and what the check must say.
    [InlineData("CampObjects", "\"ObjectConfig\"", "\"ObjectConfg\"", "CampObjects: tree_1: There is no component 'ObjectConfg'.")]
    [InlineData("CampObjects", "\"sellCost\"", "\"selCost\"", "tree_1: ObjectConfig: There is no field 'selCost'.")]
    [InlineData("CampObjects", "\"level\": 1", "\"level\": 1.0", "CampObjects: tree_1: ObjectConfig: ")]
    [InlineData("CampObjects", "\"tree_2\": {", "\"tree_2\": ", "CampObjects: ")]
    [InlineData("CampObjects", "\"next\": \"tree_2\"", "\"next\": \"tree_9\"", "tree_1: MergeConfig.next: 'tree_9' does not exist.")]
    [InlineData("CampObjects", "\"next\": \"tree_3\"", "\"next\": \"tree_1\"", "Merging goes round in a circle")]
    [InlineData("CampObjects", "\"point\": 14}", "\"point\": 12}", "The power of 'tree_3' is 12; it must be more than 12")]
    [InlineData("CampObjects", "\"GridObject\": ..size.: ..x.: 1, .y.: 1..,", "", "tree_1: GridObject is missing.")]
    [InlineData("CampObjects", "Camp@tree_1", "Camp@tree_0", "tree_1: Info.image: There is no picture 'Camp@tree_0'.")]
    [InlineData("CampObjects", "Prefabs/Objects/tree_1", "Prefabs/Objects/tree", "tree_1: Prefab.name: ")]
    [InlineData("CampObjects", "\"lantern_2\": .", "\"lamp_2\": {", "Looks: lantern_2: There is no such thing in the game data")]
    [InlineData("CampObjects", "(?s)(\"bench\": .*?\"x\": )1", "${1}2", "bench: GridObject.size: It is 2 x 1, but 'Camp@bench' is drawn for 1 x 1 cells.")]
    [InlineData("CampObjects", "(?s)(\"minion_egg\": .*?\"sellCost\": )10", "${1}90", "minion_egg: ObjectConfig.buyCost: The player gets 90 back for it")]
    [InlineData("Actions", "\"fruit_1\": 1, \"tree_1\": 1}}, \"destroy\": true", "\"fruit_1\": 1}}", "The last step 'pick_bush_last' needs")]
    [InlineData("Actions", "\"open_chest_6\": 1}", "\"open_chest_iron\": 1}", "'open_chest_iron' is random too")]
    [InlineData("Actions", "\"SpawnObjects\"", "\"SpawnObject\"", "'SpawnObject' is not a valid action type!")]
    [InlineData("Quests", "\"reward_first_1\"", "\"find_gem\"", "first_1: QuestConfig.rewardAction: 'find_gem' would fail here")]
    [InlineData("Quests", "\"Lamp trees\"", "\"Lamptrees\"", "data.chainIds: 'Lamptrees' does not exist.")]
    [InlineData("Quests", "lunch box. Double tap.", "lunch box. Double tap, and mind the lid.", "first_1: Info.description: The row of a quest holds two lines")]
    [InlineData("General", "\"levelEnergyCost\"", "\"levelEnergycost\"", "Nothing is called 'levelEnergycost'.")]
    [InlineData("General", "\"Tutorial\"", "\"Never\"", "tutorial_lock_quests_type: It must be \"Tutorial\".")]
    [InlineData("Fog", ", [0-9]+.(?=\\s+}})", ", 1]", "fog_area_config: FogAreaConfig.requiredPower: ")]
    [InlineData("Levels", "\"zoneIndex\": 0", "\"zoneIndex\": 1", "There must be one zone with the zoneIndex 0.")]
    [InlineData("DroneUpgrades", "\"maxValue\": 11", "\"maxValue\": 9.5", "drone_health: DroneUpgradeConfig.maxValue: A level changes it by 0.5, and nobody notices less than 1.")]
    [InlineData("DroneUpgrades", "\"baseValue\": 8, \"maxValue\": 11", "\"baseValue\": 8.5, \"maxValue\": 11.5", "drone_health: DroneUpgradeConfig.baseValue: Each level must stop")]
    [InlineData("Currencies", ", \"bagId\": \"gold_bag\"", "", "gold: CurrencyConfig.bagId: A currency with a limit needs a bag.")]
    [InlineData("DropItems", "\"campObjects\"", "\"levelItems\": {\"health\": 1}, \"campObjects\"", "either campObjects or levelItems")]
    [InlineData("Enemies", "\"standard_enemy\"", "\"dozing_enemy\": {\"EnemyConfig\": {\"prefab\": \"guard_standard\"}}, \"standard_enemy\"", "dozing_enemy: No level brings one")]
    [InlineData("Enemies", "\"guard_medic\"", "\"guard_cook\"", "healer_enemy: EnemyConfig.prefab: There is no picture 'Level@guard_cook_fallen'.")]
    [InlineData("../Tilesets/Object.tsx", "\"tree_1\"", "\"minion_1\"", "'minion_1' has no GridObject, so it cannot stand on a cell.")]
    [InlineData("../Tilesets/Object.tsx", "\"tree_1\"", "\"press\"", "Camp map: (14, 3): 'press' covers 'bush' at (15, 3).")]
    [InlineData("../Tilesets/Object.tsx", "\"tree_1\"", "\"vault_1\"", "Camp map: (16, 5): 'vault_1' would be announced at the very start.")]
    [InlineData("../Levels/mission_1.tmx", "gid=\"202\" x=\"\\d+\" y=\"\\d+\"", "gid=\"202\" x=\"500\" y=\"4100\"", "stands beside the start.")]
    [InlineData("LevelDifficulties", "\"raid_1\".*", "\"raid_1\": {\"LevelDifficultyConfig\": {\"layoutPieceAmount\": {\"x\": 1, \"y\": 3}, \"normalEnemy\": \"0,3\", \"shieldEnemy\": \"0\", \"radioEnemy\": \"0\", \"medicEnemy\": \"0\"}},", "Levels: raid_1: 'goal_clear' needs more guards than there are.")]
    [InlineData("../Levels/fragment_tall_1.tmx", "(?s)(name=\"Obstacles\".*?)<tile/>", "${1}<tile gid=\"107\"/>", "Levels/fragment_tall_1: The outer ring must be free")]
    [InlineData("../../sounds/camp.txt", "UI-Tap", "UI-Tip", "sounds: There is no sound 'Sounds/Camp/UI/UI-Tap'")]
    [InlineData("../../tutorial/InGame.txt", "guard out", "guard gone", "tutorial/InGame:19: Nothing is called 'guard gone'.")]
    [InlineData("../../tutorial/InGame.txt", "show Empty_Step", "show Emptiness", "tutorial/InGame:20: There is no step 'Emptiness' in this group.")]
    [InlineData("../../tutorial/OGeneratorsVideo.txt", "has potting_shed", "has shed", "tutorial/OGeneratorsVideo:5: 'shed' does not exist.")]
    [InlineData("../../tutorial/MossVideo.txt", " . camp left", "", "tutorial/MossVideo:8: The step would stay")]
    [InlineData("../../tutorial/GameStart_1.txt", "light play_button", "light button", "There is no place 'button' to light.")]
    [InlineData("../../tutorial/GameStart_1.txt", "point tap", "point tip", "'tip play_button' is no gesture")]
    [InlineData("../../tutorial/PGeneratorsVideo.txt", "tap bush\n", "tap bus\n", "tutorial/PGeneratorsVideo:10: The hand finds no 'bus'.")]
    [InlineData("../../tutorial/MossVideo.txt", "12 s . ", "", "tutorial/MossVideo:8: The hint would stay for ever")]
    [InlineData("../../tutorial/PGeneratorsVideo.txt", "has press", "has fruit_2", "tutorial/PGeneratorsVideo:4: 'fruit_2' stands grey on the map")]
    [InlineData("../../tutorial/Harvestor_Discovery.txt", "has minion_1", "has tag Minion", "tutorial/Harvestor_Discovery:4: 'minion_egg' stands grey")]
    [InlineData("../../tutorial/MossVideo.txt", "when camp shown", "when level 3 reached", "tutorial/MossVideo:2: 'level 3 reached' happens once")]
    [InlineData("../../tutorial/FirstLootOpen.txt", "end quietly", "end", "tutorial/FirstLootOpen:7: What this group opens would stay shut")]
    [InlineData("../../tutorial/Armored_1.txt", "  page ", "  keep\n  page ", "tutorial/Armored_1:5: A closed game goes on in the camp")]
    [InlineData("../../tutorial/FirstLootOpen.txt", "group FirstLootOpen", "off\ngroup FirstLootOpen", "No lesson has the name")]
    public void NamesTheMistake(string file, string pattern, string replacement, string message)
    {
        // Kept whole in memory, because the same text is written back at the end.
        var path = copy.PathOf(file);
        var text = File.ReadAllText(path);
        // Only the first match is replaced, so one mistake is made even where the pattern fits in
        // many places. In CampObjects, for instance, "sellCost" is misspelt for tree_1 alone, and
        // the message can name that thing.
        var changed = new Regex(pattern).Replace(text, replacement, 1);
        // A pattern that no longer fits the content would change nothing. This says so at once,
        // instead of a puzzling failure about a missing message.
        Assert.NotEqual(text, changed);
        File.WriteAllText(path, changed);
        try
        {
            // One mistake may bring further problems with it, so the expected message need only be
            // somewhere in the output.
            Assert.Contains(message, Check(copy.Folder));
        }
        finally
        {
            // Runs even when the assertion fails. Otherwise this mistake would stay in the shared
            // copy and show up in the cases after it.
            File.WriteAllText(path, text);
        }
    }

    /// <summary>All else would only follow from it.</summary>
    [Fact]
    public void AFileThatCannotBeReadIsTheOnlyProblem()
    {
        // Without an extension the name means a JSON file of the game data, here
        // data/GameData/CampObjects.json.
        var path = copy.PathOf("CampObjects");
        var text = File.ReadAllText(path);
        // Puts a stray comma before the brace that closes the first thing, which makes the JSON
        // unreadable at that line. Should the text not be found, the file stays whole and the
        // match below fails.
        File.WriteAllText(path, text.Replace("  },\n  \"tree_2\"", "  ,},\n  \"tree_2\""));
        try
        {
            // The dot does not match a line break and both ends are anchored, so the output must
            // be exactly one problem and the count. A second problem, from any file, would fail
            // this.
            Assert.Matches("^CampObjects: Line 6: .*\n1 problems found.$", Check(copy.Folder));
        }
        finally
        {
            File.WriteAllText(path, text);
        }
    }

    /// <summary>
    /// The cases are a tag left open, no viewBox, a viewBox of three numbers instead of four, and
    /// last a correct one in single quotes, which must pass.
    /// </summary>
    [Theory]
    [InlineData("<svg viewBox=\"0 0 9 9\"><path></svg>", "broken.svg: The 'path' start tag")]
    [InlineData("<svg width=\"9\" height=\"9\"/>", "broken.svg: The drawing has no valid viewBox")]
    [InlineData("<svg viewBox=\"0 0 9\"/>", "broken.svg: The drawing has no valid viewBox")]
    [InlineData("<svg viewBox='0 0 9 9'/>", "No problems found.")]
    public void ADrawingThatTheGameCannotReadIsNamed(string drawing, string message)
    {
        // This goes into the folder of the pictures and not into the copy, so the check of the
        // shipped content would find it as well. It is harmless to the other tests here only
        // because xUnit runs the tests of one class one after the other.
        var file = Path.Combine(Pictures.Folder, "broken.svg");
        File.WriteAllText(file, drawing);
        try
        {
            Assert.Contains(message, Check(Copy.Shipped));
        }
        finally
        {
            // If the drawing stayed, TheGameHasNoProblems would fail whenever it ran later.
            File.Delete(file);
        }
    }

    /// <summary>
    /// The lesson is a copy of one that passes the check, so what is wrong with it is that nothing
    /// leads to it.
    /// </summary>
    [Fact]
    public void ALessonThatNobodyIsTaughtIsNamed()
    {
        var extra = copy.PathOf("../../tutorial/Extra.txt");
        // File.Copy throws if the target is there already, so a lesson named Extra in the content
        // would be noticed here.
        File.Copy(copy.PathOf("../../tutorial/InGame.txt"), extra);
        try
        {
            Assert.Contains("tutorial/Extra: Nobody is taught this", Check(copy.Folder));
        }
        finally
        {
            File.Delete(extra);
        }
    }

    /// <summary>
    /// Returns what the check prints, without the white space at the ends, so that a test can
    /// compare the whole output or anchor a pattern to it.
    /// </summary>
    private static string Check(string folder)
    {
        var output = new StringWriter();
        ContentCheck.Run(folder, output);
        return output.ToString().Trim();
    }

    /// <summary>A copy of the content to make mistakes in.</summary>
    public sealed class Copy : IDisposable
    {
        private readonly TemporaryFolder folder = new();

        public Copy()
        {
            // A folder that is not there is skipped here, and the tests that need a file from it
            // then fail on reading.
            foreach (var part in new[] { "data", "sounds", "tutorial" }.Where(part => Directory.Exists(Path.Combine(Shipped, part))))
            {
                foreach (var file in Directory.GetFiles(Path.Combine(Shipped, part), "*", SearchOption.AllDirectories))
                {
                    // The path below the shipped folder is kept, so the three parts lie beside
                    // each other as they do there. Paths such as "../../tutorial/InGame.txt"
                    // depend on that.
                    var target = folder.File(Path.GetRelativePath(Shipped, file));
                    // File.Copy makes no folders, so the one for the target must come first.
                    Directory.CreateDirectory(Path.GetDirectoryName(target)!);
                    File.Copy(file, target);
                }
            }
        }

        /// <summary>
        /// Lies beside the test program. Nothing in this class writes to it by this path; mistakes
        /// belong in Folder.
        /// </summary>
        public static string Shipped { get; } = Path.Combine(AppContext.BaseDirectory, "assets");

        public string Folder => folder.Path;

        /// <summary>
        /// Starts from data/GameData. "Fog" gives data/GameData/Fog.json, while
        /// "../Tilesets/Object.tsx" has an extension, stays as it is and leads to
        /// data/Tilesets/Object.tsx.
        /// </summary>
        public string PathOf(string file) => Path.Combine(Folder, "data", "GameData", Path.HasExtension(file) ? file : file + ".json");

        /// <summary>
        /// xUnit calls this once, after the last test of the class.
        /// </summary>
        public void Dispose() => folder.Dispose();
    }
}
