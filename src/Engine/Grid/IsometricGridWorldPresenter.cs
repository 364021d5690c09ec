using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Grid;

/// <summary>
/// A board on a plane that is turned about the depth axis and then tilted away from the viewer.
/// The world is seen straight along the depth axis, so a world point shows the cell that the plane has behind it.
/// </summary>
public sealed class IsometricGridWorldPresenter : IGridWorldPresenter
{
    private float mTileSize = 1;
    private Matrix4x4 inverse;

    /// <summary>Turns the cell plane into the world.</summary>
    public Matrix4x4 IsoMatrix { get; private set; }

    public Vector3 IsoPlaneNormal { get; private set; }

    /// <param name="tileSize">Size of the tile picture; the edge of a cell follows from it and the rotation.</param>
    /// <param name="xRotation">Tilt in degrees.</param>
    /// <param name="zRotation">Turn in degrees.</param>
    public IsometricGridWorldPresenter(float tileSize, float xRotation, float zRotation) => Update(tileSize, xRotation, zRotation);

    public void Update(float tileSize, float xRotation, float zRotation)
    {
        IsoMatrix = GetIsoMatrix(xRotation, zRotation);
        inverse = Matrix4x4.Transpose(IsoMatrix);
        IsoPlaneNormal = Vector3.TransformNormal(-Vector3.UnitZ, IsoMatrix);
        mTileSize = Vector3.Transform(new Vector3(tileSize, tileSize, 1), IsoMatrix).Z;
    }

    /// <summary>
    /// The turn about the depth axis followed by the tilt, for row vectors as <see cref="Vector3.Transform(Vector3,
    /// Matrix4x4)"/> takes them.
    /// </summary>
    public static Matrix4x4 GetIsoMatrix(float xRotation, float zRotation) =>
        Matrix4x4.CreateRotationZ(float.DegreesToRadians(zRotation)) * Matrix4x4.CreateRotationX(float.DegreesToRadians(xRotation));

    /// <summary>From a point of the cell plane to the world.</summary>
    public Vector2 CartToIso(Vector2 point)
    {
        var world = Vector3.Transform(new Vector3(point, 0), IsoMatrix);
        return world.Flat();
    }

    public Vector2 CartToIsoCenter(Vector2 cell) => CartToIso((cell + new Vector2(0.5f)) * mTileSize);

    public Vector2 CartCoordToIso(int row, int col) => CartToIso(new Vector2(row, col));

    public Vector2 CartToIsoCenter(int row, int col) => CartToIsoCenter(new Vector2(row, col));

    /// <summary>The cell that is seen at a point of the screen.</summary>
    public Vector2Int ScreenToCart(Vector2 screen) => IsoWorldToCart(GetIsoPlanePosFromScreen(new Vector3(screen, 0)));

    /// <summary>The point of the cell plane that is seen there; the world's origin when nobody looks.</summary>
    public Vector3 GetIsoPlanePosFromScreen(Vector3 screen) =>
        Stage.Current.Camera is { } camera ? FindOnPlane(camera.ScreenToWorld(screen.Flat())) : Vector3.Zero;

    /// <summary>The cell of a world point that lies on the cell plane.</summary>
    public Vector2Int IsoWorldToCart(Vector3 point)
    {
        var flat = Vector3.Transform(point, inverse) / mTileSize;
        return new Vector2Int((int)MathF.Floor(flat.X), (int)MathF.Floor(flat.Y));
    }

    public Vector2 GetWorldPosition(Vector2Int cell) => CartToIsoCenter(new Vector2(cell.X, cell.Y));

    public Vector2Int GetGridPosition(Vector2 world) => IsoWorldToCart(FindOnPlane(world));

    public Vector2 GetLocalPosition(Vector2Int cell) => throw Unsupported();
    public Vector2 GetGridOrigin() => throw Unsupported();
    public Vector2 GetTileSize() => throw Unsupported();
    public float GetBoardWidth() => throw Unsupported();
    public float GetBoardHeight() => throw Unsupported();

    private Vector3 FindOnPlane(Vector2 world)
    {
        var normal = IsoPlaneNormal;
        return new Vector3(world, -((normal.X * world.X) + (normal.Y * world.Y)) / normal.Z);
    }

    private static NotImplementedException Unsupported() => new("A tilted board has no upright extent.");
}
