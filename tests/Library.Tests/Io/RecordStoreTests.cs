/*
 * Covers RecordStore, which keeps numbered records as files under the "rs" folder, with backups,
 * module stores, block transfer and test data. Many tests write through the API and then look at
 * or damage the file itself, so they pin the stored format as well as the behaviour. RecordStore
 * and AssetReader hold static state and are reset around each test. Store 1 is a special case that
 * can be backed by registered content files.
 */
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class RecordStoreTests : IDisposable
{
    readonly TestHost host_ = new();

    public RecordStoreTests()
    {
        RecordStore.Reset();
        AssetReader.Reset();
    }

    public void Dispose()
    {
        RecordStore.Reset();
        AssetReader.Reset();
        host_.Dispose();
    }

    /// <summary>
    /// Gives the path of a file of the main store; records are named by their number in four
    /// digits, such as 0005.
    /// </summary>
    string PathOf(string name) => Path.Combine(host_.Machine.DataFolder, "rs", name);

    [Fact]
    public void A_record_is_a_file_with_its_checksum()
    {
        // Eight bytes stand before the content, here 61 62 63 for "abc". GetRecordSize counts them
        // too, 8 + 3 = 11, and GetNumRecords is the highest number plus one, 5 + 1 = 6.
        RecordStore.WriteRecord(0, 5, "abc"u8.ToArray());
        Assert.Equal("00000000359A67D0616263", Convert.ToHexString(File.ReadAllBytes(PathOf("0005"))));
        Assert.Equal("abc"u8.ToArray(), RecordStore.ReadRecord(0, 5));
        Assert.Equal(11, RecordStore.OpenRecordStore(0).GetRecordSize(5));
        Assert.Equal(6, RecordStore.OpenRecordStore(0).GetNumRecords());
    }

    [Fact]
    public void A_large_record_written_from_its_pieces_is_the_same_file()
    {
        byte[] content = [.. Enumerable.Range(0, 300_000).Select(static i => (byte)(i * i >> 3))];
        // Pieces of 37 bytes do not line up with the five-byte key, and the last piece has 4
        // bytes. Encoding across such borders must give the same bytes as encoding the whole
        // array.
        var pieces = new ByteArrayOutputStream();
        foreach (byte[] part in content.Chunk(37))
            pieces.Write(part);
        using var store = RecordStore.OpenRecordStore(0, "plug", [5, 6, 7, 8, 9]);

        store.WriteRecord(0, content);
        store.WriteEncoded(1, store.Encode(pieces));

        Assert.Equal(store.ReadEncoded(0), store.ReadEncoded(1));
        // The mark comes from the encoded bytes of record 0. IsCopied needs both the matching mark
        // and equal records, so a wrong mark, one changed last byte or a missing record 2 each
        // make it false.
        long mark = RecordStore.GetMark(store.ReadEncoded(0));
        Assert.True(store.IsCopied(0, 1, mark));
        Assert.False(store.IsCopied(0, 1, mark + 1));
        content[^1]++;
        store.WriteRecord(1, content);
        Assert.False(store.IsCopied(0, 1, mark));
        Assert.False(store.IsCopied(0, 2, mark));
    }

    [Fact]
    public void A_changed_or_cut_off_record_is_refused()
    {
        RecordStore.WriteRecord(0, 0, [1, 2, 3]);
        byte[] stored = File.ReadAllBytes(PathOf("0000"));
        // Flips one bit in each stored byte in turn, those before the content included, so no
        // position may go unchecked.
        for (int i = 0; i < stored.Length; i++)
        {
            byte[] changed = [.. stored];
            changed[i] ^= 0x10;
            File.WriteAllBytes(PathOf("0000"), changed);
            Assert.Throws<IllegalFileException>(() => RecordStore.ReadRecord(0, 0));
        }
        // Seven bytes are fewer than the eight that stand before the content, which gives a
        // different exception from a failed check. An empty file counts as an empty record.
        File.WriteAllBytes(PathOf("0000"), stored[..7]);
        Assert.Throws<ArgumentException>(() => RecordStore.ReadRecord(0, 0));
        File.WriteAllBytes(PathOf("0000"), []);
        Assert.Empty(RecordStore.ReadRecord(0, 0)!);
    }

    [Fact]
    public void A_store_of_a_module_has_its_own_folder_and_key()
    {
        // The same key must be given at each opening; another key makes the record fail its check.
        // Record 0 of the main store stays empty, so the module's data lies elsewhere.
        byte[] key = [5, 6, 7];
        using (var store = RecordStore.OpenRecordStore(0, "plug", key))
            store.AddRecord([1, 2]);
        Assert.Equal([1, 2], RecordStore.OpenRecordStore(0, "plug", key).ReadRecord(0));
        Assert.Throws<IllegalFileException>(() => RecordStore.OpenRecordStore(0, "plug", [9]).ReadRecord(0));
        Assert.Empty(RecordStore.ReadRecord(0, 0)!);
    }

    [Fact]
    public void Numbers_count_up_to_the_highest_record()
    {
        using var store = RecordStore.OpenRecordStore(0);
        Assert.Equal(0, store.AddRecord(0));
        store.WriteRecord(3, [1]);
        // Neither the record in store 2, nor the backup, nor the unfinished file 0009 may raise
        // the count, which stays 3 + 1 = 4. With record 3 gone the count falls to 1, because 1 and
        // 2 were never written.
        RecordStore.WriteRecord(2, 8, [1]);
        Assert.True(RecordStore.Backup(0, 3));
        File.WriteAllBytes(PathOf("~writing.0009"), []);
        Assert.Equal(4, store.GetNumRecords());
        store.RemoveLastRecord();
        Assert.Equal(1, store.GetNumRecords());

        // Writing from a list sets the written element to null, so the caller must not use that
        // element afterwards.
        byte[]?[] list = [[7]];
        store.WriteRecord(1, list);
        Assert.Null(list[0]);
        store.RemoveAllRecord();
        Assert.Equal(["~writing.0009"], Directory.GetFiles(PathOf("")).Select(Path.GetFileName));
    }

    [Fact]
    public void A_backup_is_made_and_put_back()
    {
        // Both calls answer false when there is nothing to copy. Restoring uses the backup up, so
        // ExistBackup is false at the end.
        Assert.False(RecordStore.Backup(0, 1));
        Assert.False(RecordStore.Restore(0, 1));
        RecordStore.WriteRecord(0, 1, [1]);
        Assert.True(RecordStore.Backup(0, 1));
        RecordStore.WriteRecord(0, 1, [2]);
        Assert.True(RecordStore.Restore(0, 1));
        Assert.Equal([1], RecordStore.ReadRecord(0, 1));
        Assert.False(RecordStore.ExistBackup(0, 1));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void All_records_travel_as_one_block(bool compress)
    {
        for (int i = 0; i < 3; i++)
            RecordStore.WriteRecord(0, i, [(byte)i, 7, 7]);
        // The list names the records to leave out: record 1 comes back empty while 0 and 2 return
        // with their content.
        byte[] block = RecordStore.ReadAllRecords([1], compress);
        using var store = RecordStore.OpenRecordStore(0);
        store.RemoveAllRecord();
        RecordStore.WriteAllRecords(block);
        Assert.Equal([0, 7, 7], store.ReadRecord(0));
        Assert.Empty(store.ReadRecord(1)!);
        Assert.Equal([2, 7, 7], store.ReadRecord(2));
    }

    /// <summary>
    /// A block must be checked to its end before the first write. Otherwise record 0 could already
    /// be changed, or a record added, when the error is found; the content 5 and the count 1 rule
    /// that out.
    /// </summary>
    [Theory]
    [InlineData("00" + "00000000" + "0000000109" + "000003E8" + "0000000109")]
    [InlineData("00" + "00000000" + "0000000109" + "00000001" + "00000002")]
    [InlineData("00" + "00000000" + "0000000109" + "FF")]
    [InlineData("00" + "00000000" + "0000000109" + "FFFFFFFF00000000")]
    [InlineData("01" + "00000000" + "0000000109")]
    [InlineData("")]
    public void A_damaged_block_changes_nothing(string block)
    {
        RecordStore.WriteRecord(0, 0, [5]);
        Assert.Throws<IllegalFileException>(() => RecordStore.WriteAllRecords(Convert.FromHexString(block)));
        Assert.Equal([5], RecordStore.ReadRecord(0, 0));
        Assert.Equal(1, RecordStore.OpenRecordStore(0).GetNumRecords());
    }

    [Fact]
    public void Store_1_can_be_the_games_archives()
    {
        host_.AddContent("chip.dat", [1, 2, 3]);
        // Ties record 2 of store 1 to chip.dat in the content folder. Such a store takes no new
        // records, so AddRecord answers -1, and RemoveAllRecord leaves the record in place.
        RecordStore.RegistResource(2, "chip");
        Assert.Equal([1, 2, 3], RecordStore.ReadRecord(1, 2));
        using var store = RecordStore.OpenRecordStore(1);
        Assert.Equal(-1, store.AddRecord(4));
        store.WriteRecord(2, [9]);
        store.RemoveAllRecord();
        Assert.True(store.ExistRecord(2));
        Assert.Equal("chip_backup.dat", RecordStore.GetBackupFileName(1, 2));
    }

    [Fact]
    public void Test_data_stays_inside_the_record_folder()
    {
        // The package is the word TEST, the number of entries, then a name and its data for each.
        // Entries are stored as they are read, so the first one stays on disk although the second
        // name is refused.
        var package = new ByteArrayOutputStream();
        package.Write("TEST"u8.ToArray());
        StreamUtil.WriteInt(package, 2);
        StreamUtil.WriteString(package, "0001");
        StreamUtil.Write(package, [1], true);
        StreamUtil.WriteString(package, "../outside");
        StreamUtil.Write(package, [1], true);
        Assert.Throws<IOException>(() => RecordStore.StoreTestData(package.ToByteArray()));
        Assert.True(File.Exists(PathOf("0001")));
        Assert.False(File.Exists(PathOf("../outside")));
    }
}
