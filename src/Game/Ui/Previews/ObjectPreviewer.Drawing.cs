/*
 * Carries out the two steps of a request that ObjectPreviewer.Serve runs one after the other.
 * Prepare answers from the cache if it can; otherwise it finds the template, places an object from
 * the pool on the stage, measures it with Frame and creates a surface of fitting size. Draw then
 * renders that area, puts the picture into the cache and marks the request done. Between the two,
 * the object is kept in activeObject, which Serve gives back to the pool afterwards.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Each thing is put up far from the world for as long as it takes.</summary>
public sealed partial class ObjectPreviewer
{
    /// <summary>
    /// Frames are measured around this point, so the rectangles of CustomObjectPreviewSize are
    /// turned into world boxes, and back, by adding or subtracting it.
    /// </summary>
    private static readonly Vector3 place = new(200f, 200f, 0f);

    private readonly SceneRenderer renderer = new();
    private SceneNode? activeObject;

    /// <summary>Puts the object up; null when there is nothing left to draw.</summary>
    private SKSurface? Prepare(GetPreviewOperation operation, out Box area)
    {
        area = default;
        if (!Contexts.sharedInstance.config.hasConfig)
        {
            operation.Fail("Game is not initialized yet!");
            return null;
        }

        // A known picture gets one more holder and is handed out at once. The null tells Serve
        // that there is nothing to draw, not that the request failed.
        if (textureCache.TryGetValue((operation.id, operation.width, operation.height), out var known))
        {
            known.count++;
            (operation.texture, operation.isDone) = (known.texture2D, true);
            return null;
        }

        if (FindTemplate(operation) is not { } template)
        {
            return null;
        }

        activeObject = SceneObjectPool.Instance.GetObject(template);
        (activeObject.Parent, activeObject.Position, activeObject.Active) = (stage.Root, place, true);
        if (Frame(operation, activeObject) is not { Size: { X: > 0f, Y: > 0f } } frame)
        {
            operation.Fail($"'{operation.id}' object shows nothing!");
            return null;
        }

        area = frame;
        // Fits the frame into the size asked for without distortion. A frame of 2 x 1 for 100 x
        // 100 first gives 200 x 100, which is too wide, and so becomes 100 x 50; at half quality
        // the surface has 50 x 25 pixels.
        var aspect = area.Size.X / area.Size.Y;
        var (width, height) = (aspect * operation.height, (float)operation.height);
        if (width > operation.width)
        {
            (width, height) = (operation.width, operation.width / aspect);
        }

        var size = GetTextureSize((int)width, (int)height, operation.overrideSettings);
        return SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul))
            ?? throw new InvalidOperationException($"No picture can have {size.Width} x {size.Height} pixels");
    }

    private static Template? FindTemplate(GetPreviewOperation operation)
    {
        if (!ConfigManager.ConfigEntityExists(operation.id))
        {
            operation.Fail("Cannot find object with id '" + operation.id + "'!");
            return null;
        }

        if (ConfigManager.GetConfigEntity(operation.id) is not { hasPrefab: true, prefab.name: var name })
        {
            operation.Fail("'" + operation.id + "' object doesn't have prefab!");
            return null;
        }

        var template = Templates.Find(name);
        if (template is null)
        {
            operation.Fail("Resource '" + name + "' not found!");
        }

        return template;
    }

    /// <summary>The part of the world that the picture shows. What flies about or falls on the ground around is put away.</summary>
    private static Box? Frame(GetPreviewOperation operation, SceneNode shown)
    {
        var particles = new List<ParticleBurst>();
        shown.CollectInChildren(particles);
        particles.ForEach(static burst => burst.Enabled = false);
        foreach (var glow in (string[])[CampObjectLife.Light, CampObjectLife.Beam])
        {
            shown.Find(glow)?.Active = false;
        }

        var custom = shown.Get<CustomObjectPreviewSize>();
        // A cropping frame is taken as it is, and nothing is measured. The request then gets no
        // custom size, so the widget fits the picture like any other.
        if (custom is { crop: true })
        {
            return custom.rect.ToBox(place.Flat());
        }

        var pictures = new List<SpriteRenderer>();
        // Inactive nodes are left out, so the glows put away above do not widen the frame.
        shown.CollectInChildren(pictures, includeInactive: false);
        if (pictures.Count == 0)
        {
            return null;
        }

        var all = pictures.Select(static picture => picture.WorldBox).Aggregate(static (sum, box) => sum.Union(box));
        if (custom is not null)
        {
            // The whole object is drawn, even what reaches beyond the custom frame. Both
            // rectangles go along, relative to the place, so that ObjectPreview can align the
            // frame with its own rectangle.
            operation.customSize = custom.rect;
            operation.worldSize = new CustomObjectPreviewSize.Data(all.Min - place.Flat(), all.Max - place.Flat());
        }

        return all;
    }

    private void Draw(GetPreviewOperation operation, SKSurface surface, in Box area)
    {
        // The pixel size comes from the surface, since quality and proportions may have made it
        // differ from the size asked for.
        var size = surface.Canvas.DeviceClipBounds;
        renderer.DrawArea(surface.Canvas, activeObject!, area, size.Width, size.Height);
        operation.texture = surface.Snapshot();
        // The key is the size asked for, by which holders also release it. Add would throw on a
        // key already there, but Prepare has looked for it and no other request is served in
        // between.
        textureCache.Add((operation.id, operation.width, operation.height), new CachedTextureData(operation.texture));
        operation.isDone = true;
    }
}
