namespace Town;

/// <summary>Lets the arrow keys choose among the buttons and rows of a window. Nothing is marked until one of them is used.</summary>
sealed class ButtonCursor(SubForm form)
{
    const int Key = 0xffff;

    static readonly Canvas canvas_ = Canvas.GetInstance();

    int[] places_ = [];
    int chosen_ = -1;

    /// <param name="places">In the order of the arrow keys: the key id that a button clicks, or the touch value of a row.</param>
    public void Reset(params int[] places)
    {
        if (!places.AsSpan().SequenceEqual(places_))
            (places_, chosen_) = (places, -1);
    }

    /// <summary>Once a frame, before the window looks at its keys. Return chooses a row at once and clicks a button for the next frame.</summary>
    /// <param name="sideways">The keys to the sides choose, too.</param>
    public void Step(bool sideways)
    {
        if (places_.Length == 0 || !canvas_.CheckPhysicalKey())
            return;
        if (canvas_.CheckKeyRepeat(Canvas.KEY_DOWN | (sideways ? Canvas.KEY_RIGHT : 0)))
            chosen_ = (chosen_ + 1) % places_.Length;
        else if (canvas_.CheckKeyRepeat(Canvas.KEY_UP | (sideways ? Canvas.KEY_LEFT : 0)))
            chosen_ = (Math.Max(chosen_, 0) + places_.Length - 1) % places_.Length;
        if (chosen_ < 0)
            return;
        bool isButton = places_[chosen_] <= Key;
        form.select_ = isButton ? -1 : places_[chosen_] & Key;
        if (isButton && canvas_.CheckKeyPulse(Canvas.KEY_SELECT))
            canvas_.KeyClick(1 << places_[chosen_]);
    }

    /// <summary>Marks a button or row that the arrow keys have chosen.</summary>
    public void Draw(Graphics g, int place, int x, int y, int width, int height)
    {
        if (chosen_ >= 0 && places_[chosen_] == place)
            form.DrawCursorRect(g, x, y, width, height);
    }
}
