using System.Numerics;
using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Json;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>Lives as long as the camp: keeps the view on its land, and where the player left it until the next visit.</summary>
public sealed class CampCamera(Box land, Vector2 start, StoredSettings settings) : SceneComponent, ILateStepped
{
    private const string Key = "camera";

    /// <summary>How far the view may go above and below the land.</summary>
    private const float Margin = 5f;

    /// <summary>The part of the view's height that panels cover above: no land must stay under them.</summary>
    private const float Covered = .2f;

    /// <summary>How far it may go to the left and right, for a view as wide as high. What lies at the edge must come near the middle.</summary>
    private const float MarginBeside = 2.5f;

    /// <summary>One for the new size of the view, one for the place that it then has.</summary>
    private const int FramesToSettle = 2;

    /// <summary>Where the player wants to look, and what became of it in a window that was too small for it.</summary>
    private (Vector3 Wanted, Vector3 Shown) place;
    private int framesToSettle;
    private float boundedSize;

    private static GameEntity? CameraEntity => Contexts.sharedInstance.game.cameraEntity;

    protected override void OnWake()
    {
        if (CameraEntity is not { } camera)
        {
            return;
        }

        SetBounds();
        var (position, zoom) = Load() ?? (start, FirstZoom(Stage.Display.Aspect));
        camera.SetZoom(zoom);
        var place = new Vector3(position, Constants.Camera.DEFAULT_POSITION.Z);
        camera.ReplacePosition(place);

        // A request from before the camp must not take the view away again.
        camera.cameraPosition.value = place;
    }

    /// <summary>Pushed from edge to edge with every new size of the window, the view would end up somewhere else.</summary>
    public void LateStep()
    {
        if (CameraEntity?.camera.comp.Size != boundedSize)
        {
            SetBounds();
        }

        if (framesToSettle == 0 || CameraEntity is not { hasCameraTarget: false } camera)
        {
            return;
        }

        framesToSettle--;
        if (framesToSettle == 0)
        {
            place.Shown = camera.position.value;
        }
        else
        {
            camera.ReplaceCameraPosition(place.Wanted, false);
        }
    }

    protected override void OnEnable() => Stage.Display.Changed += OnResize;

    protected override void OnDisable() => Stage.Display.Changed -= OnResize;

    protected override void OnDestroy()
    {
        if (CameraEntity is not { hasPosition: true, hasOrthographic: true } camera)
        {
            return;
        }

        var data = new Data { cameraPosition = camera.position.value.Flat(), zoom = camera.orthographic.zoom };
        settings.SetText(Key, JsonSerializer.Serialize(data, DataJson.Options));
        try
        {
            settings.Save();
        }
        catch (IOException exception)
        {
            EngineLog.Warning($"The place of the camera is not kept: {exception.Message}");
        }
    }

    /// <summary>An upright window must be farther away to show all the land with which a new player begins.</summary>
    private static float FirstZoom(float aspect) => aspect > 1f ? 1f : 1.75f;

    private void OnResize()
    {
        SetBounds();
        if (framesToSettle == 0 && CameraEntity is { } camera && camera.position.value != place.Shown)
        {
            place.Wanted = camera.position.value;
        }

        framesToSettle = FramesToSettle;
    }

    /// <summary>Around the middle, where a view stays that is wider than the land.</summary>
    private void SetBounds()
    {
        if (CameraEntity is not { } camera)
        {
            return;
        }

        boundedSize = camera.camera.comp.Size;
        var (middle, half) = (land.Center, (land.Size / 2f) + new Vector2(1f + (MarginBeside * Stage.Display.Aspect), Margin));
        camera.ReplaceCameraBounds(middle.X, middle.Y, -half.X, -half.Y, half.X, half.Y + (2f * Covered * boundedSize));
    }

    /// <summary>None for a new player, and for text that cannot be understood.</summary>
    private (Vector2 Position, float Zoom)? Load()
    {
        var text = settings.GetText(Key);
        if (text.Length == 0)
        {
            return null;
        }

        try
        {
            var data = JsonSerializer.Deserialize<Data>(text, DataJson.Options);
            if (data is not null && float.IsFinite(data.cameraPosition.X + data.cameraPosition.Y + data.zoom))
            {
                return (data.cameraPosition, CameraExtensions.ClampZoom(data.zoom));
            }
        }
        catch (JsonException)
        {
        }

        EngineLog.Warning($"The stored place of the camera is no place: {text}");
        return null;
    }

    /// <summary>What is stored.</summary>
    private sealed class Data
    {
        public Vector2 cameraPosition;
        public float zoom;
    }
}
