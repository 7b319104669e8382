/*
 * Holds the script, line, remaining wait and arguments of a suspended event, and streams them in
 * one fixed field order that Serialize and Deserialize must share. An instance made without
 * arguments gets its values from Deserialize.
 */
namespace Town;

/// <summary>The rest of an event script that waits. It travels in the game save.</summary>
public sealed class DelayEvent : ISerializable
{
    public int line_;

    /// <summary>Frames still to wait.</summary>
    public int wait_;

    public int[][]? script_;
    public int[]? argi_;

    public DelayEvent() { }

    /// <summary>
    /// The script array stays shared with the caller, while argi goes through Lib.ArrayCopy.
    /// </summary>
    public DelayEvent(int[][] script, int line, int wait, int[]? argi)
    {
        script_ = script;
        line_ = line;
        wait_ = wait;
        argi_ = Lib.ArrayCopy(argi);
    }

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteInt(stream, line_);
        StreamUtil.WriteInt(stream, wait_);
        Lib.WriteIntDoubleArray(stream, script_);
        StreamUtil2.WriteIntArray(stream, argi_, 4);
    }

    public void Deserialize(InputStream stream)
    {
        line_ = StreamUtil.ReadInt(stream);
        wait_ = StreamUtil.ReadInt(stream);
        script_ = Lib.ReadIntDoubleArray(stream);
        argi_ = StreamUtil2.ReadIntArray(stream, 4);
    }
}
