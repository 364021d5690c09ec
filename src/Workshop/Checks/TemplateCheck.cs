namespace Quorvel.Shadeforge;

/// <summary>What an object looks like is found by its id.</summary>
internal sealed class TemplateCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var row in content.All<PrefabComponent>())
        {
            if (row.Value.name != "Prefabs/Objects/" + row.Id)
            {
                content.Report(row, "name", $"It must be \"Prefabs/Objects/{row.Id}\".");
            }
        }
    }
}
