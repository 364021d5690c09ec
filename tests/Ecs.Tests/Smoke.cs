/*
 * Passes whenever the test project builds and its runner starts.
 */
namespace Quorvel.Ecs.Tests;

public class Smoke { [Fact] public void Runs() { } }
