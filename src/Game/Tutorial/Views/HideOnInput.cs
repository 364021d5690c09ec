using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>Fades out while a finger is down, so that a hint never hides what the player does. Its little film begins anew afterwards.</summary>
public sealed class HideOnInput : SceneComponent, IStepped
{
    private OpacityGroup group = null!;
    private TeachingAnimation? film;
    private bool isDisabled;

    /// <summary>Opacity a second.</summary>
    public float speed { get; init; } = 10f;

    public void Step()
    {
        var wasDisabled = isDisabled;
        isDisabled = Stage.Pointers.Fingers.Count > 0;
        if (wasDisabled && !isDisabled)
        {
            film?.Rewind();
        }

        group.Alpha += (isDisabled ? -speed : speed) * Stage.Clock.DeltaTime;
    }

    protected override void OnWake()
    {
        group = Node.Get<OpacityGroup>()!;
        film = Node.GetInChildren<TeachingAnimation>();
    }
}
