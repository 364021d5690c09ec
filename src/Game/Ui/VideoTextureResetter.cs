using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>Lets the scene of a page begin when the page is seen, and gives up its pictures once the player has read it.</summary>
public sealed class VideoTextureResetter(TeachingAnimation? videoPlayer, Button? okayButton) : SceneComponent
{
    protected override void OnWake()
    {
        okayButton?.Clicked += OnOkayClicked;
        videoPlayer?.Rewind();
    }

    private void OnOkayClicked()
    {
        okayButton?.Clicked -= OnOkayClicked;
        videoPlayer?.Path = null;
    }
}
