/*
 * Checks Storage in the data folder and on the shared heap, and PlayerPrefs in the settings store.
 * Writes go through a temporary file with the prefix "~writing.", and several tests build on that:
 * leftovers are hidden, a failed write keeps the old file, and a killed process leaves whole data.
 * Other tests hold names inside the folder and keep the settings of different root folders apart.
 */
using System.Diagnostics;
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class StorageTests : IDisposable
{
    /// <summary>
    /// Must stay above storage_: initializers run in the order of the text, and the storage is
    /// opened in the data folder of this host.
    /// </summary>
    readonly TestHost host_ = new();
    readonly Storage storage_ = Storage.Open(Storage.MEDIA_DATAFOLDER, false, null)!;

    string Folder => Path.Combine(host_.Machine.DataFolder, "files");

    public void Dispose()
    {
        Storage.ClearHeap();
        host_.Dispose();
    }

    [Fact]
    public void Files_are_written_read_listed_and_deleted()
    {
        Assert.Null(storage_.Read("a"));
        Assert.Equal(-1, storage_.GetSize("a"));
        storage_.Write("a", [1, 2]);
        storage_.Write("sub/pic.gif", [3]);
        storage_.Write("a", [4]);
        // Imitates the leftover of a broken write, which GetFiles must not list. The .gif written
        // above is listed as .png, and a name ending in a slash stands for a folder with its
        // content.
        File.WriteAllBytes(Path.Combine(Folder, "~writing.b"), [1]);

        Assert.Equal([4], storage_.Read("a"));
        Assert.Equal(["a", "sub/pic.png"], storage_.GetFiles()!);
        Assert.True(storage_.Exists("sub/"));
        storage_.Delete("sub/");
        storage_.Delete("a");
        Assert.Empty(storage_.GetFiles()!);
    }

    /// <summary>
    /// "../files2" begins like the real folder "files", so comparing path beginnings without a
    /// separator would let it pass. The empty name, "./" and "sub/../" lead to the folder itself,
    /// where Delete would take all files with it.
    /// </summary>
    [Theory]
    [InlineData("../rs/0005")]
    [InlineData("../files2")]
    [InlineData("sub/../../x")]
    [InlineData("")]
    [InlineData("./")]
    [InlineData("sub/../")]
    public void A_name_that_leads_out_of_the_folder_is_refused(string name)
    {
        storage_.Write("kept", [1]);
        Assert.Throws<IOException>(() => storage_.Delete(name));
        Assert.Throws<IOException>(() => storage_.Read(name));
        Assert.Equal([1], storage_.Read("kept"));
    }

    [Fact]
    public void A_write_that_fails_keeps_the_old_file()
    {
        storage_.Write("a", [1, 2, 3]);
        // A folder that has the temporary file's name blocks the write before the old file is
        // touched.
        Directory.CreateDirectory(Path.Combine(Folder, "~writing.a"));
        Assert.Throws<NotPermitException>(() => storage_.Write("a", [9]));
        Assert.Equal([1, 2, 3], storage_.Read("a"));
    }

    [Fact]
    public void A_process_killed_while_it_writes_leaves_a_whole_file()
    {
        // SaveWriter runs as a process of its own because it has to be killed in the middle of its
        // work. It prints a number for each finished write.
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "SaveWriter.dll"), Folder]) { RedirectStandardOutput = true };
        for (int round = 0; round < 3; round++)
        {
            using var writer = Process.Start(start)!;
            int last = 0;
            for (int i = 0; i < 2 + round; i++)
                last = int.Parse(writer.StandardOutput.ReadLine()!);
            writer.Kill();
            writer.WaitForExit();
            // Lines printed before the kill may still be in the pipe, so they are read to the end
            // to learn the last reported write.
            while (writer.StandardOutput.ReadLine() is { } line)
                last = int.Parse(line);

            byte[] data = storage_.Read("0005")!;
            Assert.Equal(4 * 1024 * 1024, data.Length);
            // The kill can fall after a file was replaced but before its number was printed, hence
            // last + 1. All bytes must equal the first, or the file would mix two writes.
            Assert.InRange(data[0], last, last + 1);
            Assert.Equal(-1, data.AsSpan().IndexOfAnyExcept(data[0]));
        }
    }

    [Fact]
    public void The_heap_is_one_list_for_all()
    {
        Storage.Write(Storage.MEDIA_HEAP, false, "a", [1]);
        Assert.Equal([1], Storage.Read(Storage.MEDIA_HEAP, false, "a"));
        Storage.Delete(Storage.MEDIA_HEAP, "a");
        Assert.False(Storage.Exists(Storage.MEDIA_HEAP, "a"));
        Assert.Null(Storage.Open(Storage.MEDIA_MEMORY, false, null));
    }

    [Fact]
    public void Settings_of_games_in_one_store_stay_apart()
    {
        PlayerPrefs.SetInt("x", 5);
        PlayerPrefs.SetFloat("f", 0.1f);
        try
        {
            Config.ROOT_FOLDER = "a/b/";
            // The root folder becomes part of the stored name with "_" for "/", so "x" under
            // "a/b/" is kept as "a_b_x" and leaves the outer 5 alone.
            Assert.False(PlayerPrefs.HasKey("x"));
            PlayerPrefs.SetString("x", "inner");
            Assert.Equal("inner", host_.Settings.GetString("a_b_x"));
        }
        finally
        {
            Config.ROOT_FOLDER = "";
        }
        Assert.Equal(5, PlayerPrefs.GetInt("x"));
        Assert.Equal(0.1f, PlayerPrefs.GetFloat("f"));
        Assert.Equal(7, PlayerPrefs.GetInt("none", 7));
    }

    /// <summary>
    /// Allows up to eight characters and an ending of up to three: nine letters fail, and so does
    /// the four-letter ending.
    /// </summary>
    [Theory]
    [InlineData("ABCDEFGH.TXT", true)]
    [InlineData("ABCDEFGHI", false)]
    [InlineData("A.TEXT", false)]
    public void Old_file_names_are_short(string name, bool fits) => Assert.Equal(fits, Storage._filenameCheck(name));
}
