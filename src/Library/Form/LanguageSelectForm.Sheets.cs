/*
 * Lets a developer write the game's texts into CSV files and try a translation fetched over HTTPS,
 * within the form of the language list. UpdateTools starts either job; after that state_ and th_
 * decide whether UpdateSheets and DrawSheets offer the sheets, wait for the worker or preview what
 * arrived. Run fetches on that worker, leaves the bytes in received_ and then clears th_ to report
 * the end. A dialog from ShowDialog carries its follow-up in number_, which the next UpdateSheets
 * acts on.
 */
using System.Text;

namespace VeltaLibrary;

// For translators, behind the developer's switch: writes the texts of the game into files, and tries a translation from a sheet on the web.
public sealed partial class LanguageSelectForm
{
    const int STATE_SELECT = 0;
    const int STATE_SHEET_SELECT = 1;
    /// <summary>
    /// Covers the fetch and what follows it: th_ tells whether the worker still runs, received_
    /// whether it brought anything.
    /// </summary>
    const int STATE_LOADING = 2;

    const string WriteLabel = "CSV出力", ReadLabel = "CSV入力", CancelLabel = "ｷｬﾝｾﾙ";
    const string CustomPack = "CustomCsv";
    /// <summary>
    /// Put on a dialog so that UpdateSheets knows what follows it: 39 ends in Gameover, 99 leads
    /// back to the language list, and 0 changes nothing.
    /// </summary>
    const int RestartDialog = 39, FailureDialog = 99;
    const int SheetWidth = 222, SheetRowHeight = 28, PreviewLines = 12, DotFrames = 8;

    readonly string accessID_ = Config.CSV_ID ?? "";
    readonly string[] sheets_ = (Config.CSV_NAMES ?? "").Split('/', StringSplitOptions.RemoveEmptyEntries);
    int state_;
    int frame_;
    int sheetSelect_;
    /// <summary>
    /// Set from ShowDialog until the next UpdateSheets; meanwhile Update goes there even in
    /// STATE_SELECT.
    /// </summary>
    DialogForm? toolDialog_;
    /// <summary>
    /// Volatile, so that a thread which reads the worker's null here also sees the received_
    /// written before it.
    /// </summary>
    volatile JThread? th_;

    /// <summary>The sheet that has arrived; none after a failure.</summary>
    byte[]? received_;

    bool IsToolDialogOpen() => toolDialog_ != null;

    void ChangeState(int state)
    {
        (state_, frame_) = (state, 0);
        bool isTool = state == STATE_SELECT && Config.DEBUG;
        SetSoftLabel(isTool ? WriteLabel : "", state == STATE_LOADING ? CancelLabel : BackLabel, isTool ? ReadLabel : null, null);
    }

    public static string GetSpreadsheetURL(string deployId, string sheetName) => $"https://{Config.HOST_CSV}/macros/s/{deployId}/exec?sheetName={Uri.EscapeDataString(sheetName)}";

    /// <summary>
    /// Guards the way into the sheet list, whose wrap-around divides by the number of sheets and so
    /// needs at least one.
    /// </summary>
    public bool CheckSpreadsheetSetting() => accessID_.Length > 0 && sheets_.Length > 0 && Config.HOST_CSV.Length > 0;

    void UpdateTools()
    {
        if (IsPushSoftLabel(WriteLabel, 0))
            WriteTemplates();
        else if (!IsPushSoftLabel(ReadLabel, 0))
            return;
        else if (CheckSpreadsheetSetting())
            ChangeState(STATE_SHEET_SELECT);
        else
            ShowDialog("CSV ERROR", LT("下記の設定を見直してください。\nConfig.CSV_ID = \"<0>\"\nConfig.CSV_NAMES = \"<1>\"", $"{accessID_}\t{Config.CSV_NAMES}"), 0);
    }

    void ShowDialog(string title, string message, int number)
    {
        toolDialog_ = new DialogForm(Dialog.DIALOG_INFO, title, message, null, false) { number_ = number };
        toolDialog_.SetDrawBG(false);
        Push(toolDialog_);
    }

    bool UpdateSheets()
    {
        frame_++;
        if (toolDialog_ is { } dialog)
        {
            toolDialog_ = null;
            if (dialog.number_ == RestartDialog)
                app_!.Gameover();
            else if (dialog.number_ == FailureDialog)
                ChangeState(STATE_SELECT);
            return true;
        }
        if (state_ == STATE_SHEET_SELECT)
        {
            // Adding Length - 1 steps back without going negative: with three sheets, 0 goes to 2.
            if (canvas_!.CheckKeyRepeat(Canvas.KEY_UP))
                sheetSelect_ = (sheetSelect_ + sheets_.Length - 1) % sheets_.Length;
            else if (canvas_.CheckKeyRepeat(Canvas.KEY_DOWN))
                sheetSelect_ = (sheetSelect_ + 1) % sheets_.Length;
            if (canvas_.CheckKeyPulse(Canvas.KEY_SELECT))
            {
                // th_ has to be set before Start, since Run clears it at its end: set afterwards,
                // it could outlive a quick fetch and the wait would not end.
                ChangeState(STATE_LOADING);
                (th_ = new JThread(this)).Start();
            }
            else if (IsPushSoftLabel(BackLabel, Canvas.KEY_B_BACK))
            {
                ChangeState(STATE_SELECT);
            }
        }
        else if (th_ != null)
        {
            // True while nothing is pressed; cancelling closes the whole form with empty results
            // instead of returning to the sheets.
            return !IsPushSoftLabel(CancelLabel, Canvas.KEY_B_BACK) || GiveUp();
        }
        else if (received_ == null)
        {
            ShowDialog("CSV ERROR", LT("CSV読込に失敗しました。"), FailureDialog);
        }
        else if (canvas_!.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            // A pack that is refused opens no dialog, and the preview stays for another try or the
            // way back.
            if (Language.SetLanguagePack(CustomPack, received_, true))
                ShowDialog("CSV OK", LT("CSV読込が完了しました。"), RestartDialog);
        }
        else if (IsPushSoftLabel(BackLabel, Canvas.KEY_B_BACK))
        {
            ChangeState(STATE_SELECT);
        }
        return true;
    }

    /// <summary>Fetches the chosen sheet.</summary>
    public void Run()
    {
        // Otherwise a failed fetch would show the sheet of an earlier one.
        received_ = null;
        try
        {
            received_ = Http.Connect(GetSpreadsheetURL(accessID_, sheets_[sheetSelect_ % sheets_.Length]), null, false);
        }
        catch (Exception error) when (error is not JThreadAbortException)
        {
            Log.Info("[LanguageSelectForm]", error);
        }
        finally
        {
            // Comes after received_ is filled, and also on an abort that the filter lets through:
            // from here on UpdateSheets takes the result as final.
            th_ = null;
            SetSoftLabel("", BackLabel, null, null);
        }
    }

    /// <summary>Writes the texts of the game in the language that is in use, for a translator to begin with.</summary>
    void WriteTemplates()
    {
        // From these the translation goes out from Japanese; the others from English.
        string? suffix = langs_[index_] switch { "日本語" => "", "中文(简体)" => "_SC", "中文(繁體)" => "_TC", "한국어" => "_ko", _ => null };
        var now = DateTime.Now;
        Language.MakeLangPackTemplate(suffix != null, now.Year * 100 + now.Month, out string file, out string original, out string? copy, true);
        if (!string.IsNullOrEmpty(suffix))
            file = file.Replace("_ja", suffix, StringComparison.Ordinal);
        string folder = Path.Combine(GameHost.Current.Machine.DataFolder, "Localize");
        Log.Info($"outputCSV[{folder}]");
        // Taken after the suffix was exchanged, so both files of a pair carry it: a_ja.csv becomes
        // a_SC(org).csv and a_SC(cpy).csv for simplified Chinese.
        string name = Path.GetFileNameWithoutExtension(file);
        Write(copy == null ? file : name + "(org).csv", original);
        if (copy != null)
            Write(name + "(cpy).csv", copy);
        ShowDialog("CSV OK", folder, 0);

        void Write(string target, string text)
        {
            // An existing folder is kept and existing files are overwritten. The text is expected
            // with bare \n, which becomes \r\n, and no byte order mark is written.
            Directory.CreateDirectory(folder);
            File.WriteAllText(Path.Combine(folder, target), text.Replace("\n", "\r\n", StringComparison.Ordinal), new UTF8Encoding(false));
        }
    }

    /// <summary>
    /// The low 16 bits hold the row that DrawSheets put in, the rest the kind of value; masking
    /// them off lets each row match.
    /// </summary>
    public override int GetTouchValue(int type, int index) => (type & ~0xFFFF) == VALUE_SELMENU ? sheetSelect_ : base.GetTouchValue(type, index);

    public override void SetTouchValue(int type, int value)
    {
        if ((type & ~0xFFFF) == VALUE_SELMENU)
            sheetSelect_ = value;
        else
            base.SetTouchValue(type, value);
    }

    void DrawSheets(Graphics g, int width, int height)
    {
        if (state_ == STATE_SHEET_SELECT)
        {
            // Three sheets give 3 * 28 + 24 = 108 in height, so the window starts 54 above the
            // middle.
            int content = SheetRowHeight * sheets_.Length, x = width / 2 - SheetWidth / 2, y = height / 2 - (content + TitleHeight) / 2;
            DrawWindow(g, x, y, SheetWidth, content + TitleHeight);
            TextLayout.Draw(g, accessID_, x, y, SheetWidth, 20, titleColor_, 6, Centre, false);
            for (int i = 0; i < sheets_.Length; i++)
            {
                int rowY = y + TitleHeight + SheetRowHeight * i;
                DrawStrip(g, x + 16, rowY + 6, 188, i == sheetSelect_);
                TextLayout.Draw(g, sheets_[i], x + 20, rowY + 4, SheetWidth - 40, SheetRowHeight - 8, i == sheetSelect_ ? selectedColor_ : textColor_, 6, Centre, false);
                AddTouch(ID_DLGCMD, x, rowY, SheetWidth, SheetRowHeight, VALUE_SELMENU | i, null);
            }
        }
        else if (th_ != null)
        {
            int x = width / 2 - 100, y = height / 2 - 55;
            DrawWindow(g, x, y, 200, 110);
            g.DrawString(LT("メッセージ"), width / 2, y + 5, Graphics.ANCHOR_CENTER, titleColor_);
            // Zero to three dots, one more every 8 frames, starting over after 32.
            TextLayout.Draw(g, LT("通信中") + new string('.', frame_ / DotFrames % 4), x, y + 21, 200, 89, textColor_, 6, Centre, false);
        }
        else if (received_ != null)
        {
            int x = width / 2 - 112, y = height / 2 - 100;
            DrawWindow(g, x, y, 224, 200);
            g.DrawString(LT("メッセージ"), width / 2, y + 5, Graphics.ANCHOR_CENTER, titleColor_);
            // The preview stops after 12 lines; the language pack gets the whole of received_.
            TextLayout.Draw(g, string.Join("<br>", Encoding.UTF8.GetString(received_).Split('\n').Take(PreviewLines)), x, y + 25, 224, 147, Graphics.BLACK, 0, 0, false);
            DrawStrip(g, x + 52, y + 178, 120, true);
            TextLayout.Draw(g, "Load Start", x + 52, y + 178, 120, 16, selectedColor_, 6, Centre, false);
            AddTouch(ID_DLGCMD, x + 52, y + 172, 120, 28, null);
        }
    }
}
