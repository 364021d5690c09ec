/*
 * Checks that encrypted lines read back in order, that a missing file counts as empty, and that
 * malformed keys and foreign lines are refused. Each test has its own temporary folder and touches
 * no process-wide state, so the class needs no collection.
 */
using System.Security.Cryptography;
using Quorvel.Framework.LineFiles;

namespace Quorvel.Framework.Tests.LineFiles;

public sealed class LineFileTests : IDisposable
{
    /// <summary>
    /// The key is written as 32 hex digits, which make 16 bytes.
    /// </summary>
    private const string Key = "000102030405060708090a0b0c0d0e0f";
    private static readonly byte[] Vector = new byte[16];
    private readonly TemporaryFolder folder = new();

    private string Path => folder.File("lines");

    public void Dispose() => folder.Dispose();

    [Fact]
    public void WhatIsWrittenEncryptedReadsBack()
    {
        string?[] lines = ["sixteen letters.", "", "Mönd 月", "   ", "again", "again"];
        // The writer is disposed before the file is read, so that every line is on disk and the
        // file is free.
        using (var writer = new EncryptedLocalWriter(Path, Key, Vector))
        {
            foreach (var line in lines)
            {
                writer.WriteLine(line);
            }
        }

        Assert.DoesNotContain("again", File.ReadAllText(Path));
        using var reader = new EncryptedLocalReader(Path, Key, Vector);
        // A line of blanks comes back empty, and the seventh read gives null for the end of the
        // file, which keeps it apart from an empty line.
        Assert.Equal(["sixteen letters.", "", "Mönd 月", "", "again", "again", null], Enumerable.Range(0, 7).Select(_ => reader.ReadLine()));
    }

    [Fact]
    public void AMissingFileIsMadeAndEmpty()
    {
        using var reader = new LocalFileReader(Path);
        Assert.Null(reader.ReadLine());
        Assert.True(File.Exists(Path));
    }

    /// <summary>
    /// The keys fail for different reasons: 31 digits, letters that are not hex, and only two
    /// bytes.
    /// </summary>
    [Theory, InlineData("0001020304050607080900a0b0c0d0e"), InlineData("zz0102030405060708090a0b0c0d0e0f"), InlineData("0001")]
    public void AKeyThatIsNoneIsRefused(string key) => Assert.ThrowsAny<Exception>(() => new Crypter(key, Vector));

    [Fact]
    public void AForeignLineIsRefused()
    {
        // The text is valid Base64, but seven bytes do not fill a cipher block, so decryption
        // itself has to fail.
        using var crypter = new Crypter(Key, Vector);
        Assert.ThrowsAny<CryptographicException>(() => crypter.decrypt(Convert.ToBase64String(new byte[7])));
    }
}
