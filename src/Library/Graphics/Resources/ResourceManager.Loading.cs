/*
 * Fills the image, animation and sound arrays from the lists of an archive. LoadReady reads the
 * lists, SetLoadFileList may then exchange one, and LoadStart makes the objects: LoadSlice works
 * through the lines in timed slices on the UI thread, and afterwards objects and lines move to the
 * numbers that the lists give them. Option files and atlases come last, as they need the finished
 * image array. Once loaded_ is set, LoadReady returns at once and a further LoadStart only makes
 * entries of a parent folder, at the numbers already settled.
 */
using System.Globalization;
using System.Reflection;

namespace VeltaLibrary;

public sealed partial class ResourceManager
{
    /// <summary>Animations by the file that they come from: the same file is read once.</summary>
    readonly Dictionary<string, Seb> sebFiles_ = new(StringComparer.OrdinalIgnoreCase);

    public void Load(byte[] data, int m3dVer) => LoadAndClose(new JarInflater(data), -1, -1, m3dVer);

    public void Load(JarInflater jar, int m3dVer)
    {
        LoadReady(jar);
        LoadStart(jar, m3dVer);
    }

    public void Load(string directory, int m3dVer)
    {
        // Cuts from the last dot on, so that "stage.jar" opens "stage".
        int dot = directory.LastIndexOf('.');
        LoadAndClose(new JarInflater(dot < 0 ? directory : directory[..dot]), -1, -1, m3dVer);
    }

    /// <summary>From a stored archive. Its images are read from there again whenever they are needed.</summary>
    public void Load(int rsId, int rcId, int m3dVer) => LoadAndClose(OpenRecord(rsId, rcId), rsId, rcId, m3dVer);

    public void Load(Assembly assembly, string name) => LoadAndClose(new JarInflater(assembly, name), -1, -1, 3);

    /// <summary>From an archive of the game's resources. Its images are read from there again whenever they are needed.</summary>
    public void Load(ArchiveFile archive, int m3dVer) => LoadAndClose(new JarInflater(archive), -1, -1, m3dVer);

    /// <summary>
    /// The ids are set before loading because MakeImage chooses by them: anything but -1 makes
    /// images that refer to the stored archive.
    /// </summary>
    void LoadAndClose(JarInflater jar, int rsId, int rcId, int m3dVer)
    {
        (rsId_, rcId_) = (rsId, rcId);
        using (jar)
            Load(jar, m3dVer);
    }

    static JarInflater OpenRecord(int rsId, int rcId) =>
        new(RecordStore.ReadRecord(rsId, rcId) ?? throw new FileNotFoundException($"Record {rcId} of store {rsId} is missing."));

    public void LoadReady(byte[] data)
    {
        using var jar = new JarInflater(data);
        LoadReady(jar);
    }

    /// <summary>Reads the lists.</summary>
    public void LoadReady(JarInflater jar)
    {
        // Lets Load be called again with a second archive: the lists stay as they are and
        // LoadStart goes straight on to the entries of a parent folder.
        if (loaded_)
            return;
        Dispose(false);
        if (jar.GetDirectory() is { } directory)
        {
            directory_ = "Data/" + Config.ROOT_FOLDER + directory;
            if (folderName_ == null)
                SetFolderName(directory);
        }
        for (int i = 0; i < Lists; i++)
        {
            if (listFile_[i].Length > 0 && StringUtil.LoadStringArray(jar, listFile_[i]) is { } lines)
            {
                list_[i] = Array.ConvertAll(lines, static line => line.Trim());
                if (Language.GetLanguagePackFolders() != null)
                    AddMissingEntries(jar, i);
            }
            loadNum_ += list_[i].Length;
        }
    }

    /// <summary>A language pack's list may name only what it replaces: the rest comes from the game's own.</summary>
    void AddMissingEntries(JarInflater jar, int list)
    {
        var merged = new List<string>(list_[list]);
        try
        {
            string[] own;
            // The same file name is read again, this time with the pack's language switched off.
            // The finally block switches it back on even if reading fails, since the setting also
            // affects whatever is read afterwards.
            Language.UseResourceLanguage = false;
            try
            {
                own = StringUtil.LoadStringArray(jar, listFile_[list]) ?? [];
            }
            finally
            {
                Language.UseResourceLanguage = true;
            }
            var used = new HashSet<int>();
            // The pack's numbers are collected first, so that an own line is added only where the
            // pack has none. If the pack has number 3 and the game's list has 0 and 3, only the
            // line for 0 is added.
            Walk(list_[list], (number, _) => used.Add(number));
            Walk(own, (number, line) =>
            {
                if (!used.Contains(number))
                    merged.Add(line);
            });
        }
        catch (Exception e)
        {
            Log.Info(listFile_[list], e);
        }
        // Also reached after an exception, so the pack's own lines are kept in any case.
        list_[list] = [.. merged];

        static void Walk(string[] lines, Action<int, string> visit)
        {
            // A line without a number follows on from the one before: "3", a tab and "a.png", then
            // "b.png", are visited as 3 and 4. Empty lines use up no number.
            int number = 0;
            foreach (string text in lines)
            {
                string line = text.Trim();
                if (line.Length == 0)
                    continue;
                int tab = line.IndexOf('\t');
                if (tab >= 0)
                    number = ParseNumber(line.AsSpan(0, tab));
                visit(number++, line);
            }
        }
    }

    /// <summary>Between the two steps of loading: other entries for a list.</summary>
    public void SetLoadFileList(int type, string[]? list)
    {
        // loadNum_ is the sum of the lines of the lists, so the old length is taken off before the
        // new one is added. A null list counts as empty.
        loadNum_ -= list_[type].Length;
        list_[type] = Array.ConvertAll(list ?? [], static line => line.Trim());
        loadNum_ += list_[type].Length;
    }

    public void LoadStart(byte[] data, int m3dVer)
    {
        using var jar = new JarInflater(data);
        LoadStart(jar, m3dVer);
    }

    /// <summary>
    /// Makes the objects. A second time, with another archive, only those that refer to a parent folder.
    /// </summary>
    public void LoadStart(JarInflater jar, int m3dVer)
    {
        lock (all_)
            if (!all_.Contains(this))
                all_.Add(this);
        int[][]? numbers = null;
        if (!loaded_)
        {
            loadCnt_ = 0;
            // The numbers are cut off before loading, so that LoadSlice sees bare entries. Until
            // Place runs, objects stand at the index of their line, which is why the arrays start
            // with the lengths of the lists.
            numbers = Array.ConvertAll(list_, TakeNumbers);
            img = new Image?[list_[RES_IMAGE].Length];
            seb = new Seb?[list_[RES_SEB].Length];
            sound = new SoundBase?[list_[RES_SOUND].Length];
        }
        // Holds the next line of each object list. It lives outside of LoadSlice so that each
        // slice goes on where the last one stopped.
        int[] next = new int[ObjectLists];
        while (IsUnfinished(next))
            UiThread.Run(() => LoadSlice(jar, next));
        // The table only serves to share files within one run; the animations themselves stay in
        // seb.
        sebFiles_.Clear();
        if (numbers != null)
        {
            int[][] places = [.. list_.Select((_, i) => GetPlaces(numbers[i]))];
            img = Place(img, places[RES_IMAGE]);
            seb = Place(seb, places[RES_SEB]);
            sound = Place(sound, places[RES_SOUND]);
            // The lines move in the same way as the objects, so that an index means the same
            // number in both. LoadBlocks relies on this, and so does a later LoadStart, which
            // writes an object at the index of its line. Gaps become empty strings, which
            // LoadSlice skips.
            for (int i = 0; i < Lists; i++)
                list_[i] = Array.ConvertAll(Place<string>(list_[i], places[i]), static entry => entry ?? "");
        }
        UiThread.Run(() => LoadBlocks(jar));
        FillAtlases();
        // Set last, because LoadSlice and MakeImage read it to tell the first run from a later
        // one.
        loaded_ = true;
    }

    bool IsUnfinished(int[] next)
    {
        for (int i = 0; i < ObjectLists; i++)
            if (next[i] < list_[i].Length)
                return true;
        return false;
    }

    /// <summary>Cuts the numbers off the lines; -1 where a line has none.</summary>
    static int[] TakeNumbers(string[] lines)
    {
        int[] numbers = new int[lines.Length];
        for (int i = 0; i < lines.Length; i++)
        {
            string[] fields = lines[i].Split('\t');
            // A tab marks a numbered line: "5", a tab and "a.png" give 5, and the line is cut down
            // to "a.png" in the caller's array.
            numbers[i] = fields.Length > 1 ? ParseNumber(fields[0]) : -1;
            if (fields.Length > 1)
                lines[i] = fields[1].Trim();
        }
        return numbers;
    }

    static int ParseNumber(ReadOnlySpan<char> text)
    {
        int number = int.Parse(text, CultureInfo.InvariantCulture);
        return number is >= 0 and <= LargestNumber
            ? number
            : throw new FormatException($"The number {number} of a resource list lies outside of 0 to {LargestNumber}.");
    }

    /// <summary>Lines without a number take the lowest that are free.</summary>
    static int[] GetPlaces(int[] numbers)
    {
        // All given numbers are entered before any free one is sought, so a line without a number
        // can't take a place that a later line names. Numbers 2, -1, -1, 0 become 2, 1, 3, 0. The
        // -1 in the set does no harm, since the search starts at 0.
        var used = new HashSet<int>(numbers);
        int free = 0;
        return Array.ConvertAll(numbers, number =>
        {
            if (number >= 0)
                return number;
            while (!used.Add(free))
                free++;
            return free;
        });
    }

    /// <summary>
    /// Moves each entry to its place and lengthens the array to fit: two entries with places 0 and
    /// 5 give six places, four of them null. When two entries share a place, the later one stays
    /// and the earlier one is disposed if it can be.
    /// </summary>
    static T?[] Place<T>(T?[] entries, int[] places) where T : class
    {
        int length = entries.Length;
        foreach (int place in places)
            length = Math.Max(length, place + 1);
        var placed = new T?[length];
        for (int i = 0; i < entries.Length; i++)
        {
            (placed[places[i]] as IDisposable)?.Dispose();
            placed[places[i]] = entries[i];
        }
        return placed;
    }

    /// <summary>Loads entries until the time is up.</summary>
    void LoadSlice(JarInflater jar, int[] next)
    {
        long start = JSystem.CurrentTimeMillis();
        for (int list = 0; list < ObjectLists; list++)
        {
            while (next[list] < list_[list].Length)
            {
                int line = next[list];
                string entry = list_[list][line];
                // The first run takes entries outside of a parent folder, a later run only those
                // that start with "../" or "..\". Entries that are not this run's turn still count
                // as passed, or IsUnfinished would never end the loop.
                bool isDone = entry.Length > 0 && loaded_ == IsInParentFolder(entry) && list switch
                {
                    RES_IMAGE => LoadImageEntry(jar, entry, line),
                    RES_SEB => LoadSebEntry(jar, entry, line),
                    _ => LoadSoundEntry(entry, line),
                };
                next[list]++;
                loadCnt_++;
                // Only a finished object can end the slice; skipped and failed lines cost little
                // and run on. The line was counted before this test, so each slice moves forward
                // even if one object uses up the whole time.
                if (isDone && JSystem.CurrentTimeMillis() - start >= yieldTime_)
                    return;
            }
        }
    }

    static bool IsInParentFolder(string entry) => entry.StartsWith("../", StringComparison.Ordinal) || entry.StartsWith(@"..\", StringComparison.Ordinal);

    /// <summary>
    /// Only an entry of a parent folder loses its folders: "../common/a.png" becomes "a.png", while
    /// "ui/a.png" stays whole.
    /// </summary>
    static string GetFileName(string entry) => IsInParentFolder(entry) ? entry[(entry.LastIndexOfAny(['/', '\\']) + 1)..].Trim() : entry.Trim();

    bool LoadImageEntry(JarInflater jar, string entry, int line)
    {
        var options = new ImageOptions(entry);
        try
        {
            // Null becomes an exception so that a missing file takes the same way as a broken one:
            // it is logged, the place stays as it was, and loading goes on.
            var image = MakeImage(jar, options) ?? throw new FileNotFoundException(options.File);
            image.Resource = this;
            image.SetStandardResolution(options.Width, options.Height);
            image.useBin_ = options.UseBin;
            image.renderQueue_ = options.RenderQueue;
            image.imageAtlasId_ = options.AtlasId;
            // The bits choose whose names are kept: 1 for images, 2 for animations, 4 for sounds.
            if ((recordNameBits_ & 1) != 0)
                image.SetName(options.File);
            img[line] = image;
            return true;
        }
        catch (Exception e)
        {
            Log.Error("loadImageに失敗:" + options.File, e);
            return false;
        }
    }

    Image? MakeImage(JarInflater jar, ImageOptions options)
    {
        // The ways are tried in a fixed order: stored archive, "bin", "res", then an atlas or a
        // plain image from the data. A stored archive comes before the options, so "bin" doesn't
        // change how the image is made there.
        if (rsId_ != -1)
            return new(rsId_, rcId_, options.File, options.Palette, options.Format, options.Filter);
        // In the first run the file is taken to be there, and a missing one shows when its data is
        // read. A later run asks the archive first.
        bool isThere = !loaded_ || jar.Exist(options.File);
        if (options.UseBin && isThere)
        {
            if (ReadImage(jar, options) is not { } source)
                return null;
            // A part of the archive can stand for the image only without a palette, because a
            // palette changes the data and the part would no longer match it.
            return options.Palette == null && jar.FindPart(options.File) is { } part
                ? new(part, source, options.Format, options.Filter)
                : new(source, options.Format, options.Filter);
        }
        if (options.UsePath)
            return GetSafePath(jar.GetDirectory() ?? "", options.File) is { } path ? new(path, options.Palette, options.Format, options.Filter) : null;
        if (!isThere || ReadImage(jar, options) is not { } data)
            return null;
        var atlases = ImageAtlasManager.GetInstance();
        // The name with its folder is tried before the bare file name, so an atlas entry for this
        // folder wins over a general one. When neither is found, LoadImage makes a separate image.
        var placed = !atlases.IsLoadAtlas ? null
            : (folderName_ == null ? null : atlases.LoadImageFromAtlas($"{folderName_}/{options.File}", data)) ?? atlases.LoadImageFromAtlas(options.File, data);
        return placed ?? LoadImage(data, options.Format, options.Filter);
    }

    static byte[]? ReadImage(JarInflater jar, ImageOptions options) =>
        Image.OverwritePaletteData(jar.GetData(options.File), options.Palette == null ? null : jar.GetData(options.Palette));

    bool LoadSebEntry(JarInflater jar, string entry, int line)
    {
        string[] parts = entry.Split(',');
        string file = GetFileName(parts[0]);
        try
        {
            if (!sebFiles_.TryGetValue(file, out var first))
                sebFiles_[file] = first = LoadSeb(jar.GetData(file) ?? throw new FileNotFoundException(file));
            // The first entry for a file uses the loaded animation itself, and setting Resource
            // below marks it as taken. Later entries get a new Seb made from it, since owner and
            // mirroring are set for each entry.
            var made = first.Resource == null ? first : new Seb(first);
            if ((recordNameBits_ & 2) != 0)
                made.SetName(file);
            made.Resource = this;
            int u = 0, v = 0;
            foreach (string option in parts.AsSpan(1))
            {
                // The third option asks for a cache, which looking cells up does not need.
                u |= HasLetter(option, 'u') ? 1 : 0;
                v |= HasLetter(option, 'v') ? 1 : 0;
            }
            made.Reverse(u, v);
            seb[line] = made;
            return true;
        }
        catch (Exception e)
        {
            Log.Error("loadSebに失敗:" + file, e);
            return false;
        }

        static bool HasLetter(string option, char letter) => option.AsSpan().Trim() is [var first, ..] && char.ToLowerInvariant(first) == letter;
    }

    bool LoadSoundEntry(string entry, int line)
    {
        string name = Config.ConvertExtension(entry.ToLowerInvariant());
        // The index of the ending in SOUND_EXT is also the format handed to LoadSound. A name with
        // no known ending is passed over without a log entry.
        int format = Array.FindIndex(SOUND_EXT, ending => name.EndsWith(ending, StringComparison.Ordinal));
        if (format < 0)
            return false;
        try
        {
            string path = GetSafePath(directory_ ?? "", name) ?? throw new FileNotFoundException(name);
            var made = LoadSound(path, format) ?? throw new NotSupportedException(name);
            if ((recordNameBits_ & 4) != 0)
                made.SetName(name);
            sound[line] = made;
            return true;
        }
        catch (Exception e)
        {
            Log.Error("loadSoundに失敗:" + name, e);
            return false;
        }
    }

    /// <summary>The path of a file that a list names, or null when it would leave the resources.</summary>
    static string? GetSafePath(string folder, string file)
    {
        if (file.StartsWith('/') || file.StartsWith('\\') || file.Contains(':'))
            return null;
        // "Data/" is set aside so that ".." can't climb above it. Folder "Data/game/ui/" with
        // "../snd/a.ogg" gives "Data/game/snd/a.ogg", while "../../../a.ogg" finds no part left to
        // remove and gives null. Folder and file are joined as they are, so the folder has to end
        // in a separator.
        string root = folder.StartsWith("Data/", StringComparison.Ordinal) ? "Data/" : "";
        var parts = new List<string>();
        foreach (string part in (folder[root.Length..] + file).Split('/', '\\'))
        {
            if (part == ".." && parts.Count == 0)
                return null;
            if (part == "..")
                parts.RemoveAt(parts.Count - 1);
            else if (part is not ("" or "."))
                parts.Add(part);
        }
        return root + string.Join('/', parts);
    }

    void LoadBlocks(JarInflater jar)
    {
        for (int i = 0; i < img.Length; i++)
        {
            string file = list_[RES_IMAGE][i].Split(',')[0];
            // Needs images and lines in their final places, as LoadOptimize is handed the whole
            // image array. An image without an option file in this archive is left alone.
            if (img[i] is { } image && file.Contains('.') && Image.GetOptionFile(GetFileName(file)) is var name && jar.Exist(name) && jar.GetData(name) is { } data)
                image.LoadOptimize(data, img);
        }
    }

    void FillAtlases()
    {
        var atlases = ImageAtlasManager.GetInstance();
        if (!atlases.IsEnabled)
            return;
        // Images that already have a region are left out, so a second LoadStart adds only the new
        // ones. Each atlas is filled in a step of its own on the UI thread, lowest id first.
        foreach (var group in img.OfType<Image>().Where(image => image.imageAtlasId_ != -1 && image.atlasRegion_ == null).GroupBy(image => image.imageAtlasId_).OrderBy(group => group.Key))
            UiThread.Run(() => atlases.ImageToAtlas(group.Key, -1, [.. group], null));
    }
}
