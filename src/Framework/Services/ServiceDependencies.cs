using System.Reflection;

namespace Quorvel.Framework.Services;

/// <summary>Finds the fields of a service class that the registry fills, in the order they are declared.</summary>
internal static class ServiceDependencies
{
    public static IEnumerable<(FieldInfo Field, Type Dependency)> Of(Type serviceClass)
    {
        const BindingFlags Fields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

        // Reflection promises no order of its own; the metadata token follows the declaration.
        return from field in serviceClass.GetFields(Fields)
               orderby field.MetadataToken
               from mark in field.GetCustomAttributes<ServiceDependencyAttribute>()
               select (field, mark.Dependency);
    }
}
