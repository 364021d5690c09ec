/*
 * Reads the sound texts, then either draws spectrograms or builds the folder, depending on the
 * number of arguments. Returns 0 on success, 1 for faults in the texts and 2 for wrong usage.
 */
using System.Globalization;
using Quorvel.SoundForge;
using Quorvel.SoundForge.Inspection;
using Quorvel.SoundForge.Text;

// Comes before any reading, so that numbers use a point whatever the system's language, also on
// threads started later.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

if (args.Length is < 2 or > 3)
{
    Console.Error.WriteLine("""
        SoundForge <texts> <folder>          brings the FLAC files in the folder up to date with the sound texts
        SoundForge <texts> <folder> <name>   draws spectrograms of all sounds whose name contains this
        """);
    return 2;
}

try
{
    var sections = SectionReader.ReadFolder(args[0]);
    if (args.Length == 3)
    {
        Spectrogram.Draw(sections, args[1], args[2]);
        return 0;
    }

    var faults = new SoundBuild(sections, args[1]).Run();
    foreach (var fault in faults)
    {
        Report(fault);
    }

    return faults.Count > 0 ? 1 : 0;
}
catch (SoundTextException fault)
{
    Report(fault);
    return 1;
}

// The form in which compilers name a place, which build tools and editors understand.
static void Report(SoundTextException fault) =>
    Console.Error.WriteLine($"{fault.Line.File}({fault.Line.Number}): error SOUND: {fault.Message}");
