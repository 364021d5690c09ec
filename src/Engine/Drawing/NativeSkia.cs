using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Calls of the drawing library for what is new in every frame. Its own classes make an object for each such thing, and then
/// games halt to clear them away.
/// </summary>
internal static unsafe partial class NativeSkia
{
    private const string Library = "libSkiaSharp";

    /// <returns>A picture, to be released.</returns>
    [LibraryImport(Library, EntryPoint = "sk_picture_recorder_end_recording")]
    public static partial nint EndRecording(nint recorder);

    [LibraryImport(Library, EntryPoint = "sk_picture_unref")]
    public static partial void ReleasePicture(nint picture);

    public static void DrawPicture(nint canvas, nint picture) => DrawPicture(canvas, picture, null, 0);

    /// <returns>A closed path, to be deleted.</returns>
    public static nint CreatePath(ReadOnlySpan<Vector2> points)
    {
        var builder = CreatePathBuilder();
        fixed (Vector2* first = points)
        {
            AddPoints(builder, first, points.Length, isClosed: true);
        }

        var path = TakePath(builder);
        DeletePathBuilder(builder);
        return path;
    }

    [LibraryImport(Library, EntryPoint = "sk_path_delete")]
    public static partial void DeletePath(nint path);

    [LibraryImport(Library, EntryPoint = "sk_canvas_draw_path")]
    public static partial void DrawPath(nint canvas, nint path, nint paint);

    [LibraryImport(Library, EntryPoint = "sk_canvas_draw_picture")]
    private static partial void DrawPicture(nint canvas, nint picture, void* matrix, nint paint);

    [LibraryImport(Library, EntryPoint = "sk_pathbuilder_new")]
    private static partial nint CreatePathBuilder();

    [LibraryImport(Library, EntryPoint = "sk_pathbuilder_add_poly")]
    private static partial void AddPoints(nint builder, Vector2* points, int count, [MarshalAs(UnmanagedType.U1)] bool isClosed);

    [LibraryImport(Library, EntryPoint = "sk_pathbuilder_detach_path")]
    private static partial nint TakePath(nint builder);

    [LibraryImport(Library, EntryPoint = "sk_pathbuilder_delete")]
    private static partial void DeletePathBuilder(nint builder);
}
