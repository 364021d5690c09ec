using System.Security.Cryptography;
using System.Text;

namespace Quorvel.Framework.LineFiles;

/// <summary>
/// Turns a text into one line of Base64 and back. Each line stands for itself and starts from the same vector, so equal
/// beginnings can be told from outside: it hides a text from a glance and is no place for a secret.
/// </summary>
public sealed class Crypter : IDisposable
{
    private readonly Aes _aes = Aes.Create();

    /// <param name="i_key">The key in hexadecimal digits: 32, 48 or 64 of them.</param>
    /// <param name="i_iv">16 bytes.</param>
    public Crypter(string i_key, byte[] i_iv)
    {
        _aes.Mode = CipherMode.CBC;
        _aes.Padding = PaddingMode.ISO10126;
        _aes.Key = fromHexString(i_key);
        _aes.IV = i_iv;
    }

    public static byte[] fromHexString(string? i_hexString) =>
        string.IsNullOrWhiteSpace(i_hexString) ? [] : Convert.FromHexString(i_hexString);

    public string encrypt(string? i_value) =>
        string.IsNullOrWhiteSpace(i_value) ? "" : Convert.ToBase64String(_aes.EncryptCbc(Encoding.UTF8.GetBytes(i_value), _aes.IV, _aes.Padding));

    public string decrypt(string? i_value) =>
        string.IsNullOrWhiteSpace(i_value) ? "" : Encoding.UTF8.GetString(_aes.DecryptCbc(Convert.FromBase64String(i_value), _aes.IV, _aes.Padding));

    public void Dispose() => _aes.Dispose();
}
