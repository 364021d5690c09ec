/*
 * Hands the functions that build scene nodes to Templates. Fixed paths are added one by one, while
 * camp objects come as a family: Find gets a path and answers with a builder, or with null if it
 * has none.
 */
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Adds all templates of the world's views. Call it once, before anything is shown.</summary>
public static class PresentationTemplates
{
    public static void Register()
    {
        Templates.Add(CampScene.Path, CampScene.Create);
        Templates.Add(BaseCampObjectTemplate.Path, BaseCampObjectTemplate.Create);
        Templates.AddFamily(CampObjectTemplates.Find);
        Templates.Add("Prefabs/Background", CreateBackground);
        TileTemplates.Register();
        EffectTemplates.Register();
    }

    private static SceneNode CreateBackground()
    {
        var node = new SceneNode("Background");
        node.Add<EntityLink>();
        // The inner Add returns the renderer, which the controller needs in its constructor.
        node.Add(new BackgroundViewController(node.Add(new SpriteRenderer("Level@floor_2") { Layer = DrawLayer.Ground, Order = GroundOrder.Edge, IsTiled = true })));
        return node;
    }
}
