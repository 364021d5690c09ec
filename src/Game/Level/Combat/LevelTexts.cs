using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Short texts that rise from where something happened in a level.</summary>
internal static class LevelTexts
{
    public static void Show(Vector3 place, string text, Color color, float duration) =>
        FloatingTextManager.ShowAt(place.Flat(), text, color, duration);
}
