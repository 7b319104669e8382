/*
 * Puts a letter together from ready-made phrases and sends it to one friend. Selecting a line
 * opens a WordPage, which calls Choose with the line and the phrase; Choose stores it in lines_
 * and moves the cursor on. SendLetter checks that there is something to send and that the mailbox
 * allows it, then sends within Form.Exchange.
 */
namespace Town;

/// <summary>A letter of up to three ready-made lines, which every language has.</summary>
public sealed class WritePage(Friend receiver) : ChoicePage
{
    /// <summary>
    /// One past the last line's index, so a cursor value is either an index into lines_ or Send.
    /// </summary>
    const int Send = Message.COMMENT_MAX;
    const int LineX = 17, LineY = 60, LineWidth = 206, LineHeight = 24, LineStep = 32;

    static readonly int lineEdge_ = Graphics.GetColorOfRGB(201, 201, 201), lineFill_ = Graphics.GetColorOfRGB(241, 241, 241);
    static readonly int hint_ = Graphics.GetColorOfRGB(166, 167, 179);
    /// <summary>
    /// The three lines are written out here while lines_ takes its length from Message.COMMENT_MAX;
    /// the two have to be changed together.
    /// </summary>
    static readonly int[] places_ = [0, 1, 2, Send];

    /// <summary>
    /// Null stands for a line without a phrase yet.
    /// </summary>
    readonly MailWordData?[] lines_ = new MailWordData?[Message.COMMENT_MAX];
    readonly string receiver_ = VeltaText.LT("<0>さんへ", receiver.name_ ?? "");

    public override void Update()
    {
        MoveCursor(places_);
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            if (Form.select_ == Send)
                SendLetter();
            else
                Open(new(FriendForm.TYPE_FRIEND_MSG_PARTS, new WordPage(Form.select_, Choose)));
        }
        else if (Game.IsPushSoftLabel(AppData.SOFT_MODORU))
        {
            Form.Pop();
        }
    }

    void Choose(int line, MailWordData word)
    {
        lines_[line] = word;
        Form.select_ = Math.Min(line + 1, Send);
    }

    void SendLetter()
    {
        string lines = string.Join(Message.DELIMITER, lines_.OfType<MailWordData>().Select(static word => word.id_));
        string id = receiver.friendId_ ?? "";
        if (lines.Length == 0)
        {
            Form.Push(VeltaText.LT("ことばを選んでください"));
        }
        else if (!Mailbox.CanWriteTo(id))
        {
            Form.Push(VeltaText.LT("すこし待ってから送ってください。"));
        }
        else
        {
            // The second callback replaces this page with the confirmation, so the letter is not
            // left open behind it.
            Form.Exchange(() => Mailbox.Send(id, lines),
                () => Replace(SubForm.MakeDialog(VeltaText.LT("メールを送りました"), "了解", 0, "メッセージ", DialogWindow.UsualFontSize, false)));
        }
    }

    public override void Draw(Graphics g)
    {
        DrawFrame(g, " メールを書く ");
        SubForm.DrawWndBox(g, 3);
        DrawCentred(g, receiver_, 120, 37, 190, AppData.ColorBlack);
        for (int i = 0; i < lines_.Length; i++)
        {
            // The boxes start at 60, 92 and 124, with 8 pixels between one and the next.
            int y = LineY + LineStep * i;
            Lib.FillBox2(g, LineX, y, LineWidth, LineHeight, lineEdge_, lineFill_);
            DrawCentred(g, lines_[i]?.word ?? "ここをタッチ", 120, y + LineHeight / 2, LineWidth - 12, lines_[i] == null ? hint_ : AppData.ColorBlack);
            // The cursor is 2 pixels smaller on each side than the box, while the touch area
            // covers the whole box.
            DrawCursor(g, i, LineX + 2, y + 2, LineWidth - 4, LineHeight - 4);
            AddChoice(g, i, LineX, y, LineWidth, LineHeight);
        }
        DrawButton(g, "送信", Send, 70, 190);
    }
}
