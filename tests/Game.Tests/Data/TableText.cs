/*
 * Tests use these helpers to pass readable rows through the real loader, and to write or read a
 * record's saved bytes.
 */
namespace Town.Tests;

/// <summary>Small tables written in a test: fields parted by "|".</summary>
static class TableText
{
    public static string Row(string fields) => fields.Replace('|', '\t');

    public static T[] Load<T>(params string[] rows) where T : BaseData, new() => Town.Data.LoadData<T>(Array.ConvertAll(rows, Row));

    public static byte[] Save(BaseData record)
    {
        var stream = new ByteArrayOutputStream();
        // Base fields go before the extra ones; Restore must read them in the same order.
        record.Serialize(stream);
        record.SerializeExtra(stream);
        return stream.ToByteArray();
    }

    public static int Restore(BaseData record, byte[] data)
    {
        var stream = new ByteArrayInputStream(data);
        record.Deserialize(stream);
        record.DeserializeExtra(stream);
        // Returns the unread bytes, so 0 means everything was used.
        return stream.Available();
    }
}
