namespace Quorvel.Shadeforge;

/// <summary>Makes a public static method a console command; each parameter becomes an argument.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class TerminalCommandAttribute(string id, string? description = null) : Attribute
{
    public string id { get; } = id;
    public string? description { get; } = description;
}

/// <summary>Lets the console show and set a public static property.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class TerminalPropertyAttribute(string id, string? description = null) : Attribute
{
    public string id { get; } = id;
    public string? description { get; } = description;
}

/// <summary>
/// Makes a static method the source of suggestions for one argument of a command, or for a property (with an empty
/// parameter name). The method takes the text typed so far and returns the candidates.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TerminalCommandAutoCompleteAttribute(string cmdId, string parameterName) : Attribute
{
    public string cmdId { get; } = cmdId;
    public string parameterName { get; } = parameterName;
}
