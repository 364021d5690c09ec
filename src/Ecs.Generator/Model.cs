using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Quorvel.Ecs.Generator
{
    /// <summary>A component class as its attributes and fields describe it.</summary>
    internal sealed record ComponentModel(
        string Name,
        string ClassName,
        bool IsUnique,
        EquatableArray<FieldModel> Fields,
        EquatableArray<MembershipModel> Memberships)
    {
        public bool IsFlag => Fields.Count == 0;

        public bool IsShared => Memberships.Count > 1;

        public string Getter => Text.Lower(Name);
    }

    /// <summary>A public field, with its type as code can name it from anywhere.</summary>
    internal sealed record FieldModel(string Name, string Type, IndexKind Index);

    internal enum IndexKind
    {
        None,
        Shared,
        Unique,
    }

    /// <summary>The place of a component class in one context.</summary>
    internal sealed record MembershipModel(string Context, int Index, bool FiresLast, EquatableArray<EventModel> Events);

    internal sealed record EventModel(bool IsAny, bool IsRemoval, int Index);

    /// <summary>Where a class stands, kept apart from the model: a moved line must not write the code anew.</summary>
    internal sealed record Source(string Path, TextSpan Span, LinePositionSpan Lines)
    {
        public Location ToLocation() => Location.Create(Path, Span, Lines);
    }

    internal sealed record SourcedComponent(ComponentModel Model, Source Source, string? Mistake);

    internal static class Text
    {
        public static string Lower(string name) => char.ToLowerInvariant(name[0]) + name.Substring(1);

        public static string Raise(string name) => char.ToUpperInvariant(name[0]) + name.Substring(1);
    }
}

namespace System.Runtime.CompilerServices
{
    /// <summary>Lets this old target framework compile records.</summary>
    internal static class IsExternalInit;
}
