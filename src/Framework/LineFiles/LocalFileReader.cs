using System.Text;

namespace Quorvel.Framework.LineFiles;

/// <summary>Reads a text file line by line; a missing file is made, empty.</summary>
public class LocalFileReader(string i_fileName) : IDisposable
{
    private readonly StreamReader m_reader = new(new FileStream(i_fileName, FileMode.OpenOrCreate, FileAccess.Read), Encoding.UTF8);

    public virtual string? ReadLine() => m_reader.ReadLine();

    public virtual string? ReadToEnd() => m_reader.ReadToEnd() is { Length: > 0 } rest ? rest : null;

    public void Close() => m_reader.Close();

    void IDisposable.Dispose()
    {
        Close();
        GC.SuppressFinalize(this);
    }
}

/// <summary>Reads the lines of an <see cref="EncryptedLocalWriter"/> with the same key. ReadToEnd gives them as they are stored.</summary>
public sealed class EncryptedLocalReader(string i_fileName, string i_key, byte[] i_iv) : LocalFileReader(i_fileName)
{
    private readonly Crypter _crypter = new(i_key, i_iv);

    public override string? ReadLine() => base.ReadLine() is { } line ? _crypter.decrypt(line) : null;
}
