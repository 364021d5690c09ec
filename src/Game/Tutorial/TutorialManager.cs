using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>What the game wants to know of its tutorial.</summary>
public sealed class TutorialManager
{
    /// <summary>Where the first loot of a level appears in the camp.</summary>
    internal static readonly Vector2Int[] LootCells = [new(19, 6), new(18, 6), new(18, 5), new(19, 5)];

    /// <summary>Whether the point of the world is covered by what the tutorial shows.</summary>
    public bool IsOverTutorial(Vector3 worldPosition) => false;

    public bool IsMossEnabled() => AppServices.Tutorial.IsGroupCompleted(GeneralVariablesConfig.Instance.tutorialMossEnableGroupId!);

    /// <summary>A tutorial without steps counts as completed, so the first win has to be there too.</summary>
    public bool IsTutorialLevelPlayed() => Contexts.sharedInstance.player.playerDataEntity!.metrics.data.completedLevelCount > 0
        && AppServices.Tutorial.IsGroupCompleted(GeneralVariablesConfig.Instance.tutorialFirstMissionGroupId!);

    public bool IsTutorialLootOpened() => AppServices.Tutorial.IsStepCompleted("FirstLootOpen_1");

    /// <summary>The cell of the camp that takes the first loot of a level.</summary>
    public Vector2Int GetTutorialLootPosition() => LootCells[0];

    /// <summary>Moves away what stands where the first loot goes.</summary>
    public void ClearTutorialLootPositions()
    {
        foreach (var cell in LootCells)
        {
            if (CampBoard.Grid!.Get(CampBoard.Objects, cell, out var entity))
            {
                CampBoard.SetDown(entity, cell, LootCells);
            }
        }
    }
}
