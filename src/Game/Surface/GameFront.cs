namespace Town;

/// <summary>
/// Lies over everything and takes no touches. While the data are to be moved to another device, it shows their code,
/// but never on a picture that is taken of the screen.
/// </summary>
public sealed class GameFront : SurfaceBase
{
    const int BandWidth = 170, BandHeight = 15;

    static readonly int band_ = Graphics.GetColorOfRGB(0, 0, 0, 160);

    public override void OnTouchEvent(TouchEvent e) { }
    public override bool IsGameSurface() => false;
    public override void RotateClear() { }
    public void SetFade(int fade) { }

    public override void Draw(Graphics g)
    {
        var migration = MyMigration.GetInstance();
        if (!migration.IsCodeShown || FormManagerBase.GetInstance()?.IsCapturing() == true)
            return;
        float scale = GameView.GetInstance().GetScaleRatio();
        int middle = (int)(GetWidth() * 50 / scale), bottom = (int)(GetHeight() * 100 / scale);
        string text = $"{Language.LT("ﾃﾞｰﾀｺｰﾄﾞ")} 『<co=255,255,0>{migration.Code}</co>』";
        g.SetRenderRect(GetX(), GetY(), GetWidth(), GetHeight());
        g.Scale(scale);
        foreach (int y in (int[])[0, bottom - BandHeight])
            g.FillRect(middle - BandWidth / 2, y, BandWidth, BandHeight, band_);
        TextLayout.Draw(g, text, middle, 1, AppData.ColorWhite, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_TOP, false);
        TextLayout.Draw(g, text, middle, bottom - 4, AppData.ColorWhite, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_BOTTOM, false);
        g.Scale(100);
        g.ClearRenderRect();
    }
}
