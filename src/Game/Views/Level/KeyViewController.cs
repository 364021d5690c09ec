using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>A key to find. It goes with a flash, and flies to its goal.</summary>
public sealed class KeyViewController : BaseViewController
{
    public override void ResetView()
    {
        if (gameEntity!.isCollected && Contexts.sharedInstance.game.levelSessionEntity is { isLevelActive: true })
        {
            FloatingImageManager.Instance.FlyWorld("key", "key", Node.WorldPosition.Flat(), 1f, scaleDown: true);
            GameServices.Entity.CreateAnimationFX("CollectFX", Node.WorldPosition.Flat());
        }

        base.ResetView();
    }
}
