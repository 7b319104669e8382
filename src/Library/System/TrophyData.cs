namespace VeltaLibrary;

public class TrophyData
{
    public int id_;
    public int grade_;
    public bool hide_;
    public string title_ = "";
    public string explain_ = "";

    /// <summary>When it was unlocked; -1 while it is locked.</summary>
    public long getDate_ = -1;

    /// <summary>Reads the id, or all five fields, parted by tabs.</summary>
    public void Load(string src)
    {
        string[] fields = src.Split('\t');
        id_ = int.Parse(fields[0], System.Globalization.CultureInfo.InvariantCulture);
        if (fields.Length == 1)
            return;
        grade_ = int.Parse(fields[1], System.Globalization.CultureInfo.InvariantCulture);
        hide_ = fields[2] == "1";
        title_ = fields[3];
        explain_ = fields[4];
    }
}
