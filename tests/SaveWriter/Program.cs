using VeltaLibrary;

// Writes one large record over and over until a test kills it. Every byte of a record is the low byte of its number.
var folder = new Storage(args[0], Storage.MEDIA_RECORDSTORE, true);
for (int n = 1; ; n++)
{
    byte[] data = new byte[4 * 1024 * 1024];
    Array.Fill(data, (byte)n);
    folder.Write("0005", data);
    Console.WriteLine(n);
}
