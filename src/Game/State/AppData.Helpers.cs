using System.Globalization;

namespace Town;

/// <summary>Forms, limits, random numbers, real time, scores, numbers as texts, service addresses.</summary>
public sealed partial class AppData
{
    // Callers pass the target first: kind 0 asks whether the value lies above it.
    public const int COMP_OVER_UP = 0;
    public const int COMP_OVER = 1;
    public const int COMP_UNDER = 2;
    public const int COMP_LESS = 3;
    public const int COMP_EQUAL = 4;
    public const int COMP_NOT_EQUAL = 5;

    public bool IsTopForm(FormBase? form) => form != null && formMan_?.GetTopForm() == form;
    public bool IsTopFormGame() => IsTopForm(frmGame_);
    public bool IsTopForm(int formId) => formMan_?.GetTopForm()?.id_ == formId;
    public bool IsTopSubForm(int type) => formMan_?.GetTopForm() is SubForm { id_: FORMID_SUB } window && window.type_ == type;

    /// <summary>Shows a form above the current one. Nothing is shown without a form manager, nor a window that is empty.</summary>
    public bool Push(FormBase? form) =>
        form != null && formMan_ != null && form is not SubForm { IsEmpty: true } && formMan_.Push(formMan_.GetCurrentForm(), form);

    public bool PopAllSubForms()
    {
        for (int i = 0; formMan_ != null && i < formMan_.GetFormsNum(); i++)
            if (formMan_.GetForm(i) is { id_: FORMID_SUB } window)
                formMan_.Pop(window);
        return true;
    }

    public static int ClampMin(int val, int min) => Math.Max(val, min);
    public static float ClampMin(float val, float min) => Math.Max(val, min);
    public static long ClampMin(long val, long min) => Math.Max(val, min);
    public static int ClampMax(int val, int max) => Math.Min(val, max);
    public static long ClampMax(long val, long max) => Math.Min(val, max);

    /// <summary>The lower limit wins when the limits cross.</summary>
    public static int Clamp(int val, int min, int max) => ClampMin(ClampMax(val, max), min);
    public static long Clamp(long val, long min, long max) => ClampMin(ClampMax(val, max), min);

    public static int Random() => random_.NextInt();

    /// <summary>A number from 0 to n − 1, negated for a negative n; 0 for 0.</summary>
    public static int Random(int n)
    {
        if (n == 0)
            return 0;
        int value = (int)(random_.NextInt() % Math.Abs((long)n));
        return n < 0 ? -value : value;
    }

    public long GetTimeMillis() => ClockTime.GetTime() + debugRealTimeChange * 3_600_000L;
    public long GetTime() => GetTimeMillis() / 1000;
    public long GetMoney() => GetSysSaveL(SYSSAVEL_MONEY);
    public int GetPriority() => save_ == null ? PRIORITY_DRAW : GetSaveI(SAVEI_QUALITY);

    public void ChangeResolution()
    {
        int scale = GetSaveI(SAVEI_RESOLUTION) switch
        {
            RESOLUTION_HIGH => 100,
            RESOLUTION_MIDDLE => 90,
            RESOLUTION_LOW => 80,
            _ => 0,
        };
        if (scale != 0)
            IApplication.GetCurrentApp()?.SetResolutionScaleRatio(scale);
    }

    public long GetHighScore() => GetSysSaveL(SYSSAVEL_HIGHSCORE);
    public void SetHighScore(long score) => SetSysSaveL(SYSSAVEL_HIGHSCORE, score);
    public long GetNetHighScore() => GetSysSaveL(SYSSAVEL_NET_HIGHSCORE);
    public void SetNetHighScore(long score) => SetSysSaveL(SYSSAVEL_NET_HIGHSCORE, score);
    public long GetMoneyHighScore() => GetSysSaveL(SYSSAVEL_MONEY_HIGHSCORE);
    public void SetMoneyHighScore(long score) => SetSysSaveL(SYSSAVEL_MONEY_HIGHSCORE, score);

    public static string LT(string text) => Language.TranslateText(text)!;

    /// <inheritdoc cref="Language.LT(string, string)"/>
    public static string LT(string text, string arguments) => Language.LT(text, arguments)!;

    public static string GetHttpErrorText() => Http.GetErrorText() is { Length: > 0 } text ? text : LT("通信を許可し電波状況\nを確認して下さい");

    public static string Unit(long value, bool cs) => value.ToString(cs ? "#,0" : "0", CultureInfo.InvariantCulture);
    public static string Comma(long value) => Unit(value, true);

    /// <summary>An amount of money with its unit, before the number only for "\".</summary>
    public static string YEN(string text, long value, bool comma) =>
        text == "\\" ? text + Unit(value, comma) : Unit(value, comma) + text;

    public static string YEN(long value, bool comma) => YEN(LT("万"), value, comma);
    public static string YEN(long value) => YEN(value, true);

    /// <summary>The registration address. No maker of settings fills it in: it lies beside the one for scores.</summary>
    static string URL_REGIST => (Config.URL_REGIST_SCORE ?? "").Replace("regist_score.php", "regist.php");

    /// <summary>The key with its value, encoded for an address; nothing when there is no value.</summary>
    public static string MakeQuery(string query, string? param) => param == null ? "" : query + Uri.EscapeDataString(param);

    public static string CgiRegistScoreURL(string? m, string? s, string? r) =>
        Config.URL_REGIST_SCORE + "&ver=" + APPLI_VERSION + MakeQuery("&m=", m) + MakeQuery("&s=", s) + MakeQuery("&r=", r);

    public static string CgiRankingURL(string? m, string? r, string? p) =>
        Config.URL_RANKING + "&ver=" + APPLI_VERSION + MakeQuery("&m=", m) + MakeQuery("&r=", r) + MakeQuery("&p=", p);

    public static string CgiRegistURL(string? cm, string? r) =>
        URL_REGIST + "&ver=" + APPLI_VERSION + MakeQuery("&cm=", cm) + MakeQuery("&r=", r);

    public static byte[]? CgiRegist(string? cm, string? r) => Http.Connect(CgiRegistURL(cm, r), null, false);

    public static byte[]? PhpDlFile(string? dir, string file) =>
        Http.Connect(Config.URL_DATA + (dir == null ? "" : dir + "/") + file + ".dat", null, false);

    /// <summary>A cell of several equal ones side by side: its start and end, in an array that the next call overwrites.</summary>
    public int[] GetEvenlyDivisionArea(int left, int right, int padding, int index, int max)
    {
        int width = max == 1 ? right - left : Numeric.Div(right - left - (max - 1) * padding, max);
        int start = max == 1 ? left : left + index * (padding + width);
        getEvenlyDivisionArea_tmp_[0] = start;
        getEvenlyDivisionArea_tmp_[1] = start + width;
        return getEvenlyDivisionArea_tmp_;
    }

    readonly int[] getEvenlyDivisionArea_tmp_ = new int[2];

    /// <summary>Compares a target (first) with a value: kind 0 holds when the value is above the target.</summary>
    public static bool Comp(long num1, int sign, long num2) => sign switch
    {
        COMP_OVER_UP => num1 < num2,
        COMP_OVER => num1 <= num2,
        COMP_UNDER => num1 >= num2,
        COMP_LESS => num1 > num2,
        COMP_EQUAL => num1 == num2,
        COMP_NOT_EQUAL => num1 != num2,
        _ => false,
    };

    /// <summary>Forgets the downloaded resources, so that they are fetched anew.</summary>
    public void ResourceReDownload()
    {
        if (Config.APPLI_TYPE == Config.APPLITYPE_SOFTBANK)
            return;
        SetSysSaveI(SYSSAVEI_FLAG, GetSysSaveI(SYSSAVEI_FLAG) & ~SYSSAVE_FLAG_RES_DOWNLOADED);
        SetSysSaveI(SYSSAVEI_DLCNT, 0);
        try
        {
            using var store = RecordStore.OpenRecordStore(RS_RESOURCE);
            store.RemoveAllRecord();
        }
        catch (Exception e)
        {
            Log.Info(e);
        }
    }
}
