namespace Town;

/// <summary>Numbers drawn with sprite digits, and the icons of items.</summary>
public sealed partial class AppData
{
    public int DrawNumImage(Graphics? g, ResourceManager res, string text, int seb, int dx, int dy, int padding, int anchor, int lineNo, int addWidth, bool sign, int scale, int animFrame) => throw new NotImplementedException();
    public int DrawNumImage(Graphics? g, ResourceManager res, long value, int seb, int dx, int dy, int padding, int anchor, int lineNo, int addWidth, bool sign, int scale) => throw new NotImplementedException();
    public int DrawNumImage(Graphics? g, long value, int seb, int dx, int dy, int anchor, bool sign, int scale) => throw new NotImplementedException();
    public int DrawNumImage(Graphics? g, string text, int seb, int dx, int dy, int anchor, bool sign, int scale) => throw new NotImplementedException();
    public int GetNumImageWidth(string text, ResourceManager res, int seb, int scale) => throw new NotImplementedException();
    public int GetNumImageWidth(long value, int seb, int scale) => throw new NotImplementedException();
    public int GetNumImageWidth(string text, int seb, int scale) => throw new NotImplementedException();
    public int GetNumImageHeight(int res, int seb, int scale) => throw new NotImplementedException();

    public void DrawItemIcon(Graphics g, int num, int dx, int dy, int anchor, int scale) => throw new NotImplementedException();
    public void DrawItemAmount(Graphics g, int id, int num, int x, int y, int anchor, int seb, bool name_disp) => throw new NotImplementedException();
    public void DrawItemAmount(Graphics g, int id, string text, int x, int y, int anchor, int seb, bool name_disp, int numResImg) => throw new NotImplementedException();
    public void DrawTreasureIcon(Graphics g, int treasureId, int x, int y, int anchor) => throw new NotImplementedException();
}
