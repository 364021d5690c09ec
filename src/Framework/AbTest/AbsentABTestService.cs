using Quorvel.Framework.Services;

namespace Quorvel.Framework.AbTest;

/// <summary>Stands in where no test server exists: nobody is ever in a test.</summary>
public sealed class AbsentABTestService : AbsentService, IABTestService
{
    public bool IsInABTest => false;
    public bool IsABTestLoading => false;
    public bool IsABTestLoaded => true;
    public ABTestInstanceData? GetRegisteredTest() => null;
    public bool ForceToExitCurrentTest() => true;
}
