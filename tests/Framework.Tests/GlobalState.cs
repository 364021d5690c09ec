namespace Quorvel.Framework.Tests;

/// <summary>Tests that use the process-wide registry, stage, event bus or settings run one after another.</summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class GlobalState
{
    public const string Name = "Global state";
}
