/*
 * Draws the two faces of the rent window, chosen by showsStatement_: the scene at the counter and
 * the statement list. It only reads the queue, which Update steps, and takes positions, poses and
 * amounts from each payer's State, X and Frame. DrawStatement leaves the rows to the form's scroll
 * list, which calls DrawRow through the delegate set in Init. The scene's helpers work in
 * coordinates of the 232 by 118 picture, with 116 as its middle.
 */
namespace Town;

public sealed partial class RentWindow
{
    const int Left = Graphics.ANCHOR_LEFT, Centre = Graphics.ANCHOR_CENTER, Right = Graphics.ANCHOR_RIGHT;

    const int SceneWidth = 232, SceneHeight = 118, PopFrames = 10;
    const int CashierSeb = 8;
    const int Walking = 6, Lifting = 20, Strolling = 2;
    const int HomeScale = 22, NameFrames = 5, NameEnd = 28, NameLeaves = 3;

    static readonly int band_ = Graphics.GetColorOfRGB(0xF3, 0xDD, 0xBA);

    readonly KeptText counted_ = new(static money => $"{AppData.LT("合計")} {AppData.YEN(money)}"), paid_ = new(static money => $"{AppData.LT("家賃")} {AppData.YEN(money)}"),
        landPrice_ = new(static money => $"{AppData.LT("地価")} {AppData.YEN(money)}");

    /// <summary>
    /// Filled by Init, as they don't change while the window is open.
    /// </summary>
    string people_ = "", total_ = "", share_ = "";

    public override void Draw(Graphics g)
    {
        if (showsStatement_)
            DrawStatement(g);
        else
            DrawScene(g);
    }

    void DrawStatement(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("家賃収入"), 0, 4))
            return;
        g.DrawString(AppData.LT("明細票"), 21, 32, Left, AppData.DEF_COLOR_BLACK);
        g.DrawString(AppData.LT("住民"), 164, 32, Left, AppData.DEF_COLOR_BLACK);
        g.DrawString(people_, 220, 32, Right, AppData.DEF_COLOR_BLACK);
        SubForm.DrawWndBox(g, 3);
        Form.DrawScrollList(g, 16, 48, false);
        g.DrawString(total_, 120, 196, Centre, AppData.DEF_COLOR_BLACK);
    }

    /// <summary>
    /// Called by the scroll list for a row of rows_, with x and y as its upper left corner.
    /// </summary>
    void DrawRow(Graphics g, int index, int x, int y)
    {
        var row = rows_[index];
        g.FillRect(x, y, RowWidth, 19, band_);
        g.DrawFitted(row.Name, x + 4, y + 9, 98, AppData.DEF_COLOR_BLUE);
        g.ClipRect(x + 104, y, 104, 18, true);
        // The line goes on out of sight at the left.
        for (int i = 0; i < row.Payments.Length && i < 7; i++)
            DrawPerson(g, row.Payments[i].Owner, x + 193 - 20 * i, y + 24, Strolling, Form.frame_ + row.Payments[i].Owner.id);
        g.PopClip();
        g.DrawFitted(share_, x + 4, y + 29, 98, AppData.DEF_COLOR_BLACK, Centre);
        g.DrawFitted(row.Sum, x + 106, y + 29, 98, AppData.DEF_COLOR_BLACK, Centre);
    }

    void DrawPerson(Graphics g, CharaData who, int x, int y, int sprite, int frame) => Game.DrawHuman(g, x, y, sprite, frame, who, 0, 100, -1, -1, -1, false);

    void DrawScene(Graphics g)
    {
        int frame = Form.frame_;
        Game.SetOffsetPosCenter(g, SceneWidth, SceneHeight);
        // The picture springs open around its own middle during the first ten frames; everything
        // up to PopMatrix is scaled with it.
        float size = frame < PopFrames ? Easing.BackOut(0f, 1f, PopFrames, frame) : 1;
        g.PushMatrix(Matrix.ScaleTemporary(size, size, SceneWidth / 2, SceneHeight / 2));
        int alpha = BeginFade(g, Graph.Easing(0, 255, PopFrames, frame, 80));
        Game.DrawSeb(g, 0, 0, AppData.RSRES_GAME, RoomBackdrop, 0, -1, -1);
        EndFade(g, alpha);
        Game.DrawSeb(g, 33, 98, AppData.RSRES_ANIMAL, CashierSeb, frame, -1, -1);
        if (frame > PopFrames)
            DrawPayers(g);
        DrawCounted(g, frame - PopFrames);
        // Once the last one has paid, the prompt replaces the amount on the counter, though the
        // total may still be rising for some frames.
        if (!queue_.IsOver)
            DrawCoins(g, paid_.Of(queue_.Rent), 16, 34);
        else
            Game.DrawSeb(g, 215, 107, AppData.RSRES_COM, Prompt, frame, -1, -1);
        g.PopMatrix();
        GameView.AddTouch(GameView.ID_DLGCMD);
    }

    void DrawPayers(Graphics g)
    {
        g.ClipRect(1, 1, SceneWidth - 2, SceneHeight - 2, true);
        foreach (var payer in queue_.Payers)
        {
            // Passes over those still outside at the right, and those who have left, who remain in
            // the list at -15.
            if (payer.X is <= -15 or >= SceneWidth + 15)
                continue;
            if (payer.State != RentQueue.Pays)
            {
                // The walking animation runs faster the faster the payer moves: leaving is the
                // quickest.
                int pace = payer.State switch { RentQueue.Waits => 1, RentQueue.Comes => 2, _ => 3 };
                DrawPerson(g, payer.Payment.Owner, payer.X, 98, Walking, payer.Frame * pace);
                continue;
            }
            // Paying lasts longer than the lifting may, so the pose stays on its last frame. If
            // the animation isn't found, this is frame 0.
            int last = (SpritePart.FindSeb(Game.resChara_, Lifting)?.GetMaxFrame() ?? 1) - 1;
            g.SetFlipMode(Graphics.FLIP_HORIZONTAL);
            DrawPerson(g, payer.Payment.Owner, payer.X, 98, Lifting, Math.Min(payer.Frame, last));
            g.SetFlipMode(Graphics.FLIP_NONE);
        }
        // Everyone before index Paid has paid, so this is the one whose turn it is. IsOver must be
        // tested first, because Paid then equals the length of the list.
        if (!queue_.IsOver && queue_.Payers[queue_.Paid] is { State: RentQueue.Pays } current)
            DrawTenant(g, current);
        g.PopClip();
    }

    /// <summary>Who pays, and for which home.</summary>
    void DrawTenant(Graphics g, RentQueue.Payer payer)
    {
        // Negative while the name comes in or stands, then the frames since it began to go.
        // NameEnd and NameLeaves add up to 31, the last Frame drawn in Pays, so the name has faded
        // out just as the payer turns to leave.
        int frame = payer.Frame, left = frame - NameEnd;
        int fade = left < 0 ? Graph.Easing(0, 255, NameFrames, frame, 80) : Graph.Easing(255, 0, NameLeaves, left, -80);
        int drop = left < 0 ? Graph.Easing(-3, 0, NameFrames, frame, 80) : Graph.Easing(0, 3, NameLeaves, left, -80);
        int alpha = BeginFade(g, fade);
        g.PushFont(10);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(payer.Payment.Owner.GetPlayerCharaName(), 116, 103 + drop, AppData.ColorBlack, Centre);
        string price = landPrice_.Of(payer.Payment.LandPrice);
        // Half the width of picture and price together, which centres the pair on 116. A price 60
        // pixels wide gives 37: the picture goes to 82 and the text ends at 153.
        int half = ((int)g.StringWidth(price) + 14) / 2;
        SubForm.DrawScaledChipModel(g, Data.mapChipData[payer.Payment.Chip], 119 - half, 70 - World.world.map!.sizeH * HomeScale / 100, HomeScale, 0);
        g.SetColor(AppData.ColorBlack);
        g.DrawStringBold(price, 116 + half, 59, AppData.ColorWhite, Right);
        g.PopFont();
        EndFade(g, alpha);
    }

    void DrawCounted(Graphics g, int frame)
    {
        // The caller passes the frame less PopFrames, so the total fades in and slides down only
        // after the picture has opened.
        int alpha = BeginFade(g, Graph.Easing(0, 255, PopFrames, frame, 80));
        DrawCoins(g, counted_.Of(queue_.Total), 20, 4 + Graph.Easing(-5, 0, PopFrames, frame, 80));
        EndFade(g, alpha);
    }

    /// <summary>A coin before an amount, in the middle.</summary>
    void DrawCoins(Graphics g, string text, int size, int y)
    {
        // The font has to be set before the width is measured, as the centring depends on it.
        g.PushFont(size);
        int half = ((int)g.StringWidth(text) + 22) / 2;
        Game.DrawSeb(g, 116 - half, y, AppData.RSRES_GAME, MoneyIcon, 0, -1, -1);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(text, 116 + half, y, AppData.ColorBlack, Right);
        g.PopFont();
    }

    /// <summary>
    /// Returns the alpha for the matching EndFade, which must get the same value: at 255 no mode is
    /// pushed, and none may be popped.
    /// </summary>
    static int BeginFade(Graphics g, int alpha)
    {
        if (alpha < 255)
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        return alpha;
    }

    static void EndFade(Graphics g, int alpha)
    {
        if (alpha < 255)
            g.PopRenderMode();
    }
}
