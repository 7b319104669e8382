namespace VeltaLibrary;

/// <summary>Draws the text field with its title and buttons, and says which of them was touched.</summary>
sealed class InputPainter : IDisposable
{
    const int LogicalSize = 240;
    const int LABEL_H = 45;
    const int INPUTFIELD_W = 200;
    const int INPUTFIELD_H = 26;
    const int BOX_W = 240;
    const int BOX_H = 127;
    const int BUTTON_H = 32;
    const int OFFSET = 12;
    const int TopGap = 5;
    const int FontSize = 20;
    const int SmallFontSize = 15;
    const int Untouched = -1;

    static readonly Rgba32 composed_ = new(40, 90, 200, 255), marked_ = new(255, 214, 150, 255);

    readonly PlainPainter painter_ = new();

    /// <summary>Where the input method was told that the text stands.</summary>
    (int X, int Y, int Width, int Height) told_;

    /// <summary>What the finger went down on; an answer needs it to come up there too.</summary>
    int pressed_ = Untouched;

    /// <returns>0 the field, 1 the left button, 2 the right one; −1 for none.</returns>
    public int Draw(string title, TextField field, string negative, string positive, int select)
    {
        painter_.Begin();
        float scale = Math.Max(Math.Min(painter_.Width, painter_.Height) / LogicalSize, 1);
        float width = BOX_W * scale, height = BOX_H * scale;
        float x = (painter_.Width - width) / 2, y = (painter_.Height - height) / 2;
        painter_.Fill(0, 0, painter_.Width, painter_.Height, PlainPainter.Shade);
        painter_.Frame(x, y, width, height, scale, PlainPainter.Paper, PlainPainter.Paper);
        DrawTitle(title, x, y + TopGap * scale, width, scale);

        float fieldX = x + (BOX_W - INPUTFIELD_W) / 2 * scale, fieldY = y + (LABEL_H + OFFSET) * scale;
        float fieldWidth = INPUTFIELD_W * scale, fieldHeight = INPUTFIELD_H * scale;
        var place = ((int)fieldX, (int)(painter_.Height - fieldY - fieldHeight), (int)fieldWidth, (int)fieldHeight);
        if (told_ != place)
        {
            told_ = place;
            GameHost.Current.Input.SetTextInput(true, told_.X, told_.Y, told_.Width, told_.Height);
        }
        DrawField(field, fieldX, fieldY, fieldWidth, fieldHeight, select == 0, scale);

        float buttonWidth = (width - 3 * 4 * scale) / 2, buttonHeight = BUTTON_H * scale, buttonY = y + height - buttonHeight - 4 * scale;
        float negativeX = x + 4 * scale, positiveX = negativeX + buttonWidth + 4 * scale;
        DrawButton(negative, negativeX, buttonY, buttonWidth, buttonHeight, select == 1, scale);
        DrawButton(positive, positiveX, buttonY, buttonWidth, buttonHeight, select == 2, scale);

        foreach (var touch in GameHost.Current.Input.Touches)
        {
            var at = new Vector2(touch.Position.X, painter_.Height - touch.Position.Y);
            int under = IsIn(at, fieldX, fieldY, fieldWidth, fieldHeight) ? 0
                : IsIn(at, negativeX, buttonY, buttonWidth, buttonHeight) ? 1
                : IsIn(at, positiveX, buttonY, buttonWidth, buttonHeight) ? 2 : Untouched;
            if (touch.Phase == TouchPhase.Began)
                pressed_ = under;
            else if (touch.Phase == TouchPhase.Ended && under == pressed_)
                return under;
        }
        return Untouched;
    }

    static bool IsIn(Vector2 at, float x, float y, float width, float height) =>
        at.X >= x && at.X < x + width && at.Y >= y && at.Y < y + height;

    void DrawTitle(string title, float x, float y, float width, float scale)
    {
        string[] lines = title.Replace("<br>", "\n").Split('\n');
        float size = Fit(lines.MaxBy(l => l.Length)!, (lines.Length > 1 ? SmallFontSize : FontSize) * scale, width - 8 * scale);
        size = Math.Min(size, LABEL_H * scale / lines.Length / 1.2f);
        float lineHeight = painter_.GetLineHeight(size);
        y += (LABEL_H * scale - lines.Length * lineHeight) / 2;
        foreach (string line in lines)
        {
            painter_.Line(line, x + (width - painter_.Measure(line, size)) / 2, y, size, PlainPainter.Ink);
            y += lineHeight;
        }
    }

    /// <summary>The size at which the text is no wider than the width.</summary>
    float Fit(string text, float size, float width) => Math.Min(size, size * width / Math.Max(painter_.Measure(text, size), 1));

    void DrawField(TextField field, float x, float y, float width, float height, bool isChosen, float scale)
    {
        float margin = 3 * scale, size = height * 0.68f;
        if (isChosen)
            painter_.Frame(x - 2 * scale, y - 2 * scale, width + 4 * scale, height + 4 * scale, scale, PlainPainter.Chosen, PlainPainter.Chosen);
        painter_.Frame(x, y, width, height, scale, PlainPainter.White, PlainPainter.White);
        string before = field.Text[..field.Caret], after = field.Text[field.Caret..];
        // A long text moves to the left so that the caret stays in sight.
        float room = width - 2 * margin;
        while (before.Length > 0 && painter_.Measure(before + field.Composition, size) > room)
            before = before[(char.IsSurrogatePair(before + " ", 0) ? 2 : 1)..];
        while (after.Length > 0 && painter_.Measure(before + field.Composition + after, size) > room)
            after = after[..^(after.Length > 1 && char.IsSurrogatePair(after, after.Length - 2) ? 2 : 1)];
        float textX = x + margin, textY = y + (height - painter_.GetLineHeight(size)) / 2;
        if (field.IsMarked)
            painter_.Fill(textX, y + margin, painter_.Measure(before + after, size), height - 2 * margin, marked_);
        textX = DrawPart(before, textX, textY, size, PlainPainter.Ink);
        textX = DrawPart(field.Composition, textX, textY, size, composed_);
        if (isChosen && JSystem.CurrentTimeMillis() / 500 % 2 == 0)
            painter_.Fill(textX, y + margin, Math.Max(scale, 1), height - 2 * margin, PlainPainter.Ink);
        DrawPart(after, textX, textY, size, PlainPainter.Ink);
    }

    float DrawPart(string text, float x, float y, float size, Rgba32 color)
    {
        if (text.Length == 0)
            return x;
        painter_.Line(text, x, y, size, color);
        return x + painter_.Measure(text, size);
    }

    void DrawButton(string label, float x, float y, float width, float height, bool isChosen, float scale)
    {
        var (top, bottom) = isChosen ? (PlainPainter.ChosenTop, PlainPainter.Chosen) : (PlainPainter.ButtonTop, PlainPainter.Button);
        painter_.Frame(x, y, width, height, scale, top, bottom);
        float size = Fit(label, FontSize * 0.8f * scale, width - 8 * scale);
        painter_.Line(label, x + (width - painter_.Measure(label, size, HostFontStyle.Bold)) / 2, y + (height - painter_.GetLineHeight(size)) / 2, size, PlainPainter.Ink, HostFontStyle.Bold);
    }

    public void Dispose() => painter_.Dispose();
}
