namespace Town;

// Stands in until the real one lands: whoever lands it deletes this file.
public static class StreamUtil2
{
    public static void WriteIntList(OutputStream os, List<int>? list) => throw new NotImplementedException();
    public static List<int>? ReadIntList(InputStream stream) => throw new NotImplementedException();
}
