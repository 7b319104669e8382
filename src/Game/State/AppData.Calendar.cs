using System.Globalization;

namespace Town;

/// <summary>The device's calendar: login days, stamina that refills in real time, and the texts of durations and dates.</summary>
public sealed partial class AppData
{
    public const int EVERYDAY = 0;
    public const int SUNDAY = 1;
    public const int MONDAY = 2;
    public const int TUESDAY = 3;
    public const int WEDNESDAY = 4;
    public const int THURSDAY = 5;
    public const int FRIDAY = 6;
    public const int SATURDAY = 7;

    public const int TIME_LOG_LIST_TYPE = 0;
    public const int TIME_LOG_LIST_EXE = 1; // local time
    public const int TIME_LOG_LIST_GET = 2; // server time

    /// <summary>A boundary of the twelve-hour cycles in which the list of town-battle opponents is renewed.</summary>
    public const long BASE_TIME = 1_473_033_600;

    public const long helfSec = 43_200;

    const int StaminaMax = 3;
    const int StaminaSeconds = 14_400;
    const int TimeLogMax = 100;
    const int SecondsPerDay = 86_400;

    public static readonly string[] WEEK_NAME = ["毎日", "日曜日", "月曜日", "火曜日", "水曜日", "木曜日", "金曜日", "土曜日"];

    public static readonly DateTime UNIX_EPOCH = DateTime.UnixEpoch;

    public int GetRealYear() => CalendarField(ClockTime.GetTime(), JCalendar.YEAR);
    public int GetRealMonth() => CalendarField(ClockTime.GetTime(), JCalendar.MONTH) + 1;

    /// <summary>1 for Sunday to 7 for Saturday.</summary>
    public int GetRealDayOfWeek() => CalendarField(ClockTime.GetTime(), JCalendar.DAY_OF_WEEK);

    public int GetRealDay() => GetRealDay(GetTimeMillis());
    public int GetRealDay(long millis) => CalendarField(millis, JCalendar.DATE);

    static int CalendarField(long millis, int field)
    {
        var calendar = JCalendar.GetInstance();
        calendar.SetTimeInMillis(millis);
        return calendar.Get(field);
    }

    /// <summary>Whether a new login day has begun. A stored login that lies in the future is pulled back to now.</summary>
    public bool CheckLoginDaily()
    {
        long now = GetTime();
        if (GetSysSaveL(SYSSAVEL_LAST_LOGIN_DATE) > now)
            SetSysSaveL(SYSSAVEL_LAST_LOGIN_DATE, now);
        long last = GetSysSaveL(SYSSAVEL_LAST_LOGIN_DATE);
        return last < now && FromUnixTime(last).Date != FromUnixTime(now).Date;
    }

    public void UpdateLoginDaily()
    {
        SetSysSaveL(SYSSAVEL_LAST_LOGIN_DATE, GetTime());
        SetSysSaveL(SYSSAVEL_LOGIN_DAILY_COUNT, GetSysSaveL(SYSSAVEL_LOGIN_DAILY_COUNT) + 1);
    }

    /// <summary>One point of stamina comes back in four hours. A full one banks no time.</summary>
    public void UpdateStamina()
    {
        const long refill = StaminaSeconds * 1000L;
        long now = GetTimeMillis();
        long elapsed = Math.Max(0, GetSysSaveL(SYSSAVEL_YEAR_HART_ELAPSE_TIME)) + (now - GetSysSaveL(SYSSAVEL_YEAR_HART_TIME));
        SetSysSaveL(SYSSAVEL_YEAR_HART_TIME, now);
        SetSysSaveL(SYSSAVEL_YEAR_HART_ELAPSE_TIME, elapsed % refill);
        int points = unchecked((int)(elapsed / refill));
        if (points >= 1)
            SetSysSaveL(SYSSAVEL_YEAR_HART, Clamp(GetSysSaveL(SYSSAVEL_YEAR_HART) + points, 0L, StaminaMax));
        if (GetSysSaveL(SYSSAVEL_YEAR_HART) >= StaminaMax)
            SetSysSaveL(SYSSAVEL_YEAR_HART_ELAPSE_TIME, 0);
    }

    public int GetStaminaTime() => StaminaSeconds;
    public int GetStaminaMax() => StaminaMax;
    public int GetReviseStaminaRatio() => 100;

    /// <summary>When the list of town-battle opponents is renewed next, in seconds.</summary>
    public long GetNextPvPUpdateTime()
    {
        long now = GetTime();
        return now - (now - BASE_TIME) % helfSec + helfSec;
    }

    public bool CheckPvPUpdate() => GetNextPvPUpdateTime() - pvpTownBattleUpdateTime_ > helfSec;

    public static void SetServerTime(long millis) => ClockTime.SetTime(millis, 10);

    /// <summary>Keeps what a server said about the time; the oldest of more than a hundred entries goes.</summary>
    public void AddServerTimeLog(long local, long server, int type)
    {
        getTimeLogList_.Add([type, local, server]);
        while (getTimeLogList_.Count > TimeLogMax)
            getTimeLogList_.RemoveAt(0);
    }

    public static long Now() => FromDateTime(DateTime.UtcNow);
    public static long FromDateTime(DateTime date) => (date.Ticks - UNIX_EPOCH.Ticks) / TimeSpan.TicksPerSecond;
    public static DateTime FromUnixTime(long seconds) => Lib.ToLocalTime(seconds);

    /// <summary>
    /// A duration as hours, minutes and seconds. <paramref name="trimZero"/> leaves out empty hours from 1 on and empty minutes from 2 on;
    /// <paramref name="appendZero"/> writes hours and minutes with two digits.
    /// </summary>
    public static string FormatDateTime(long seconds, int trimZero, bool drawKanji, bool appendZero)
    {
        int s = unchecked((int)seconds);
        string hour = drawKanji ? Language.LT("時間") : ":";
        string minute = drawKanji ? Language.LT("分") : ":";
        string second = drawKanji ? Language.LT("秒") : "";

        string text = "";
        if (s >= 3600)
            text = (s < 36_000 && appendZero ? "0" : "") + s / 3600 + hour;
        else if (trimZero < 1)
            text = "00" + hour;

        if (s >= 60)
            text += (s % 3600 < 600 && appendZero ? "0" : "") + s % 3600 / 60 + minute;
        else if (trimZero < 2)
            text += "00" + minute;

        return text + (s % 60 < 10 ? "0" : "") + s % 60 + second;
    }

    /// <summary>A duration in days, hours and minutes, whichever of them it reaches.</summary>
    public static string FormatDateTime2(long seconds, bool addSec)
    {
        int s = unchecked((int)seconds);
        string blank = IsLanguageEnglish() ? " " : "";
        string secondPart = Language.LT("<0>秒", s % 3600 % 60);
        if (s < 60)
            return secondPart;

        string text = "";
        if (s >= SecondsPerDay)
            text = Language.LT("<0>日", s / SecondsPerDay) + blank;
        if (s >= 3600)
            text += Language.LT("<0>時間", s % SecondsPerDay / 3600) + blank;
        text += Language.LT("<0>分", s % 3600 / 60);
        return addSec ? text + blank + secondPart : text;
    }

    /// <summary>A duration in the largest unit that it fills.</summary>
    public static string FormatDateTime3(long seconds) => seconds switch
    {
        >= SecondsPerDay => Language.LT("<0>日", seconds / SecondsPerDay),
        >= 3600 => Language.LT("<0>時間", seconds / 3600),
        >= 60 => Language.LT("<0>分", seconds % 3600 / 60),
        _ => Language.LT("0分"),
    };

    public static string FormatDateString(long seconds) =>
        FromUnixTime(seconds).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
}
