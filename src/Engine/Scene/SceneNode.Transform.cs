using System.Numerics;

namespace Quorvel.Engine.Scene;

public partial class SceneNode
{
    private Vector3 position;
    private Vector2 scale = Vector2.One;
    private float rotation;
    private Matrix3x2 worldMatrix = Matrix3x2.Identity;
    private float worldDepth;
    private bool hasMoved = true;

    /// <summary>Tells that the place in the world is another one; not again until somebody has read it.</summary>
    internal event Action? Moved;

    /// <summary>Local place; Z is the depth. Rectangles of the interface find it in their layout.</summary>
    public virtual Vector3 Position
    {
        get => position;
        set
        {
            if (position != value)
            {
                position = value;
                MarkMoved();
            }
        }
    }

    /// <summary>A negative factor mirrors.</summary>
    public Vector2 Scale
    {
        get => scale;
        set
        {
            if (scale != value)
            {
                scale = value;
                MarkMoved();
            }
        }
    }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation
    {
        get => rotation;
        set
        {
            if (rotation != value)
            {
                rotation = value;
                MarkMoved();
            }
        }
    }

    public Vector3 WorldPosition
    {
        get
        {
            var world = WorldMatrix.Translation;
            return new Vector3(world, worldDepth);
        }

        set
        {
            if (parent is null)
            {
                Position = value;
                return;
            }

            var local = Matrix3x2.Invert(parent.WorldMatrix, out var inverse)
                ? Vector2.Transform(value.Flat(), inverse)
                : position.Flat();
            Position = new Vector3(local, value.Z - parent.WorldDepth);
        }
    }

    public float WorldDepth
    {
        get
        {
            UpdateWorld();
            return worldDepth;
        }
    }

    /// <summary>From this node's own space to the world's.</summary>
    public Matrix3x2 WorldMatrix
    {
        get
        {
            UpdateWorld();
            return worldMatrix;
        }
    }

    /// <summary>From this node's own space to its parent's.</summary>
    private Matrix3x2 LocalMatrix
    {
        get
        {
            var place = Position.Flat();
            return rotation == 0f
                ? new Matrix3x2(scale.X, 0f, 0f, scale.Y, place.X, place.Y)
                : Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(rotation * MathF.PI / 180f) * Matrix3x2.CreateTranslation(place);
        }
    }

    /// <summary>Answers an action that puts the node back to the placement it has now, for copies that are used again.</summary>
    protected internal virtual Action RememberPlacement()
    {
        var (rememberedPosition, rememberedScale, rememberedRotation) = (position, scale, rotation);
        return () => (Position, Scale, Rotation) = (rememberedPosition, rememberedScale, rememberedRotation);
    }

    /// <summary>Call it when the node lies elsewhere in its parent.</summary>
    protected void MarkMoved()
    {
        if (hasMoved)
        {
            return;
        }

        hasMoved = true;
        Moved?.Invoke();
        foreach (var child in children)
        {
            child.MarkMoved();
        }
    }

    private void UpdateWorld()
    {
        if (!hasMoved)
        {
            return;
        }

        hasMoved = false;
        worldMatrix = parent is null ? LocalMatrix : LocalMatrix * parent.WorldMatrix;
        worldDepth = position.Z + (parent?.WorldDepth ?? 0f);
    }

    private (Matrix3x2 World, float Depth) CapturePlacement() => (WorldMatrix, WorldDepth);

    private void RestorePlacement((Matrix3x2 World, float Depth) placement)
    {
        var local = placement.World;
        if (parent is not null && Matrix3x2.Invert(parent.WorldMatrix, out var inverse))
        {
            local = placement.World * inverse;
        }

        // A shear from an unevenly scaled, turned parent cannot be kept; place, turn and size are.
        Position = new Vector3(local.Translation, placement.Depth - (parent?.WorldDepth ?? 0f));
        Rotation = MathF.Atan2(local.M12, local.M11) * 180f / MathF.PI;
        var width = MathF.Sqrt((local.M11 * local.M11) + (local.M12 * local.M12));
        Scale = new Vector2(width, width == 0f ? 0f : local.GetDeterminant() / width);
    }
}
