namespace VeltaLibrary;

/// <summary>A step that a load leaves for its end.</summary>
public delegate void FinalDeserialize();

public static partial class StreamUtil
{
    const uint VersionCodeEnd = 1001;

    public static readonly byte[] VersionCodeMark = "VER"u8.ToArray();

    static List<FinalDeserialize> finalDeserializer_ = [];
    static readonly Stack<List<FinalDeserialize>> finalDeserializeStack_ = new();

    /// <summary>While it lives, the stream it was read from tells the version of the data.</summary>
    public sealed class VersionObject : IDisposable
    {
        InputStream? stream_;

        internal VersionObject(InputStream? stream) => stream_ = stream;

        public void Dispose()
        {
            stream_?.PopVersion();
            stream_ = null;
        }
    }

    /// <summary>Writes the mark and the code. Only codes from 0 to 1000 are recognised on reading.</summary>
    public static VersionObject WriteVersion(OutputStream stream, int code)
    {
        stream.Write(VersionCodeMark);
        WriteInt(stream, code);
        return new VersionObject(null);
    }

    /// <summary>Reads a version mark when the data goes on with one; else nothing is consumed and the version is 0.</summary>
    public static VersionObject ReadVersion(InputStream stream)
    {
        int version = 0;
        if (stream.Available() >= VersionCodeMark.Length + 4)
        {
            stream.Mark(VersionCodeMark.Length);
            if (Take(stream, VersionCodeMark.Length).SequenceEqual(VersionCodeMark)
                && ReadInt(stream) is var code && (uint)code < VersionCodeEnd)
                version = code;
            else
                stream.Reset();
        }
        stream.PushVersion(version);
        return new VersionObject(stream);
    }

    public static void AddFinalDeserialize(FinalDeserialize method) => finalDeserializer_.Add(method);

    /// <summary>Runs the steps in order, those that a step adds included, and forgets them.</summary>
    public static void ExecuteFinalDeserialize()
    {
        for (int i = 0; i < finalDeserializer_.Count; i++)
            finalDeserializer_[i]();
        finalDeserializer_.Clear();
    }

    public static void ClearFinalDeserialize() => finalDeserializer_.Clear();

    public static void PushFinalDeserialize()
    {
        finalDeserializeStack_.Push(finalDeserializer_);
        finalDeserializer_ = [];
    }

    public static void PopFinalDeserialize()
    {
        if (finalDeserializeStack_.Count == 0)
            return;
        ExecuteFinalDeserialize();
        finalDeserializer_ = finalDeserializeStack_.Pop();
    }
}
