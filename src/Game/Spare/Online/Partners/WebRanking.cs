using System.Globalization;

namespace Town;

/// <summary>
/// Rankings that the account server shows on web pages: the way there, and registering a score. Only players with an account can register; anybody
/// may look.
/// </summary>
public static class WebRanking
{
    public const int PROC_TYPE_OPEN = 10;
    public const int PROC_TYPE_SET = 20;
    public const int PROC_TYPE_SET_VIEW = 21;
    public const int PROC_TYPE_SET_OPEN = 22;

    // Told to the player: what the account server has not answered.
    public const string ENC_PID_ERR_01 = "E201", ENC_PID_ERR_02 = "E202", ENC_USRID_ERR_01 = "E211", ENC_USRID_ERR_02 = "E212", ENC_USRID_ERR_03 = "E213";
    public const string ENC_RET_ERR_01 = "E221", ENC_RET_ERR_02 = "E222";

    const string RegisterScript = "ranking/accessRankData.php";
    const int TouchId = 3, TouchValue = 20180209;

    static string ProductId => Config.PID.ToString(CultureInfo.InvariantCulture);

    /// <summary>A small button that starts one of the PROC_TYPE_ actions. Without an account server there is none.</summary>
    /// <param name="type">Which ranking.</param>
    /// <param name="value">The score.</param>
    public static void DrawButton(Graphics g, int x, int y, int type, string value, int proc)
    {
        if (!VeltaAccount.IsOffered || Veltalib.Ranking is not { } button || SurfaceManagerBase.CurrentSurface is not { } surface)
            return;
        g.PushOrigin(0, 0, false);
        var (w, h) = Veltalib.DrawHalved(g, button, x, y, surface.CheckTouch(TouchId, TouchValue));
        g.PopOrigin();
        surface.AddTouchComponent(TouchId, x - w / 2, y - h / 2, w, h, TouchValue, TouchOption.Create(TouchOption.FLAG_SAME_ID).OnTouchEvent(e =>
        {
            if (e.type == TouchEvent.TYPE_UP)
                DoProcRanking(proc, type, value);
        }));
    }

    /// <summary>On a thread of its own. What goes wrong is told to the player.</summary>
    public static void DoProcRanking(int proc, int type, string value) => new JThread(() =>
    {
        try
        {
            Run(proc, type.ToString(CultureInfo.InvariantCulture), value.Replace(",", "", StringComparison.Ordinal));
        }
        catch (VeltaException e)
        {
            AppData.GetInstance().Push(SubForm.MakeDialog(e.Message, "了解", 0, "メッセージ", 12, false));
        }
    }).Start();

    /// <summary>The page about all rankings.</summary>
    public static void OpenAllRankPage() =>
        Canvas.OpenBrowser($"{Config.VELTA_ACOUNT_SERVER}scoreRanking.php?keyword={URLEncoder.Encode(AccountForPage(ENC_USRID_ERR_03))}");

    internal static void Run(int proc, string type, string value)
    {
        bool hasScore = value is not ("" or "0") && VeltaAccount.IsLogined;
        string result = hasScore && proc != PROC_TYPE_OPEN ? Register(type, value) : "";
        if (proc == PROC_TYPE_SET_VIEW && result.Length > 0)
            Canvas.OpenBrowser($"{Config.VELTA_ACOUNT_SERVER}retSetRanking.php?keyword={URLEncoder.Encode(Encipher($"{result}#{value}", VeltaAccount.ENC_KEY_4, ENC_RET_ERR_02))}");
        else if (proc is PROC_TYPE_OPEN or PROC_TYPE_SET_OPEN)
            OpenRankPage(type);
    }

    static void OpenRankPage(string type)
    {
        string product = Encipher(ProductId, VeltaAccount.ENC_KEY_1, ENC_PID_ERR_02), account = AccountForPage(ENC_USRID_ERR_02);
        Canvas.OpenBrowser($"{Config.VELTA_ACOUNT_SERVER}ranking.php?keyword1={URLEncoder.Encode(product)}&keyword2={URLEncoder.Encode(account)}&keyword3={type}");
    }

    static string Register(string type, string value)
    {
        string product = Encipher(ProductId, VeltaAccount.ENC_KEY_2, ENC_PID_ERR_01), account = Encipher(VeltaAccount.UserObjectId, VeltaAccount.ENC_KEY_3, ENC_USRID_ERR_01);
        return VeltaAccount.Demand(ENC_RET_ERR_01, RegisterScript, product, account, type, value);
    }

    static string AccountForPage(string errorCode) => VeltaAccount.IsLogined ? Encipher(VeltaAccount.UserObjectId, VeltaAccount.ENC_KEY_3, errorCode) : "";

    static string Encipher(string value, string selector, string errorCode) => VeltaAccount.Demand(errorCode, VeltaAccount.EncryptScript, value, selector);
}
