using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Run the action that this id of the game data describes.</summary>
[Action(7)]
public sealed class ExecuteActionCommand : IComponent
{
    public string id;
}

/// <summary>Who set the action off, and where.</summary>
[Action(0)]
public sealed class ActionInfoComponent : IComponent
{
    public Info info;

    /// <summary>The circumstances of a run.</summary>
    public struct Info
    {
        public GameEntity? activator;
        public Vector2 activatePosition;
        public bool isFocus;
        public bool drop;

        /// <summary>Carries away what the action makes.</summary>
        public GameEntity? carrier;
        public bool isAuto;

        /// <summary>Where the action comes from, for analytics and reports.</summary>
        public string? source;

        /// <summary>Makes a random choice repeatable.</summary>
        public int? seed;
    }
}

/// <summary>The run is over.</summary>
[Action(4)]
public sealed class DestroyActionComponent : IComponent;

/// <summary>After a good run whoever set it off goes too.</summary>
[Action(5)]
public sealed class DestroyActivatorComponent : IComponent;
