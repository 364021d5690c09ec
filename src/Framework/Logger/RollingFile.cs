using Quorvel.Engine.Storage;

namespace Quorvel.Framework.Logger;

/// <summary>
/// A text file that moves aside when it is full ("game.log" becomes "game.1.log"), so that a fixed number of files
/// holds the latest lines. Any thread may write. A disk that refuses a line, or a folder that has gone, costs that line
/// and nothing else.
/// </summary>
public sealed class RollingFile(string path, long maxBytes = 1024 * 1024, int keptFiles = 3)
{
    private readonly Lock syncLock = new();

    public string Path => path;

    public void WriteLine(string line)
    {
        lock (syncLock)
        {
            try
            {
                if (new FileInfo(path) is { Exists: true } file && file.Length >= maxBytes)
                {
                    Roll();
                }

                File.AppendAllText(path, line + Environment.NewLine);
            }
            catch (Exception ex) when (ex is IOException or UnauthorizedAccessException)
            {
            }
        }
    }

    /// <summary>With all that has moved aside.</summary>
    /// <exception cref="AggregateException">Some is still there.</exception>
    public void Delete() => PlayerFolder.Delete(Enumerable.Range(1, keptFiles - 1).Select(Numbered).Prepend(path));

    private void Roll()
    {
        for (var number = keptFiles - 1; number > 0; number--)
        {
            var older = number == 1 ? path : Numbered(number - 1);
            if (File.Exists(older))
            {
                File.Move(older, Numbered(number), overwrite: true);
            }
        }
    }

    private string Numbered(int number) => System.IO.Path.ChangeExtension(path, $".{number}{System.IO.Path.GetExtension(path)}");
}
