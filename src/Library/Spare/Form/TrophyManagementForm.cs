/*
 * Lists achievement ids and acts on the selected row. Init builds trophyList_, and select_ runs
 * through one series of rows: first the ids, then AllUnlock, AllReset and ThanksReset, whose
 * indices follow from the list's length. Update moves select_ and calls Decide, which changes
 * achievements or a stored flag and reports through Log; Draw shows the rows with their present
 * state and the latest message.
 */
namespace VeltaLibrary;

/// <summary>For developers: unlocks and locks the achievements of a platform one by one.</summary>
public sealed class TrophyManagementForm() : LibraryFormBase(FORMID_TROPHY_MANAGER)
{
    const int IdCount = 100, RowsInColumn = 14, RowHeight = 11, ColumnWidth = 150;
    const int LogFrames = 20;

    string[] trophyList_ = [];
    string? log_;
    int logTime_;

    int AllUnlock => trophyList_.Length;
    int AllReset => trophyList_.Length + 1;
    int ThanksReset => trophyList_.Length + 2;

    public override bool Init()
    {
        base.Init();
        SetSoftLabel("", BackLabel, null, null);
        // Asks for the ids of 0 to 99; OfType drops the nulls, so the list closes up over numbers
        // that have no achievement.
        trophyList_ = [.. Enumerable.Range(0, IdCount).Select(Trophy.GetAchievementId).OfType<string>()];
        return true;
    }

    public void Log(string text) => (log_, logTime_) = (text, 0);

    public override bool Update()
    {
        base.Update();
        // Log sets the count to 0, so a message goes away on the 20th Update after it.
        if (log_ != null && ++logTime_ >= LogFrames)
            log_ = null;
        // The last row is for the mouse only.
        int rows = ThanksReset;
        // With 20 ids, rows is 22, so the keys move over 0 to 21, and down from 21 gives 22 % 22 =
        // 0.
        if (canvas_!.CheckKeyRepeat(Canvas.KEY_UP))
            select_ = (select_ + rows - 1) % rows;
        else if (canvas_.CheckKeyRepeat(Canvas.KEY_DOWN))
            select_ = (select_ + 1) % rows;
        if (canvas_.CheckKeyPulse(Canvas.KEY_SELECT))
            Decide();
        else if (IsPushSoftLabel(BackLabel, Canvas.KEY_B_BACK))
            return Pop();
        return true;
    }

    void Decide()
    {
        if (select_ == AllUnlock)
        {
            for (int i = 0; i < trophyList_.Length; i++)
                Trophy.Unlock(i, false);
            Log(LT("全ての実績をアンロックしました"));
        }
        else if (select_ == AllReset)
        {
            Trophy.Clear();
            Log(LT("全ての実績をリセットしました"));
        }
        else if (select_ == ThanksReset)
        {
            PlayerPrefs.DeleteKey(SteamInputManager.PREF_STEAM_REVIEW);
            PlayerPrefs.Save();
            Log(LT("フラグをリセットしました"));
        }
        else
        {
            string id = trophyList_[select_];
            int trophy = Trophy.GetAchievementIndex(id);
            // Read before the change, since the message below has to tell which way it went.
            bool isUnlocked = Trophy.IsUnlock(trophy);
            if (isUnlocked)
                Trophy.Lock(trophy);
            else
                Trophy.Unlock(trophy, true);
            Log(LT(isUnlocked ? "[<0>] をリセットしました" : "[<0>] をアンロックしました", id));
        }
    }

    public override bool ProcessBackKey() => Pop();

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        g.PushOrigin(0, 0, false);
        var (width, height) = Dim(g, 192);
        g.PushFont(8);
        g.SetColor(Graphics.WHITE);
        // Max throws on an empty sequence of int, so DefaultIfEmpty supplies a 0; the state text
        // then stands 80 + 20 = 100 to the right of the name.
        int status = Math.Max(80, trophyList_.Select(id => g.StringWidth(id)).DefaultIfEmpty(0).Max()) + 20;
        // The first column holds 15 rows, k 0 to 14, and later ones 14: k = 15 gives column 1, row
        // 0, and k = 28 gives column 1, row 13.
        for (int k = 0; k < trophyList_.Length; k++)
        {
            // A column's last row is the one whose number its rows divide.
            int column = Math.Max(0, k - 1) / RowsInColumn, row = column == 0 ? k : k - column * RowsInColumn - 1;
            DrawRow(g, k, $"No.{k,2} {trophyList_[k]}", 25 + column * ColumnWidth, 10 + RowHeight * row, width, 16);
            g.DrawString(Trophy.IsUnlock(Trophy.GetAchievementIndex(trophyList_[k])) ? "[UNLOCK]" : "[------]", 25 + column * ColumnWidth + status, 10 + RowHeight * row);
        }
        // The line goes below the longest column: 20 ids give 10 + 11 × 15 = 175.
        int y = 10 + RowHeight * Math.Min(trophyList_.Length, RowsInColumn + 1);
        g.FillRect(10, y, width - 20, 1, Graphics.WHITE);
        DrawRow(g, AllUnlock, "All Unlock", 25, y + 3, width, 14);
        DrawRow(g, AllReset, "All Reset", 25, y + 3 + RowHeight, width, 14);
        g.FillRect(10, y + 3 + 2 * RowHeight, width - 20, 1, Graphics.WHITE);
        DrawRow(g, ThanksReset, "Thanks Reset", 25, y + 6 + 2 * RowHeight, width, 14);
        if (log_ != null)
            g.DrawString(log_, width / 2, height - 10, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_BOTTOM, Graphics.YELLOW);
        g.PopFont();
        g.PopOrigin();
    }

    void DrawRow(Graphics g, int index, string text, int x, int y, int width, int height)
    {
        if (index == select_)
            g.DrawString("○", x - 15, y);
        g.DrawString(text, x, y);
        AddTouch(ID_DLGCMD, x, y - 2, width, height, VALUE_SELECT | index, TouchOption.Create(TouchOption.FLAG_MARKER));
    }
}
