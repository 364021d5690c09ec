using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>Draws through OpenGL.</summary>
internal sealed unsafe class OpenGlCanvas : IWindowCanvas
{
    private const uint Rgba8 = 0x8058;
    private const uint Vendor = 0x1f00;
    private const uint Renderer = 0x1f01;
    private const uint Version = 0x1f02;
    private const uint ShadingLanguage = 0x8b8c;
    private static readonly string[] SoftwareRenderers = ["llvmpipe", "softpipe", "swrast", "software rasterizer", "GDI Generic", "Apple Software"];

    /// <summary>What Linux shows of a graphics card: its own way, a maker's, and that of Linux inside Windows.</summary>
    private static readonly string[] GraphicsCards = ["/dev/dri", "/dev/nvidiactl", "/dev/dxg"];

    private const long TextureBudget = 384L << 20;

    /// <summary>Otherwise what was drawn for a window of another size would stay until the budget is used up.</summary>
    private const int PicturesBetweenPurges = 300;
    private const long LongestUnused = 10_000;

    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;
    private readonly GRContext drawing;
    private GRBackendRenderTarget? target;
    private SKSurface? surface;
    private int pictures;

    private OpenGlCanvas(SDL_Window* window, SDL_GLContextState* context, GRContext drawing, GraphicsInfo graphics)
    {
        this.window = window;
        this.context = context;
        this.drawing = drawing;
        drawing.SetResourceCacheLimit(TextureBudget);
        Graphics = graphics;

        // A display may refuse; the loop paces itself either way.
        SDL_GL_SetSwapInterval(1);
    }

    /// <summary>Whether to ask for OpenGL at all: only to find that a processor imitates it costs 60 MB on Linux.</summary>
    public static bool MayExist { get; } = !OperatingSystem.IsLinux() || Array.Exists(GraphicsCards, Path.Exists);

    public GraphicsInfo Graphics { get; }

    /// <summary>The attributes belong to the window, so they are set before it is made.</summary>
    public static void SetAttributes()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
    }

    /// <summary>None where OpenGL is missing or too old, or only imitated by the processor.</summary>
    public static OpenGlCanvas? Create(SDL_Window* window)
    {
        var context = SDL_GL_CreateContext(window);
        if (context == null)
        {
            return null;
        }

        // EGL gives no interface without a function; GLX gives wrong addresses for EGL's names.
        var graphics = Describe();
        using var functions = IsSoftware(graphics.Name) ? null : GRGlInterface.Create(static name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        if (functions is not null && GRContext.CreateGl(functions) is { } drawing)
        {
            return new OpenGlCanvas(window, context, drawing, graphics);
        }

        SDL_GL_DestroyContext(context);
        return null;
    }

    public SKCanvas Begin(int width, int height)
    {
        if (surface is null || target!.Width != width || target.Height != height)
        {
            surface?.Dispose();
            target?.Dispose();
            target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
            surface = SKSurface.Create(drawing, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
                ?? throw new InvalidOperationException("The window cannot be drawn to");
        }

        return surface.Canvas;
    }

    public void Show()
    {
        surface!.Canvas.Flush();
        drawing.Flush();
        if (++pictures % PicturesBetweenPurges == 0)
        {
            drawing.PurgeUnusedResources(LongestUnused);
        }

        SDL_GL_SwapWindow(window);
    }

    public void Dispose()
    {
        surface?.Dispose();
        target?.Dispose();
        drawing.Dispose();
        SDL_GL_DestroyContext(context);
    }

    private static GraphicsInfo Describe()
    {
        var getString = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString"u8);
        if (getString == null)
        {
            return new GraphicsInfo("OpenGL", "OpenGL");
        }

        string Get(uint name) => new((sbyte*)getString(name));
        var shaders = string.Concat(Get(ShadingLanguage).TakeWhile(static letter => letter != ' ').Where(char.IsAsciiDigit));
        return new GraphicsInfo(Get(Renderer), "OpenGL", Get(Vendor), Get(Version), int.TryParse(shaders, out var level) ? level : 0);
    }

    /// <summary>Without a graphics card our own drawing is twice as fast and needs less memory.</summary>
    private static bool IsSoftware(string description) =>
        Array.Exists(SoftwareRenderers, name => description.Contains(name, StringComparison.OrdinalIgnoreCase));
}
