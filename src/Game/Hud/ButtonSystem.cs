namespace Town;

/// <summary>Buttons over the map.</summary>
public partial class ButtonSystem
{
    const int PressedAlpha = 128;

    /// <summary>Draws a sprite button and registers its touch area; a touched one lights up.</summary>
    /// <param name="frame">−1 for the frame that the sprite shows everywhere now.</param>
    /// <param name="dynamic">Drawn on the zoomed map: the area is registered after it.</param>
    public static void DrawButton(Graphics g, int id, int x, int y, int resId, int sebId, int frame, int value, int anchor, bool dynamic, TouchOption? option, int scale)
    {
        var game = AppData.GetInstance();
        var res = game.GetResourceManager(resId);
        if (res == null || SpritePart.FindSeb(res, sebId) is not { } seb)
            return;
        frame = ResourceManagerExtension.FrameOf(seb, frame);
        var bounds = seb.GetBoundingRect(frame);
        res.DrawSebEx(g, x, y, sebId, frame, scale, anchor);
        var view = GameView.GetInstance();
        if (view.CheckTouch(id, value))
        {
            g.PushRenderMode(Graphics.OP_ADD, PressedAlpha, PressedAlpha);
            g.PushBlendMode(Graphics.BLEND_COLOR, 255, 255, 255, 255);
            res.DrawSebEx(g, x, y, sebId, frame, scale, anchor);
            g.PopBlendMode();
            g.PopRenderMode();
        }

        if ((anchor & Graphics.ANCHOR_CENTER) != 0)
            x -= bounds.Width / 2;
        else if ((anchor & Graphics.ANCHOR_RIGHT) != 0)
            x -= bounds.Width;
        if ((anchor & Graphics.ANCHOR_MIDDLE) != 0)
            y -= bounds.Height / 2;
        else if ((anchor & Graphics.ANCHOR_BOTTOM) != 0)
            y -= bounds.Height;
        if (!dynamic)
        {
            GameView.AddTouch(g, id, x, y, seb, frame, value, option);
            return;
        }
        float zoom = view.scaleRatio * (game.frmGame_?.scale_ ?? 100) / 10000;
        GameView.AddTouchDelay(g, id, (int)(x * zoom), (int)(y * zoom), seb, frame, value, option);
    }
}
