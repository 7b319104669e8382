using System.Globalization;
using System.Text.RegularExpressions;

namespace Town;

/// <summary>A banner for one of the maker's other games.</summary>
public sealed partial class LineupData
{
    const int FallBack = -1;
    const int Fields = 5;

    int gameId_;
    string explain_ = "";
    string url_ = "";

    /// <summary>Ends the name of the picture's file.</summary>
    string file_ = "";

    int priority_;

    /// <summary>How often to show it: the first row for all games, the others for the one that they name first.</summary>
    int[][] ratio_ = [];

    Image? image_;

    [GeneratedRegex("^[A-Za-z0-9_-]*$")]
    private static partial Regex FileSuffix();

    public int GetGameId() => gameId_;
    public string GetExplain() => explain_;
    public string GetURL() => url_;
    public int GetPriority() => priority_;
    public Image? GetImage() => image_;
    public string GetFileName() => string.Create(CultureInfo.InvariantCulture, $"gm{gameId_}{file_}.png");

    /// <param name="src">Text, address, file, priority and ratios, separated by "@".</param>
    public void Load(int gameId, string src)
    {
        string[] fields = StringUtil.Split(src, "@");
        // The id is a place in a table, the suffix a part of a path.
        if (fields.Length < Fields || gameId is < 0 or > short.MaxValue || !FileSuffix().IsMatch(fields[2]))
            throw new InvalidDataException($"a banner of game {gameId} is damaged");
        (gameId_, explain_, url_, file_) = (gameId, fields[0], fields[1], fields[2]);
        priority_ = int.Parse(fields[3], CultureInfo.InvariantCulture);
        ratio_ = Array.ConvertAll(fields[4].Split('&'), static row => Array.ConvertAll(row.Split(','), static number => int.Parse(number, CultureInfo.InvariantCulture)));
    }

    /// <summary>The banner's weight in the lottery of this game; 0 when it is not to be shown.</summary>
    public int GetRatio()
    {
        if (explain_.Length == 0 || url_.Length == 0 || gameId_ == Config.PID
            || !Array.Exists(VeltaBase.GetInstance().GetAppList(true, true), appli => appli.Pid == gameId_))
        {
            return 0;
        }
        int[]? own = Array.Find(ratio_[1..], static row => row[0] == Config.PID && row[1] != FallBack);
        return own?[1] ?? Math.Max(ratio_[0][1], 0);
    }

    /// <summary>A package's name becomes a link to the store.</summary>
    internal void CompleteLink(string storeLink)
    {
        if (!url_.StartsWith("http://", StringComparison.Ordinal) && !url_.StartsWith("https://", StringComparison.Ordinal))
            url_ = StringUtil.Replace(storeLink, url_) ?? "";
    }

    /// <summary>Loads the picture from what is on this device.</summary>
    public bool LoadImage()
    {
        if (image_ == null && LineupManager.FindImage(GetFileName()) is { } data)
            SetImage(data);
        return image_ != null;
    }

    internal void SetImage(byte[] data)
    {
        try
        {
            image_ = Image.Load(data, Image.Format.Default, Image.Filter.Default);
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("no banner", e);
        }
    }

    public void UnloadImage()
    {
        image_?.Dispose();
        image_ = null;
    }
}
