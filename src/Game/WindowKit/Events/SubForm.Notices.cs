/*
 * Numbers the kinds of notices and the sprites drawn for them, and builds notice windows for two
 * cases. Both builders only choose the arguments and hand over to MakeEvent, which makes the
 * window. One borrows type and title from a message row, the other picks a ready message by what
 * was received and fills in an amount or a name.
 */
namespace Town;

/// <summary>The kinds of notices and their pictures.</summary>
public partial class SubForm
{
    public const int EVENT_HAPPY = 0;
    public const int EVENT_UNHAPPY = 1;
    public const int EVENT_NEW_CUSTOMER = 2;
    public const int EVENT_BUILDING_LEVEL_UP = 3;
    public const int EVENT_NEW_BUILDING = 4;
    public const int EVENT_USE_ITEM = 5;
    public const int EVENT_LOT_ITEM = 6;
    public const int EVENT_DREAM = 7;
    public const int EVENT_INDUSTRY = 8;

    /// <summary>Shows nothing.</summary>
    public const int EVENT_NON = 9;

    public const int EVENT_GET_ITEM = 10;
    public const int EVENT_CHARA_PARAMETER_UP = 11;
    /// <summary>
    /// One past the last kind, so it equals the number of kinds, EVENT_NON included. A kind added
    /// at the end takes 12 and moves this to 13.
    /// </summary>
    public const int EVENT_END = 12;

    public const int RESEVENT_SEB_CHARA_00 = 0;
    public const int RESEVENT_SEB_BG_HAPPY_00 = 1;
    public const int RESEVENT_SEB_BG_NORMAL_00 = 2;
    public const int RESEVENT_SEB_PAPER_STORM = 3;
    public const int RESEVENT_SEB_FRAME = 4;
    public const int RESEVENT_SEB_BG_BUILDING = 5;
    public const int RESEVENT_SEB_GET_L = 6;
    /// <summary>
    /// The numbering jumps from 6 to 9 here, so these values can't be walked as an unbroken range.
    /// </summary>
    public const int RESEVENT_SEB_OPENING_EVENT_TAPE_CUT = 9;
    public const int RESEVENT_SEB_OPENING_EVENT_TEXT_BOX = 10;
    public const int RESEVENT_SEB_BG_OPENING_00 = 11;
    public const int RESEVENT_SEB_BG_SAD_00 = 12;
    public const int RESEVENT_SEB_BG_BONUS = 13;

    public const int EventBgWidth = 232;
    public const int EventBgHeight = 118;

    /// <summary>Steps until the text of a notice counts as read.</summary>
    public const int EventTextWipeLength = 38;

    /// <summary>A notice of a message row with another text.</summary>
    public static SubForm MakeEventDebug(int id, string txt, string arg, int[]? scr, bool save)
    {
        // Only type and title come from the row. The id is used as an index without a check, so it
        // must name an existing row.
        var row = Data.eventMsgData[id];
        return MakeEvent(row.type, row.title, txt, false, arg, scr, save);
    }

    /// <summary>A notice of something received.</summary>
    /// <param name="type">EventData.EVENT_TYPE_GET_…</param>
    /// <param name="id">The item, for things.</param>
    public static SubForm MakeGetEvent(int type, int id, int num, bool save) =>
        MakeEvent(EventData.GET_EVENT_MESSAGES[type], type switch
        {
            EventData.EVENT_TYPE_GET_MONEY => AppData.Comma(num),
            EventData.EVENT_TYPE_GET_COIN or EventData.EVENT_TYPE_GET_POINT => NumberTexts.Of(num),
            EventData.EVENT_TYPE_GET_ITEM => Data.itemData[id].name,
            _ => "",
        }, [type, id, num], save);
}
