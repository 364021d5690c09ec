/*
 * Runs the component generator in memory on small pieces of source and checks its error messages
 * and its incremental behaviour. Compile puts the components under test behind a fixed head,
 * Driver creates a driver that tracks its steps, and the tests read the outcome from the run
 * result. Drivers are immutable: each run returns a new one, which must be kept to see what
 * changed since the run before.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Quorvel.Ecs.Generator;

namespace Quorvel.Ecs.Tests;

public class GeneratorTests
{
    /// <summary>
    /// Ends without a line break, so the components begin on the line of the last class.
    /// </summary>
    private const string Head = """
        using Quorvel.Ecs;
        public sealed class PetAttribute(int index) : ContextAttribute(index);
        public partial class PetEntity;
        """;

    /// <summary>
    /// The .NET host lists the assemblies this process can load in one string. Passing them all on
    /// lets the compiled snippets use the runtime and the component library.
    /// </summary>
    private static readonly MetadataReference[] References =
        [.. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator).Select(path => MetadataReference.CreateFromFile(path))];

    /// <summary>
    /// Each case breaks one rule. Indices 0 and 2 leave a gap at 1. Added = 0 gives the listener
    /// AListener an index of its own, which here collides with that of A. AComponent loses its
    /// suffix and so clashes with A.
    /// </summary>
    [Theory]
    [InlineData("[Pet(0)] class A : IComponent; [Pet(2)] class B : IComponent;", "No component has the Pet index 1: indices run from 0 without gaps, so move B down or add what is missing")]
    [InlineData("[Pet(0)] class A : IComponent; [Pet(0)] class B : IComponent;", "A and B both have the Pet index 0: give one of them the free index 1")]
    [InlineData("[Pet(0, Added = 0)] class A : IComponent;", "A and AListener both have the Pet index 0: give one of them the free index 1")]
    [InlineData("[Pet(0)] class A : IComponent; [Pet(1)] class AComponent : IComponent;", "Pet has two components named A: names are the keys of saved data, so rename one of the classes")]
    [InlineData("[Pet(256)] class A : IComponent;", "A has the Pet index 256: give it one from 0 to 255")]
    [InlineData("[Pet(0)] class A;", "A must implement IComponent")]
    [InlineData("[Pet(0)] class A(int size) : IComponent;", "A must be a plain class with a constructor without arguments")]
    [InlineData("[Pet(0), Unique] class A : IComponent { [EntityIndex] public int key; }", "A is unique and indexed: only one entity holds it, so remove the index or [Unique]")]
    [InlineData("[Pet(0)] class A : IComponent { [EntityIndex] public int key; [EntityIndex] public int id; }", "A has two indexed fields: an index is named after its component, so leave the attribute on one of them")]
    public void A_wrong_attribute_is_an_error_that_says_what_to_do(string components, string message)
    {
        var result = Driver().RunGenerators(Compile(components)).GetRunResult();
        // One mistake must give exactly one error, with no others in its wake.
        var error = Assert.Single(result.Diagnostics);
        Assert.Equal((DiagnosticSeverity.Error, message), (error.Severity, error.GetMessage()));
        // An error without a place in the source would point to the first line, a using directive
        // without the word "class", and fail here.
        Assert.Contains("class ", Compile(components).SyntaxTrees.Single().GetText().Lines[error.Location.GetLineSpan().StartLinePosition.Line].ToString());
    }

    [Fact]
    public void Code_is_written_anew_only_when_a_component_changed()
    {
        var driver = Driver().RunGenerators(Compile("[Pet(0)] public class A : IComponent { public int size; }"));
        // Position, comments and a private field change, but none of them matters to the generated
        // code. Unchanged means that the step ran again and its result equalled the last one.
        var moved = driver.RunGenerators(Compile("\n\n/* moved */ [Pet(0)] public class A : IComponent { public int size; int hidden; }"));
        Assert.Equal([IncrementalStepRunReason.Unchanged], ReasonsToWrite(moved));

        // Starts from the first driver, not from the moved one, so the only difference is that the
        // public field went from int to long.
        var changed = driver.RunGenerators(Compile("[Pet(0)] public class A : IComponent { public long size; }"));
        Assert.Equal([IncrementalStepRunReason.Modified], ReasonsToWrite(changed));
    }

    /// <summary>
    /// Relies on the step tracking that Driver turns on; without it there would be no entry under
    /// this name.
    /// </summary>
    private static IEnumerable<IncrementalStepRunReason> ReasonsToWrite(GeneratorDriver driver) =>
        driver.GetRunResult().Results.Single().TrackedSteps[EcsGenerator.ContextStep].SelectMany(step => step.Outputs).Select(output => output.Reason);

    private static GeneratorDriver Driver() => CSharpGeneratorDriver.Create(
        [new EcsGenerator().AsSourceGenerator()],
        driverOptions: new GeneratorDriverOptions(IncrementalGeneratorOutputKind.None, trackIncrementalGeneratorSteps: true));

    private static CSharpCompilation Compile(string components) => CSharpCompilation.Create(
        "Pets", [CSharpSyntaxTree.ParseText(Head + components)], References, new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));
}
