namespace Town;

/// <summary>A text about a number that is made anew only when the number changes: texts are drawn in every frame.</summary>
struct NumberLabel(Func<long, string> format)
{
    long value_;
    string? text_;

    public string Of(long value)
    {
        if (text_ == null || value != value_)
            (value_, text_) = (value, format(value));
        return text_;
    }
}
