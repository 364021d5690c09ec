/*
 * Builds the node tree of a full-page step: a ground that takes hits, and on it a frame with an
 * animation, a picture, the step's lines and an OK button. TutorialStepViews calls Create only for
 * a step whose Page is set; Image has to be set as well. The button carries the StepButton "ok"
 * and an EscapeKey.
 */
using Quorvel.Engine.Ui;
using Quorvel.Tutorial;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Stops the game, shows a guard and his trick, and waits for OK.</summary>
internal static class TutorialPage
{
    private const float Width = 860f;

    public static RectNode Create(TutorialStepSource step)
    {
        var root = new RectNode(step.Id).Fill();
        root.Add(new SetTimescale { targetTimescale = 0f });
        var ground = root.AddRect("Ground").Fill();
        ground.Add(new Shape(new DarkGroundPart()) { IsHitTarget = true });
        var frame = Kit.Frame(root, Width, 1170f, step.Page!, null).Node;
        var scene = TeachingAnimation.Create(frame, TeachingAnimation.Width);
        ((RectNode)scene.Node.Parent!).At(Corner.Top, 0f, -96f);
        scene.Path = TutorialStepViews.Scenes + step.Scene;
        ((RectNode)Kit.OnStage(frame, step.Image!, 300f, 300f).Node.Parent!).At(Corner.BottomLeft, 40f, 260f);
        var words = frame.AddRect("Words", 440f, 300f).At(Corner.BottomLeft, 372f, 250f);
        words.Add(new VerticalLayout { Spacing = Theme.Space.Medium, Alignment = Corner.Left });
        for (var i = 0; i < step.Say.Count; i++)
        {
            Kit.Text(words, step.Say[i], Theme.Type.Body with { Size = 42f, Color = i == 0 ? Theme.White : Theme.Number, Outline = Theme.Ink }, 440f, Corner.Left);
        }

        var button = Kit.Button(frame, Theme.Gold, "OK", 430f, 160f);
        button.Place().At(Corner.Bottom, 0f, 46f);
        button.Node.Add(new StepButton("ok"));
        button.Node.Add<EscapeKey>();
        root.Add(new VideoTextureResetter(scene, button.Button));
        return root;
    }
}
