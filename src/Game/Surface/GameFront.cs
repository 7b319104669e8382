namespace Town;

/// <summary>
/// Lies over everything and takes no touches. While the data are to be moved to another device, it shows their code,
/// but never on a picture that is taken of the screen.
/// </summary>
public sealed class GameFront : SurfaceBase
{
    const int Light = unchecked((int)0xFFFFFFFF);

    public override void OnTouchEvent(TouchEvent e) { }
    public override bool IsGameSurface() => false;
    public override void RotateClear() { }
    public void SetFade(int fade) { }

    public override void Draw(Graphics g)
    {
        var data = AppData.GetInstance();
        if (data.GetSysSaveI(AppData.SYSSAVEI_FORCE_MIGRATION) != 1 || data.GetSysSaveI(AppData.SYSSAVEI_MIGRATION_STATE) != 0
            || FormManagerBase.GetInstance()?.IsCapturing() == true)
        {
            return;
        }
        g.SetRenderRect(GetX(), GetY(), GetWidth(), GetHeight());
        g.Scale(GetScaleRatio());
        g.PushFont(8);
        string code = data.GetSysSaveS(AppData.SYSSAVES_MIGRATION_CODE) ?? "";
        g.DrawString(code, GetGameWidth() / 2, 1, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_TOP, Light);
        g.DrawString(code, GetGameWidth() / 2, GetGameHeight() - 4, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_BOTTOM, Light);
        g.PopFont();
        g.Scale(100);
        g.ClearRenderRect();
    }
}
