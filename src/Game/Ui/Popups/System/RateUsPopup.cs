/*
 * Shows a question with two picture buttons, one for yes and one for no. Build lays out the window
 * and ties each button to its handler. Both handlers close the popup first and then report the
 * answer; only the positive one may also open the store page.
 */
using Quorvel.Engine;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Core.App;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Asks once whether the player likes the game.</summary>
public sealed class RateUsPopup() : GamePopup(Id)
{
    public const string Id = "rate_us";

    public static void Open() => UIManager.Instance?.ShowPopup(Id);

    protected override void Build()
    {
        var window = Kit.Window(Node, 860f, "Do you like it?", Close);
        var scene = window.Node.AddRect("Scene", 600f, 430f);
        Kit.Ground(scene, GlowPart.Cool, 600f, 460f, isHitTarget: false);
        var mole = Kit.OnStage(scene, "rate_us", 380f, 330f);
        ((RectNode)mole.Node.Parent!).At(Corner.Bottom, 0f, 30f);
        Kit.Text(window.Node, "The moles would like to know. They are nervous already.", Theme.Type.Body with { Color = Theme.White }, 680f);
        var buttons = window.Node.AddRect("Answers", 740f, 200f);
        var like = Kit.Button(buttons, Theme.Green, "", 350f, 160f, OnLikeButtonClicked);
        like.Place().At(Corner.BottomLeft);
        Kit.Icon(like.Text.Node.Parent!, "like", 100f);
        var dislike = Kit.Button(buttons, Theme.Blue, "", 350f, 160f, OnDislikeButtonClicked);
        dislike.Place().At(Corner.BottomRight);
        // The same picture as on the other button, turned upside down to mean the opposite.
        Kit.Icon(dislike.Text.Node.Parent!, "like", 100f).Node.Rotation = 180f;
        // Comes last, when the content is in the window, so that the close button ends up above
        // it.
        window.RaiseClose();
    }

    private void OnLikeButtonClicked()
    {
        Close();
        // Without a configured page nothing opens, but the answer is still reported below.
        if (ServiceSettings.Get("store.page") is { } page)
        {
            Device.Current.OpenUrl(page);
        }

        Report("like");
    }

    private void OnDislikeButtonClicked()
    {
        Close();
        Report("dislike");
    }
}
