/*
 * Fills the record folder from a packed resource once the user agrees. OpenRecordStore calls
 * OfferTestData, which acts only for an empty store 0 and passes the package to StoreTestData on a
 * yes. After the mark TEST come a count and that many pairs of path and bytes, stored without
 * Encode.
 */
namespace VeltaLibrary;

public partial class RecordStore
{
    static bool testDataDialog_;

    /// <summary>In a debug build without saves, offers those that the developer has packed.</summary>
    void OfferTestData()
    {
        if (!Config.DEBUG || rsId_ != 0 || testDataDialog_ || Config.NEXA_EDITOR || GetNumRecords() > 0)
            return;
        // Set before the package is looked for, so a missing one isn't sought again until Reset.
        testDataDialog_ = true;
        byte[]? package = Storage.Read(Storage.MEDIA_RESOURCE, true, "save.bin");
        if (package == null || !package.AsSpan().StartsWith("TEST"u8))
            return;
        var dialog = new Dialog(Dialog.DIALOG_YESNO, "確認");
        dialog.SetText("テストデータを使いますか？");
        dialog.Show(button =>
        {
            if (button == Dialog.BUTTON_YES)
                StoreTestData(package);
        });
    }

    internal static void StoreTestData(byte[] package)
    {
        using var stream = new ByteArrayInputStream(package, 4, package.Length - 4);
        var folder = new Storage(Storage.GetFolder(Storage.MEDIA_RECORDSTORE), Storage.MEDIA_RECORDSTORE, true);
        int count = StreamUtil.ReadInt(stream);
        for (int i = 0; i < count; i++)
        {
            string path = StreamUtil.ReadString(stream) ?? "";
            byte[] data = StreamUtil.Read(stream, true) ?? [];
            // Skipped only after its data is read, so that the stream stands at the next entry.
            if (path.Length == 0 || path.EndsWith('/'))
                continue;
            if (path.Contains(':') || Path.IsPathRooted(path))
                throw new IllegalFileException($"\"{path}\" is no path inside the record folder");
            if (usePreference_)
                VeltaPlugin.PutPreference(path, data);
            else
                folder.Write(path, data);
        }
    }
}
