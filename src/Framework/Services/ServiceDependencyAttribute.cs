namespace Quorvel.Framework.Services;

/// <summary>Marks a field that receives the service registered under <see cref="Dependency"/> before its owner wakes.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ServiceDependencyAttribute(Type dependency) : Attribute
{
    public Type Dependency { get; } = dependency;
}
