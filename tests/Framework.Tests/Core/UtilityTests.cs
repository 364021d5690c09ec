/*
 * Checks time rounding, text compression, encryption and the name generator, mostly by a round
 * trip or a pattern.
 */
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Tests.Core;

public sealed class UtilityTests
{
    /// <summary>
    /// -0.5 has to give -1; a plain cast to long would cut towards zero and give 0.
    /// </summary>
    [Theory]
    [InlineData(-0.5, -1)]
    [InlineData(0.999, 0)]
    [InlineData(86400, 86400)]
    public void Timestamps_are_rounded_down(double seconds, long expected) =>
        Assert.Equal(expected, TimeUtils.ToEpochSeconds(TimeUtils.Epoch.AddSeconds(seconds)));

    [Theory]
    [InlineData("")]
    [InlineData("Grüße, 世界")]
    public void Compressed_text_comes_back(string text) =>
        Assert.Equal(text, StringUtils.DecompressGZIP(StringUtils.CompressGZIP(text)));

    [Theory]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    [InlineData(3)]
    [InlineData(5)]
    public void A_compressed_text_with_a_wrong_length_is_refused(int claimedLength)
    {
        var block = Convert.FromBase64String(StringUtils.CompressGZIP("text"));
        // The uncompressed length sits in the first four bytes. "text" has four bytes, so 3 and 5
        // miss by one on either side.
        BitConverter.GetBytes(claimedLength).CopyTo(block, 0);

        Assert.Throws<InvalidDataException>(() => StringUtils.DecompressGZIP(Convert.ToBase64String(block)));
    }

    [Fact]
    public void An_encrypted_text_comes_back_even_from_an_address()
    {
        using var crypt = new QVCrypt("password", "saltsalt"u8.ToArray());
        var text = crypt.Encrypt("Grüße, 世界");
        // Decoding a URL query turns a plus sign into a space, which damages Base64 unless Decrypt
        // undoes it.
        Assert.Equal("Grüße, 世界", crypt.Decrypt(text.Replace('+', ' ')));
    }

    [Fact]
    public void Invented_names_use_what_they_learned()
    {
        var names = new MarkovNameGenerator(["Anna", "Nana"], 1);
        // Names are random, so each pattern is tried 50 times.
        for (var i = 0; i < 50; i++)
        {
            Assert.Matches("^[AN][an]{0,4}$", names.Next());
            Assert.Matches("^[A-Z][a-z]{2,}$", MarkovNameGenerator.NextName());
        }
    }
}
