namespace Town;

// The town on screen: a still layer, drawn when something asks for it, and a moving one.
public sealed partial class GameForm
{
    public static Offscreen? offscreen_;

    public Image.Format offscreenImageFormat_ = Image.Format.ARGB32;

    /// <summary>For how many frames the still part of the town is drawn anew.</summary>
    public int updateStaticRenderCount_;

    /// <summary>Blurs the picture of the town.</summary>
    public static bool Blur
    {
        get => offscreen_?.Blur ?? false;
        set
        {
            if (offscreen_ != null)
                offscreen_.Blur = value;
        }
    }

    public void UpdateStaticRender(int count) => updateStaticRenderCount_ = count;
    public bool IsUpdateStaticRender() => updateStaticRenderCount_ > 0;

    public void SetRenderTextureFormat(Image.Format format) => throw new NotImplementedException();

    /// <summary>The picture of the town is made anew, in the size and format that it should have now.</summary>
    public void ResetOffscreen() => throw new NotImplementedException();

    public bool DynamicRender(Graphics g, Offscreen target) => throw new NotImplementedException();
    public bool StaticRender(Graphics g, Offscreen target) => throw new NotImplementedException();
    public void GetLayoutMethod(out int width, out int height, out Image.Format format, out Image.Filter filterMode) => throw new NotImplementedException();
    public void DrawOffscreen(Graphics g) => throw new NotImplementedException();

    /// <summary>A meadow with the way back, until the town is drawn here.</summary>
    public override void Draw(Graphics g)
    {
        base.Draw(g);
        int w = view_.GetGameWidth(), h = view_.GetGameHeight();
        g.FillRect(0, 0, w, h, Graphics.GetColorOfRGB(112, 178, 96));
        g.SetColor(Graphics.WHITE);
        const int centre = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;
        g.DrawStringBoldLite(LT("準備中"), w / 2, h / 2, Graphics.BLACK, centre);
        g.DrawStringBoldLite(LT("戻る"), w / 2, h - 30, Graphics.BLACK, centre);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }
}
