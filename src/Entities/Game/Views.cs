using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The path of the template that shows the entity.</summary>
[Game(169), Config(34)]
public sealed class PrefabComponent : IComponent
{
    public string name;
}

/// <summary>The template that shows the entity, instead of a path.</summary>
[Game(170)]
public sealed class PrefabResourceComponent : IComponent
{
    public Template resource;
}

/// <summary>What shows the entity on the screen.</summary>
[Game(194)]
public sealed class ViewComponent : IComponent
{
    public IViewController controller;
}

/// <summary>Take the view away but keep the entity.</summary>
[Game(90)]
public sealed class DestroyViewComponent : IComponent;

/// <summary>Small pieces of interface that hang over the entity.</summary>
[Game(81)]
public sealed class ContextUIComponent : IComponent
{
    public List<Data> objects;

    /// <summary>One piece and whether it is shown at the moment.</summary>
    public sealed class Data
    {
        /// <summary>The path of its template.</summary>
        public string id;
        public IContextUIObject? obj;

        /// <summary>To be taken away at the next update.</summary>
        public bool deassign;
        public bool isShowing;
        public Vector2 worldOffset;
    }
}

/// <summary>The backdrop of a level.</summary>
[Game(58), Unique]
public sealed class BackgroundComponent : IComponent
{
    public Vector2 size;
}

/// <summary>A visual effect that is playing.</summary>
[Game(193)]
public sealed class VFXComponent : IComponent
{
    public int id;
    public GameEntity? followEntity;
    public float duration;
    public float currentDuration;
    public bool isForceStopped;
    public Action? onComplete;
    public SceneNode view;
}

/// <summary>The entity to which this one belongs.</summary>
[Game(157, Added = 210, Removed = 211)]
public sealed class ParentEntityComponent : IComponent
{
    public GameEntity parent;
}

/// <summary>Someone is hidden behind the top of the screen, so it fades.</summary>
[Game(104, AnyAdded = 11, AnyRemoved = 12)]
public sealed class FadeOutComponent : IComponent;
