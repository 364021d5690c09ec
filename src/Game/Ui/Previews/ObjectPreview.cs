/*
 * Holds one still picture of a thing, fitted into the widget's rectangle. SetObjectId, OnEnable
 * and LateStep lead to RebuildPreview, which starts the Rebuild routine when the wanted id or size
 * differs from what is on display. Rebuild withdraws the last request, gives back the old picture,
 * asks the shared ObjectPreviewer for a new one and hands the result to ShowPicture. Each picture
 * taken from the previewer is counted there, so Clear or Rebuild has to release it under the same
 * id, width and height it was asked with.
 */
using System.Collections;
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Core;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>
/// Shows a thing of the camp as a picture that is drawn once, for the size of the rectangle. Screens that have the time for it
/// show the thing alive, with <see cref="Show"/>.
/// </summary>
public sealed partial class ObjectPreview : SceneComponent, ILateStepped
{
    private ObjectPreviewer previewer = null!;
    private RectNode rawImageRect = null!;
    private RawImage rawImage = null!;
    private bool isInitialized;
    private bool wasCulled;
    private float currentAspectRatio;
    private CustomObjectPreviewSize.Data? customSize;
    /// <summary>
    /// Set together with customSize from the same request: customSize is the frame to fit into the
    /// rectangle, this one the extent of all that was drawn.
    /// </summary>
    private CustomObjectPreviewSize.Data? worldSize;
    /// <summary>
    /// The id of the picture on display, null while there is none. It differs from objectId, the
    /// wanted one, until a request has been answered.
    /// </summary>
    private string? currentObjectId;
    private int currentWidth = -1;
    private int currentHeight = -1;
    private Vector2 shownSize;
    private GetPreviewOperation? lastRequest;

    public string? objectId { get; private set; }

    /// <summary>Softens the picture.</summary>
    public bool blur { get; init; }

    /// <summary>Takes <see cref="quality"/> in place of the previewer's.</summary>
    public bool overrideSettings { get; init; }

    public ObjectPreviewerSettings.Quality quality { get; init; }

    /// <summary>Waits until a list has scrolled it into view.</summary>
    public bool dontRenderIfCulled { get; init; }

    /// <summary>
    /// The image is disposed or given back by Clear, so a caller must not keep it beyond that.
    /// </summary>
    public SKImage? Texture => currentObjectId is null ? null : rawImage.Texture;

    private RectNode rectTransform => (RectNode)Node;

    /// <summary>
    /// Fractions are cut off, so a width of 99.7 asks for 99 pixels and small shifts in layout
    /// below a whole unit cause no new request.
    /// </summary>
    private (int Width, int Height) WantedSize => ((int)rectTransform.Width, (int)rectTransform.Height);

    public void SetObjectId(string? id)
    {
        objectId = id;
        if (IsLive)
        {
            RebuildPreview();
        }
    }

    public void RebuildPreview()
    {
        if (string.IsNullOrEmpty(objectId))
        {
            return;
        }

        Initialize();
        // A culled widget that waits for scrolling does nothing here; LateStep calls again once it
        // comes into view.
        if ((!dontRenderIfCulled || !rawImage.IsCulled) && (currentObjectId != objectId || (currentWidth, currentHeight) != WantedSize))
        {
            SceneAttachment.AttachRoutine(Rebuild());
        }
    }

    public void Clear()
    {
        if (currentObjectId is null)
        {
            return;
        }

        // Only a softened picture is the widget's own copy. Without blur the texture is the
        // previewer's shared one, which goes when its last holder releases it.
        if (blur)
        {
            rawImage.Texture?.Dispose();
        }

        previewer.ReleaseTexture(currentObjectId, currentWidth, currentHeight);
        (currentObjectId, currentWidth, currentHeight, customSize, worldSize) = (null, -1, -1, null, null);
        (rawImage.Texture, rawImage.Alpha) = (null, 0f);
    }

    /// <summary>Fits the picture into the rectangle. One with a frame of its own may reach beyond it.</summary>
    public void UpdateRawImageSize()
    {
        shownSize = rectTransform.Size;
        // The side that runs out first sets the scale. With an aspect of 2, a rectangle of 100 x
        // 200 gives 100 x 50; with an aspect of 1, one of 200 x 100 gives 100 x 100.
        var aspect = customSize is { } custom ? custom.width / custom.height : currentAspectRatio;
        var size = shownSize.X < aspect * shownSize.Y ? new Vector2(shownSize.X, shownSize.X / aspect) : new Vector2(aspect * shownSize.Y, shownSize.Y);
        var position = Vector2.Zero;
        if (customSize is { } frame && worldSize is { } world)
        {
            // Enlarges the image so that the frame, not the whole drawing, fills the fitted size.
            // If 100 x 100 was fitted, a frame of 2 x 2 in a world of 3 x 2 gives 150 x 100; with
            // the world's offset .5 to the right of the frame's, the image moves 25 to the right.
            size *= world.size / frame.size;
            position = -(frame.offset - world.offset) / world.size * size;
        }

        (rawImageRect.Size, rawImageRect.AnchoredPosition) = (size, position);
    }

    public void LateStep()
    {
        // A changed rectangle only rescales the picture at hand; no new one is drawn for it here.
        if (currentObjectId is not null && shownSize != rectTransform.Size)
        {
            UpdateRawImageSize();
        }

        if (dontRenderIfCulled && wasCulled != rawImage.IsCulled)
        {
            // The two differ, so flipping brings the flag up to date. Only the change from culled
            // to visible asks for a picture.
            wasCulled = !wasCulled;
            if (!wasCulled)
            {
                RebuildPreview();
            }
        }
    }

    protected override void OnEnable()
    {
        Initialize();
        if (lastRequest is null || lastRequest.id != objectId || (lastRequest.width, lastRequest.height) != WantedSize)
        {
            RebuildPreview();
        }
    }

    protected override void OnDisable()
    {
        // The request is withdrawn before it is forgotten. Clearing lastRequest also makes Rebuild
        // treat a picture that still arrives as unwanted and release it.
        CancelLastRequest();
        lastRequest = null;
        Clear();
    }

    private void Initialize()
    {
        if (isInitialized)
        {
            return;
        }

        isInitialized = true;
        previewer = ObjectPreviewer.Instance;
        rawImageRect = rectTransform.AddRect("_raw");
        rawImage = rawImageRect.Add(new RawImage { Alpha = 0f });
        wasCulled = rawImage.IsCulled;
    }

    /// <summary>
    /// A request exists only after Initialize has run, so the previewer is set whenever it is
    /// needed here.
    /// </summary>
    private bool CancelLastRequest() => lastRequest is not null && previewer.CancelRequest(lastRequest);

    private IEnumerator Rebuild()
    {
        if (dontRenderIfCulled)
        {
            // Culling is looked at again after a turn, because the widget may have been switched
            // off or scrolled away since the routine was attached.
            yield return null;
            if (!IsLive || rawImage.IsCulled)
            {
                yield break;
            }
        }

        CancelLastRequest();
        Clear();
        var (width, height) = WantedSize;
        var request = previewer.GetPreview(objectId!, width, height, overrideSettings ? new ObjectPreviewerSettings { quality = quality } : null);
        lastRequest = request;
        yield return request;

        if (request.isError)
        {
            ErrorReporting.RecordException("Request error", request.errorText!);
        }
        else if (request.isDone && lastRequest == request)
        {
            ShowPicture(request);
        }
        else if (request.isDone)
        {
            // Another request has taken this one's place while it was drawn. Its picture was still
            // counted for this widget, so without the release it would stay in the cache.
            previewer.ReleaseTexture(request.id, width, height);
        }
    }

    private void ShowPicture(GetPreviewOperation request)
    {
        var texture = request.texture!;
        rawImage.Texture = blur ? Soften(texture) : texture;
        (currentObjectId, currentWidth, currentHeight) = (request.id, request.width, request.height);
        currentAspectRatio = (float)texture.Width / texture.Height;
        (customSize, worldSize) = (request.customSize, request.worldSize);
        rawImage.Alpha = 1f;
        UpdateRawImageSize();
        lastRequest = null;
    }

    /// <summary>The copy belongs to this widget alone.</summary>
    private static SKImage Soften(SKImage texture)
    {
        // The blur works on an array copied from the pixels, which leaves the shared picture
        // unchanged for its other holders.
        using var pixels = texture.PeekPixels();
        var soft = LinearBlur.Blur(pixels.GetPixelSpan().ToArray(), texture.Width, radius: 2, iterations: 2);
        return SKImage.FromPixelCopy(pixels.Info, soft);
    }
}
