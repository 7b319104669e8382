/*
 * Exercises reading of scrambled archives, of loose content files and of the plain file list.
 * JarWriter builds small archives in memory or on disk under the content folder of TestHost, and
 * JarInflater or AssetReader reads them back. AssetReader keeps static state, so it is reset both
 * before and after each test. The lookup rules matter most here: letter case, interchangeable
 * picture endings, variants by language and screen, and which source wins.
 */
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class ArchiveTests : IDisposable
{
    static readonly byte[] Key = [11, 22, 33];

    readonly TestHost host_ = new();

    public ArchiveTests() => AssetReader.Reset();

    public void Dispose()
    {
        AssetReader.Reset();
        host_.Dispose();
    }

    [Fact]
    public void A_scrambled_archive_is_read_by_names_in_any_case()
    {
        // The writer gets the same key that is pushed below, and the finally block pops it so that
        // it does not stay behind for later tests.
        new JarWriter().Add("Img/Pic.PNG", [1, 2]).Add("empty", []).Save(Path.Combine(host_.Machine.ContentFolder, "Data", "load.dat"), Key);
        Encrypter.PushEncryptionKey(Key);
        try
        {
            AssetReader.SetSecurity(null, true);
            using var jar = new JarInflater(Storage.Read(Storage.MEDIA_RESOURCE, true, "load.dat")!);
            Assert.Equal(["img/pic.png", "empty"], jar.GetFiles()!);
            Assert.Equal([1, 2], jar.GetData("IMG/PIC.png"));
            Assert.Equal([1, 2], jar.GetData("img/pic.gif"));
            Assert.Equal(0, jar.GetSize("Empty"));
            Assert.False(jar.Exist("pic.png"));
            Assert.Null(jar.GetInputStream("none"));
        }
        finally
        {
            Encrypter.PopEncryptionKey();
        }
    }

    [Fact]
    public void The_variant_for_language_and_screen_comes_first()
    {
        // The variant name is taken from AssetReader's own candidates, so the test holds for
        // whatever language is set. The plain name is added to the archive first, which shows that
        // candidate order decides and not archive order.
        string translated = AssetReader.GetAccessFilesList("t.txt")[^2];
        byte[] archive = new JarWriter().Add("t.txt", [0]).Add(translated, [1]).Add("img/drawable-hdpi/a.png", [2]).Add("img/a.png", [3]).ToByteArray();
        using var jar = new JarInflater(archive) { UseLanguagePack = false };
        Assert.Equal([1], jar.GetData("t.txt"));
        Assert.Equal([2], jar.GetData("img/a.png"));
    }

    [Fact]
    public void Loose_files_win_over_the_archive_of_their_folder()
    {
        // a.txt is in both places and the loose 9 wins, while b.txt comes from the archive. Exist
        // answers false for b.txt although GetData reads it, and list.inf is answered by list.txt.
        host_.AddContent("img.dat", new JarWriter().Add("a.txt", [1]).Add("b.txt", [2]).ToByteArray());
        host_.AddContent("img/a.txt", [9]);
        host_.AddContent("img/list.txt", [8]);
        using var jar = new JarInflater("img") { UseLanguagePack = false };
        Assert.Equal([9], jar.GetData("a.txt"));
        Assert.Equal([2], jar.GetData("b.txt"));
        Assert.Equal([8], jar.GetData("list.inf"));
        Assert.False(jar.Exist("b.txt"));
    }

    [Fact]
    public void Every_cut_off_archive_is_refused()
    {
        byte[] archive = new JarWriter().Add("a", [1, 2, 3]).Add("b", [4]).ToByteArray();
        for (int length = 0; length < archive.Length; length++)
            Assert.Throws<EOFException>(() => new JarInflater(archive[..length]));

        // This byte belongs to the entry of b. The constructor still accepts the archive and a
        // stays readable, so the damage shows up when b is read.
        archive[^5] = 0x7F;
        using var jar = new JarInflater(archive);
        Assert.Equal([1, 2, 3], jar.GetData("a"));
        Assert.Throws<IndexOutOfRangeException>(() => jar.GetData("b"));
        Assert.Throws<InvalidDataException>(() => new JarInflater([0, 0, 0, 0, 0, 0, 0, 0, 0xFF, 0, 0, 0]));
        Assert.Empty(new JarInflater(new byte[12]).GetFiles()!);
    }

    /// <summary>
    /// The reader ignores case, so "a" and "A" would be one name to it. The writer refuses the
    /// second Add.
    /// </summary>
    [Fact]
    public void Names_that_the_reader_cannot_tell_apart_are_refused() =>
        Assert.Throws<ArgumentException>(() => new JarWriter().Add("a", []).Add("A", []));

    [Fact]
    public void A_file_list_answers_for_what_is_there()
    {
        // The blank line and the spaces around load.dat must not matter, and pic.jpg is answered
        // by the listed pic.png.
        host_.AddContent("filelist", "img/pic.png\n\n load.dat \n"u8.ToArray());
        Assert.True(AssetReader.Exist("img/pic.jpg"));
        Assert.True(AssetReader.Exist("load.dat"));
        Assert.False(AssetReader.Exist("img/other.png"));
    }
}
