/*
 * Brings the FLAC files of a folder in line with the sections. Run takes a lock in that folder,
 * deletes files that no sound section claims, compares each sound's source tag with its current
 * hash, and renders those that differ in parallel. Render checks a sound before writing it and
 * stores the hash as a tag for the next comparison. Text mistakes met by the workers gather in one
 * shared bag, which Run returns.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Quorvel.Engine.Audio;
using Quorvel.SoundForge.Checks;
using Quorvel.SoundForge.Mastering;
using Quorvel.SoundForge.Synthesis;
using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge;

/// <summary>Brings a folder of FLAC files up to date with the sound texts, rendering only what changed.</summary>
public sealed class SoundBuild(IReadOnlyDictionary<string, Section> sections, string folder)
{
    private readonly SoundRenderer renderer = new(sections);
    private readonly SourceHash hash = new(sections);
    private readonly ConcurrentBag<SoundTextException> faults = [];

    /// <summary>The mistakes found. A sound with a mistake is not written, so the next build finds it again.</summary>
    public IReadOnlyCollection<SoundTextException> Run()
    {
        var time = Stopwatch.StartNew();
        // The folder has to exist before the lock is opened: a missing one raises
        // DirectoryNotFoundException, which is an IOException, and WaitForGuard would retry it for
        // ever.
        Directory.CreateDirectory(folder);
        // Several builds may run at once; the second finds the work done.
        using var guard = WaitForGuard();

        var sounds = sections.Values.Where(section => section.IsSound).ToArray();
        RemoveOthers(sounds);
        // True sorts after false, so the descending order hands out scores first. Without
        // buffering a worker takes one section at a time, so none waits behind a long one in a
        // worker's chunk.
        var changed = sounds.Where(IsChanged).OrderByDescending(section => section.IsScore).ToArray();
        Parallel.ForEach(Partitioner.Create(changed, EnumerablePartitionerOptions.NoBuffering), Render);
        if (changed.Length > 0)
        {
            Console.WriteLine($"Rendered {changed.Length - faults.Count} sounds in {time.Elapsed.TotalSeconds:0.0} s");
        }

        return faults;
    }

    private string PathOf(Section section) => Path.Combine(folder, section.Name + ".flac");

    private FileStream WaitForGuard()
    {
        while (true)
        {
            try
            {
                // FileShare.None makes this open fail while another build holds the file;
                // disposing the stream when Run ends lets the next one in.
                return new FileStream(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException)
            {
                Thread.Sleep(100);
            }
        }
    }

    private void RemoveOthers(Section[] sounds)
    {
        // Both sides are full paths, since the strings themselves are compared.
        var wanted = sounds.Select(sound => Path.GetFullPath(PathOf(sound))).ToHashSet();
        foreach (var file in Directory.GetFiles(Path.GetFullPath(folder), "*.flac", SearchOption.AllDirectories))
        {
            if (!wanted.Contains(file))
            {
                File.Delete(file);
            }
        }
    }

    private bool IsChanged(Section section)
    {
        try
        {
            // A missing file raises FileNotFoundException, an IOException, and so counts as
            // changed.
            using var file = File.OpenRead(PathOf(section));
            return FlacHeader.Read(file).Tag("source") != hash.Of(section);
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException)
        {
            return true;
        }
        catch (SoundTextException)
        {
            // Rendering reports it.
            return true;
        }
    }

    private void Render(Section section)
    {
        try
        {
            var sound = renderer.Render(section);
            var findings = SoundChecks.Find(section, sound).ToArray();
            if (findings.Length > 0)
            {
                throw section.Heading.Error($"{section.Name}: {string.Join("; ", findings)}");
            }

            var settings = section.Settings();
            FlacWriter.Write(PathOf(section), sound.ToSixteenBits(), Mix.Rate,
                $"lufs={settings.Text("lufs")}", $"vary={settings.Text("vary") ?? "0"}", $"source={hash.Of(section)}");
        }
        catch (SoundTextException fault)
        {
            faults.Add(fault);
        }
    }
}
