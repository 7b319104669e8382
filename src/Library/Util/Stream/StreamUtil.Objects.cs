/*
 * Carries single values whose type is known either to the compiler or only as a Type at run time,
 * plus shared objects that are stored by id. The calls that take a Type send arrays to WriteArray
 * and ReadArray, and pass other types through IsElement to WriteElement or ReadElement. Those two
 * must stay mirror images, because the data holds no type: the reader has to pass the same Type as
 * the writer. Serializable objects carry a presence byte and then whatever their own Serialize
 * writes.
 */
namespace VeltaLibrary;

public static partial class StreamUtil
{
    /// <summary>A presence byte, then what the object writes.</summary>
    public static void WriteObject(OutputStream os, ISerializable? obj)
    {
        WriteBoolean(os, obj != null);
        obj?.Serialize(os);
    }

    /// <summary>Has the given object read itself. At the end of the data it stays as it is; null when null was written.</summary>
    public static T? ReadObject<T>(InputStream stream, T? obj) where T : ISerializable
    {
        // Data that ends before this object leaves it as the caller prepared it, and not even the
        // presence byte is asked for.
        if (stream.Available() <= 0)
            return obj;
        if (!ReadBoolean(stream))
            return default;
        // Nothing is created here, so obj must be given when the presence byte is 1. For a value
        // type obj is a copy, and only the returned value carries what was read.
        obj!.Deserialize(stream);
        return obj;
    }

    /// <summary>A new object, or null when null was written.</summary>
    public static T? ReadObject<T>(InputStream stream) where T : ISerializable
    {
        // Unlike the overload above, this one does not tolerate the end of the data: reading the
        // presence byte throws there.
        if (!ReadBoolean(stream))
            return default;
        // T needs a public constructor without parameters.
        var obj = Activator.CreateInstance<T>();
        obj.Deserialize(stream);
        return obj;
    }

    /// <summary>Writes a value of a type known at run time. False, and nothing written, when the format has no form for it.</summary>
    public static bool WriteObject(OutputStream os, object? obj, Type type)
    {
        if (type.IsArray)
        {
            WriteBoolean(os, obj != null);
            if (obj != null)
                WriteArray(os, (Array)obj, 4);
            return true;
        }
        // Tested before anything is written, so a false result leaves the stream as it was.
        if (!IsElement(type))
            return false;
        WriteElement(os, obj, type);
        return true;
    }

    /// <summary>
    /// Counterpart of the writer for run-time types. An unsupported type throws before a byte is
    /// consumed, where the writer only returns false.
    /// </summary>
    public static object? ReadObject(InputStream stream, Type type)
    {
        if (type.IsArray)
            return ReadBoolean(stream) ? ReadArray(stream, null, type, 4) : null;
        if (!IsElement(type))
            throw new ArgumentException("StreamUtil.ReadArray : unsupported by " + type.FullName);
        return ReadElement(stream, type);
    }

    /// <summary>Writes the id that the application gives a shared object; -1 for null.</summary>
    public static void WriteId<T>(OutputStream os, T? data) =>
        WriteInt(os, data == null ? -1 : IApplication.GetCurrentApp().GetCommonControl().ToId(data));

    /// <summary>
    /// Resolves the id through the current application, so the object must be known there under the
    /// same id. The id -1 gives the default of T without a lookup.
    /// </summary>
    public static T? ReadId<T>(InputStream stream)
    {
        int id = ReadInt(stream);
        return id == -1 ? default : IApplication.GetCurrentApp().GetCommonControl().FromId<T>(id);
    }

    /// <summary>
    /// The range from SByte to Double covers the integer and floating-point types; Char, Decimal
    /// and DateTime lie outside it and are refused.
    /// </summary>
    static bool IsElement(Type type) =>
        Type.GetTypeCode(type) is TypeCode.Boolean or (>= TypeCode.SByte and <= TypeCode.Double) or TypeCode.String
        || type.IsEnum
        || typeof(ISerializable).IsAssignableFrom(type);

    static void WriteElement(OutputStream os, object? value, Type type)
    {
        // Enums come first because GetTypeCode reports their underlying type: a byte enum would
        // otherwise take the Byte case and fill 1 byte, while ReadElement expects 4.
        if (type.IsEnum)
        {
            WriteInt(os, (int)Convert.ToInt64(value));
            return;
        }
        switch (Type.GetTypeCode(type))
        {
            case TypeCode.Boolean: WriteBoolean(os, (bool)value!); break;
            case TypeCode.SByte: WriteByte(os, (sbyte)value!); break;
            case TypeCode.Byte: WriteByte(os, (byte)value!); break;
            case TypeCode.Int16: WriteShort(os, (short)value!); break;
            case TypeCode.UInt16: WriteShort(os, (ushort)value!); break;
            case TypeCode.Int32: WriteInt(os, (int)value!); break;
            case TypeCode.UInt32: WriteInt(os, (uint)value!); break;
            case TypeCode.Int64: WriteLong(os, (long)value!); break;
            case TypeCode.UInt64: WriteLong(os, (ulong)value!); break;
            case TypeCode.Single: WriteFloat(os, (float)value!); break;
            case TypeCode.Double: WriteDouble(os, (double)value!); break;
            case TypeCode.String: WriteString(os, (string?)value); break;
            // The cast selects the overload that writes a presence byte, which ReadElement reads
            // back after its switch.
            default: WriteObject(os, (ISerializable?)value); break;
        }
    }

    static object? ReadElement(InputStream stream, Type type)
    {
        if (type.IsEnum)
            return Enum.ToObject(type, ReadInt(stream));
        switch (Type.GetTypeCode(type))
        {
            case TypeCode.Boolean: return ReadBoolean(stream);
            case TypeCode.SByte: return ReadByte(stream);
            case TypeCode.Byte: return ReadUnsignedByte(stream);
            case TypeCode.Int16: return ReadShort(stream);
            case TypeCode.UInt16: return ReadUnsignedShort(stream);
            case TypeCode.Int32: return ReadInt(stream);
            case TypeCode.UInt32: return ReadUnsignedInt(stream);
            case TypeCode.Int64: return ReadLong(stream);
            case TypeCode.UInt64: return ReadUnsignedLong(stream);
            case TypeCode.Single: return ReadFloat(stream);
            case TypeCode.Double: return ReadDouble(stream);
            case TypeCode.String: return ReadString(stream);
        }
        if (!ReadBoolean(stream))
            return null;
        // A non-public parameterless constructor will do here, unlike in the generic ReadObject.
        var obj = (ISerializable)Activator.CreateInstance(type, nonPublic: true)!;
        obj.Deserialize(stream);
        return obj;
    }
}
