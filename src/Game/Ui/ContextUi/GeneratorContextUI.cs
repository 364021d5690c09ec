/*
 * Draws the bubble that hangs over a generator entity and turns a tap into the next step. The
 * listener callbacks and OnShow lead to UpdateUi, which asks GetState for a state name, hands it
 * to the UIState that switches the parts of the bubble, and then derives the dimming, the scale,
 * the ring and the bobbing. The tap handler reads that same current state and not the entity, so a
 * tap does what the bubble shows. The product picture has its own path through UpdatePreview.
 * OnShow and OnHide pair the subscriptions, as the same bubble can serve one object after another.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>A bubble over a generator with what it makes and how far that is. A tap on it does the next thing there is to do.</summary>
public sealed class GeneratorContextUI : ObjectContextUI, IGeneratorListener, IGeneratingListener, IGeneratingRemovedListener,
    IGeneratorRequirementProgressionListener
{
    public const string Path = "Prefabs/ContextUI/ProductGeneratorUI";
    public const string NOT_READY_TO_START = "not_ready_to_start";
    public const string READY_TO_START = "ready_to_start";

    /// <summary>Makes something out of what it was fed.</summary>
    public const string GENERATING_P = "generating_p";

    /// <summary>Makes something by itself, which needs no bubble.</summary>
    public const string GENERATING_O = "generating_o";
    public const string READY_TO_COLLECT = "ready_to_collect";

    private const string Bob = "Bob";
    /// <summary>
    /// Stands in for a seed when actionStorage is empty, so that there is still a number to compare
    /// and to hand to GeneratorProduct.
    /// </summary>
    private const int NoSeed = -1;

    /// <summary>Nothing to do there, so it gives way to what stands around.</summary>
    private const float IdleScale = .8f;

    /// <summary>
    /// Height 0 at the start, 12 at 0.8 s and 0 again at 1.6 s; it ends where it begins, so the
    /// loop has no jump.
    /// </summary>
    private static readonly Clip bob = new(Bob, 1.6f, true, new ClipTrack("", ClipProperty.Y, new(0f, 0f), new(.8f, 12f), new(1.6f, 0f)));

    private int storage;

    public required Button fillButton { get; init; }

    public required UIState state { get; init; }

    public required Image previewImage { get; init; }

    /// <summary>The ground with the ring that shows how far a production is.</summary>
    public required Shape Progress { get; init; }

    /// <summary>Lets the bubble bob while there is something to collect.</summary>
    public required ClipPlayer Player { get; init; }

    protected override float AnchorHeight => CampObjectUISystem.GeneratorHeight;

    /// <summary>
    /// The base multiplies the picture's height by 1 - 0.3: over a picture 2 units high the bubble
    /// hangs at 1.4.
    /// </summary>
    protected override float Overlap => .3f;

    /// <summary>It can be tapped from afar too.</summary>
    protected override bool KeepsSize => true;

    /// <summary>The middle of the bubble over this generator, in pixels of the display; null while there is none.</summary>
    public static Vector2? FindOver(GameEntity generator)
    {
        // Two things give null here: a generator without the contextUI component, and one whose
        // list holds no bubble of this type. Player sits on the bubble's node, so the point moves
        // along with the bobbing.
        var bubble = generator.hasContextUI ? generator.contextUI.objects.Find(static ui => ui.obj is GeneratorContextUI)?.obj : null;
        return (bubble as GeneratorContextUI)?.Player.Place().PointAt(new Vector2(.5f));
    }

    public static RectNode Create()
    {
        var root = new RectNode("ProductGeneratorUI") { SizeDelta = Vector2.Zero };
        var content = root.AddRect("Content", 150f, 160f).At(Corner.Center, Corner.Bottom);
        var place = content.AddRect("Place", 124f, 124f).At(Corner.Bottom, 0f, 28f);
        var bubble = place.AddRect("Bubble", 124f, 124f).At(Corner.Bottom);
        // The four grounds have the same size and lie on the same spot; each is named in just one
        // of the states below.
        var (collect, ready) = (AddGround(bubble, BubblePart.Collect), AddGround(bubble, BubblePart.Ready));
        var (missing, working) = (AddGround(bubble, BubblePart.Missing), AddGround(bubble, BubblePart.AtWork));
        var image = bubble.AddRect("Product", 92f, 100f).Add(new Image { Fit = ImageFit.Snug });
        var play = Kit.Ground(bubble, new DiscPart(Theme.Green, 5f, HasRing: false), 52f, 52f, isHitTarget: false, "Play")
            .At(Corner.BottomRight, 6f, -4f);
        Kit.Icon(play, "play", 38f).Place().At(Corner.Center, 2f);

        // GENERATING_O names no nodes, so nothing of the bubble is shown for it. The product
        // picture is named in the other four, as it belongs to each of them.
        root.Add(new GeneratorContextUI
        {
            Content = content,
            fillButton = Kit.AddButton(content),
            previewImage = image,
            Progress = working.Get<Shape>()!,
            Player = bubble.Add(new ClipPlayer(bob)),
            state = content.Add(new UIState(
                new UIState.State(READY_TO_COLLECT, image.Node, collect),
                new UIState.State(READY_TO_START, image.Node, ready, play),
                new UIState.State(NOT_READY_TO_START, image.Node, missing),
                new UIState.State(GENERATING_P, image.Node, working),
                new UIState.State(GENERATING_O))),
        });
        return root;
    }

    public void OnGenerator(GameEntity entity, Dictionary<string, int>? requirements, List<int> actionStorage, float remainingTime, int lastSeed)
    {
        UpdateUi();
        if (GetFirstSeed() != storage)
        {
            UpdatePreview();
        }
    }

    public void OnGenerating(GameEntity entity, float duration, float generateTime) => UpdateUi();

    public void OnGeneratingRemoved(GameEntity entity) => UpdateUi();

    public void OnGeneratorRequirementProgression(GameEntity entity, Dictionary<string, List<GameEntity>> currentAmounts) => UpdateUi();

    protected override void OnShow()
    {
        base.OnShow();
        fillButton.Clicked += OnButtonClicked;
        // Listeners report only later changes, so what the entity holds now is read once by the
        // calls that follow.
        gameEntity.AddListeners(this);
        storage = GetFirstSeed();
        UpdateUi();
        UpdatePreview();
    }

    protected override void OnHide()
    {
        // GetState may answer with the current state, so the last one must not stay behind for the
        // next object that is shown.
        state.SetState("");
        fillButton.Clicked -= OnButtonClicked;
        gameEntity.RemoveListeners(this);
    }

    private static RectNode AddGround(RectNode bubble, Color inner) => Kit.Ground(bubble, new BubblePart(inner), 124f, 124f);

    private int GetFirstSeed() => gameEntity.generator.actionStorage is [var seed, ..] ? seed : NoSeed;

    private void UpdateUi()
    {
        state.SetState(GetState());
        // The idle look is taken from the state that was really set and not from GetState's
        // answer, which may be null.
        var isIdle = state.CurrentState == NOT_READY_TO_START;
        previewImage.Alpha = isIdle ? .5f : 1f;
        // The parent is scaled and not the bubble itself, so the idle size and the clip, which
        // moves the bubble, work on different nodes.
        Player.Node.Parent!.Scale = new Vector2(isIdle ? IdleScale : 1f);
        if (gameEntity.hasGenerating)
        {
            // With generateTime 15 and duration 60 the ring gets a share of 0.25.
            Progress.Part = new BubblePart(BubblePart.AtWork, gameEntity.generating.generateTime / gameEntity.generating.duration);
        }

        if (state.CurrentState != READY_TO_COLLECT)
        {
            Player.Stop();
            // The bob may be stopped anywhere in its swing, so the bubble is put back to its
            // resting place.
            Player.Node.Position = Vector3.Zero;
        }
        else if (!Player.IsPlaying)
        {
            // Reached only while no clip runs: UpdateUi is called on each change, and playing
            // again would throw the bob back to its start.
            Player.Play(Bob);
        }
    }

    /// <summary>One that needs nothing and does nothing stays as it was.</summary>
    private string? GetState()
    {
        var generator = gameEntity.generator;
        var needsFood = generator.requirements is { Count: > 0 };
        // A finished product goes before everything else, so a generator that is already at work
        // again still offers to be collected first.
        if (generator.actionStorage.Count > 0)
        {
            return READY_TO_COLLECT;
        }

        if (gameEntity.hasGenerating)
        {
            return needsFood ? GENERATING_P : GENERATING_O;
        }

        if (!needsFood)
        {
            return state.CurrentState;
        }

        // Without this component there are no amounts to look at, so a generator with requirements
        // counts as not ready.
        if (!gameEntity.hasGeneratorRequirementProgression)
        {
            return NOT_READY_TO_START;
        }

        foreach (var (id, needed) in generator.requirements!)
        {
            // One food that falls short decides it: with an entry in currentAmounts, 3 needed and
            // 2 counted end the loop, while 3 counted go on to the next id.
            if (gameEntity.generatorRequirementProgression.currentAmounts.ContainsKey(id) && gameEntity.CountFood(id) < needed)
            {
                return NOT_READY_TO_START;
            }
        }

        return READY_TO_START;
    }

    private void UpdatePreview() => GeneratorProduct.Show(gameEntity, GetFirstSeed(), previewImage);

    private void OnButtonClicked()
    {
        // GENERATING_O and a missing state have no case, so a tap does nothing then.
        switch (state.CurrentState)
        {
            case READY_TO_START or NOT_READY_TO_START:
                GeneratorPopup.Open(gameEntity);
                break;
            case GENERATING_P:
                FinishGeneratorPopup.Open(gameEntity);
                break;
            case READY_TO_COLLECT:
                // Only marks the entity; nothing is handed out or removed from the storage here.
                gameEntity.isTapped = true;
                break;
        }
    }
}
