using System.Security.Cryptography;
using System.Text;
using Quorvel.SoundForge.Patches;
using Quorvel.SoundForge.Scores;
using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge;

/// <summary>Names everything a sound is made from, so that it is rendered again when, and only when, some of it changed.</summary>
public sealed class SourceHash(IReadOnlyDictionary<string, Section> sections)
{
    private readonly Instruments instruments = new(sections);
    private readonly ScoreReader scores = new(sections);

    public string Of(Section section)
    {
        // The identity of the compiled program stands for the way it renders.
        var text = new StringBuilder(typeof(SourceHash).Module.ModuleVersionId.ToString());
        var used = section.IsScore ? scores.UsedBy(section) : [section];
        for (var i = 0; i < used.Count; i++)
        {
            var part = used[i];
            text.Append('\n').AppendJoin(' ', part.Heading.Words);
            foreach (var line in part.Lines)
            {
                text.Append('\n').AppendJoin(' ', line.Words);
                if (instruments.Find(line.Words[0]) is { } instrument && !used.Contains(instrument))
                {
                    used.Add(instrument);
                }
            }
        }

        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())))[..16];
    }
}
