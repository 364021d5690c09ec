using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>A key to find. It goes with a flash.</summary>
public sealed class KeyViewController : BaseViewController
{
    public override void ResetView()
    {
        if (gameEntity!.isCollected)
        {
            GameServices.Entity.CreateAnimationFX("CollectFX", Node.WorldPosition.Flat());
        }

        base.ResetView();
    }
}
