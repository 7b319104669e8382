namespace Town;

/// <summary>The badge that tells whether this device has an account. It opens the account's page; held for five seconds, it forgets the account first.</summary>
public sealed class AccountButton
{
    const int Value = 1, Size = 16;
    const int HoldMillis = 5000;

    /// <summary>0 while the badge isn't held.</summary>
    long touchBegin_;

    /// <summary>Its middle stands at the point. Without an account server there is none.</summary>
    public static void Draw(Graphics g, int x, int y)
    {
        if (!VeltaAccount.IsOffered || (VeltaAccount.IsLogined ? Veltalib.Linked : Veltalib.Unlinked) is not { } seb)
            return;
        DrawIcon(g, seb, 0, x, y, GameView.GetInstance().CheckTouch(GameView.ID_DLGSEL, Value) ? Size * 1.1f : Size);
        GameView.AddTouch(g, GameView.ID_DLGSEL, x - Size / 2, y - Size / 2, Size, Size, Value, TouchOption.Create().Margin(4, 4, 4, 4));
    }

    /// <summary>A picture of the library as small as that, with its middle at the point.</summary>
    internal static void DrawIcon(Graphics g, Seb seb, int frame, int x, int y, float size)
    {
        var bounds = seb.GetBRect();
        float scale = size / Math.Max(bounds.Height, 1);
        g.PushMatrix(Matrix.ScaleTemporary(scale, scale, 0, 0));
        seb.Draw(g, x - (bounds.X + bounds.Width / 2f) * scale, y - (bounds.Y + bounds.Height / 2f) * scale, frame, -1);
        g.PopMatrix();
    }

    /// <returns>False when the touch was for the badge.</returns>
    public bool OnTouchEvent(TouchEvent e)
    {
        if (e.component is not { id: GameView.ID_DLGSEL, value: Value })
            return true;
        long now = JSystem.CurrentTimeMillis();
        switch (e.type)
        {
            case TouchEvent.TYPE_DOWN:
                touchBegin_ = now;
                break;
            case TouchEvent.TYPE_ON when touchBegin_ != 0 && now - touchBegin_ > HoldMillis:
                touchBegin_ = 0;
                VeltaAccount.ResetUsrObjId();
                break;
            case TouchEvent.TYPE_UP:
                FormManager.GetInstance().Push(new HttpForm(static (_, _) => VeltaAccount.CheckOpenPage(), null));
                break;
        }
        return false;
    }
}
