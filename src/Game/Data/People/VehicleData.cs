/*
 * Holds the fixed values of one vehicle, which Load takes from a table row. The display and move
 * types are plain numbers of which one applies, while flag_ is a set of bits. The class adds
 * nothing of its own to the save.
 */
namespace Town;

/// <summary>What residents ride; it widens the area in which they move.</summary>
public class VehicleData : BaseData
{
    public const int DISP_TYPE_NONE = 0;
    public const int DISP_TYPE_FACE = 1;
    public const int DISP_TYPE_FACE_FIX = 2;
    public const int DISP_TYPE_FULL = 3;

    public const int MOVE_TYPE_GROUND_ROAD_WAY = 0;
    public const int MOVE_TYPE_GROUND_ALL = 1;
    public const int MOVE_TYPE_SKY_ROAD = 2;
    public const int MOVE_TYPE_SKY_DIRECT = 3;

    public const int FLAG_NONE_PRODUCTION = 0x1;

    public string name { get; set; } = "";
    public string res { get; set; } = "";
    public int img { get; set; }
    public int seb { get; set; }
    public int dispType { get; set; }
    public int speed { get; set; }
    public int moveType { get; set; }
    public int posX { get; set; }
    public int posY { get; set; }
    public int sizeWidth { get; set; }
    public int sizeHeight { get; set; }
    public int condArea { get; set; }
    public int addMoveArea { get; set; }
    public string text { get; set; } = "";

    /// <summary>
    /// Each read takes the next column, so the order here is the table's layout. A missed column
    /// shifts the later ones, and text that lands on a number read throws.
    /// </summary>
    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        name = row.GetString();
        res = row.GetString();
        img = row.GetInt();
        seb = row.GetInt();
        dispType = row.GetInt();
        speed = row.GetInt();
        moveType = row.GetInt();
        posX = row.GetInt();
        posY = row.GetInt();
        sizeWidth = row.GetInt();
        sizeHeight = row.GetInt();
        condArea = row.GetInt();
        addMoveArea = row.GetInt();
        text = row.GetString();
        flag_ = row.GetInt();
    }

    /// <summary>
    /// The text is a template that receives addMoveArea, so the description follows the table when
    /// the amount changes.
    /// </summary>
    public string GetText() => Language.LT(text, addMoveArea.ToString());
}
