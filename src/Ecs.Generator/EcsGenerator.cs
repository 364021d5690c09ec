/*
 * Turns attributed component classes into the source of an entity model, one set of files per
 * context. Syntax is read once into component records, from which two branches start: one reports
 * diagnostics and needs source positions, the other reduces the records to context models without
 * positions. The writers hang on the second branch, so their output is made again only when a
 * model differs by content.
 */
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Text;

namespace Quorvel.Ecs.Generator;

/// <summary>Writes everything about an entity model that follows from its component classes.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class EcsGenerator : IIncrementalGenerator
{
    /// <summary>The step whose result decides whether code is written again.</summary>
    public const string ContextStep = "Contexts";

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var sourced = context.SyntaxProvider
            .CreateSyntaxProvider((node, _) => node is ClassDeclarationSyntax { AttributeLists.Count: > 0 }, ComponentReader.Read)
            .Where(component => component is not null)
            .Select((component, _) => component!)
            .Collect();
        // Runs on the records that still hold positions, so a moved class refreshes its
        // diagnostics without touching the writers.
        context.RegisterSourceOutput(sourced, (output, components) =>
        {
            foreach (var diagnostic in Checks.Run(components))
            {
                output.ReportDiagnostic(diagnostic);
            }
        });

        // Selecting only the model drops the position; an equal array then stops the later steps.
        var contexts = sourced.Select((components, _) =>
            new EquatableArray<ContextModel>(ContextModel.All(components.Select(component => component.Model)))).WithTrackingName(ContextStep);
        // Splitting the array gives each context its own step, so a change in one leaves the files
        // of the others alone.
        context.RegisterSourceOutput(contexts.SelectMany((models, _) => models), (output, model) =>
        {
            Add(output, model.Name + "ComponentsLookup", LookupWriter.Write(model));
            Add(output, model.Name + "Matcher", MatcherWriter.Write(model));
            Add(output, model.Name + "Context", ContextWriter.Write(model));
            Add(output, model.Name + "Entity", EntityWriter.Write(model));
            if (model.Lists.Any())
            {
                Add(output, model.Name + "Events", EventWriter.Write(model));
            }
        });
        context.RegisterSourceOutput(contexts, (output, models) =>
        {
            if (models.Count > 0)
            {
                Add(output, "Contexts", ContextsWriter.Write(models));
                Add(output, "SharedComponents", SharedWriter.Write(models));
            }
        });
    }

    /// <summary>
    /// Hint names must be unique within a generator, hence the context's name in front: "Game"
    /// gives "GameMatcher.g.cs". Added source text also needs an explicit encoding.
    /// </summary>
    private static void Add(SourceProductionContext output, string name, Code code) =>
        output.AddSource(name + ".g.cs", SourceText.From(code.ToString(), Encoding.UTF8));
}
