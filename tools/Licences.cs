// Writes a text for each package that the game passes on: who made it, and its terms.
// Usage: Licences <list of files from packages> <folder>

// Without this it fetches a compiler for machine code.
#:property PublishAot=false

using System.Text.RegularExpressions;
using System.Xml.Linq;

// Many packages only name their terms. The words then come from the texts of others.
var wordings = new Dictionary<string, string>
{
    ["Apache-2.0"] = @"Apache License Version 2\.0, January 2004.*?END OF TERMS AND CONDITIONS",
    ["BSD-2-Clause"] = @"Redistribution and use in source((?!Redistribution and use).)*?with the distribution\. THIS SOFTWARE.*?SUCH DAMAGE\.",
    ["MIT"] = @"Permission is hereby granted, free of charge, to any person obtaining a copy of this software.*?IN THE SOFTWARE\.",
    ["OFL-1.1"] = @"SIL OPEN FONT LICENSE Version 1\.1.*?IN THE FONT SOFTWARE\.",

    // Asks for its words only beside source code.
    ["MS-PL"] = "",
};

var packages = File.ReadLines(args[0]).Select(FindFolder).Distinct().Select(folder => (About: ReadAbout(folder), Texts: ReadTexts(folder))).ToList();
var allTexts = string.Concat(packages.Select(package => package.Texts));
foreach (var (about, texts) in packages)
{
    string? Tell(string name) => about.FirstOrDefault(element => element.Name.LocalName == name)?.Value;

    var terms = Tell("license") ?? "";
    var text = $"{Tell("id")} {Tell("version")}, by {Tell("authors")}\n{Tell("copyright")}\n{terms}, {Tell("licenseUrl")}\n\n{texts}";
    foreach (var name in Regex.Split(terms, @"\W+(?:AND|OR)\W+"))
    {
        var isKnown = wordings.TryGetValue(name, out var wording);
        var words = isKnown ? Regex.Match(texts + allTexts, wording!.Replace(" ", @"\s+"), RegexOptions.Singleline) : Match.Empty;
        if (!words.Success && (isKnown || texts.Length == 0))
        {
            Console.Error.WriteLine($"{Tell("id")}: error LICENCE: no package has the words of its terms, '{name}'");
            return 1;
        }

        text += texts.Contains(words.Value) ? "" : words.Value + "\n";
    }

    File.WriteAllText(Path.Combine(args[1], Tell("id") + ".txt"), text.ReplaceLineEndings());
}

return 0;

static string FindFolder(string file)
{
    var folder = Path.GetDirectoryName(file)!;
    return Directory.EnumerateFiles(folder, "*.nuspec").Any() ? folder : FindFolder(folder);
}

static List<XElement> ReadAbout(string folder) => [.. XElement.Load(Directory.GetFiles(folder, "*.nuspec")[0]).Elements().First().Elements()];

static string ReadTexts(string folder) => string.Concat(
    Directory.GetFiles(folder).Where(file => Regex.IsMatch(Path.GetFileName(file), "licen[cs]e|notice|copying|ofl", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant))
        .Order(StringComparer.Ordinal).Select(file => File.ReadAllText(file) + "\n"));
