namespace Quorvel.Shadeforge;

public static class QuestHelper
{
    /// <summary>Whether any of the lists names the object, by its id, its chain or one of its tags.</summary>
    public static bool IsValidObject(GameEntity entity, string[]? objectIds, string[]? chainIds, string[]? tags)
    {
        if (!entity.hasId)
        {
            return false;
        }

        if (objectIds != null && Array.IndexOf(objectIds, entity.id.value) >= 0)
        {
            return true;
        }

        if ((chainIds, tags) is (null, null) || ConfigManager.GetConfigEntity(entity) is not { } config)
        {
            return false;
        }

        return (chainIds != null && config.hasObjectChain && Array.IndexOf(chainIds, config.objectChain.id) >= 0)
            || (tags != null && config.hasObjectTag && Array.Exists(config.objectTag.tags, tag => Array.IndexOf(tags, tag) >= 0));
    }

    /// <summary>Asks for a quest. Say at once whether it belongs to the day or to a level.</summary>
    public static QuestEntity RequestQuest(this QuestContext context, string id)
    {
        var entity = context.CreateEntity();
        entity.AddCreateQuestCmd(id);
        return entity;
    }

    /// <summary>Moves a quest on, unless it is done.</summary>
    internal static void Advance(this QuestEntity entity, float steps)
    {
        var data = entity.quest.data;
        if (!data.isComplete && steps != 0)
        {
            data.current += steps;
            entity.ReplaceQuest(data);
        }
    }
}
