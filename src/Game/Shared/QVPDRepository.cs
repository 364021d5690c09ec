/*
 * Reads the assembly's metadata attributes once, when the single Instance is built, and answers
 * questions about packages and compiler flags from the result. Keys that begin with the package
 * prefix fill a map from name to version, and four fixed keys each become a typed flag record;
 * other keys are passed over. Nothing is added later, and the methods that return collections hand
 * out copies.
 */
using System.Reflection;

namespace Quorvel.Shadeforge;

/// <summary>
/// What this program was built from: its packages with their versions, and the compiler's flags. The build writes the list,
/// for whoever has to find out which library a report of a fault speaks of.
/// </summary>
public sealed partial class QVPDRepository
{
    public const string CPF_REFERENCE = "reference";

    private const string Package = "package ";

    private readonly OrderedDictionary<string, string> packages = [];
    private readonly List<CompilerFlagBase> compilerFlags = [];

    private QVPDRepository()
    {
        foreach (var entry in typeof(QVPDRepository).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>())
        {
            var value = entry.Value ?? "";
            if (entry.Key.StartsWith(Package, StringComparison.Ordinal))
            {
                // Names are stored in lower case and the lookups lower theirs too, so a key
                // "package Foo.Bar" is found as "foo.bar" or "FOO.BAR". If a name comes twice, the
                // later version wins.
                packages[entry.Key[Package.Length..].ToLowerInvariant()] = value;
            }
            else if (entry.Key == DefineFlag.NAME)
            {
                compilerFlags.Add(new DefineFlag(value.Split(';')));
            }
            else if (entry.Key == UnsafeFlag.NAME)
            {
                // Only the exact text "true" allows it; "True" or a missing value gives false.
                compilerFlags.Add(new UnsafeFlag(value == "true"));
            }
            else if (entry.Key == ReferenceFlag.NAME)
            {
                compilerFlags.Add(new ReferenceFlag(value.Split(';')));
            }
            else if (entry.Key == LibFlag.NAME)
            {
                compilerFlags.Add(new LibFlag(value.Split(';')));
            }
        }
    }

    public static QVPDRepository Instance { get; } = new();

    public bool IsInstalled(string package) => packages.ContainsKey(package.ToLowerInvariant());

    /// <summary>Null for a package that is not in the program.</summary>
    public string? GetVersion(string package) => packages.GetValueOrDefault(package.ToLowerInvariant());

    public IReadOnlyList<string> GetAllPackages() => [.. packages.Keys];

    public IReadOnlyDictionary<string, string> GetPackageVersionMap() => new Dictionary<string, string>(packages);

    public IReadOnlyList<CompilerFlagBase> GetAllCompilerFlags() => [.. compilerFlags];

    public bool IsCompilerFlagExists(string flag) => GetCompilerFlagInfo(flag) != null;

    /// <summary>
    /// Compares the kind of flag, such as "define" or "lib", with case, and returns the first match
    /// or null. A defined word is not found this way; look for it in the Words of the "define"
    /// entry.
    /// </summary>
    public CompilerFlagBase? GetCompilerFlagInfo(string flag) => compilerFlags.Find(info => info.Flag == flag);

    /// <summary>
    /// Common base without a value, so that flags of different value types fit in one list; a
    /// caller has to match on the derived record to reach the value.
    /// </summary>
    public abstract record CompilerFlagBase(string Flag)
    {
        /// <summary>Who asks for the flag.</summary>
        public IReadOnlyList<string> PackageOwnerList { get; init; } = [typeof(QVPDRepository).Assembly.GetName().Name!.ToLowerInvariant()];
    }

    public abstract record CompilerFlag<T>(string Flag, T Value) : CompilerFlagBase(Flag)
    {
        /// <summary>
        /// Gives the declared type: for the list flags that is IReadOnlyList&lt;string&gt;, not the
        /// array that Split made.
        /// </summary>
        public Type GetValueType() => typeof(T);
    }

    public abstract record CompilerFlagBoolean(string Flag, bool Value) : CompilerFlag<bool>(Flag, Value);

    public abstract record CompilerFlagStringList(string Flag, IReadOnlyList<string> Value) : CompilerFlag<IReadOnlyList<string>>(Flag, Value);

    /// <summary>
    /// Words and the inherited Value refer to the same list, as do Folders and Libraries in their
    /// records.
    /// </summary>
    public sealed record DefineFlag(IReadOnlyList<string> Words) : CompilerFlagStringList(NAME, Words)
    {
        public const string NAME = "define";
    }

    /// <summary>Folders in which libraries are looked for.</summary>
    public sealed record LibFlag(IReadOnlyList<string> Folders) : CompilerFlagStringList(NAME, Folders)
    {
        public const string NAME = "lib";
    }

    public sealed record ReferenceFlag(IReadOnlyList<string> Libraries) : CompilerFlagStringList(NAME, Libraries)
    {
        public const string NAME = CPF_REFERENCE;
    }

    public sealed record UnsafeFlag(bool IsAllowed) : CompilerFlagBoolean(NAME, IsAllowed)
    {
        public const string NAME = "unsafe";
    }
}
