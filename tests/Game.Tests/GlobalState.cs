namespace Quorvel.Game.Tests;

/// <summary>Tests that use the process-wide services, stage, event bus or contexts run one after another.</summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class GlobalState
{
    public const string Name = "Global state";
}
