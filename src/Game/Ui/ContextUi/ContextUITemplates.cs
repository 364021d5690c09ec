using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Adds the templates of everything that hangs over entities. Call it once, before anything is shown.</summary>
public static class ContextUITemplates
{
    public static void Register()
    {
        Templates.Add(HomeContextUI.Path, HomeContextUI.Create);
        Templates.Add(GeneratorContextUI.Path, GeneratorContextUI.Create);
        Templates.Add(HarvestingContextUI.Path, HarvestingContextUI.Create);
        Templates.Add(DefaultSelectedContextUI.Path, DefaultSelectedContextUI.Create);
    }
}
