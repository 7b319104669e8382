/*
 * Pins the checksum, compression, key handling and packing helpers to fixed bytes, and checks that
 * what they write can be read back. Encrypter holds its keys as shared state, so the tests that
 * change them call BackupKey first and RestoreKey at the end.
 */
using System.Text;
using VeltaLibrary;

namespace Library.Tests;

public class CodeTests
{
    /// <summary>
    /// This isn't the common CRC-32, which gives 0x352441C2 for "abc", so a stock implementation
    /// can't replace it.
    /// </summary>
    [Theory]
    [InlineData("", 0L)]
    [InlineData("abc", 0x359A67D0L)]
    [InlineData("\0", 0xFF000000L)]
    public void The_checksum_is_the_one_of_the_saves(string text, long checksum) =>
        Assert.Equal(checksum, CRC64.GetValue(Encoding.ASCII.GetBytes(text)));

    /// <summary>
    /// Update works on the raw running value, which starts at 0xFFFFFFFF and needs a final XOR to
    /// match GetValue. A length of 0 returns the sum as it came.
    /// </summary>
    [Fact]
    public void The_checksum_is_the_same_in_one_piece_and_byte_by_byte()
    {
        byte[] data = [.. Enumerable.Range(0, 999).Select(i => (byte)(i * 37 >> 2))];
        long sum = 0xFFFFFFFF;
        foreach (byte value in data)
            sum = CRC64.Update(sum, [value], 1);
        Assert.Equal(sum ^ 0xFFFFFFFF, CRC64.GetValue(data));
        Assert.Equal(5, CRC64.Update(5, data, 0));
    }

    /// <summary>
    /// A round trip would still pass if both directions changed together; fixed bytes catch that.
    /// </summary>
    [Theory]
    [InlineData("abc", "000000241473CCB008")]
    [InlineData("aaaa", "00000018861906")]
    public void Compressed_bytes_have_their_layout(string text, string bytes) =>
        Assert.Equal(bytes, Convert.ToHexString(Compressor.Compress(Encoding.ASCII.GetBytes(text))));

    [Fact]
    public void Compressed_bytes_come_back_also_from_several_threads()
    {
        byte[][] samples =
        [
            [.. Enumerable.Range(0, 256).Select(i => (byte)i)],
            [.. Enumerable.Range(0, 20000).Select(i => (byte)(i % 7 * (i % 3)))],
            [.. Enumerable.Range(0, 5000).Select(i => (byte)(i * i >> 5))],
            [3],
        ];
        // Forty runs over four different samples at once would mix up data if calls shared a
        // working buffer.
        Parallel.For(0, 40, i => Assert.Equal(samples[i % 4], Compressor.Expand(Compressor.Compress(samples[i % 4]))));
        Assert.Empty(Compressor.Expand(Compressor.Compress([])));
    }

    /// <summary>
    /// Damaged input must end in an exception, of whatever type, and not in wrong bytes. The last
    /// case is the "abc" output above with 0x23 in place of 0x24 in its header.
    /// </summary>
    [Theory]
    [InlineData("0000")]
    [InlineData("00000000FF")]
    [InlineData("FFFFFFFFFF")]
    [InlineData("0000010000")]
    [InlineData("00000010C3FF")]
    [InlineData("000000500000000000000000000000")]
    [InlineData("000000231473CCB008")]
    public void Damaged_compressed_bytes_are_refused(string bytes) =>
        Assert.NotNull(Record.Exception(() => Compressor.Expand(Convert.FromHexString(bytes))));

    [Fact]
    public void Keys_are_stacked_and_kept_aside()
    {
        byte[] data = [1, 2, 3, 4, 5];
        Encrypter.Encode(data);
        Assert.Equal([1, 2, 3, 4, 5], data);
        Encrypter.BackupKey();
        try
        {
            Encrypter.PushEncryptionKey([0xFF, 1]);
            Encrypter.Encode(data);
            // The key is XORed in and repeats: 1 ^ 0xFF = 0xFE, 2 ^ 1 = 3, 3 ^ 0xFF = 0xFC.
            Assert.Equal([0xFE, 3, 0xFC, 5, 0xFA], data);
            Encrypter.Decode(data);
            Encrypter.PopEncryptionKey();
            // One pop more than there were pushes must be harmless.
            Encrypter.PopEncryptionKey();
            Encrypter.Encode(data);
            Assert.Equal([1, 2, 3, 4, 5], data);
            Encrypter.SetEncryptionKey([7]);
        }
        finally
        {
            // Runs even when an assertion fails, so that the changed key doesn't reach other
            // tests.
            Encrypter.RestoreKey();
        }
        Assert.Equal([0], Encrypter.CurrentKey);
        Assert.Throws<IndexOutOfRangeException>(() => Encrypter.Encode(data, Array.Empty<byte>()));
    }

    [Fact]
    public void A_key_swapped_in_for_a_while_is_seen_by_its_thread_only()
    {
        Encrypter.BackupKey();
        Encrypter.SetEncryptionKey([9]);
        byte[] seen = [];
        // The other thread must see the key from before the swap; Join makes sure that its answer
        // is in before it is compared.
        var other = new Thread(() => seen = Encrypter.CurrentKey);
        other.Start();
        other.Join();
        Assert.Equal([9], Encrypter.CurrentKey);
        Encrypter.RestoreKey();
        Assert.Equal([0], seen);
        Assert.Equal([0], Encrypter.CurrentKey);
    }

    [Fact]
    public void What_goes_to_sibling_programs_comes_back_or_is_refused()
    {
        Assert.Equal([1, 2, 3], IntentUtil.UnpackReceivedData(IntentUtil.PackSendData([1, 2, 3])));
        Assert.Empty(IntentUtil.UnpackReceivedData(IntentUtil.PackSendData([])));
        // Twelve zero bytes are valid Base64 but not a valid package, so unpacking has to throw.
        // Base64.Decode itself answers bad text with null.
        Assert.ThrowsAny<Exception>(() => IntentUtil.UnpackReceivedData(Base64.Encode(new byte[12])));
        Assert.Null(Base64.Decode("?"));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", MD5.GetValue("abc"u8.ToArray()));
    }
}
