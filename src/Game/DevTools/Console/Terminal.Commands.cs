/*
 * Finds console commands and properties by reflection, keeps them by id, and runs, describes or
 * completes them. Register has to come first, and only once per console, since it fills both
 * tables and then ties the completion methods to their entries. Execute gets words that are
 * already split and looks for a command before a property, so a command hides a property of the
 * same id. Typed words become values through TerminalValue, and a misfit is logged instead of run.
 */
using System.Reflection;

namespace Quorvel.Shadeforge;

public sealed partial class Terminal
{
    private readonly OrderedDictionary<string, Command> commands = [];
    private readonly OrderedDictionary<string, Property> properties = [];
    /// <summary>
    /// Holds -1 until Register has run. PadRight would refuse that, but CmdList does not get that
    /// far while both tables are empty.
    /// </summary>
    private int maxCommandIdLength = -1;

    /// <summary>Candidates for a word that begins with, or is, the given text; null when there are none to offer.</summary>
    public delegate IReadOnlyList<string>? AutoComplete(string text);

    /// <summary>The ids that contain a text: commands, then properties.</summary>
    public List<string> GetSimilarCommands(string id) =>
        [.. commands.Keys.Concat(properties.Keys).Where(known => known.Contains(id, StringComparison.Ordinal))];

    public IReadOnlyList<string>? GetArgumentAutoComplete(string cmdId, int argumentIndex, string text)
    {
        // When the command is unknown, has no such argument or has no completion for it, the
        // search goes on among the properties.
        if (commands.TryGetValue(cmdId, out var command) && argumentIndex < command.arguments.Length
            && command.arguments[argumentIndex].autoCompleteMethod is { } source)
        {
            return source(text);
        }

        // A property takes one value, so the argument index plays no part here.
        return properties.TryGetValue(cmdId, out var property) ? property.autoCompleteMethod?.Invoke(text) : null;
    }

    public void Help(string cmd)
    {
        if (commands.TryGetValue(cmd, out var command))
        {
            Logger.Log($"{cmd}\n{command.Usage}\n{command.description}");
        }
        else if (properties.TryGetValue(cmd, out var property))
        {
            Logger.Log($"{cmd}\nUsage: {cmd} <{property.type.FullName}>\n{property.description}");
        }
        else
        {
            ReportUnknown(cmd);
        }
    }

    public void CmdList()
    {
        foreach (var name in commands.Keys)
        {
            Logger.Log(name.PadRight(maxCommandIdLength) + " : cmd");
        }

        foreach (var (name, property) in properties)
        {
            // Reads the current value of each property, so listing runs their getters.
            Logger.Log($"{name.PadRight(maxCommandIdLength)} : {TerminalValue.Write(property.property.GetValue(null))}");
        }
    }

    /// <summary>Two commands of one id are a mistake and end the start of the console.</summary>
    private void Register(IReadOnlyList<Type> types)
    {
        // Only public static members declared in the type itself are found. An attribute on an
        // internal or private method has no effect.
        const BindingFlags Own = BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly;
        var methods = types.SelectMany(static type => type.GetMethods(Own)).ToList();
        var declaredCommands = Declared<MethodInfo, TerminalCommandAttribute>(methods);
        // Reflection promises no order. Sorting by id gives the ordered table, and with it CmdList
        // and GetSimilarCommands, a fixed one.
        foreach (var (method, declared) in declaredCommands.OrderBy(static found => found.Declared.id, StringComparer.Ordinal))
        {
            var arguments = method.GetParameters().Select(static parameter => new CommandArgument(parameter.Name!, parameter.ParameterType));
            commands.Add(declared.id, new Command(declared.id, declared.description, [.. arguments], method));
        }

        var declaredProperties = Declared<PropertyInfo, TerminalPropertyAttribute>(types.SelectMany(static type => type.GetProperties(Own)));
        foreach (var (property, declared) in declaredProperties.OrderBy(static found => found.Declared.id, StringComparer.Ordinal))
        {
            properties.Add(declared.id, new Property(declared.id, declared.description, property));
        }

        // Needs both tables filled, and at least one entry in them, because Max throws on an empty
        // sequence.
        maxCommandIdLength = commands.Keys.Concat(properties.Keys).Max(static id => id.Length);
        foreach (var (method, declared) in Declared<MethodInfo, TerminalCommandAutoCompleteAttribute>(methods))
        {
            // Completions come last because they attach to entries made above. A method that does
            // not take a string and return a matching list makes CreateDelegate throw.
            var source = method.CreateDelegate<AutoComplete>();
            // An unknown command gives an empty array, so nothing is found below. A parameter name
            // that fits no argument is passed over silently as well.
            var arguments = commands.TryGetValue(declared.cmdId, out var command) ? command.arguments : [];
            if (Array.Find(arguments, argument => argument.id == declared.parameterName) is { } completed)
            {
                completed.autoCompleteMethod = source;
            }

            if (properties.TryGetValue(declared.cmdId, out var property))
            {
                property.autoCompleteMethod = source;
            }
        }
    }

    /// <summary>
    /// Gives one pair for each attribute, not for each member: ObjectIdAutoComplete carries three
    /// completion attributes and so yields three pairs. Members without the attribute yield none.
    /// </summary>
    private static IEnumerable<(TMember Member, TAttribute Declared)> Declared<TMember, TAttribute>(IEnumerable<TMember> members)
        where TMember : MemberInfo
        where TAttribute : Attribute =>
        members.SelectMany(static member => member.GetCustomAttributes<TAttribute>().Select(declared => (member, declared)));

    private void Execute(string id, string[] words)
    {
        if (commands.TryGetValue(id, out var command))
        {
            ExecuteCommand(command, words);
        }
        else if (!properties.TryGetValue(id, out var property))
        {
            ReportUnknown(id);
        }
        else if (words.Length == 0)
        {
            Logger.Log($"{id}: {TerminalValue.Write(property.property.GetValue(null))}");
        }
        else
        {
            // Only the first word counts; further words are ignored.
            ExecuteProperty(property, words[0]);
        }
    }

    private static void ExecuteProperty(Property property, string word)
    {
        if (TerminalValue.TryRead(word, property.type, isProperty: true, out var value))
        {
            // DoNotWrapExceptions lets an error from the setter arrive as it is, not inside a
            // TargetInvocationException. A negative level index thus shows up as its
            // ArgumentOutOfRangeException.
            property.property.SetValue(null, value, BindingFlags.DoNotWrapExceptions, null, null, null);
        }
        else
        {
            Logger.Log($"Wrong type: {property.name} <{property.type.FullName}>");
        }
    }

    private static void ExecuteCommand(Command command, string[] words)
    {
        var values = new object?[words.Length];
        // The number of words must match exactly, as default values of parameters are not filled
        // in. For spawnm, one word or three print the usage.
        var fits = words.Length == command.arguments.Length;
        // Stops at the first word that does not fit. The values read until then are dropped, so a
        // command never runs with half its arguments.
        for (var i = 0; fits && i < words.Length; i++)
        {
            fits = TerminalValue.TryRead(words[i], command.arguments[i].type, isProperty: false, out values[i]);
        }

        if (!fits)
        {
            Logger.Log(command.Usage);
            return;
        }

        command.method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, values, null);
    }

    private static void ReportUnknown(string id) => Logger.Log($"Cannot find command '{id}'");

    public sealed record Command(string name, string? description, CommandArgument[] arguments, MethodInfo method)
    {
        /// <summary>
        /// Types appear by their full name, such as System.Int32 for an int.
        /// </summary>
        public string Usage => $"Usage: {name} {string.Concat(arguments.Select(static argument => $"<{argument.id}:{argument.type.FullName}> "))}";
    }

    public sealed record CommandArgument(string id, Type type)
    {
        /// <summary>
        /// Can be set later because Register makes all commands before it looks for completions.
        /// Null means that there is nothing to offer.
        /// </summary>
        public AutoComplete? autoCompleteMethod { get; set; }
    }

    public sealed record Property(string name, string? description, PropertyInfo property)
    {
        public Type type => property.PropertyType;

        public AutoComplete? autoCompleteMethod { get; set; }
    }
}
