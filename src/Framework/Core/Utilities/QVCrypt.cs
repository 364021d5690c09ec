using System.Security.Cryptography;
using System.Text;

namespace Quorvel.Framework.Core;

/// <summary>
/// Encrypts texts for other modules of the maker, which expect this form: key and vector come from one password, and the
/// text is taken in UTF-16.
/// </summary>
public sealed class QVCrypt : IDisposable
{
    private const int Iterations = 1000;

    private readonly Aes aes = Aes.Create();

    public QVCrypt(string key, byte[] iv)
    {
        var derived = Rfc2898DeriveBytes.Pbkdf2(key, iv, Iterations, HashAlgorithmName.SHA1, 48);
        (aes.Key, aes.IV) = (derived[..32], derived[32..]);
    }

    public string Encrypt(string text) => Convert.ToBase64String(aes.EncryptCbc(Encoding.Unicode.GetBytes(text), aes.IV));

    /// <summary>Blanks are taken for the plus signs that an address has lost.</summary>
    public string Decrypt(string text) => Encoding.Unicode.GetString(aes.DecryptCbc(Convert.FromBase64String(text.Replace(' ', '+')), aes.IV));

    public void Dispose() => aes.Dispose();
}
