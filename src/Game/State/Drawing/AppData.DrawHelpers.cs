namespace Town;

/// <summary>Boxes, shadows, meters, scroll bars and scaled sprites.</summary>
public sealed partial class AppData
{
    public static void DrawShadedBox(Graphics g, int x, int y, int w, int h, int borderColor, int bgColor, int shadeColor) => throw new NotImplementedException();
    public static void DrawStringShadow(Graphics g, string text, int x, int y, int color, int anchor) => throw new NotImplementedException();
    public static void DrawStringTL(Graphics g, string text, int x, int y, int w, int h, int color, int lineSpace, int anchor) => throw new NotImplementedException();
    public void DrawSebFlip(Graphics g, int x, int y, ResourceManager res, int sebId, int frame, int flipmode) => throw new NotImplementedException();
    public void DrawHorizontalMeter(Graphics g, ResourceManager res, int sebId, int x, int y, int ratio, int frame, int gaugeAnchor) => throw new NotImplementedException();
    public void DrawScrollBar(Graphics g, int x, int y, int width, int height, int max, int numView, int pos, int alpha) => throw new NotImplementedException();
    public void DrawHorizontalScrollBar(Graphics g, int x, int y, int width, int height, int max, int numView, int pos, int alpha) => throw new NotImplementedException();
    public int[] SetOffsetPosCenter(Graphics g, int object_w, int object_h) => throw new NotImplementedException();
    public int[] SetOffsetPosCenter(Graphics g, int object_w, int object_h, int offSet_y) => throw new NotImplementedException();
    public int[] SetOffsetPosCenter(Graphics g, int object_w, int object_h, int offSet_y, int drawArea_h) => throw new NotImplementedException();
    public int[] SetOffsetPos(Graphics g, int object_w, int object_h, int offSet_y, int drawArea_h, int anchor) => throw new NotImplementedException();
    public void DrawSebScale(Graphics g, int x, int y, Seb seb, int frame, int width, int height) => throw new NotImplementedException();
    public void DrawSebScaleLine(Graphics g, int x, int y, Seb seb, int frame, int layer, int width, int height) => throw new NotImplementedException();
    public void DrawSebScale(Graphics g, int x, int y, Seb seb, int frame, int scale) => throw new NotImplementedException();
    public void DrawSebScaleLine(Graphics g, int x, int y, Seb seb, int frame, int layer, int scale) => throw new NotImplementedException();
}
