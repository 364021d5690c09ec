using Quorvel.Engine;

namespace Quorvel.Framework.AbTest;

/// <summary>What the application changes for one test.</summary>
public interface ITestImpl
{
    string TestSlug { get; }
    void RegisterSuccessHandler(ABTestInstanceData instance);
    void ExitTestHandler(string testKey, string testSlug);
}

public abstract class AbstractTestImpl(string testSlug = "") : ITestImpl
{
    public string TestSlug { get; } = testSlug;
    public abstract void RegisterSuccessHandler(ABTestInstanceData instance);
    public abstract void ExitTestHandler(string testKey, string testSlug);
}

/// <summary>Changes nothing and says so in the log, to try tests before the game has any.</summary>
public sealed class MockTestImpl() : AbstractTestImpl("mock_test_impl_key")
{
    public override void RegisterSuccessHandler(ABTestInstanceData instance) =>
        EngineLog.Info($"AB TEST REGISTERED [key{instance.TestKey}, slug:{instance.TestSlug}]");

    public override void ExitTestHandler(string testKey, string testSlug) => EngineLog.Info($"AB TEST EXITED [key{testKey}, slug:{testSlug}]");
}
