/*
 * Reads a class declaration through its symbol into a SourcedComponent: the model, the place of
 * the class name and the first mistake, if there is one. Read gathers the context attributes as
 * memberships, lets one part of a partial class answer for the whole, and collects the public
 * instance fields. A mistake does not stop the reading: MistakeIn only returns a text, which
 * Checks turns into an error. Null means that the class has no context attribute, that another
 * part answers, or that there is no symbol.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Quorvel.Ecs.Generator;

/// <summary>Turns an attributed class into its model, or null when it belongs to no context.</summary>
internal static class ComponentReader
{
    private const string Suffix = "Component";

    /// <summary>
    /// FullyQualifiedFormat alone leaves out the question mark of nullable reference types; with
    /// this option a field of type string? keeps it.
    /// </summary>
    private static readonly SymbolDisplayFormat TypeFormat = SymbolDisplayFormat.FullyQualifiedFormat.AddMiscellaneousOptions(
        SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier);

    public static SourcedComponent? Read(GeneratorSyntaxContext context, CancellationToken cancellation)
    {
        var syntax = (ClassDeclarationSyntax)context.Node;
        if (context.SemanticModel.GetDeclaredSymbol(syntax, cancellation) is not INamedTypeSymbol type)
        {
            return null;
        }

        var memberships = new List<MembershipModel>();
        var isUnique = false;
        foreach (var attribute in type.GetAttributes())
        {
            // The base type is tested here because each context has an attribute class of its own,
            // which must derive directly from ContextAttribute. UniqueAttribute is tested itself.
            if (IsRuntime(attribute.AttributeClass?.BaseType, "ContextAttribute"))
            {
                memberships.Add(ReadMembership(attribute));
            }

            isUnique |= IsRuntime(attribute.AttributeClass, "UniqueAttribute");
        }

        // A partial class is met once per part; the part with the attributes speaks for it.
        if (memberships.Count == 0 || type.DeclaringSyntaxReferences.First(HasAttributes).GetSyntax(cancellation) != syntax)
        {
            return null;
        }

        // Only fields make up the data of a component; properties are not looked at.
        var fields = type.GetMembers().OfType<IFieldSymbol>()
            .Where(field => field is { DeclaredAccessibility: Accessibility.Public, IsStatic: false, IsConst: false })
            .Select(field => new FieldModel(field.Name, field.Type.ToDisplayString(TypeFormat), IndexOf(field)));
        // A class PositionComponent becomes Position, while one without the suffix keeps its name.
        // Two classes can therefore end up with the same name, which Checks reports within a
        // context.
        var name = type.Name.EndsWith(Suffix) ? type.Name.Substring(0, type.Name.Length - Suffix.Length) : type.Name;
        var model = new ComponentModel(
            name,
            type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat),
            isUnique,
            new(fields),
            new(memberships));

        // The place is that of the class name, so an error marks the name and not the whole body.
        var line = syntax.Identifier.GetLocation();
        return new SourcedComponent(model, new Source(syntax.SyntaxTree.FilePath, line.SourceSpan, line.GetLineSpan().Span), MistakeIn(type, model));
    }

    /// <summary>
    /// Read asks this only after it has found a membership, so some part has an attribute list and
    /// First finds it.
    /// </summary>
    private static bool HasAttributes(SyntaxReference part) => part.GetSyntax() is ClassDeclarationSyntax { AttributeLists.Count: > 0 };

    /// <summary>
    /// The context is named after the attribute class: GameAttribute gives Game. The ending is cut
    /// off by length without a test, so the class name has to end in Attribute.
    /// </summary>
    private static MembershipModel ReadMembership(AttributeData attribute)
    {
        var context = attribute.AttributeClass!.Name;
        context = context.Substring(0, context.Length - "Attribute".Length);
        // A missing argument, or one that is not an int, becomes -1, which Checks reports as out
        // of range.
        var index = attribute.ConstructorArguments.FirstOrDefault().Value as int? ?? -1;
        var firesLast = false;
        var events = new List<EventModel>();
        foreach (var argument in attribute.NamedArguments)
        {
            if (argument.Key == "FiresLast")
            {
                firesLast = argument.Value.Value is true;
            }
            else
            {
                // Any named argument other than FiresLast is taken for an event, so a new option
                // of another kind needs a branch of its own above. AnyRemoved = 2 gives true, true
                // and 2.
                events.Add(new EventModel(argument.Key.StartsWith("Any"), argument.Key.EndsWith("Removed"), argument.Value.Value as int? ?? -1));
            }
        }

        return new MembershipModel(context, index, firesLast, new(events));
    }

    private static IndexKind IndexOf(IFieldSymbol field)
    {
        foreach (var attribute in field.GetAttributes())
        {
            if (IsRuntime(attribute.AttributeClass, "EntityIndexAttribute"))
            {
                return IndexKind.Shared;
            }

            if (IsRuntime(attribute.AttributeClass, "UniqueEntityIndexAttribute"))
            {
                return IndexKind.Unique;
            }
        }

        return IndexKind.None;
    }

    /// <summary>
    /// Compares name and namespace as text. A null type gives false, so callers can pass an
    /// attribute class or base type that is missing.
    /// </summary>
    private static bool IsRuntime(INamedTypeSymbol? type, string name) =>
        type?.Name == name && type.ContainingNamespace.ToDisplayString() == "Quorvel.Ecs";

    /// <summary>
    /// Returns only the first mistake, so a class with several shows the next once this one is
    /// corrected. The text continues a sentence that Checks begins with the component's name.
    /// </summary>
    private static string? MistakeIn(INamedTypeSymbol type, ComponentModel model)
    {
        // The constructor that C# supplies by itself counts too, so a class that declares none
        // passes.
        if (type.IsAbstract || type.IsGenericType || !type.InstanceConstructors.Any(constructor => constructor.Parameters.Length == 0))
        {
            return "must be a plain class with a constructor without arguments";
        }

        if (!type.AllInterfaces.Any(part => IsRuntime(part, "IComponent")))
        {
            return "must implement IComponent";
        }

        if (model.Fields.Count(field => field.Index != IndexKind.None) > 1)
        {
            return "has two indexed fields: an index is named after its component, so leave the attribute on one of them";
        }

        if (model.IsUnique && model.Fields.Any(field => field.Index != IndexKind.None))
        {
            return "is unique and indexed: only one entity holds it, so remove the index or [Unique]";
        }

        return null;
    }
}
