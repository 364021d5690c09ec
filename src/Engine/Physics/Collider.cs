using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Physics;

/// <summary>
/// Gives its node a shape that queries find, on the node's layer. It follows the node at once, and takes part only
/// while it is enabled and the node active.
/// </summary>
public abstract class Collider : SceneComponent
{
    private readonly Action markMoved;
    private PhysicsWorld? world;
    private Shape shape;
    private string? layer;
    private int layerMask;

    protected Collider() => markMoved = MarkMoved;

    /// <summary>Where the middle of the shape lies in the node's own space.</summary>
    public Vector2 Offset
    {
        get;
        set
        {
            field = value;
            MarkMoved();
        }
    }

    /// <summary>The lower left corner of the upright box around the shape in the world.</summary>
    public Vector2 Min => Shape.Centre - Shape.Extent;

    /// <summary>The upper right corner of the upright box around the shape in the world.</summary>
    public Vector2 Max => Shape.Centre + Shape.Extent;

    internal ref readonly Shape Shape
    {
        get
        {
            if (HasMoved || world == null)
            {
                shape = CreateShape(Node.WorldMatrix);
            }

            return ref shape;
        }
    }

    internal int LayerMask
    {
        get
        {
            if (!ReferenceEquals(layer, Node.Layer))
            {
                layer = Node.Layer;
                layerMask = CollisionLayers.Find(layer);
                if (layerMask == 0)
                {
                    EngineLog.Error($"Nothing will ever hit '{Node}': there is no collision layer '{layer}'");
                }
            }

            return layerMask;
        }
    }

    /// <summary>The world has yet to file the shape at its new place.</summary>
    internal bool HasMoved { get; set; }

    /// <summary>Where the world has filed the shape.</summary>
    internal (Vector2Int First, Vector2Int Last)? Cells { get; set; }

    /// <summary>The last query that has looked at it, and how far it was from that query's point.</summary>
    internal int Query { get; set; }

    internal float QueryDistance { get; set; }

    protected override void OnEnable()
    {
        world = Stage.Physics;
        Node.Moved += markMoved;
        MarkMoved();
    }

    protected override void OnDisable()
    {
        Node.Moved -= markMoved;
        world?.Remove(this);
        world = null;
        HasMoved = false;
    }

    private protected abstract Shape CreateShape(in Matrix3x2 toWorld);

    /// <summary>Call it when the shape changes.</summary>
    private protected void MarkMoved()
    {
        if (!HasMoved && world != null)
        {
            HasMoved = true;
            world.MarkMoved(this);
        }
    }
}

/// <summary>A box that turns with its node.</summary>
public sealed class BoxCollider : Collider
{
    public Vector2 Size
    {
        get;
        set
        {
            field = value;
            MarkMoved();
        }
    } = Vector2.One;

    private protected override Shape CreateShape(in Matrix3x2 toWorld)
    {
        var (right, up) = (new Vector2(toWorld.M11, toWorld.M12), new Vector2(toWorld.M21, toWorld.M22));
        var width = right.Length();
        return new Shape(
            Vector2.Transform(Offset, toWorld), width > 0 ? right / width : Vector2.UnitX, Size / 2 * new Vector2(width, up.Length()), 0);
    }
}

/// <summary>A circle; it stays one when its node is stretched, as wide as the longer way.</summary>
public sealed class CircleCollider : Collider
{
    public float Radius
    {
        get;
        set
        {
            field = value;
            MarkMoved();
        }
    } = 0.5f;

    private protected override Shape CreateShape(in Matrix3x2 toWorld)
    {
        var scale = MathF.Max(new Vector2(toWorld.M11, toWorld.M12).Length(), new Vector2(toWorld.M21, toWorld.M22).Length());
        return new Shape(Vector2.Transform(Offset, toWorld), Vector2.UnitX, Vector2.Zero, Radius * scale);
    }
}
