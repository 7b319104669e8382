namespace Town;

/// <summary>The text of a number that is drawn in every frame but seldom changes.</summary>
public sealed class KeptText(Func<long, string> write)
{
    long value_;
    string? text_;

    public string Of(long value)
    {
        if (text_ == null || value != value_)
            text_ = write(value_ = value);
        return text_;
    }

    /// <summary>The next text is written anew, in the language of that moment.</summary>
    public void Forget() => text_ = null;
}
