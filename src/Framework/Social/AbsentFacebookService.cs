using Quorvel.Framework.Services;

namespace Quorvel.Framework.Social;

/// <summary>Stands in on systems without a Facebook client: nobody is ever logged in.</summary>
public sealed class AbsentFacebookService : AbsentService, IFacebook
{
    public bool IsLoggedIn => false;
    public bool IsBound => false;

    public void Initialize()
    {
    }
}
