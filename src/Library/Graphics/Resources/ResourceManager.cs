namespace VeltaLibrary;

/// <summary>
/// One loaded resource folder: the images, sprite animations and sounds that its lists name, each at its number.
/// Loading runs on the caller's thread and hands the UI thread one short piece of work after the other.
/// </summary>
public sealed partial class ResourceManager : IDisposable
{
    public const int RES_IMAGE = 0;
    public const int RES_SEB = 1;
    public const int RES_SOUND = 2;
    public const int RES_FIGURE = 3;
    public const int RES_ACT_TABLE = 4;
    public const int RES_TEXTURE = 5;
    public const int RES_GROUP = 6;

    public const int SOUND_MLD = 0;
    public const int SOUND_MMF = 1;
    public const int SOUND_SPF = 2;
    public const int SOUND_MIDI = 3;
    public const int SOUND_WAVE = 4;
    public const int SOUND_JET = 5;
    public const int SOUND_OGG = 6;

    const int Lists = 7;
    const int ObjectLists = 3;

    // Lists may come with a language pack, and their numbers set the length of arrays.
    const int LargestNumber = 65535;

    const int TaskSlice = 200;

    public static readonly string[] LIST_FILE = ["img.inf", "seb.inf", "snd.inf", "fig.inf", "act.inf", "tex.inf", "grp.inf"];
    public static readonly string[] SOUND_EXT = ["mld", "mmf", "spf", "mid", "wav", "jet", "ogg"];

    static readonly List<ResourceManager> all_ = [];
    static int yieldTime_ = 150;

    /// <summary>By number; numbers that the list leaves out stay empty.</summary>
    public Image?[] img = [];

    public Seb?[] seb = [];
    public SoundBase?[] sound = [];

    readonly string[] listFile_;
    /// <summary>The lists' entries by number, with their options.</summary>
    public readonly string[][] list_ = new string[Lists][];
    readonly HashSet<(int List, int Number)> reported_ = [];
    string? directory_;
    string? folderName_;
    int rsId_ = -1;
    int rcId_ = -1;
    int loadNum_;
    int loadCnt_;
    bool loaded_;
    int recordNameBits_ = 255;

    public ResourceManager() : this(null, null, null, null, null, null, null) { }

    /// <summary>Null takes the usual name of a list, an empty text leaves that list out.</summary>
    public ResourceManager(string? img, string? seb, string? snd, string? fig, string? act, string? tex, string? grp)
    {
        listFile_ = [img ?? LIST_FILE[0], seb ?? LIST_FILE[1], snd ?? LIST_FILE[2], fig ?? LIST_FILE[3], act ?? LIST_FILE[4], tex ?? LIST_FILE[5], grp ?? LIST_FILE[6]];
        foreach (ref string name in listFile_.AsSpan())
            if (name.Length > 0 && !name.Contains('.'))
                name += ".inf";
        Reset(false);
    }

    /// <summary>All that were loaded and not disposed.</summary>
    public static IReadOnlyList<ResourceManager> All => all_;

    /// <summary>Milliseconds after which a piece of loading gives the UI thread back.</summary>
    public static int YieldTime { get => yieldTime_; set => yieldTime_ = value; }

    /// <summary>Images that are drawn in place of the folder's own, by number.</summary>
    public Dictionary<int, Image> CustomImages { get; set; } = [];

    /// <summary>Everything that the lists hold.</summary>
    public int GetProgTotal() => loadNum_;

    public int GetProgNow() => loadCnt_;

    /// <summary>Percent.</summary>
    public int GetProgLevel() => loadNum_ == 0 ? 0 : loadCnt_ * 100 / loadNum_;

    /// <summary>The image to draw for a number, or null.</summary>
    public Image? GetImage(int texId) => CustomImages.TryGetValue(texId, out var custom) && !custom.IsDisposed ? custom : Find(img, RES_IMAGE, texId);

    public string? GetFolderName() => folderName_;

    public void SetFolderName(string folderName)
    {
        int end = folderName.LastIndexOf('.');
        if (end < 0)
            end = folderName.LastIndexOf('/');
        folderName_ = end < 0 ? folderName : folderName[..end];
    }

    public int GetRecordNameBits() => recordNameBits_;

    /// <summary>Which objects get their file's name: 1 images, 2 animations, 4 sounds.</summary>
    public ResourceManager SetRecordNameBits(int bits)
    {
        recordNameBits_ = bits;
        return this;
    }

    public void Dispose() => Dispose(false);

    public void Dispose(bool keepFileList)
    {
        StartAsyncTask(TaskSlice, i => ForEntry(sound, i, static s => s.Dispose()));
        StartAsyncTask(TaskSlice, i => ForEntry(seb, i, static s => s.Dispose()));
        StartAsyncTask(TaskSlice, i => ForEntry(img, i, static s => s.Dispose()));
        lock (all_)
            all_.Remove(this);
        Reset(keepFileList);
    }

    void Reset(bool keepFileList)
    {
        (img, seb, sound) = ([], [], []);
        loaded_ = false;
        loadNum_ = loadCnt_ = 0;
        CustomImages = [];
        reported_.Clear();
        if (!keepFileList)
            for (int i = 0; i < list_.Length; i++)
                list_[i] = [];
    }

    /// <summary>Tells once of a number that the folder lacks, and leaves it at that: a picture less spoils no screen.</summary>
    T? Find<T>(T?[] entries, int list, int number) where T : class
    {
        if ((uint)number < (uint)entries.Length && entries[number] is { } found)
            return found;
        if (reported_.Add((list, number)))
            Log.Info($"[{folderName_}] {listFile_[list]}: {number}?");
        return null;
    }
}
