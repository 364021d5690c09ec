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
        TileTemplates.Register();
        EffectTemplates.Register();
        LevelTemplates.Register();
    }
}
