using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Shows a minion as it walks, stands and blinks, reaches up to work, or sleeps on the spot when its strength is used up.
/// </summary>
public sealed class MinionPose : SceneComponent, ICampObjectView, IStepped
{
    private const float Rest = .5f;

    private const float BetweenBlinks = 3.7f;
    private const float BlinkTime = .13f;

    private static int count;

    /// <summary>No two minions do the same at the same time.</summary>
    private readonly float phase = count++ * .37f % 1f;
    private PictureMotion standing = null!;
    private PictureMotion walking = null!;
    private PictureMotion reaching = null!;
    private PictureMotion sleeping = null!;
    private GameEntity? gameEntity;
    private Vector3 lastPosition;
    private float still;
    private float untilBlink;

    public required SpriteRenderer Picture { get; init; }

    public required Sprite Awake { get; init; }

    /// <summary>Awake, with its eyes closed.</summary>
    public required Sprite Blinking { get; init; }

    public required Sprite Working { get; init; }

    public required Sprite Asleep { get; init; }

    /// <summary>Flies, and hangs from something while it sleeps, which must not turn with it.</summary>
    public bool IsBat { get; init; }

    public void Show(GameEntity entity)
    {
        gameEntity = entity;
        still = Rest;
        untilBlink = BetweenBlinks * (.5f + (.5f * phase));
    }

    public void Destroy(GameEntity entity) => gameEntity = null;

    /// <summary>Looks by itself: whether a minion works depends on other entities, whose changes it does not hear.</summary>
    public void Step()
    {
        if (gameEntity is not { hasPosition: true })
        {
            // A portrait.
            Show(IsBlinking() ? Blinking : Awake, standing);
            return;
        }

        still = gameEntity.position.value == lastPosition && !gameEntity.hasDragging ? still + Stage.Clock.DeltaTime : 0f;
        lastPosition = gameEntity.position.value;
        if (still >= Rest && IsWorking(gameEntity))
        {
            Show(Working, reaching);
        }
        else if (still >= Rest && IsTired(gameEntity))
        {
            Show(Asleep, sleeping);
        }
        else
        {
            Show(IsBlinking() ? Blinking : Awake, still > .1f || gameEntity.hasDragging ? standing : walking);
        }

        if (IsBat && Picture.Sprite == Asleep)
        {
            Node.Scale = Vector2.One;
        }
    }

    protected override void OnWake()
    {
        standing = IsBat ? new Breath(.05f, .5f, phase) : new Breath(.022f, 2.6f, phase);
        walking = IsBat ? new Breath(.07f, .3f, phase) : new Hop(.09f, .05f, .24f, phase);
        reaching = new Hop(.07f, .03f, .42f, phase);
        sleeping = new Breath(.04f, 3.6f, phase);
    }

    private void Show(Sprite sprite, PictureMotion motion) => (Picture.Sprite, Picture.Motion) = (sprite, motion);

    private bool IsBlinking()
    {
        untilBlink -= Stage.Clock.DeltaTime;
        if (untilBlink < -BlinkTime)
        {
            untilBlink = BetweenBlinks;
        }

        return untilBlink < 0f;
    }

    private static bool IsWorking(GameEntity entity) =>
        entity is { hasHarvestTarget: true, harvestTarget.harvestable: { isEnabled: true, hasHarvesting: true } };

    private static bool IsTired(GameEntity entity) => entity is { hasHarvester: true, harvester.currentStamina: <= 0 };
}
