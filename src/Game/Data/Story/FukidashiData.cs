/*
 * Chooses a random balloon text for a situation. The caller passes a pattern of FLAG bits to
 * GetRandomFukidashiId, which walks Data.fukidashiData twice: once to count the rows that
 * CheckFlag accepts, once to reach the drawn one. The bits of a row are split over two int
 * columns, flag_ and flag2, because the situations outgrow 32 bits.
 */
namespace Town;

/// <summary>A text for the balloons over people, with the situations that it fits.</summary>
public class FukidashiData : BaseData
{
    /// <summary>
    /// The constants are long because they run up to bit 34. Several bits joined within one half
    /// match a row that has at least one of them.
    /// </summary>
    public const long FLAG_GET_LOST = 1;
    public const long FLAG_LACK_MONEY = 2;
    public const long FLAG_NO_TRAFFIC = 4;
    public const long FLAG_RANGE_OUT = 8;
    public const long FLAG_QUEUE = 16;
    public const long FLAG_FIRST_APPEAR = 32;
    public const long FLAG_GO_OUT = 64;
    public const long FLAG_RETURN_HOME = 128;
    public const long FLAG_WALKING = 256;
    public const long FLAG_CHAT_SEND = 512;
    public const long FLAG_CHAT_RCEV = 1024;
    public const long FLAG_TOURISM = 2048;
    public const long FLAG_TOURISM_NO_DESTINATION = 4096;
    public const long FLAG_PART_TIME_END = 8192;
    public const long FLAG_GET_ON_VEHICLE = 16384;
    public const long FLAG_VEHICLE_GET = 32768;
    public const long FLAG_PET_GET = 65536;
    public const long FLAG_DREAM_COME_TRUE = 131072;
    public const long FLAG_HOMELESS = 262144;
    public const long FLAG_GREET_MORNING = 524288;
    public const long FLAG_GREET_DAY_TIME = 1048576;
    public const long FLAG_GREET_NIGHT = 2097152;
    public const long FLAG_GREET_BYE = 4194304;
    public const long FLAG_QUEUE_WAITING = 8388608;
    public const long FLAG_TREASURE_GET = 16777216;
    public const long FLAG_EVO_POINT_AFTER = 33554432;
    public const long FLAG_EDO_APPER_COMMENT = 67108864;
    public const long FLAG_DEFEAT = 134217728;
    public const long FLAG_NONE_SPACE = 268435456;
    public const long FLAG_SCHOOL_APPER_COMMENT = 536870912;
    public const long FLAG_AREA_PASSED = 1073741824;
    /// <summary>
    /// Bit 31, the sign bit of flag_. The column is read as a signed int, so a row with this bit
    /// must be written there as a negative number.
    /// </summary>
    public const long FLAG_FANTASY_DEFEAT = 2147483648;
    public const long FLAG_PRIMITIVE_GET = 4294967296;
    public const long FLAG_PRIMITIVE_MISS = 8589934592;
    public const long FLAG_PRIMITIVE_APPER_COMMENT = 17179869184;

    public const int ID_OKANE = 0;
    public const int ID_SUWARERUKANA = 5;
    public const int ID_SEISOUCHUUKA = 7;
    public const int ID_KONDERUNAA = 8;
    public const int ID_KYOROKYORO = 12;
    public const int ID_YUME = 15;
    public const int ID_MOUSUGUKA = 22;
    public const int ID_KONNITIWA = 24;
    public const int ID_NORIMONO_GET = 26;
    public const int ID_PET_GET = 27;
    public const int ID_OTAKARA = 29;
    public const int ID_MICHIGANAI = 0;
    public const int ID_GANBARUZO = 1;
    public const int ID_SHIJIMACHI = 2;
    public const int ID_FIGHT = 3;
    public const int ID_NSHO = 4;
    public const int ID_DOKKOISE = 5;
    public const int ID_TADAIMA = 6;
    public const int ID_KAEROU = 7;
    public const int ID_TSUKARETA = 8;
    public const int ID_IEGANAI = 9;
    public const int ID_DOKODONDON = 13;
    public const int ID_NENMU = 14;
    public const int ID_OYASUMI = 15;
    public const int ID_AIUEO = 16;
    public const int ID_GOODMORNING = 17;
    public const int ID_NO_FUKIDASHI = 18;

    public string text { get; set; } = "";
    /// <summary>
    /// Holds the bits from 32 on, moved down by 32: FLAG_PRIMITIVE_GET is 1 here,
    /// FLAG_PRIMITIVE_MISS 2 and FLAG_PRIMITIVE_APPER_COMMENT 4. Once a pattern has such a bit,
    /// CheckFlag looks at this column alone.
    /// </summary>
    public int flag2 { get; set; }

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        text = row.GetString();
        flag_ = row.GetInt();
        flag2 = row.GetInt();
    }

    /// <summary>A text that fits, drawn at random, or -1.</summary>
    public static int GetRandomFukidashiId(long pattern)
    {
        // The count sets the range of the draw, so each matching row has one place in it. Null
        // entries in the table are passed over.
        int matching = 0;
        foreach (var row in Data.fukidashiData)
            if (row != null && row.CheckFlag(pattern))
                matching++;
        // Leaves before the draw, which would have nothing to choose from. Callers must check for
        // -1 before they use the result as an id.
        if (matching == 0)
            return -1;

        // People say something all the time: walk again in place of keeping a list.
        int drawn = AppData.Random(matching);
        // The test must stay the same as in the count. The draw goes down only on matching rows,
        // as && stops before it on the others: with 2 drawn and rows 3, 5 and 9 matching, it
        // passes 3 and 5 and returns 9.
        foreach (var row in Data.fukidashiData)
            if (row != null && row.CheckFlag(pattern) && drawn-- == 0)
                return row.id_;
        return -1;
    }

    /// <summary>The first column marks situations 0 to 31, the last of them by its sign; the second one those from 32 on.</summary>
    public bool CheckFlag(long pattern) => pattern >> 32 == 0 ? (pattern & (uint)flag_) != 0 : (pattern >> 32 & (uint)flag2) != 0;
}
