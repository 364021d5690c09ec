/*
 * Collects one byte for each pixel and saves them as a PNG: the signature, then head, packed rows
 * and end, which WriteChunk frames with length and checksum.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Quorvel.SoundForge.Inspection;

/// <summary>A picture in shades of grey that can be saved as PNG.</summary>
public sealed class GreyPicture(int width, int height)
{
    private readonly byte[] pixels = new byte[width * height];

    public byte this[int x, int y]
    {
        // Rows lie one after another from the top, so an x past the width lands in the next row
        // instead of failing.
        set => pixels[y * width + x] = value;
    }

    public void Save(string path)
    {
        using var file = File.Create(path);
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);

        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        // Eight bits a pixel. The four bytes after it stay 0: grey, the standard packing and
        // filtering, not interlaced.
        head[8] = 8;
        WriteChunk(file, "IHDR"u8, head);

        using var packed = new MemoryStream();
        // The packer must be closed before packed is read, as it writes its last bytes then;
        // leaveOpen keeps the memory usable.
        using (var packer = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            for (var y = 0; y < height; y++)
            {
                // PNG wants a filter number before each row; 0 means that the bytes are unchanged.
                packer.WriteByte(0);
                packer.Write(pixels, y * width, width);
            }
        }

        WriteChunk(file, "IDAT"u8, packed.ToArray());
        WriteChunk(file, "IEND"u8, []);
    }

    private static void WriteChunk(Stream file, ReadOnlySpan<byte> kind, byte[] data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(kind);
        file.Write(data);
        // The checksum covers kind and data but not the length. It starts with all bits set, runs
        // on from one to the other and is inverted at the end.
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Checksum(data, Checksum(kind, uint.MaxValue)));
        file.Write(number);
    }

    private static uint Checksum(ReadOnlySpan<byte> data, uint sum)
    {
        foreach (var value in data)
        {
            sum ^= value;
            for (var bit = 0; bit < 8; bit++)
            {
                sum = (sum & 1) != 0 ? sum >> 1 ^ 0xEDB88320 : sum >> 1;
            }
        }

        return sum;
    }
}
