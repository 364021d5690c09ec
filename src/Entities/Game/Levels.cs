using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>The level being played.</summary>
[Game(145), Unique]
public sealed class LevelSessionComponent : IComponent
{
    public Data data;

    /// <summary>What is being played and how it goes; counted up in place.</summary>
    public struct Data
    {
        public string levelId;
        public int enemyAmount;
        public string objectiveId;

        /// <summary>Null for the usual one.</summary>
        public string? enemySkin;
        public string rewardId;
        public bool increaseIndex;
        public int levelCount;
        public int index;
        public float startTime;
        public int enemyKilled;
        public Dictionary<string, int> takenPowerups;
        public Dictionary<string, int> missedPowerups;
        public bool isDropsActive;
    }
}

/// <summary>The level is being shown before it starts.</summary>
[Game(183), Unique]
public sealed class StartLevelComponent : IComponent;

/// <summary>The level is being played, from its start to its end.</summary>
[Game(141, Added = 206, Removed = 207)]
public sealed class LevelActiveComponent : IComponent;

/// <summary>The level is over, won or lost.</summary>
[Game(143)]
public sealed class LevelCompletedComponent : IComponent
{
    public bool isWin;
}
