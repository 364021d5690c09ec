/*
 * Compares the sounds that are named with those that are written. ReadNames collects the names
 * from the text files once, and Run holds the game's own clips, the PlaySound actions and the
 * drops against that set.
 */
namespace Quorvel.Shadeforge;

/// <summary>Every sound that the game or its data names has been written.</summary>
internal sealed class SoundCheck : ICheck
{
    private const string Prefix = "Sounds/";

    public void Run(Content content)
    {
        // A line that begins "[coin]" adds "Sounds/coin", and one file may hold several such
        // lines. Names in the data must therefore carry the prefix as well. A missing folder
        // throws here and ends the check.
        var sounds = ReadNames(Path.Combine(content.Folder, "sounds"));
        foreach (var path in Constants.Audio.Clips.Values)
        {
            if (!sounds.Contains(path))
            {
                content.Report($"sounds: There is no sound '{path}', which the game plays.");
            }
        }

        foreach (var row in content.All<ActionConfig>())
        {
            if (row.Value.deserializedActionData is not PlaySound play)
            {
                continue;
            }

            // The group and the single key are both tested. A key that is null becomes "", which
            // Check passes over.
            foreach (var key in (play.group ?? []).Append(play.key ?? ""))
            {
                Check(content, sounds, row, "actionData.key", key);
            }
        }

        foreach (var row in content.All<DropItemConfig>())
        {
            Check(content, sounds, row, "collectSound", row.Value.collectSound ?? "");
        }
    }

    private static void Check<T>(Content content, HashSet<string> sounds, Row<T> row, string field, string key) where T : Quorvel.Ecs.IComponent
    {
        // An empty key stands for no sound and gives no finding.
        if (key.Length > 0 && !sounds.Contains(key))
        {
            content.Report(row, field, $"There is no sound '{key}'.");
        }
    }

    /// <summary>Sounds are written as text; each begins with its name in brackets.</summary>
    private static HashSet<string> ReadNames(string folder) =>
    [
        .. from file in Directory.GetFiles(folder, "*.txt")
           from line in File.ReadLines(file)
           where line.StartsWith('[') && line.Contains(']')
           select Prefix + line[1..line.IndexOf(']')],
    ];
}
