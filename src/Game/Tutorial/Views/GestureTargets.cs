using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Finds what a gesture of the hand can be made on now, so that no hand asks for something that would be refused.</summary>
internal static class GestureTargets
{
    /// <summary>The living one nearest to the middle of the view.</summary>
    /// <param name="target">An id, a chain or a tag.</param>
    /// <param name="taps">0 for a drag.</param>
    public static GameEntity? FindNearest(string target, int taps)
    {
        var (objectId, chainId, tag) = TutorialWords.Object(target.Split(' '));
        var middle = Stage.Current.Camera?.Position ?? default;
        GameEntity? nearest = null;
        foreach (var entity in Contexts.sharedInstance.game.GetGroup(GameMatcher.AllOf(GameMatcher.Id, GameMatcher.Position).NoneOf(GameMatcher.DeadObject, GameMatcher.Destroyed)))
        {
            if ((entity.isCampObject ? entity.IsOnBoard() : entity.hasEnemy)
                && TutorialHelper.CheckObjectDefinition(entity.id.value, objectId, chainId, tag) && Answers(entity, taps)
                && (nearest is null || Vector2.Distance(entity.position.value.Flat(), middle) < Vector2.Distance(nearest.position.value.Flat(), middle)))
            {
                nearest = entity;
            }
        }

        return nearest;
    }

    /// <summary>Whether what the object is dropped on wants it. Most things are simply put beside each other.</summary>
    public static bool Takes(GameEntity? receiver, string food) =>
        receiver is not { hasGenerator: true, generator.requirements: { } wanted } || wanted.GetValueOrDefault(food) > 0;

    /// <summary>A machine answers a tap when it has made something, and what is to be picked needs somebody who can.</summary>
    private static bool Answers(GameEntity entity, int taps) => taps switch
    {
        1 => !entity.hasGenerator || entity.generator.actionStorage.Count > 0,
        2 => entity.isHarvestable ? !entity.hasAssignedHarvester && Minions.IsAnyFree()
            : ConfigManager.GetConfigEntity(entity) is { hasObjectActionConfig: true, objectActionConfig.doubleTap.Length: > 0 },
        _ => true,
    };
}
