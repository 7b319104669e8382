namespace Town;

/// <summary>The progress of the master records inside the game save.</summary>
public sealed partial class AppData
{
    /// <summary>Reads the progress of the tables. A record reads from its own bytes only: one that reads too few or too many harms no other.</summary>
    public void DeserializeData(List<(BaseData?[] Table, int Slot)> dataList, Property property, bool share)
    {
        foreach (var (table, slot) in dataList)
        {
            try
            {
                ReadSlot(property, slot, stream => ReadTable(table, stream, share));
            }
            catch (Exception)
            {
                Log.Println("data type = " + table.GetType().Name);
                throw;
            }
        }
    }

    /// <summary>Writes the progress of the tables without their extra fields.</summary>
    public void SerializeData(List<(BaseData?[] Table, int Slot)> dataList, Property property, bool share)
    {
        foreach (var (table, slot) in dataList)
            property.bins![slot] = Pack(os => WriteTable(os, table, (record, os) =>
            {
                if (share)
                    record.SerializeShare(os);
                else
                    record.Serialize(os);
            }));
    }

    static void WriteTable(ByteArrayOutputStream os, BaseData?[] table, Action<BaseData, OutputStream> write)
    {
        StreamUtil.WriteShort(os, table.Count(record => record != null));
        foreach (BaseData? record in table)
        {
            if (record == null)
                continue;
            StreamUtil.WriteShort(os, record.id);
            long start = os.Size();
            StreamUtil.WriteInt(os, 0);
            write(record, os);
            // The length is known only now.
            os.PutInt(start, (int)(os.Size() - start) - sizeof(int));
        }
    }

    static void ReadTable(BaseData?[] table, InputStream stream, bool share)
    {
        int count = StreamUtil.ReadShort(stream);
        for (int i = 0; i < count; i++)
        {
            int id = StreamUtil.ReadShort(stream);
            int length = StreamUtil.ReadInt(stream);
            if (id < 0)
                throw new InvalidDataException($"a record with the id {id}");
            if (length < 0)
                throw new InvalidDataException($"a record of {length} bytes");
            SaveCount.Check(stream, length, 1);
            byte[] progress = StreamUtil.Read(stream, length)!;
            // The row is gone from the table since.
            if (id >= table.Length || table[id] is not { } record)
                continue;
            using var slice = new ByteArrayInputStream(progress);
            if (share)
            {
                record.DeserializeShare(slice);
                continue;
            }
            record.Deserialize(slice);
            record.DeserializeExtra(slice);
            record.Deserialized();
        }
    }
}
