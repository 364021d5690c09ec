using System.Buffers.Binary;
using System.IO.Compression;

namespace Quorvel.Framework.Core;

/// <summary>The length of a content (four bytes, little-endian), then the content as gzip.</summary>
public static class CompressedBlock
{
    private const int LengthBytes = sizeof(int);

    public static byte[] Write(byte[] content)
    {
        using var block = new MemoryStream();
        var length = new byte[LengthBytes];
        BinaryPrimitives.WriteInt32LittleEndian(length, content.Length);
        block.Write(length);
        using (var gzip = new GZipStream(block, CompressionLevel.Optimal))
        {
            gzip.Write(content);
        }

        return block.ToArray();
    }

    /// <exception cref="InvalidDataException">It is no such block, or its content has another length than it names.</exception>
    public static byte[] Read(byte[] block)
    {
        var length = block.Length < LengthBytes ? -1 : BinaryPrimitives.ReadInt32LittleEndian(block);
        if (length < 0)
        {
            throw new InvalidDataException("This is no compressed block.");
        }

        // The length is only what the block says, so room is made for what really comes.
        using var gzip = new GZipStream(new MemoryStream(block, LengthBytes, block.Length - LengthBytes), CompressionMode.Decompress);
        using var content = new MemoryStream();
        var buffer = new byte[1 << 16];
        for (int read; (read = gzip.Read(buffer)) > 0 && content.Length <= length;)
        {
            content.Write(buffer, 0, read);
        }

        return content.Length == length ? content.ToArray() : throw new InvalidDataException("The compressed block is damaged.");
    }
}
