/*
 * Writes and reads entity references, collections of them and whole components for the save. The
 * collection methods put a mark for null and a count in front, then leave each entry to
 * SerializeEntityRef or DeserializeEntityRef. Counts pass through ReadCount before anything is
 * allocated. Reading gives useful references only once the entities themselves are registered in
 * World.world.
 */
using System.Reflection;

namespace Town;

/// <summary>The saved forms of references between entities: a mark, then the number. What is gone reads back as nothing.</summary>
public static class EntityUtil
{
    /// <summary>
    /// Relies on IsLeftOut, which EntityManager.UpdateSerializationEntities sets, so that choice
    /// comes before any reference is written.
    /// </summary>
    public static void SerializeEntityRef(OutputStream stream, Entity? e)
    {
        // What the save leaves out would read back as nothing: it is written so, and the next save is the same.
        bool isSaved = e is { isDestroyed: false, isDraft: false, IsLeftOut: false };
        StreamUtil.WriteBoolean(stream, isSaved);
        if (isSaved)
            StreamUtil.WriteLong(stream, e!.id);
    }

    /// <summary>
    /// The number is consumed even if no entity has it; the result is then null and the stream
    /// stays in step.
    /// </summary>
    public static Entity? DeserializeEntityRef(InputStream stream)
        => StreamUtil.ReadBoolean(stream) ? World.world.GetEntitySafety(StreamUtil.ReadLong(stream)) : null;

    public static void SerializeEntityRefDoubleArray(OutputStream stream, Entity?[][]? entities)
    {
        StreamUtil.WriteBoolean(stream, entities != null);
        if (entities == null)
            return;
        StreamUtil.WriteInt(stream, entities.Length);
        foreach (var row in entities)
        {
            StreamUtil.WriteInt(stream, row.Length);
            foreach (var entity in row)
                SerializeEntityRef(stream, entity);
        }
    }

    public static Entity?[][]? DeserializeEntityRefDoubleArray(InputStream stream)
    {
        if (!StreamUtil.ReadBoolean(stream))
            return null;
        // A row takes at least the 4 bytes of its own length, even when it is empty.
        var rows = new Entity?[ReadCount(stream, 4)][];
        for (var i = 0; i < rows.Length; i++)
        {
            // An entry takes at least its mark, one byte, which is all that a null reference
            // writes.
            rows[i] = new Entity?[ReadCount(stream, 1)];
            for (var j = 0; j < rows[i].Length; j++)
                rows[i][j] = DeserializeEntityRef(stream);
        }
        return rows;
    }

    public static void SerializeEntityList(OutputStream stream, List<Entity?>? list)
    {
        StreamUtil.WriteBoolean(stream, list != null);
        if (list == null)
            return;
        StreamUtil.WriteInt(stream, list.Count);
        foreach (var entity in list)
            SerializeEntityRef(stream, entity);
    }

    /// <summary>
    /// Entries that were not saved stay in the list as null, so count and positions are kept.
    /// </summary>
    public static List<Entity?>? DeserializeEntityList(InputStream stream)
    {
        if (!StreamUtil.ReadBoolean(stream))
            return null;
        var count = ReadCount(stream, 1);
        var list = new List<Entity?>(count);
        for (var i = 0; i < count; i++)
            list.Add(DeserializeEntityRef(stream));
        return list;
    }

    /// <summary>
    /// Goes through a list from head to tail, and the queue is filled in that order again, so the
    /// next entry to leave is the same after loading.
    /// </summary>
    public static void SerializeEntityQueue(OutputStream stream, Queue<Entity?>? queue) => SerializeEntityList(stream, queue?.ToList());

    public static Queue<Entity?>? DeserializeEntityQueue(InputStream stream)
        => DeserializeEntityList(stream) is { } list ? new Queue<Entity?>(list) : null;

    /// <summary>A count that the rest of the save can hold.</summary>
    static int ReadCount(InputStream stream, int smallest)
    {
        var count = StreamUtil.ReadInt(stream);
        // With 100 bytes left and a smallest entry of 4, 25 passes and 26 throws. Dividing what is
        // left, not multiplying the count, keeps a huge count from overflowing.
        if (count < 0 || count > stream.Available() / smallest)
            throw new EOFException($"{count} entries are more than the save holds.");
        return count;
    }

    /// <summary>
    /// The type number goes first because DeserializeComponent needs it to create the right class.
    /// OnBeforeSerialize runs before any field is written, so what it changes is saved too.
    /// </summary>
    public static void SerializeComponent(OutputStream stream, int componentType, IComponent component)
    {
        StreamUtil.WriteByte(stream, componentType);
        component.OnBeforeSerialize();
        component.Serialize(stream);
        component.SerializeExtra(stream);
    }

    public static IComponent DeserializeComponent(InputStream stream)
    {
        var componentType = StreamUtil.ReadByte(stream);
        // Without a class the length of the record is unknown and the rest could not be read, so
        // an undefined type stops the load.
        var component = ComponentFactory.Create(componentType) ?? throw new VeltaException($"Component type ({componentType}) is undefined.");
        component.Deserialize(stream);
        component.DeserializeExtra(stream);
        return component;
    }

    /// <summary>A component's fields in a line, for logs.</summary>
    internal static string Describe(IComponent component)
    {
        // Takes public fields only: a property such as SebComponent.layer does not appear, and an
        // array shows its type name, not its contents.
        var fields = component.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance).Select(field => $"{field.Name} : {field.GetValue(component)}");
        return $"{component.GetType().Name.Replace("Component", "")} ({string.Join(", ", fields)})";
    }
}
