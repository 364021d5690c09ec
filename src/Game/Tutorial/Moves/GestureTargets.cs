using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>Finds what a gesture of the hand can be made on now, so that no hand asks for something that would be refused.</summary>
internal static class GestureTargets
{
    /// <summary>What is out of sight seems so much further away.</summary>
    public const float OutOfSight = 1000f;

    /// <summary>Whether the player sees the place, with no part of the interface over it.</summary>
    public static bool IsInSight(Vector2 place) => Stage.Current is { Camera: { } camera } stage
        && camera.Shows(place) && UiRoot.Of(stage).Input.Find(camera.WorldToScreen(place)) is null;

    /// <summary>The living one nearest to the middle of the view. One that is out of sight comes last.</summary>
    /// <param name="target">An id, a chain or a tag.</param>
    public static GameEntity? FindNearest(string target, int taps)
    {
        var (objectId, chainId, tag) = TutorialWords.Object(target.Split(' '));
        var middle = Stage.Current.Camera?.Position ?? default;
        var (shortest, nearest) = (float.MaxValue, default(GameEntity));
        var things = GameMatcher.AllOf(GameMatcher.Id, GameMatcher.Position).NoneOf(GameMatcher.DeadObject, GameMatcher.Destroyed);
        foreach (var entity in Contexts.sharedInstance.game.GetGroup(things))
        {
            if (!(entity.isCampObject ? entity.IsOnBoard() : entity.hasEnemy)
                || !TutorialHelper.CheckObjectDefinition(entity.id.value, objectId, chainId, tag) || !Answers(entity, taps))
            {
                continue;
            }

            var place = entity.position.value.Flat();
            var distance = Vector2.Distance(place, middle) + (IsInSight(place) ? 0f : OutOfSight);
            if (distance < shortest)
            {
                (shortest, nearest) = (distance, entity);
            }
        }

        return nearest;
    }

    /// <summary>A machine has something to do when it has made something or could begin, and what is to be picked needs somebody who can.</summary>
    private static bool Answers(GameEntity entity, int taps)
    {
        if (taps == 1)
        {
            return !entity.hasGenerator || entity.generator.actionStorage.Count > 0 || entity.CanBeFed();
        }

        return entity.isHarvestable ? !entity.hasAssignedHarvester && Minions.IsAnyFree()
            : ConfigManager.GetConfigEntity(entity) is { hasObjectActionConfig: true, objectActionConfig.doubleTap.Length: > 0 };
    }
}
