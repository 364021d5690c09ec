using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>Fades everything on its node and below, and says whether pointers reach the controls there.</summary>
public sealed class OpacityGroup : SceneComponent, IFadable
{
    private float alpha = 1f;

    public float Alpha
    {
        get => alpha;
        set => alpha = float.IsNaN(value) ? 1f : Math.Clamp(value, 0f, 1f);
    }

    /// <summary>Fades all as one picture, so that nothing shines through what covers it. Costs more while it is half faded.</summary>
    public bool FadesAsOne { get; init; }

    /// <summary>Off: the controls do not react but still stand in the way.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Off: pointers pass through to what lies below.</summary>
    public bool BlocksPointers { get; set; } = true;

    protected internal override Action RememberState()
    {
        var remembered = (Alpha, Interactable, BlocksPointers);
        return () => (Alpha, Interactable, BlocksPointers) = remembered;
    }
}
