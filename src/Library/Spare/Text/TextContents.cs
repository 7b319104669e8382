namespace VeltaLibrary;

/// <summary>A text with its size, colours and style, which draws itself.</summary>
public struct TextContents
{
    [Flags]
    enum Flags
    {
        None = 0,
        Bold = 1,
        Shadow = 2,
        SizeDefault = 4,
        ColorDefault = 8,
        StyleDefault = 16,
    }

    public enum Styles
    {
        Plain,
        Bold,
        Shadow,
    }

    const int Black = unchecked((int)0xFF000000);
    const int ShadowColor = 64 << 24;
    const int DefaultSize = 12;
    const int SmallestSize = 3;

    Flags flag_;
    int fontSize_;
    int color_;

    public string? Text { get; set; }

    /// <summary>Colour of the outline or the shadow.</summary>
    public int Color2 { get; set; }

    /// <summary>The text shrinks to this width; 0 for any.</summary>
    public int WidthMax { get; set; }

    public TextContents(string? text, int color, Styles style, int color2, int size)
    {
        Text = text;
        fontSize_ = size;
        color_ = color;
        Color2 = Black;
        Style = style;
        if (color2 != 0)
            Color2 = color2;
    }

    public TextContents(string? text) : this(text, Black, Styles.Plain, 0, DefaultSize)
        => flag_ |= Flags.SizeDefault | Flags.ColorDefault | Flags.StyleDefault;

    public TextContents(string? text, int color) : this(text, color, Styles.Plain, 0, DefaultSize)
        => flag_ |= Flags.SizeDefault | Flags.StyleDefault;

    public TextContents(string? text, int color, int size) : this(text, color, Styles.Plain, 0, size)
        => flag_ |= Flags.StyleDefault;

    public TextContents(string? text, int color, Styles style, int color2) : this(text, color, style, color2, DefaultSize)
        => flag_ |= Flags.SizeDefault;

    public TextContents(Graphics g, string? label, Styles style, int color2 = 0) : this(label, g.GetColor(), style, color2, g.GetFont().size_)
    {
    }

    public TextContents(Graphics g, string? label) : this(g, label, Styles.Plain)
        => flag_ |= Flags.StyleDefault;

    public static implicit operator TextContents(string? text) => new(text);

    public int FontSize
    {
        readonly get => fontSize_;
        set
        {
            fontSize_ = value;
            IsSizeDefault = false;
        }
    }

    public int Color
    {
        readonly get => color_;
        set
        {
            color_ = value;
            IsColorDefault = false;
        }
    }

    public Styles Style
    {
        readonly get => IsBold ? Styles.Bold : IsShadow ? Styles.Shadow : Styles.Plain;
        set
        {
            IsBold = value == Styles.Bold;
            IsShadow = value == Styles.Shadow;
            IsStyleDefault = false;
            Color2 = value switch
            {
                Styles.Bold => Black,
                Styles.Shadow => ShadowColor,
                _ => 0,
            };
        }
    }

    public bool IsBold { readonly get => Has(Flags.Bold); set => Set(Flags.Bold, value); }
    public bool IsShadow { readonly get => Has(Flags.Shadow); set => Set(Flags.Shadow, value); }
    public bool IsSizeDefault { readonly get => Has(Flags.SizeDefault); set => Set(Flags.SizeDefault, value); }
    public bool IsColorDefault { readonly get => Has(Flags.ColorDefault); set => Set(Flags.ColorDefault, value); }
    public bool IsStyleDefault { readonly get => Has(Flags.StyleDefault); set => Set(Flags.StyleDefault, value); }

    readonly bool Has(Flags flag) => (flag_ & flag) != 0;

    void Set(Flags flag, bool on) => flag_ = on ? flag_ | flag : flag_ & ~flag;

    public readonly override string ToString() => Text ?? "";

    public readonly void Draw(Graphics g, float x, float y, int anchor)
    {
        if (string.IsNullOrEmpty(Text))
            return;
        var size = fontSize_;
        if (WidthMax > 0)
        {
            using var font = new Font(g.GetFont());
            font.SetSize(size, true);
            while (size > SmallestSize && font.StringWidth(Text) > WidthMax)
            {
                font.SetSize(--size, true);
                if ((anchor & (Graphics.ANCHOR_MIDDLE | Graphics.ANCHOR_BOTTOM)) == 0)
                    y += 0.5f;
            }
        }
        g.PushFont(size);
        try
        {
            if (IsShadow)
            {
                g.SetColor(ShadowColor);
                g.DrawString(Text, x + 1, y, anchor);
                g.DrawString(Text, x + 1, y + 1, anchor);
                g.DrawString(Text, x, y + 1, anchor);
            }
            g.SetColor(color_);
            if (IsBold)
                g.DrawStringBold(Text, x, y, Color2, anchor);
            else
                g.DrawString(Text, x, y, anchor);
        }
        finally
        {
            g.PopFont();
        }
    }
}
