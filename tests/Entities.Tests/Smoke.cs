/*
 * Runs an empty test, which passes once the test project loads.
 */
namespace Quorvel.Entities.Tests;

public class Smoke { [Fact] public void Runs() { } }
