namespace Quorvel.Shadeforge;

/// <summary>Finds buttons that are gone from the game while the player still needs them.</summary>
/// <param name="failed">Told of each.</param>
internal sealed class LostButtons(Action<string> failed)
{
    /// <summary>News and the like come in front of a button now and then, but never so often in a row.</summary>
    private const int MostMisses = 5;

    private readonly Dictionary<string, int> misses = [];

    public void Note(string button, bool isThere)
    {
        misses[button] = isThere ? 0 : misses.GetValueOrDefault(button) + 1;
        if (misses[button] == MostMisses)
        {
            failed($"The player never finds the button \"{button}\"");
        }
    }
}
