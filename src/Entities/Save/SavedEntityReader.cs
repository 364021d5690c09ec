using System.Text.Json;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Decides what happens when a piece of a saved entity cannot be read. This one gives up and names the piece.</summary>
public class SavedEntityReader
{
    public static readonly SavedEntityReader AllOrNothing = new();

    public virtual IComponent? ReadComponent(Context context, int index, JsonElement data) => context.DeserializeComponent(index, data);

    /// <summary>Reads one piece. Who answers false in place of throwing goes on without it.</summary>
    public virtual bool TryRead(string place, Func<bool> read)
    {
        try
        {
            return read();
        }
        catch (Exception error)
        {
            throw new JsonException($"{place}: {error.Message}", error);
        }
    }
}
