using System.Diagnostics;
using Quorvel.Engine;
using Quorvel.Framework.Sqlite;

namespace Quorvel.Shadeforge;

/// <summary>
/// Plays on a disk that is full and on one that may only be read: the player hears of it, and nothing that was saved is
/// lost. Only the administrator of a Linux machine can lend such a disk.
/// </summary>
/// <param name="game">Registered.</param>
/// <param name="source">A folder with a saved game.</param>
/// <param name="folder">An empty one, where the disk comes.</param>
public sealed class DiskTrial(IGame game, string source, string folder)
{
    private const int Size = 600_000;
    private const float SecondsUntilTold = 35f;

    private readonly TrialStart start = new(game);

    private string Save => Path.Combine(folder, Constants.App.DB_NAME + ".db");

    private string Filling => Path.Combine(folder, "filling");

    /// <summary>What went wrong; null when nothing did, or when there is no such disk.</summary>
    public string? Run(out bool isDone)
    {
        isDone = OperatingSystem.IsLinux() && Environment.IsPrivilegedProcess && Execute("mount", "-t", "tmpfs", "-o", $"size={Size}", "tmpfs", folder);
        if (!isDone)
        {
            return null;
        }

        try
        {
            return Try();
        }
        finally
        {
            Environment.ExitCode = 0;
            Execute("umount", "--lazy", folder);
        }
    }

    private string? Try()
    {
        File.Copy(Path.Combine(source, Path.GetFileName(Save)), Save);
        var time = SaveContent.Read(SqliteDatabaseInfo.FromPath(Save)).Rows[DataService.OBJECTS].writeDate;
        var before = start.Play(folder, time);

        var whilePlaying = start.Play(folder, time, SecondsUntilTold, Fill);
        var atTheStart = start.Play(folder, time, SecondsUntilTold);
        var isExitCodeSet = Environment.ExitCode != 0;
        File.Delete(Filling);
        var after = start.Play(folder, time);

        Execute("mount", "-o", "remount,ro", folder);
        var onlyToRead = start.Play(folder, time);
        Execute("mount", "-o", "remount,rw", folder);
        return Judge("while it fills", whilePlaying) ?? Judge("when it is full", atTheStart)
            ?? (isExitCodeSet ? null : "the program ends as if all were saved")
            ?? (after is { Problem: null, Has: { } } && before.Has!.FindLost(after.Has).Count == 0 ? null : "what was saved is gone once there is room")
            ?? (onlyToRead.Has == null || onlyToRead.Problem != null ? null : "the player is not told that the disk may only be read");
    }

    private static string? Judge(string when, TrialVisit visit) =>
        visit.Has == null ? $"{when}: {visit.Fault}"
        : visit.Problem?.Contains("disk is full", StringComparison.Ordinal) == true ? null
        : $"{when}: the player is told '{visit.Problem}'";

    private void Fill()
    {
        using var file = new FileStream(Filling, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
        try
        {
            while (true)
            {
                file.Write(new byte[4096]);
            }
        }
        catch (IOException)
        {
            // Now it is full.
        }
    }

    private static bool Execute(string program, params string[] words)
    {
        using var process = Process.Start(new ProcessStartInfo(program, words) { RedirectStandardError = true })!;
        process.WaitForExit();
        return process.ExitCode == 0;
    }
}
