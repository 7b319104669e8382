/*
 * Runs a request panel through up to three states: fading in while fadeFrame_ is 0 or more,
 * asking, and thanking once result_ is RESLUT_REVIEW. Update moves between them and closes the
 * form; Draw reads the same fields, so texts and colours set from outside show at the next
 * drawing. The answer is stored before the callback runs, and GetResult returns it.
 */
namespace VeltaLibrary;

/// <summary>Asks the player to rate the game on the page of its shop.</summary>
public sealed class ReviewForm : LibraryFormBase
{
    public const int RESLUT_NONE = -1;
    public const int RESLUT_CANCEL = 0;
    public const int RESLUT_REVIEW = 1;

    const int FRAME_MAX = 20;
    /// <summary>
    /// The frame image is a grid of 16-pixel pieces, from which DrawRow builds a panel of this
    /// size.
    /// </summary>
    const int FrameImage = 34, Piece = 16;
    const int Width = 200, Height = 130;

    /// <summary>Layers of the review scene: the guide in two poses, the balloon, the pointing hand.</summary>
    const int GuideLayer = 12, BalloonLayer = 14, HandLayer = 15;

    static readonly int ink_ = Graphics.GetColorOfRGB(30, 30, 30);

    /// <summary>
    /// Size of the view, for centring and for the full-screen touch area, and the command under
    /// which touches are registered.
    /// </summary>
    readonly int viewW_, viewH_, touchDlgCmd_;
    int frame_;
    int result_ = RESLUT_NONE;
    string titleMessage_ = "おねがい", fukidashiMessage_ = "よかったらストアでレビューしてね", thanksMessage_ = "レビューありがとう!!", writeMessage_ = "レビューする", endMessage_ = BackLabel;
    int titleTextColor_ = Graphics.WHITE, fukidashiColor_ = ink_, selectColor_ = Graphics.GetColorOfRGB(87, 248, 251), writeColor_ = ink_;
    int fukidashiOffsetX_, fukidashiOffsetY_;
    bool fukidashiVisible_ = true;

    /// <param name="answered">Told once the player has said yes or no.</param>
    public ReviewForm(int viewW, int viewH, int touchDlgCmd, Action? answered) : base(FORMID_REVIEW)
        => (viewW_, viewH_, touchDlgCmd_, Answered) = (viewW, viewH, touchDlgCmd, answered);

    Action? Answered { get; }

    /// <summary>0 lets the request appear slowly; −1 shows it at once.</summary>
    public int fadeFrame_ { get; set; } = -1;

    public int GetResult() => result_;
    public void SetFukidashiOffset(int offsetX, int offsetY) => (fukidashiOffsetX_, fukidashiOffsetY_) = (offsetX, offsetY);
    public void SetFukidashiText(string text) => fukidashiMessage_ = text;
    public void SetFukidashiVisible(bool visible) => fukidashiVisible_ = visible;
    public void SetFukidashiColor(int color) => fukidashiColor_ = color;
    public void SetTitleText(string text) => titleMessage_ = text;
    public void SetTitleColor(int color) => titleTextColor_ = color;
    public void SetSelectColor(int color) => selectColor_ = color;
    public void SetWriteText(string text) => writeMessage_ = text;
    public void SetWriteColor(int color) => writeColor_ = color;
    public void SetThankyouText(string text) => thanksMessage_ = text;
    public void SetEndText(string text) => endMessage_ = text;

    public override bool Init()
    {
        // Clears an earlier answer and the animation, but leaves fadeFrame_ as the caller set it.
        // The back label is held back while a fade is due.
        base.Init();
        (frame_, result_) = (0, RESLUT_NONE);
        SetSoftLabel("", fadeFrame_ < 0 ? BackLabel : "", null, null);
        return true;
    }

    public override bool Update()
    {
        base.Update();
        // Returning early ignores keys during the fade. Starting from 0, the twentieth update ends
        // it by setting -1, and input is guarded at that moment, just as the request begins to
        // accept it.
        if (fadeFrame_ >= 0)
        {
            if (++fadeFrame_ >= FRAME_MAX)
            {
                fadeFrame_ = -1;
                canvas_!.SetInputGuard(100);
                SetSoftLabel("", BackLabel, null, null);
            }
            return true;
        }
        frame_ = (frame_ + 1) % FRAME_MAX;
        if (canvas_!.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            // A second select, after the page was opened, closes the thanks.
            if (result_ == RESLUT_REVIEW)
                return Pop();
            // Nobody is thanked for a page that did not open.
            if (Config.URL_REVIEW is not { Length: > 0 } page || !Canvas.OpenBrowser(page))
                return Cancel();
            // The form stays open, now with the thanks and the end label.
            Answer(RESLUT_REVIEW);
        }
        else if (IsPushSoftLabel(BackLabel, Canvas.KEY_B_BACK))
        {
            return Cancel();
        }
        return true;
    }

    bool Cancel()
    {
        // The callback runs while the form has not yet been popped.
        Answer(RESLUT_CANCEL);
        return Pop();
    }

    void Answer(int result)
    {
        // Set before the callback, so that GetResult called from there gives the new answer.
        result_ = result;
        Answered?.Invoke();
    }

    public override bool ProcessBackKey()
    {
        // During the fade the key is swallowed: nothing is cancelled, yet it is reported as
        // handled.
        if (fadeFrame_ < 0)
            Cancel();
        return true;
    }

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        g.PushOrigin(0, 0, false);
        // The easing gets half the fade as its length, 10 of the 20 updates. The panel itself
        // waits until the fade is over.
        Dim(g, fadeFrame_ < 0 ? 128 : Graph.Easing(0, 128, FRAME_MAX / 2, fadeFrame_, 0));
        if (fadeFrame_ < 0)
            DrawRequest(g, viewW_ / 2, viewH_ / 2);
        g.PopOrigin();
    }

    void DrawRequest(Graphics g, int cx, int cy)
    {
        bool isThanks = result_ == RESLUT_REVIEW;
        int left = cx - Width / 2, top = cy - Height / 2;
        // Three rows make up the frame: the outer ones keep their 16 units of height, the middle
        // one is stretched to 130 - 32 = 98. The fourth call lays the title strip, 20 high, over
        // the top, so it has to come after them.
        DrawRow(g, left, top, Piece, 0, Piece);
        DrawRow(g, left, top + Piece, Height - 2 * Piece, Piece, Piece);
        DrawRow(g, left, top + Height - Piece, Piece, 2 * Piece, Piece);
        DrawRow(g, left, top, 20, 3 * Piece, 20);
        g.DrawString(LT(titleMessage_), cx, cy - 61, Graphics.ANCHOR_CENTER, titleTextColor_);

        var review = Veltalib.Review;
        // Frames 0 to 9 show layer 12 and frames 10 to 19 layer 13.
        review?.Draw(g, cx - 90, cy - 43, 0, GuideLayer + frame_ / (FRAME_MAX / 2));
        // Hides the balloon and its text together, the thanks included.
        if (fukidashiVisible_)
        {
            review?.Draw(g, cx + fukidashiOffsetX_ - 90, cy + fukidashiOffsetY_ - 34, 0, BalloonLayer);
            TextLayout.Draw(g, LT(isThanks ? thanksMessage_ : fukidashiMessage_), cx + fukidashiOffsetX_ - 84, cy + fukidashiOffsetY_ - 30, 168, 14, fukidashiColor_, 6, Centre, false);
        }
        g.FillRect(cx - 60, cy + 43, 120, 16, selectColor_);
        TextLayout.Draw(g, LT(isThanks ? endMessage_ : writeMessage_), cx - 60, cy + 43, 120, 16, writeColor_, 6, Centre, false);
        // The hand moves one unit to the right and back, changing every five frames.
        review?.Draw(g, cx - 74 + frame_ / 5 % 2, cy + 46, 0, HandLayer);

        // Once the page was opened, a tap anywhere goes back to the game.
        if (isThanks)
            AddTouch(touchDlgCmd_, 0, 0, viewW_, viewH_, VALUE_SELECT, null);
        else
            AddTouch(touchDlgCmd_, left, top, Width, 146, VALUE_SELECT, null);
    }

    /// <summary>A row of the frame: its ends as they are, its middle stretched.</summary>
    static void DrawRow(Graphics g, int x, int y, int height, int sourceY, int sourceHeight)
    {
        // Without the image no frame is drawn, but texts and touch areas remain.
        if (Veltalib.resource?.GetImage(FrameImage) is not { } image)
            return;
        g.DrawScaledImage(image, x, y, Piece, height, 0, sourceY, Piece, sourceHeight);
        // The middle piece fills what the two ends leave: 200 - 32 = 168 units from a source 16
        // wide.
        g.DrawScaledImage(image, x + Piece, y, Width - 2 * Piece, height, Piece, sourceY, Piece, sourceHeight);
        g.DrawScaledImage(image, x + Width - Piece, y, Piece, height, 2 * Piece, sourceY, Piece, sourceHeight);
    }
}
