using Quorvel.Ecs;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>A sign in the world that leads straight into a level.</summary>
public sealed class MapLevelViewController(GenericButton button) : BaseViewController
{
    public override void Show(Entity entity)
    {
        base.Show(entity);
        button.Set("Level", OnButtonClicked);
    }

    private static void OnButtonClicked() =>
        Contexts.sharedInstance.game.ChangeStateWithTransition(GameState.Level, TransitionGameStateSystem.TRANSITION_TIME);
}
