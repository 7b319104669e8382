namespace Town;

/// <summary>The text of a talk window: it writes itself letter by letter, one page after the other.</summary>
sealed class TalkPages
{
    const int Width = 192;
    const int Height = 68;
    const int LineSpace = 6;

    public static readonly int TextColor = Graphics.GetColorOfRGB(40, 40, 40);

    readonly TextLayout layout_;
    readonly string[] pages_;
    int page_;
    LateClick lateClick_;

    public TalkPages(string[] pages, int speed, TextLayout layout)
    {
        pages_ = pages;
        layout_ = layout;
        layout_.SetSize(Width, Height);
        layout_.SetSpeed(speed);
        layout_.SetTextFormat(true);
        layout_.SetColor(TextColor);
        layout_.SetLineSpace(LineSpace);
        ShowPage();
    }

    /// <summary>The whole page is written.</summary>
    public bool IsWritten => layout_.IsEnd();

    void ShowPage() => layout_.SetText(page_ < pages_.Length ? pages_[page_] : "");

    public void Update()
    {
        layout_.Frame();
        lateClick_.Update(IsWritten);
    }

    /// <summary>Writes the rest of the page, or turns it. False after the last one.</summary>
    public bool GoOn()
    {
        if (!IsWritten)
        {
            layout_.Flush();
            lateClick_.Forget();
            return true;
        }
        if (lateClick_.IsLate)
            return true;
        if (page_ + 1 >= pages_.Length)
            return false;
        page_++;
        ShowPage();
        return true;
    }

    public void Draw(Graphics g, int x, int y) => layout_.Draw(g, x, y);
    public void Dispose() => layout_.Dispose();
}
