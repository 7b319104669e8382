namespace Town;

/// <summary>
/// The master tables. Each is an array of records at the index of their id, so gaps in the ids are null.
/// A table is null until it is loaded.
/// </summary>
public sealed partial class Data
{
    static readonly Data instance_ = new();

    Data() { }

    public static Data instance => instance_;

    /// <summary>The number of tables.</summary>
    public static int num => Tables.Length;

    public static Data GetInstance() => instance_;

    public static BaseData[]? GetData(int table) => (uint)table < (uint)Tables.Length ? Tables[table].Rows() : null;

    public void Load(byte[] archive, ref int count)
    {
        var inflater = new JarInflater(archive);
        try
        {
            Load(inflater, ref count);
        }
        finally
        {
            inflater.Close();
        }
    }

    /// <summary>Loads all tables; the count rises with each finished one and so tells where a failure stopped it.</summary>
    public void Load(JarInflater archive, ref int count)
    {
        var lines = new string[Tables.Length][];
        for (int i = 0; i < lines.Length; i++)
            lines[i] = StringUtil.LoadStringArray(archive, Tables[i].File, true)
                ?? throw new FileNotFoundException($"The archive has no table {Tables[i].File}.", Tables[i].File);
        Load(lines, ref count);
    }

    public void Load(string[][] lines, ref int count)
    {
        for (int i = 0; i < Tables.Length; i++)
        {
            Tables[i].Load(lines[i]);
            count++;
        }
    }

    /// <summary>Makes a table of its lines. A field that cannot be read is told by file, row and column.</summary>
    public static T[] LoadData<T>(string[] lines) where T : BaseData, new() => LoadData(lines, static () => new T());

    static T[] LoadData<T>(string[] lines, Func<T> make) where T : BaseData
    {
        var records = new T[lines.Length];
        var row = new StringArrayStream();
        for (int i = 0; i < lines.Length; i++)
        {
            var record = make();
            try
            {
                record.Load(lines[i], row);
            }
            catch (FormatException e)
            {
                throw new InvalidDataException($"{FileOf<T>()}, row {i + 1}, {e.Message}", e);
            }
            if (record.id < 0)
                throw new InvalidDataException($"{FileOf<T>()}, row {i + 1}, column 1: {record.id} cannot be an id");
            record.OnLoaded();
            records[i] = record;
        }
        return AdjustData(records);
    }

    /// <summary>Puts the records at the index of their id; of two with the same id the later one stays.</summary>
    public static T[] AdjustData<T>(T[] records) where T : BaseData
    {
        int last = 0;
        foreach (var record in records)
            last = Math.Max(last, record.id);

        var table = new T[last + 1];
        foreach (var record in records)
            table[record.id] = record;
        return table;
    }

    public void InitAllData()
    {
        foreach (var table in Tables)
            foreach (var record in table.Rows() ?? [])
                record?.NewGame();
    }

    /// <summary>A table's file is named after its records.</summary>
    static string FileOf<T>() => typeof(T).Name[..^"Data".Length] + ".txt";
}
