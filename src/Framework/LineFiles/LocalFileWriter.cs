using System.Text;

namespace Quorvel.Framework.LineFiles;

/// <summary>Writes a new text file line by line; each line is in the file at once.</summary>
public class LocalFileWriter(string i_fileName) : IDisposable
{
    private readonly StreamWriter m_writer = new(i_fileName, append: false, new UTF8Encoding(false)) { AutoFlush = true, NewLine = "\n" };

    public virtual void WriteLine(string? i_line) => m_writer.WriteLine(i_line);

    public void Close() => m_writer.Close();

    void IDisposable.Dispose()
    {
        Close();
        GC.SuppressFinalize(this);
    }
}

/// <summary>The same with every line encrypted.</summary>
public sealed class EncryptedLocalWriter(string i_fileName, string i_key, byte[] i_iv) : LocalFileWriter(i_fileName)
{
    private readonly Crypter _crypter = new(i_key, i_iv);

    public override void WriteLine(string? i_line) => base.WriteLine(_crypter.encrypt(i_line));
}
