using System.Globalization;
using System.Text;

namespace VeltaLibrary;

/// <summary>Sends a save with a report to the support, and fetches one by its code.</summary>
public abstract partial class VeltaBase
{
    const int SupportPiece = 1_048_576;

    /// <summary>Where the support takes and gives saves. More of a query may follow.</summary>
    public static string URL_SP => $"{Config.HOST_SUPPORT}{Config.SUPPORT_FOLDER}/save{(Config.DEBUG ? "_debug" : "")}.php?pid={Config.PID}";

    /// <param name="name">What the support calls the package; may be empty.</param>
    /// <param name="information">Lines for the report.</param>
    /// <param name="progress">Told in percent.</param>
    public static void SpOut(byte[] data, string? name, string? information, Exception? error, Progress? progress = null)
    {
        string package = VeltaPlugin.GetPackageName();
        string label = string.Create(CultureInfo.InvariantCulture, $"({TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddMilliseconds(ClockTime.GetTime()), JTimeZone.GetDefault().GetTimeZoneInfo()):yyyy.MM.dd_HH.mm.ss})");
        if (new string([.. (name ?? "").Where(static c => c is not ('\b' or '\r' or '\n' or '\t'))]).Trim() is { Length: > 0 } cleaned)
            label += " " + cleaned;
        string address = URL_SP + MakeQuery("ver", Config.APPLI_VERSION) + (error == null ? "" : "&err=1") + MakeQuery("pkg", package);
        MakeSendDataTask(data, "pkg=" + package + "\n" + information, error, progress).Send(address, MakeQuery("name", label));
    }

    /// <summary>The report and the data, ready to be sent.</summary>
    public static SupportTransfer MakeSendDataTask(byte[] data, string? information, Exception? error, Progress? progress = null)
    {
        var report = new StringBuilder();
        report.Append(CultureInfo.InvariantCulture, $"dev={Config.GetPlatform()}[{GameHost.Current.Machine.Model}]\nver={Config.APPLI_VERSION}\n");
        if (GetInstance().GetUserId() is { Length: > 0 } userId)
            report.Append("userid=").Append(userId).Append('\n');
        report.Append("locale=").Append(JLocale.GetDefault()).Append('\n');
        if (!string.IsNullOrEmpty(information))
            report.Append(information).Append(information.EndsWith('\n') ? "" : "\n");
        if (error != null)
            report.Append("error=").Append(SupportTransfer.Describe(error));
        return new SupportTransfer(SupportPiece) { Progress = progress ?? new() }.Add("info", Encoding.UTF8.GetBytes(report.ToString())).Add("save", data);
    }

    /// <returns>The save; empty when there is nothing under the code.</returns>
    /// <param name="keep">Writes the save. Only then the server's copy is deleted.</param>
    public static byte[] SpIn(string? code, Action<byte[]> keep, Progress? progress = null)
    {
        string address = URL_SP + MakeQuery("ver", Config.APPLI_VERSION), file = string.IsNullOrEmpty(code) ? "save.bin" : code + ".bin";
        var transfer = new SupportTransfer(SupportPiece) { Progress = progress ?? new() };
        try
        {
            byte[] data = transfer.Receive(address + MakeQuery("load", file));
            keep(data);
            if (!Config.DEBUG && !string.IsNullOrEmpty(code))
                Http.Connect(address + MakeQuery("delete", file), null, true);
            return data;
        }
        catch (IOException) when (transfer.ErrorCode == SupportTransfer.NothingThere)
        {
            return [];
        }
    }
}
