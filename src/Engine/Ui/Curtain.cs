using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>
/// Marks a graphic that leaves little to be seen of what lies below it, such as the shade behind a popup. Soon after it is
/// fully there the renderer stops drawing what is below and shows a picture of it, until the curtain fades or moves.
/// </summary>
public sealed class Curtain(Graphic shade) : SceneComponent
{
    internal Graphic Shade => shade;

    /// <summary>A shade that is hidden with its popup covers nothing, and the pass never comes to it.</summary>
    internal bool IsClosed => IsLive && shade.IsLive && shade.Alpha >= 1f && DrawPass.AlphaAbove(shade.Node) >= 1f;

    protected override void OnEnable() => UiRoot.Of(Stage).Curtain = this;

    protected override void OnDisable()
    {
        var root = UiRoot.Of(Stage);
        root.Curtain = root.Curtain == this ? null : root.Curtain;
    }
}
