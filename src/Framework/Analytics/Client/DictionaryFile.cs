/*
 * Keeps a dictionary of texts in memory and saves it as one encrypted JSON line, with a keyed hash
 * of that line in a second encrypted file. The constructor loads the pair and checks the hash;
 * after that getters and setters work on the dictionary alone. The disk is touched again only by
 * Write, a setter with flush, or Delete. Numbers are written and parsed with the invariant
 * culture, so a change of the device's language does not spoil them.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Core;
using Quorvel.Framework.LineFiles;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Analytics.Client;

/// <summary>
/// A small signed store of texts. A file that was changed by hand, or damaged, counts as absent. Main thread only.
/// </summary>
public sealed class DictionaryFile
{
    private const string NEW = ".tmp";

    private readonly LogWriter logger = QVLogger.GetLogWriter<DictionaryFile>();
    private readonly string filePath;
    private readonly string signaturePath;
    private readonly string key;
    private readonly byte[] vector;
    private readonly Dictionary<string, string> data;

    /// <param name="path">The signature lies beside it.</param>
    /// <param name="key">32 hexadecimal digits; also seasons the signature.</param>
    /// <param name="vector">16 bytes.</param>
    public DictionaryFile(string path, string key, byte[] vector)
    {
        filePath = path;
        signaturePath = path + ".signature";
        this.key = key;
        this.vector = vector;
        // The program may have ended between the two renames.
        if ((Load(signaturePath) ?? Load(signaturePath + NEW)) is { } restored)
        {
            data = restored;
            logger.Info($"[Analytics] Successfully restored analytics file \"{filePath}\" .");
        }
        else
        {
            data = [];
            logger.Info($"[Analytics] Loading file {filePath} failed.");
        }
    }

    public bool HasKey(string name) => data.ContainsKey(name);

    public string GetString(string name, string def = "") => data.GetValueOrDefault(name, def);

    /// <summary>
    /// TryParse is false for null as well, so a missing name and a text that is no number both give
    /// def.
    /// </summary>
    public long GetLong(string name, long def = 0) =>
        long.TryParse(data.GetValueOrDefault(name), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : def;

    public int GetInt(string name, int def = 0) => (int)GetLong(name, def);

    public float GetFloat(string name, float def = 0f) =>
        float.TryParse(data.GetValueOrDefault(name), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : def;

    public bool GetBool(string name, bool def = false) => bool.TryParse(data.GetValueOrDefault(name), out var value) ? value : def;

    public void SetString(string name, string value, bool flush = false) => PutData(name, value, flush);

    public void SetLong(string name, long value, bool flush = false) => PutData(name, value.ToString(CultureInfo.InvariantCulture), flush);

    public void SetInt(string name, int value, bool flush = false) => SetLong(name, value, flush);

    public void SetFloat(string name, float value, bool flush = false) => PutData(name, value.ToString(CultureInfo.InvariantCulture), flush);

    public void SetBool(string name, bool value, bool flush = false) => PutData(name, value.ToString(), flush);

    /// <summary>
    /// Without flush the change stays in memory until the next Write, which saves the whole
    /// dictionary and so takes all earlier unsaved changes along.
    /// </summary>
    public void PutData(string name, string value, bool flush)
    {
        data[name] = value;
        if (flush)
        {
            Write();
        }
    }

    /// <summary>
    /// Changes memory only; the entry remains on disk until the next Write.
    /// </summary>
    public bool Remove(string name) => data.Remove(name);

    /// <summary>Leaves the old store or the new one, whole.</summary>
    public void Write()
    {
        try
        {
            var line = QVJson.Serialize(data);
            // Both new files are complete before either is renamed, so a failure up to here leaves
            // the old pair untouched.
            WriteLine(filePath + NEW, line);
            WriteLine(signaturePath + NEW, Sign(line));
            // The data must move first. If the program ends after this line, the new data lies
            // beside the old signature, and the constructor finds the matching one under .tmp. In
            // the reverse order the old data would be left with only the new signature, and the
            // store would count as absent.
            File.Move(filePath + NEW, filePath, overwrite: true);
            File.Move(signaturePath + NEW, signaturePath, overwrite: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            logger.Critical($"[Analytics] Error writing to file \"{filePath}\"");
            logger.Critical("[Analytics] " + exception.Message);
        }
    }

    public void Delete()
    {
        data.Clear();
        // The .tmp files can hold the same data after a broken Write, so they go too.
        PlayerFolder.Delete([filePath, filePath + NEW, signaturePath, signaturePath + NEW]);
    }

    private Dictionary<string, string>? Load(string signature)
    {
        if (!File.Exists(filePath) || !File.Exists(signature))
        {
            return null;
        }

        try
        {
            using var reader = new EncryptedLocalReader(filePath, key, vector);
            using var signatureReader = new EncryptedLocalReader(signature, key, vector);
            var line = reader.ReadLine() ?? "";
            // A missing signature line becomes an empty text, which cannot equal 64 digits: texts
            // of different length compare as unequal.
            var isTrusted = CryptographicOperations.FixedTimeEquals(
                Encoding.UTF8.GetBytes(Sign(line)), Encoding.UTF8.GetBytes(signatureReader.ReadLine() ?? ""));
            return isTrusted ? QVJson.Deserialize<Dictionary<string, string>>(line) : null;
        }
        catch (Exception exception)
        {
            // Any exception on the way, from the reading or from the JSON, makes the store count
            // as absent. The constructor then tries the other signature or starts empty.
            logger.Critical($"[Analytics] Error reading analytics \"{filePath}\" file. First launch? [Exception: {exception.Message}]");
            return null;
        }
    }

    private void WriteLine(string path, string line)
    {
        using var writer = new EncryptedLocalWriter(path, key, vector);
        writer.WriteLine(line);
    }

    /// <summary>
    /// The HMAC secret is the key's text, 32 characters as UTF-8, not the 16 bytes that its digits
    /// spell. Changing this makes existing files fail the check in Load.
    /// </summary>
    private string Sign(string line) => Convert.ToHexString(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(line)));
}
