/*
 * Shows the languages in one or two columns and leaves the number of the chosen row in results_,
 * for GetResults to return. Init enters STATE_SELECT; Update then moves select_ by the keys until
 * a choice or the way back pops the form, but hands over to UpdateSheets while another state or a
 * tool dialog is active. Draw splits by state as well and, for Hindi, changes the font around
 * DrawLanguages, which also registers a touch area for each row.
 */
using System.Globalization;

namespace VeltaLibrary;

/// <summary>The list of languages. It only tells which row was chosen; whoever opened it applies the language.</summary>
public sealed partial class LanguageSelectForm : LibraryFormBase, JRunnable
{
    const int RowsInOneColumn = 6;
    const int TitleHeight = 24;
    const int ScaledListWidth = 400;
    const float ListScale = 0.75f;

    readonly string[] langs_;
    readonly int index_;
    readonly bool draw2rows_;
    string?[] results_ = new string?[2];

    public LanguageSelectForm(string[] languages, int index, string? customPackLocation) : base(FORMID_LANGUAGESELECT)
    {
        _ = customPackLocation;
        // ConvertAll fills a new array, so the caller's list keeps its own spelling.
        langs_ = Array.ConvertAll(languages, name => name == "हिंदी" ? "हिन्दी" : name);
        draw2rows_ = langs_.Length > RowsInOneColumn;
        // index_ stays on the language that the list was opened with, while select_ moves.
        index_ = select_ = index;
    }

    /// <summary>The number of the chosen row as text, or two nulls.</summary>
    public string?[] GetResults() => results_;

    public override bool Init()
    {
        base.Init();
        ChangeState(STATE_SELECT);
        return true;
    }

    public override bool Update()
    {
        base.Update();
        if (state_ != STATE_SELECT || IsToolDialogOpen())
            return UpdateSheets();
        // Rows fill from left to right, so in two columns the entry below is two further on.
        int step = draw2rows_ ? 2 : 1;
        if (canvas_!.CheckKeyRepeat(Canvas.KEY_UP))
            MoveSelection(-step);
        else if (canvas_.CheckKeyRepeat(Canvas.KEY_DOWN))
            MoveSelection(step);
        else if (draw2rows_ && canvas_.CheckKeyRepeat(Canvas.KEY_LEFT))
            MoveSelection(-1);
        else if (draw2rows_ && canvas_.CheckKeyRepeat(Canvas.KEY_RIGHT))
            MoveSelection(1);

        if (canvas_.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            // Only the first slot is filled; the second stays null.
            results_[0] = select_.ToString(CultureInfo.InvariantCulture);
            return Pop();
        }
        if (Config.DEBUG)
            UpdateTools();
        return !IsPushSoftLabel(BackLabel, Canvas.KEY_B_BACK) || GiveUp();
    }

    /// <summary>
    /// Adding the length keeps the sum from going negative: with 7 languages, -2 from 0 gives 5,
    /// and 2 from 6 gives 1. Needs at least one language.
    /// </summary>
    internal void MoveSelection(int step) => select_ = (select_ + step + langs_.Length) % langs_.Length;

    bool GiveUp()
    {
        results_ = new string?[2];
        return Pop();
    }

    public override bool ProcessBackKey() => GiveUp();

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        g.PushOrigin(0, 0, false);
        var (width, height) = Dim(g, 128);
        if (state_ != STATE_SELECT)
            DrawSheets(g, width, height);
        else if (Language.CheckHindi())
            DrawWithHostFont(g, width, height);
        else
            DrawLanguages(g, width, height);
        g.PopOrigin();
    }

    /// <summary>A font that writes one script only can't name the other languages.</summary>
    void DrawWithHostFont(Graphics g, int width, int height)
    {
        // These switches are static and outlast this form's drawing, hence the finally that sets
        // them back even when a row fails to draw.
        Font.WritesAllScripts = true;
        Language.UnicodeToChanakyaEnable = false;
        g.PushFont(new Font());
        try
        {
            DrawLanguages(g, width, height);
        }
        finally
        {
            g.PopFont();
            Language.UnicodeToChanakyaEnable = true;
            Font.WritesAllScripts = false;
        }
    }

    void DrawLanguages(Graphics g, int width, int height)
    {
        int rowHeight = draw2rows_ ? 26 : 28, windowWidth = 152, column = 150;
        float scale = 1;
        if (draw2rows_)
        {
            windowWidth = 302;
            // A landscape screen narrower than 400 shrinks the whole list to 0.75; others below
            // 318 get narrower columns instead: 240 gives a window of 224 and columns of 111.
            if (width < ScaledListWidth && width > height)
                scale = ListScale;
            else if (width - 16 < windowWidth)
                (windowWidth, column) = (width - 16, (width - 18) / 2);
        }
        // Rounded up for an odd count: 7 languages take 4 rows, 104 high.
        int content = rowHeight * (draw2rows_ ? (langs_.Length + 1) / 2 : langs_.Length);
        int x = width / 2 - windowWidth / 2, y = height / 2 - (content + TitleHeight) / 2;
        if (scale != 1)
            g.PushMatrix(Matrix.ScaleTemporary(scale, scale, width / 2f, height / 2f));
        DrawWindow(g, x, y, windowWidth, content + TitleHeight);
        g.DrawString($"Select Language({langs_.Length})", width / 2, y + 5, Graphics.ANCHOR_CENTER, titleColor_);
        for (int i = 0; i < langs_.Length; i++)
        {
            int rowX = draw2rows_ ? x + i % 2 * column : x;
            int rowY = y + TitleHeight + rowHeight * (draw2rows_ ? i / 2 : i);
            DrawRow(g, i, rowX, rowY, column, rowHeight);
            // Repeats by hand the matrix's scaling about the middle, so that touches match the
            // picture: at width 360 and scale 0.75, a row at 29 gets its area at 66.
            int touchX = (int)(width / 2f + (rowX - width / 2f) * scale), touchY = (int)(height / 2f + (rowY - height / 2f) * scale);
            AddTouch(ID_DLGCMD, touchX, touchY, (int)(column * scale), (int)(rowHeight * scale), VALUE_SELECT | i, null);
        }
        if (scale != 1)
            g.PopMatrix();
    }

    void DrawRow(Graphics g, int i, int x, int y, int column, int rowHeight)
    {
        bool isSelected = i == select_;
        if (i == index_)
            Veltalib.Window?.DrawHorizontalLayer(g, x + 14, y + 4, column - 28, 3, 0);
        // The opening language has the window's layer behind it and gets a strip only while it is
        // selected.
        if (isSelected || i != index_)
            DrawStrip(g, x + 16, y + 6, column - 32, isSelected);
        TextLayout.Draw(g, langs_[i], x + 20, y + 4, column - 40, rowHeight - 8, isSelected ? selectedColor_ : textColor_, 6, Centre, false);
    }
}
