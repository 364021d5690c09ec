using Quorvel.MapForge;

// MapForge: turns the drawings in Plans into the maps that the game reads. Run it in the top folder after changing one, or a guard in the game data.
const string plans = "tools/MapForge/Plans";
const string maps = "assets/data/Levels";
Tilesets.WriteActors();
foreach (var file in Directory.EnumerateFiles(plans, "*.txt").Order())
{
    var name = Path.GetFileNameWithoutExtension(file);
    try
    {
        File.WriteAllText(Path.Combine(maps, name + ".tmx"), MapWriter.Write(Plan.Read(File.ReadAllLines(file))));
    }
    catch (FormatException fault)
    {
        Console.Error.WriteLine($"{name}: {fault.Message}");
        return 1;
    }
}

return 0;
