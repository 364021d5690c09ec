/*
 * Passes with an empty body once the test project builds and runs.
 */
namespace Quorvel.Framework.Tests;

public class Smoke { [Fact] public void Runs() { } }
