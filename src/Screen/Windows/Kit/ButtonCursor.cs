namespace Town;

/// <summary>Lets the arrow keys choose among the buttons of a window. Nothing is marked until one of them is used.</summary>
sealed class ButtonCursor(SubForm form)
{
    static readonly Canvas canvas_ = Canvas.GetInstance();

    int[] buttons_ = [];
    int chosen_ = -1;

    /// <param name="buttons">The key id that each button clicks, in the order of the arrow keys.</param>
    public void Reset(params int[] buttons) => (buttons_, chosen_) = (buttons, -1);

    /// <summary>Once a frame. Return clicks the marked button; the window hears of it in the next frame.</summary>
    /// <param name="sideways">The keys to the sides choose, too.</param>
    public void Step(bool sideways)
    {
        if (buttons_.Length == 0 || !canvas_.CheckPhysicalKey())
            return;
        if (canvas_.CheckKeyRepeat(Canvas.KEY_DOWN | (sideways ? Canvas.KEY_RIGHT : 0)))
            chosen_ = (chosen_ + 1) % buttons_.Length;
        else if (canvas_.CheckKeyRepeat(Canvas.KEY_UP | (sideways ? Canvas.KEY_LEFT : 0)))
            chosen_ = (Math.Max(chosen_, 0) + buttons_.Length - 1) % buttons_.Length;
        else if (chosen_ >= 0 && canvas_.CheckKeyPulse(Canvas.KEY_SELECT))
            canvas_.KeyClick(1 << buttons_[chosen_]);
    }

    /// <summary>Marks a button that the arrow keys have chosen.</summary>
    public void Draw(Graphics g, int button, int x, int y, int width, int height)
    {
        if (chosen_ >= 0 && buttons_[chosen_] == button)
            form.DrawCursorRect(g, x, y, width, height);
    }
}
