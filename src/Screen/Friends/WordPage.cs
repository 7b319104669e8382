/*
 * Lists the fixed phrases for one line of a letter and gives the picked one to the chosen
 * callback. Init reads the town's rank, filters the phrases and sets up the list; UpdateList and
 * DrawRow then speak of rows by their index in words_. That array therefore has to stay as it is
 * once SetList has its length.
 */
namespace Town;

/// <summary>The ready-made lines of letters. A greater town knows more of them.</summary>
public sealed class WordPage(int line, Action<int, MailWordData> chosen) : ListPage
{
    const int ListX = 17, ListY = 30, RowWidth = 206, RowHeight = 22, Visible = 8;
    const int LockSeb = 62, CursorSeb = 3;

    static readonly int edge_ = Graphics.GetColorOfRGB(201, 201, 201), innerEdge_ = Graphics.GetColorOfRGB(223, 223, 223), fill_ = Graphics.GetColorOfRGB(241, 241, 241);

    readonly string title_ = VeltaText.LT(" メッセージを作成  <0>行目", line + 1);
    MailWordData[] words_ = [];
    int rank_;

    public override void Init()
    {
        rank_ = Game.GetSaveI(AppData.SAVEI_TOWN_RANK);
        // Those of the next rank can be seen already.
        words_ = Array.FindAll(Data.mailWordData, word => word is { type: MailWordData.COMMENT_TYPE_FIXED } && word.rankCond <= rank_ + 1);
        SetList(words_.Length, Visible, RowHeight, 1);
    }

    public override void Update()
    {
        int taken = UpdateList();
        // None is no index, so it is ruled out before words_ is read. A locked row that is taken
        // does nothing, and the page stays open.
        if (taken != None && words_[taken].rankCond <= rank_)
        {
            chosen(line, words_[taken]);
            Form.Pop();
        }
        else if (Game.IsPushSoftLabel(AppData.SOFT_MODORU))
        {
            Form.Pop();
        }
    }

    public override void Draw(Graphics g)
    {
        Dim(g);
        DrawFrame(g, title_);
        SubForm.DrawWndBox(g, 4);
        g.PushFont(10);
        DrawRows(g, ListX, ListY, RowWidth, 227);
        g.PopFont();
    }

    protected override void DrawRow(Graphics g, int index, int x, int y)
    {
        var word = words_[index];
        // The same test as in Update, so that a row looks open exactly when it can be taken.
        bool isOpen = word.rankCond <= rank_;
        Lib.FillBox3(g, x, y, RowWidth, RowHeight, edge_, innerEdge_, isOpen ? fill_ : AppData.ColorGray);
        if (!isOpen)
        {
            Game.DrawSeb(g, x + 5, y + 3, AppData.RSRES_COM, LockSeb, 0, -1, -1);
            g.DrawFitted(VeltaText.LT("街ランク<0>で解放", word.rankCond), x + 22, y + 11, 180, AppData.ColorOrange);
            // A locked row ends here: it shows the lock and the rank it needs, but neither its
            // phrase nor the mark of the cursor.
            return;
        }
        if (index == Marked)
            g.FillRect(x + 3, y + 3, 198, 16, MarkedFill);
        g.DrawFitted(word.word, x + 8, y + 11, 180, AppData.ColorBlack);
        if (index == Marked)
            Game.DrawSeb(g, x + 196, y + 11, AppData.RSRES_COM, CursorSeb, Form.loopCounter_, -1, -1);
    }
}
