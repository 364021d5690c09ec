using Quorvel.Framework.Services;

namespace Quorvel.Framework.AbTest;

/// <summary>The test group that the player may be in.</summary>
public interface IABTestService : IService
{
    bool IsInABTest { get; }
    bool IsABTestLoading { get; }
    bool IsABTestLoaded { get; }

    /// <summary>Null outside a test.</summary>
    ABTestInstanceData? GetRegisteredTest();

    bool ForceToExitCurrentTest();
}
