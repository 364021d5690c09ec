using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>Shows short texts that rise and fade. Without a canvas there is nothing to show them on.</summary>
public sealed class FloatingTextManager
{
    public static FloatingTextManager Instance { get; } = new();

    public void Create(FloatingTextData data)
    {
    }

    /// <summary>One text, at a point of the world or of the screen.</summary>
    public sealed class FloatingTextData
    {
        public string resource = "FloatingTexts/GenericFloatingText";
        public string? text;
        public Vector2? screenPosition;
        public Vector2? worldPosition;

        /// <summary>Below 0 the template's own.</summary>
        public float size = 40;
        public Color? color = Color.White;
        public float duration = .6f;
        public Layer layer = Layer.UI;

        public enum Layer
        {
            World = 0,
            UI = 1,
        }
    }
}
