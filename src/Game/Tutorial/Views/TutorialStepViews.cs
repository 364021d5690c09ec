/*
 * Turns each step of a tutorial source into a template named after its id. A step with a Page
 * becomes a TutorialPage; the others become a hint, whose root gets a camera move, the closing of
 * popups, a shade, a paper and a hand, each only if the step asks for it. StepHint ties the last
 * three together and from then on places and fades them.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Tutorial;
using Quorvel.Tutorial;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Builds what the player sees of a step: a paper with Moth, light on a part of the interface, and a hand.</summary>
public static class TutorialStepViews
{
    public const string Scenes = "Data/Teach/";

    private const float PaperWidth = 680f;
    private const float SceneWidth = 300f;

    public static void Register(TutorialSource source)
    {
        foreach (var step in source.Steps)
        {
            // The choice between page and hint is made when the delegate runs, and each delegate
            // holds the step of its own turn of the loop.
            Templates.Add(StepTutorialNode.Folder + step.Id, () => step.Page is null ? CreateHint(step) : TutorialPage.Create(step));
        }
    }

    private static RectNode CreateHint(TutorialStepSource step)
    {
        var root = new RectNode(step.Id).Fill();
        if (step.Look is { } objectId)
        {
            root.Add(new SetCamera
            {
                targetType = SetCamera.TargetType.ObjectId, objectId = objectId, zoom = 0f, animated = true, staysIfSeen = true, staysIfTouched = true,
            });
        }

        if (step.ClosesPopups)
        {
            root.Add<CloseAllPopups>();
        }

        // A step that only moves the camera or closes popups ends here, without a StepHint, so
        // nothing fades and nothing presses "gone" for it.
        if (step is { Light: null, Point: null, Say.Count: 0 })
        {
            return root;
        }

        var shade = step.Light is null ? null : root.AddRect("Shade").Add(new ShadeMaskController { parent = root, radius = .064f, feather = .625f });
        var words = root.AddRect("Words").Fill();
        words.Add<OpacityGroup>();
        words.Add(new HideOnInput { speed = 4f });
        var paper = step.Say.Count == 0 ? null : CreatePaper(words, string.Join('\n', step.Say), step.Scene);
        // The hand and StepHint share this one object, so the target that StepHint.Showed looks
        // for is the one the hand reads. Words that are no gesture make the constructor throw a
        // FormatException.
        var gesture = step.Point is null ? null : new TutorialGesture(step.Point);
        if (gesture is not null)
        {
            root.AddRect("Hand").Fill().Add(new HintHand(gesture) { MayTurnView = step.Look is null });
        }

        root.Add(new StepHint(step.Light, gesture, paper, shade));
        return root;
    }

    /// <summary>Moth looks over its upper edge.</summary>
    private static RectNode CreatePaper(RectNode parent, string text, string? scene)
    {
        // StepHint moves this outer node, not the paper inside it, and reads its width: beside a
        // popup it needs more than 2 * (900 + 680) = 3160 units of display width.
        var place = parent.AddRect("Hint", PaperWidth, 160f);
        var moth = Kit.Icon(place, "Parts@drone_hero", 200f).Place().At(Corner.TopLeft, Corner.Center, 92f, 54f);
        moth.Add(new Bobbing(6f));
        var (paper, words) = Kit.Paper(place, text, PaperWidth);
        paper.At(Corner.Top);
        words.Alignment = Corner.Left;
        if (scene is not null)
        {
            var window = TeachingAnimation.Create(place, SceneWidth);
            ((RectNode)window.Node.Parent!).At(Corner.TopRight, Corner.BottomRight, -12f, 18f);
            window.Path = Scenes + scene;
        }

        return place;
    }
}
