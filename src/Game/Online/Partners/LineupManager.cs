/*
 * Chooses banners by a weighted lottery and remembers how often each game was shown. Start opens
 * the shipped archive, lets the server renew the stored list, parses that list into lineupList_,
 * draws with Choose and puts the result into showLineups_. showCounts_ is indexed by game id, and
 * Choose grows it before a weight or a count is looked up. A stored list goes before the shipped
 * one, but a shipped picture goes before a stored one.
 */
using System.Globalization;

namespace Town;

/// <summary>
/// The banners for the maker's other games: a list that the common server renews, a lottery in which games never shown come first, and how often
/// each was shown, which rides in the service's record. Without a shipped list there are none.
/// </summary>
public partial class LineupManager
{
    const string Archive = "lineup.dat";
    const string Folder = "lineup/";
    const string ListFile = "list.bin";
    const string StampFile = "update.txt";
    const int NeverShown = 10_000_000;

    protected static LineupManager? instance_;

    /// <summary>By product id.</summary>
    protected sbyte[] showCounts_ = [];

    LineupData[] lineupList_ = [];

    /// <summary>What the last lottery has chosen.</summary>
    public LineupData[] showLineups_ { get; internal set; } = [];

    public static LineupManager? GetInstance() => instance_;

    public void Init() { }

    public void Load(byte[] data)
    {
        using var stream = new ByteArrayInputStream(data);
        showCounts_ = SaveCount.ReadArray(stream, StreamUtil.ReadShort(stream), 1, StreamUtil.ReadByte);
    }

    public byte[] Write()
    {
        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteShort(os, showCounts_.Length);
        foreach (sbyte count in showCounts_)
            StreamUtil.WriteByte(os, count);
        return os.ToByteArray();
    }

    public bool CheckShowableLineup() => showLineups_.Length > 0;
    public LineupData[] GetShowableLineups() => showLineups_;

    public static void PutPreferences(string key, byte[]? data) => Storage.Write(Storage.MEDIA_DATAFOLDER, true, Folder + key, data ?? []);
    public static byte[]? GetPreferences(string key) => Storage.Read(Storage.MEDIA_DATAFOLDER, true, Folder + key);

    /// <summary>Renews the list and chooses banners. It asks the server, so it is for workers.</summary>
    /// <param name="num">With fewer there are none.</param>
    public void Start(int num)
    {
        if (OpenArchive() is not { } archive)
            return;
        using (archive)
        {
            RenewList(archive);
            if (FindList(archive) is not { } list)
                return;
            LoadLineupList(list);
            var chosen = Choose(archive, num);
            if (chosen.Count < num)
            {
                // Too few banners had a picture: the loaded ones are released, no count rises and
                // showLineups_ keeps what it held.
                UnloadImage();
                return;
            }
            showLineups_ = [.. chosen];
            foreach (var banner in showLineups_)
                showCounts_[banner.GetGameId()]++;
        }
    }

    /// <summary>All banners as this device knows them.</summary>
    public LineupData[]? GetLineups()
    {
        // Without an archive the result is the empty list; with an archive but no list anywhere it
        // is null, so callers must expect both.
        if (lineupList_.Length > 0 || OpenArchive() is not { } archive)
            return lineupList_;
        using (archive)
        {
            if (FindList(archive) is not { } list)
                return null;
            LoadLineupList(list);
            return lineupList_;
        }
    }

    /// <summary>Takes those banners of a packed list that this game may show, in the player's language or the next one that has any.</summary>
    public void LoadLineupList(byte[] data)
    {
        try
        {
            string link = StoreLink();
            // The lines are all parsed before lineupList_ changes, so one damaged line throws and
            // the previous list stays.
            var lines = Array.ConvertAll(StringUtil.Split(StringUtil.DecodeUtf8(Compressor.Expand(data)), "\n"), line => ReadLine(line, link));
            int language = Language.Get();
            // Steps down to the nearest language with a showable banner: from 3, with none for 3
            // or 2 but one for 1, it stops at 1. It ends at 0 in any case, where the list may turn
            // out empty.
            while (language > 0 && !Array.Exists(lines, line => Showable(line, language) != null))
                language--;
            lineupList_ = [.. lines.Select(line => Showable(line, language)).OfType<LineupData>()];
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("the banners stay", e);
        }
    }

    public void UnloadImage()
    {
        foreach (var banner in lineupList_)
            banner.UnloadImage();
    }

    /// <summary>A picture that is on this device.</summary>
    internal static byte[]? FindImage(string name)
    {
        using var archive = OpenArchive();
        return archive == null ? null : archive.GetData(name) ?? GetPreferences(name);
    }

    static JarInflater? OpenArchive() => Storage.Read(Storage.MEDIA_RESOURCE, false, Archive) is { } data ? new(data) : null;
    static byte[]? FindList(JarInflater archive) => GetPreferences(ListFile) ?? archive.GetData(ListFile);

    /// <summary>
    /// The equals signs and ampersands inside the referrer are escaped so that they stay part of
    /// its value. CompleteLink fills the placeholder with the package's name.
    /// </summary>
    static string StoreLink() => "market://details?id=<0>&referrer=utm_source%3Dappli%26utm_medium%3Dhouse_ad%26utm_content%3D"
        + AnalyticsSender.GetApplicationName() + "_title%26utm_campaign%3Dbanner";

    static LineupData? Showable(LineupData[] line, int language) => SpritePart.At(line, language) is { } banner && banner.GetRatio() > 0 ? banner : null;

    /// <summary>A game's banners, one for each language.</summary>
    static LineupData[] ReadLine(string line, string storeLink)
    {
        string[] fields = StringUtil.Split(line, "\t");
        int gameId = int.Parse(fields[0], CultureInfo.InvariantCulture);
        // Field 0 is the id, so field 1 is the banner for language 0, field 2 for language 1.
        return Array.ConvertAll(fields[1..], field =>
        {
            var banner = new LineupData();
            banner.Load(gameId, field);
            banner.CompleteLink(storeLink);
            return banner;
        });
    }

    static void RenewList(JarInflater archive)
    {
        byte[] stamp = GetPreferences(StampFile) is { Length: > 0 } stored ? stored : archive.GetData(StampFile) ?? [];
        try
        {
            if (VeltaBase.ConnectLineupList(StringUtil.DecodeUtf8(stamp)) is not [var list, var newStamp, ..])
                return;
            // The list goes first: if storing it throws, the old stamp remains and the next run
            // asks with that one again.
            PutPreferences(ListFile, list);
            PutPreferences(StampFile, newStamp);
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("no newer banners: " + e.Message);
        }
    }

    List<LineupData> Choose(JarInflater archive, int num)
    {
        // Max throws on an empty list, hence the check. The array only grows: with 5 counts and a
        // highest id of 12 it gets 13, and the new zeros mean never shown.
        if (lineupList_.Length > 0)
            Array.Resize(ref showCounts_, Math.Max(showCounts_.Length, lineupList_.Max(static banner => banner.GetGameId()) + 1));
        long[] weights = Array.ConvertAll(lineupList_, WeightOf);
        var random = new JRandom(JSystem.CurrentTimeMillis());
        var chosen = new List<LineupData>();
        while (chosen.Count < num && weights.Sum() is > 0 and var sum)
        {
            int place = 0;
            // With weights 5, 0, 10 and ticket 7, 7 - 5 leaves 2, 2 - 0 leaves 2, and 2 is below
            // 10, so place 2 wins; a weight of 0 cannot win. NextInt takes an int, and 215 banners
            // never shown would already exceed it, hence the cap.
            for (long ticket = random.NextInt((int)Math.Min(sum, int.MaxValue)); ticket >= weights[place]; place++)
                ticket -= weights[place];
            // Cleared before the picture is looked for, so a banner without one is not drawn again
            // and the loop comes to an end.
            weights[place] = 0;
            if (FindImage(archive, lineupList_[place]))
                chosen.Add(lineupList_[place]);
        }
        return chosen;
    }

    /// <summary>
    /// A ratio of 30 becomes 10,000,030 for a game never shown, against which a shown banner's 50
    /// hardly ever wins. Priority 0 gets no such lead.
    /// </summary>
    long WeightOf(LineupData banner) =>
        banner.GetRatio() + (banner.GetPriority() >= 1 && showCounts_[banner.GetGameId()] == 0 ? NeverShown : 0);

    /// <summary>Each picture is fetched once.</summary>
    static bool FindImage(JarInflater archive, LineupData banner)
    {
        string name = banner.GetFileName();
        byte[]? data = archive.GetData(name) ?? GetPreferences(name);
        try
        {
            // The argument assigns data before PutPreferences runs, so a fetched picture is used
            // even when storing it throws.
            if (data == null && VeltaBase.ConnectLineupImage(name) is [var fetched, ..])
                PutPreferences(name, data = fetched);
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("no picture of a banner: " + e.Message);
        }
        if (data != null)
            banner.SetImage(data);
        return banner.GetImage() != null;
    }
}
