namespace Town;

/// <summary>A large word along which a hop runs from letter to letter.</summary>
sealed class HoppingText(string text, int pitch, int edge)
{
    const int FontSize = 20;

    readonly string[] letters_ = [.. text.Select(char.ToString)];

    /// <summary>The word's width when all letters take the least room.</summary>
    public int LeastWidth => letters_.Length * pitch;

    public int GetWidth(Graphics g)
    {
        g.PushFont(FontSize);
        int width = letters_.Sum(letter => GetStep(g, letter));
        g.PopFont();
        return width;
    }

    int GetStep(Graphics g, string letter) => Math.Max((int)g.StringWidth(letter) + 1, pitch);

    /// <param name="x">The middle of the first letter.</param>
    /// <param name="hop">Frames since the hop left the first letter.</param>
    public void Draw(Graphics g, int x, int y, int anchor, int hop)
    {
        g.PushFont(FontSize);
        g.SetColor(AppData.ColorWhite);
        for (int i = 0; i < letters_.Length; i++)
        {
            int lift = (hop - i) switch { 0 or 2 => 1, 1 => 2, _ => 0 };
            g.DrawStringBold(letters_[i], x, y - lift, edge, anchor);
            x += GetStep(g, letters_[i]);
        }
        g.PopFont();
    }
}
