namespace Town;

/// <summary>Frames of windows, labels, badges and balloons.</summary>
public sealed partial class AppData
{
    public const int WINDOW_NONE = 0;
    public const int WINDOW_BASE = 1;
    public const int WINDOW_DIALOG = 2;
    public const int WINDOW_TALK = 3;
    public const int WINDOW_FULL = 4;
    public const int WINDOW_BASE_EX = 5;

    public const int WINDOW_FLAG_CANCEL_BUTTON = 1;
    public const int WINDOW_FLAG_NO_EFFECT = 2; // no vertical offset and no transparency

    public static readonly int[][] WINDOW_SIZES = [[240, 240], [240, 216], [230, 146], [228, 131], [240, 540], [240, 216]];

    /// <summary>Frames in the common resources.</summary>
    public static readonly int[] WINDOW_SEBS = [16, 16, 20, 19, 149, 220];

    public void DrawWindow(Graphics g, int type, string? title, int ofy, int alpha, int flag, int scale, int sebFrame, int anchor) => throw new NotImplementedException();
    public void DrawWindow(Graphics g, int GWidth, int GHeight, int GTop, string t_s) => throw new NotImplementedException();
    public void DrawWindow(Graphics g, int GWidth, int GHeight, int GTop, string t_s, int center) => throw new NotImplementedException();
    public void DrawBox(Graphics g, int x1, int y1, int x2, int y2) => throw new NotImplementedException();

    public int[] DrawCommand(Graphics g, string str, int x, int y, int anchor, bool active, int margin, int cursor, FormBase form, int frame, int selectTextColor) => throw new NotImplementedException();
    public int[] DrawCommand(Graphics g, string str, int x, int y, int anchor, bool active, int margin, int cursor, FormBase form, int frame) => throw new NotImplementedException();
    public int[] DrawCommand(Graphics g, string str, int x, int y, int w, int anchor, bool active, int cursor, FormBase form, int frame) => throw new NotImplementedException();

    public void DrawFukidashi(Graphics g, int x, int y, int width, int height, int edge, bool flipEdge) => throw new NotImplementedException();
    public void DrawFukidashi(Graphics g, string str, int color, int x, int y, int width, int height, int edge, int textAnchor, bool flipEdge, int textLeftMargin, int lineSpace) => throw new NotImplementedException();
    public void DrawFukidashi(Graphics g, int x, int y, int width, int height, int edge, bool flipEdge, Action? drawContent) => throw new NotImplementedException();
    public int[][] GetFukidashiSprites() => throw new NotImplementedException();
    public void DrawHouseFukidashi(Graphics g, string text, int x, int y, int color, int size) => throw new NotImplementedException();
    public void DrawRemindFukidashi(Graphics g, string text, int x, int y, int color, int size) => throw new NotImplementedException();

    public void DrawNumberCircle(Graphics g, int x, int y, int num) => throw new NotImplementedException();
    public void DrawDegreeRank(Graphics g, int x, int y, int rank) => throw new NotImplementedException();
    public void DrawContestClearProgress(Graphics g, int x, int y, CharaData chara) => throw new NotImplementedException();
    public void DrawGoldPass(Graphics g, int x, int y, int scale) => throw new NotImplementedException();
    public bool DrawGoldPasser(Graphics g, Friend? friend, int x, int y, int scale) => throw new NotImplementedException();
    public void DrawScreenFilter(Graphics g, int color, int alpha) => throw new NotImplementedException();
    public void FillArcRect(Graphics g, int x, int y, int w, int h, int r) => throw new NotImplementedException();
    public void DrawButtonSeb(Graphics g, int res, int sebIndex, int sebFrame, int buttonX, int buttonY, int buttonW, int buttonH, SurfaceBase view, int buttonValue, int scale) => throw new NotImplementedException();
}
