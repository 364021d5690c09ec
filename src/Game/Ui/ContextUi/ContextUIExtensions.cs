using System.Numerics;

namespace Quorvel.Shadeforge;

/// <summary>Hangs pieces of interface over entities, and takes them away.</summary>
public static class ContextUIExtensions
{
    /// <summary>Each call adds one piece, made from the template with this path.</summary>
    public static void AssignUi(this GameEntity entity, string id, Vector3? offset = null)
    {
        var objects = entity.hasContextUI ? entity.contextUI.objects : [];
        objects.Add(new ContextUIComponent.Data { id = id, worldOffset = new Vector2(offset?.X ?? 0, offset?.Y ?? 0) });
        entity.ReplaceContextUI(objects);
    }

    public static void DeassignUi(this GameEntity entity, string id)
    {
        if (!entity.hasContextUI)
        {
            return;
        }

        var objects = entity.contextUI.objects;
        var isAny = false;
        foreach (var data in objects)
        {
            if (data.id == id)
            {
                isAny = data.deassign = true;
            }
        }

        if (isAny)
        {
            entity.ReplaceContextUI(objects);
        }
    }
}
