/*
 * Draws item icons, treasure icons, and amounts next to the sign of their item. DrawItemAmount
 * looks up the item, turns the text into a number, measures the whole group to apply the anchor,
 * and then follows one of two layouts: icon, name, digits and sign, or the plain one in
 * DrawPlainAmount. MarkOf decides for both whether an item has a currency sign or is shown by its
 * picture from the icon sheet. The digits come from DrawNumImage, the signs from the common
 * folder.
 */
using System.Globalization;

namespace Town;

/// <summary>Icons of items and treasures, and amounts with their icon.</summary>
public sealed partial class AppData
{
    const int IconSize = 24;
    const int IconsPerRow = 10;
    const int DiamondSeb = 175;
    const int PointFrameOfVelta = 4;
    const int TreasureIconHalf = 7;

    public void DrawItemIcon(Graphics g, int num, int dx, int dy, int anchor, int scale)
    {
        if (SpritePart.FindImage(resCom_, RESCOM_IMG_ITEMICON) is not { } sheet)
            return;
        // Half is computed from the scale and not from size, so both are rounded once: scale 50
        // gives 12 and 6.
        int size = scale * IconSize / 100, half = scale * IconSize / 200;
        int x = dx - ((anchor & Graphics.ANCHOR_CENTER) != 0 ? half : 0) - ((anchor & Graphics.ANCHOR_RIGHT) != 0 ? size : 0);
        int y = dy - ((anchor & Graphics.ANCHOR_MIDDLE) != 0 ? half : 0) - ((anchor & Graphics.ANCHOR_BOTTOM) != 0 ? size : 0);
        // The sheet holds ten icons a row: number 23 lies in column 3 of row 2, at 72, 48.
        int sx = num % IconsPerRow * IconSize, sy = num / IconsPerRow * IconSize;
        if (scale == 100)
            g.DrawImage(sheet, x, y, sx, sy, IconSize, IconSize);
        else
            g.DrawScaledImage(sheet, x, y, size, size, sx, sy, IconSize, IconSize);
    }

    public void DrawItemAmount(Graphics g, int id, int num, int x, int y, int anchor, int seb, bool name_disp) =>
        DrawItemAmount(g, id, num.ToString(CultureInfo.InvariantCulture), x, y, anchor, seb, name_disp, 0);

    /// <summary>
    /// An id without an item draws nothing. The anchor applies to the group as a whole, not to the
    /// digits alone.
    /// </summary>
    public void DrawItemAmount(Graphics g, int id, string text, int x, int y, int anchor, int seb, bool name_disp, int numResImg)
    {
        if (SpritePart.At(Data.itemData, id) is not { } item)
            return;
        // These three characters would keep the text from being parsed. Text that is still no
        // plain integer leaves value at 0, and 0 is what gets drawn.
        string number = text.Replace(":", "").Replace(";", "").Replace("<", "");
        _ = long.TryParse(number, NumberStyles.Integer, CultureInfo.InvariantCulture, out long value);
        int[]? glyph = SpritePart.FindSeb(resCom_, seb)?.GetSprite(0, 0);
        int gw = glyph?[Seb.SP_W] ?? 0, gh = glyph?[Seb.SP_H] ?? 0;
        bool money = item.category == ItemData.CATEGORY_MONEY;
        int nameWidth = name_disp ? g.StringWidth(item.name) : 0;

        // The fixed parts are the room for the icon and gaps. Money counts the stripped text,
        // other items the full text: 500 with digits 8 wide takes 26 + 24 = 50 as money and 12 +
        // 24 = 36 otherwise, plus the name and 4 if it is shown.
        int width = (money ? 26 + number.Length * gw : 12 + text.Length * gw) + (name_disp ? nameWidth + 4 : 0);
        x -= ((anchor & Graphics.ANCHOR_CENTER) != 0 ? width / 2 : 0) + ((anchor & Graphics.ANCHOR_RIGHT) != 0 ? width : 0);
        y -= ((anchor & Graphics.ANCHOR_MIDDLE) != 0 ? gh / 2 : 0) + ((anchor & Graphics.ANCHOR_BOTTOM) != 0 ? gh : 0);
        if (name_disp)
        {
            var (mark, frame) = MarkOf(item);
            // Money is the one category with both: its icon before the name and its sign after the
            // digits. Other currencies show only the sign, other things only the icon.
            if (money || mark < 0)
                DrawItemIcon(g, item.resNum, x, y + 3, ResourceManagerExtension.TopLeft, 100);
            g.DrawString(item.name, x + 16, y + 3);
            DrawNumImage(g, value, seb, x + nameWidth + 19, y + 4, Graphics.ANCHOR_LEFT, true, 100);
            // The sign follows the digits, so its place depends on the length of the stripped
            // text; the digits themselves start at nameWidth + 19.
            if (mark >= 0)
                DrawCommonSeb(g, x + nameWidth + number.Length * gw + 23, y + 5, mark, frame);
        }
        else
        {
            DrawPlainAmount(g, item, value, x, y, seb);
        }
    }

    /// <summary>The sign of a currency, or −1 for things.</summary>
    static (int Seb, int Frame) MarkOf(ItemData item) => item.category switch
    {
        ItemData.CATEGORY_MONEY => (RESCOM_SEB_WALLET, 0),
        ItemData.CATEGORY_SPECIAL => (DiamondSeb, 0),
        ItemData.CATEGORY_VELTA_POINT => (RESCOM_SEB_INVEST_ICON, PointFrameOfVelta),
        ItemData.CATEGORY_NET_TICKET => (RESCOM_SEB_NET_TICKET_ICON, 0),
        _ => item.IsStudyPoint() ? (RESCOM_SEB_INVEST_ICON, item.GetStudyPointNum()) : (-1, 0),
    };

    void DrawPlainAmount(Graphics g, ItemData item, long value, int x, int y, int seb)
    {
        // Money is handled before MarkOf is asked, because here it has a sign of its own and its
        // value passes through YEN.
        if (item.category == ItemData.CATEGORY_MONEY)
        {
            DrawCommonSeb(g, x, y + 5, RESCOM_SEB_ROLLMONEY_MINI, 0);
            DrawNumImage(g, YEN(value), seb, x + 19, y + 8, Graphics.ANCHOR_LEFT, true, 100);
            return;
        }
        var (mark, frame) = MarkOf(item);
        if (mark < 0)
        {
            DrawItemIcon(g, item.resNum, x, y + 3, ResourceManagerExtension.TopLeft, 100);
            DrawNumImage(g, value, seb, x + IconSize, y + 8, Graphics.ANCHOR_LEFT, true, 100); // beside the picture, not on it
            return;
        }
        // The offset of the digits differs by sign. The sign is anchored by its middle 4 lower, so
        // both move together when this value changes.
        int below = item.category == ItemData.CATEGORY_NET_TICKET ? 7 : item.IsStudyPoint() ? 6 : 8;
        DrawSebAnchor(g, x, y + below + 4, RSRES_COM, mark, frame, Graphics.ANCHOR_MIDDLE, -1); // around the middle of the digits
        DrawNumImage(g, value, seb, x + 24, y + below, Graphics.ANCHOR_LEFT, true, 100);
    }

    void DrawCommonSeb(Graphics g, int x, int y, int seb, int frame) => DrawSeb(g, x, y, RSRES_COM, seb, frame, -1, -1);

    public void DrawTreasureIcon(Graphics g, int treasureId, int x, int y, int anchor)
    {
        // The anchor is read as numbers: bits 2 and 4 give the horizontal step, bits 32 and 64 the
        // vertical one. A step of 1 moves the icon by 7, a step of 2 by 14, and no bit leaves the
        // point at the upper left corner.
        if (SpritePart.At(Data.treasureData, treasureId) is { } treasure && SpritePart.FindImage(GetResourceManager(treasure.res), treasure.img) is { } image)
            g.DrawImage(image, x - TreasureIconHalf * (anchor / 2 % 4), y - TreasureIconHalf * (anchor / 32 % 4));
    }
}
