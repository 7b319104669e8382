namespace VeltaLibrary;

// Small kana over kanji: registered by word, or given in the text by a tag. Japanese only.
public sealed partial class TextLayout
{
    sealed record Ruby(string Word, string[] Parts);

    /// <summary>A ruby given by a tag, which gathers the characters that it stands over.</summary>
    sealed class MacroRuby(string ruby)
    {
        readonly string[] parts_ = ruby.Split('/');
        string source_ = "";

        public int Index { get; private set; } = -1;

        public Ruby ToRuby() => new(source_, parts_);

        /// <summary>Takes a character; false when the ruby is complete.</summary>
        public bool Add(char letter, int index)
        {
            if (Index == -1)
                Index = index;
            source_ += letter;
            return parts_.Length == 1 || source_.Length < parts_.Length;
        }
    }

    static readonly Dictionary<char, List<Ruby>> rubyTable_ = [];

    readonly List<MacroRuby> macroRubies_ = [];
    bool rubyEnable_;

    public void SetRubyEnable(bool enable) => rubyEnable_ = enable;

    /// <summary>Percent of the text's size.</summary>
    public static int GetRubyFontScale() => 40;

    public static int GetEmphasisFontScale() => 75;

    public static void ClearRuby() => rubyTable_.Clear();

    /// <summary>Registers a word's ruby: one part for the whole word, or one for each character parted by "/".</summary>
    public static void AddRuby(string word, string ruby)
    {
        word = word.Trim();
        ruby = ruby.Trim();
        if (word.Length == 0)
            return;
        var parts = ruby.Split('/');
        if (parts.Length > 1 && parts.Length != word.Length)
            Log.Info($"ルビの数が不一致:{word}|{ruby}");
        if (!rubyTable_.TryGetValue(word[0], out var list))
            rubyTable_[word[0]] = list = [];
        list.Add(new Ruby(word, parts));
    }

    public static void AddRuby(string source)
    {
        foreach (var piece in source.Split('\n'))
        {
            var line = piece.Trim();
            if (line.Length == 0)
                continue;
            var fields = line.Split('|');
            if (fields.Length < 2)
                Log.Info($"ルビの解析失敗:{line}");
            else
                AddRuby(fields[0], fields[1]);
        }
    }

    void PlaceRubies()
    {
        if (!Language.Japanese() || (!rubyEnable_ && macroRubies_.Count == 0))
            return;
        WithFinalFont(() =>
        {
            var font = new Font();
            font.Copy(font_);
            font.AdjustFontSize(scaleRatio_);
            for (var block = 0; block < textBlocks_.Length; block++)
                for (var letter = 0; letter < textBlocks_[block].text_.Length; letter++)
                    if (CheckRuby(block, letter) is { } ruby)
                        PlaceRuby(ruby, block, letter, font);
        });
    }

    /// <summary>The ruby that begins at a character. One given by a tag is taken out, so that it is placed once.</summary>
    Ruby? CheckRuby(int block, int letter)
    {
        var text = textBlocks_[block].text_;
        var index = macroRubies_.FindIndex(ruby => ruby.Index == textBlocks_[block].start_ + letter);
        if (index >= 0)
        {
            var found = macroRubies_[index].ToRuby();
            macroRubies_.RemoveAt(index);
            return found;
        }
        if (!rubyEnable_ || !rubyTable_.TryGetValue(text[letter], out var list))
            return null;
        var next = block + 1 < textBlocks_.Length ? textBlocks_[block + 1].text_ : "";
        return list.Find(ruby => StartsWith(text.AsSpan(letter), next, ruby.Word));
    }

    static bool StartsWith(ReadOnlySpan<char> text, string next, string word)
        => text.Length >= word.Length
            ? text.StartsWith(word, StringComparison.Ordinal)
            : word.AsSpan().StartsWith(text, StringComparison.Ordinal) && next.AsSpan().StartsWith(word.AsSpan(text.Length), StringComparison.Ordinal);

    void PlaceRuby(Ruby ruby, int index, int letter, Font font)
    {
        var block = textBlocks_[index];
        var x = (float)(int)(block.x_ + font.StringWidth(block.text_[..letter]));
        if (ruby.Parts.Length == ruby.Word.Length && ruby.Parts.Length > 1)
        {
            for (var i = 0; i < ruby.Word.Length; i++, letter++)
            {
                if (letter >= block.text_.Length)
                {
                    if (++index >= textBlocks_.Length)
                        return;
                    block = textBlocks_[index];
                    x = block.x_;
                    letter = 0;
                }
                var width = font.StringWidth(ruby.Word[i].ToString()) * 0.97f;
                Spread(block, ruby.Parts[i], x, width);
                x += width;
            }
        }
        else if (ruby.Parts.Length == 1 && ruby.Word.Length > 0)
        {
            var here = block.text_.Length - letter;
            var text = ruby.Parts[0];
            if (here >= ruby.Word.Length)
            {
                Spread(block, text, x, font.StringWidth(ruby.Word) * 0.97f);
                return;
            }
            // The word goes on in the next block: the ruby is shared by the characters on each side.
            var share = Math.Min(text.Length, Math.Max(1, (int)(text.Length * (here * 100 / ruby.Word.Length) / 100f + 0.5f)));
            Spread(block, text[..share], x, font.StringWidth(block.text_[letter..]) * 0.97f);
            if (index + 1 >= textBlocks_.Length)
                return;
            var next = textBlocks_[index + 1];
            var rest = Math.Min(next.text_.Length, ruby.Word.Length - here);
            Spread(next, text[share..], next.x_, font.StringWidth(next.text_[..rest]) * 0.97f);
        }
    }

    /// <summary>Sets the characters of a ruby evenly over a width.</summary>
    void Spread(TextBlock block, string ruby, float x, float width)
    {
        if (ruby.Length == 0)
            return;
        var pitch = Math.Max(width / ruby.Length, font_.GetHeight() * GetRubyFontScale() / 100);
        var center = x + width / 2 - pitch * (ruby.Length - 1) / 2;
        block.textRubies_ ??= [];
        for (var i = 0; i < ruby.Length; i++)
            block.textRubies_.Add(new TextBlock.TextRuby(ruby[i].ToString(), center + i * pitch, block.y_));
    }
}
