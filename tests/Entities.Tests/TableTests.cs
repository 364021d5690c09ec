/*
 * Compares the entity code with two tables embedded in the test assembly. The components table
 * fixes index, name, uniqueness and fields, which Describe reads from a context by reflection; the
 * events table fixes the order of the event systems. Table reads either one as lines, and the
 * tests share one set of contexts.
 */
using System.Reflection;
using Quorvel.Ecs;

namespace Quorvel.Entities.Tests;

/// <summary>Names and fields are keys of saved games and game data, indices and the order of events steer the game: none may move.</summary>
public class TableTests
{
    private static readonly Contexts Contexts = new();

    /// <summary>New components and new fields are welcome.</summary>
    [Fact]
    public void Every_component_keeps_its_index_kind_and_fields()
    {
        var contexts = Contexts.allContexts.ToDictionary(context => context.Name);
        Assert.All(Table("components"), line =>
        {
            var words = line.Split(' ');
            // Only words that the table line also holds are kept, so an added field drops out,
            // while a renamed or moved one makes the sequences differ.
            Assert.Equal(words, Describe(contexts[words[0]], int.Parse(words[1])).Split(' ').Where(words.Contains));
        });
    }

    [Fact]
    public void Constants_and_matchers_carry_the_names_of_their_components()
    {
        foreach (var context in Contexts.allContexts)
        {
            var lookup = Generated(context.Name + "ComponentsLookup");
            var matchers = Generated(context.Name + "Matcher");
            for (var index = 0; index < context.TotalComponents; index++)
            {
                var name = context.ComponentNames[index];
                Assert.Equal(index, lookup.GetField(name)!.GetRawConstantValue());
                Assert.Equal($"AllOf({name})", matchers.GetProperty(name)!.GetValue(null)!.ToString());
            }
        }
    }

    [Fact]
    public void Events_fire_in_their_order()
    {
        Feature[] features = [new ConfigEventSystems(Contexts), new GameEventSystems(Contexts), new PlayerEventSystems(Contexts), new QuestEventSystems(Contexts)];
        // Cutting the suffixes turns GameEventSystems into Game, which gives lines in the form of
        // the table.
        var order = features.SelectMany(feature => feature.ExecuteSystems.Select(system =>
            feature.GetType().Name[..^"EventSystems".Length] + " " + system.GetType().Name[..^"EventSystem".Length]));
        // OrderBy is stable: it brings the contexts into the alphabetical order of the features
        // above and keeps the table's order within each.
        Assert.Equal(Table("events").OrderBy(line => line.Split(' ')[0], StringComparer.Ordinal), order);
    }

    private static string Describe(Context context, int index)
    {
        var type = context.ComponentTypes[index];
        // A component without public fields is described by the word flag.
        var fields = type.GetFields(BindingFlags.Public | BindingFlags.Instance).Select(field => field.Name).DefaultIfEmpty("flag");
        var unique = type.IsDefined(typeof(UniqueAttribute)) ? "!" : "";
        return $"{context.Name} {index} {context.ComponentNames[index]}{unique} {string.Join(' ', fields)}";
    }

    private static Type Generated(string name) => typeof(Contexts).Assembly.GetType(name, throwOnError: true)!;

    private static IEnumerable<string> Table(string name)
    {
        using var reader = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream(name)!);
        return reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
    }
}
