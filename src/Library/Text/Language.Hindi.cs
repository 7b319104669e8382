namespace VeltaLibrary;

// Hindi for fonts from the time before Unicode: each half letter, joined letter and vowel sign is a glyph of its own,
// and they stand in the order in which they are seen. Fonts that shape Hindi themselves get the text as it is.
public static partial class Language
{
    const char ShortI = '\u093F', Virama = '\u094D', ShortIGlyph = 'ç', RephGlyph = 'ü';

    /// <summary>An r without a vowel: it is written over the letters that follow.</summary>
    const string Reph = "र्";

    const string VowelSigns = "\u093E\u093F\u0940\u0941\u0942\u0943\u0947\u0948\u094B\u094C\u0902:\u0901\u0945";

    static readonly (string From, string To)[] dottedLetters_ =
    [
        ("\u0915\u093C", "\u0958"), ("\u0916\u093C", "\u0959"), ("\u0917\u093C", "\u095A"), ("\u091C\u093C", "\u095B"), ("\u0921\u093C", "\u095C"),
        ("\u0922\u093C", "\u095D"), ("\u0928\u093C", "\u0929"), ("\u092B\u093C", "\u095E"), ("\u092F\u093C", "\u095F"), ("\u0930\u093C", "\u0931"),
    ];

    static readonly (string From, string To)[] joinedWithShortI_ = [("ब्\u095Bि", "çĹÁ¸"), ("स्क्वि", "ńēĠ¤"), ("क्ति", "çĶÌ"), ("क्लि", "ńĶÜ")];

    static readonly (string From, string To)[] joined_ =
    [
        ("द्दू", "Î÷Îê"), ("फ्रू", "Èê¤ł"), ("\u095E्त", "ŀ¸¤Ì"), ("\u095E्र", "È¸¤ł"), ("फ्रे", "Èð¤ł"), ("क्स्च", "Ķē¿"), ("ट्य", "Åĕċ"),
        ("फ्ल", "ŀŃÜ"), ("फ्त", "ŀŃÌ"), ("स्क्र", "ēĿ"), ("स्क्", "ē·÷"), ("फ्र", "È¤ł"), ("म्र", "×ý"), ("ब्र", "Õý"), ("ब्ध", "ĹÏ"), ("र्ट", "Åü"),
        ("ड्य", "Çċ"), ("भ्य", "ĺØ"),
    ];

    static readonly (string From, string To)[] halfLetters_ = [("क्", "Ķ"), ("म्", "Ļ"), ("ख्", "ķ"), ("ब्", "Ĺ")];

    static readonly (string From, string To)[] beforeReph_ = [("श्र्", "Ÿ"), ("त्र्य", "\u02DCØ")];

    /// <summary>The glyphs' order where two marks meet.</summary>
    static readonly (string From, string To)[] adjustments_ =
    [
        ("üè", "èü"), ("üô", "ôü"), ("üæ", "æü"), ("ü´", "Ě"), ("÷ ü", "÷ü"), ("Çç¸", "çÇ¸"), ("Éç¸", "çÉ¸"), ("È¤ç¸", "çÈ¸¤"), ("Č¤", "ČŁ"),
    ];

    sealed class ChanakyaCache(string text, int frame)
    {
        public readonly string Text = text;
        public int Frame = frame;
    }

    static readonly Dictionary<string, ChanakyaCache> chanakyaCacheTable_ = [];
    static int chanakyaCacheCheckFrame_;

    [ThreadStatic]
    static bool unuseChanakya_;

    /// <summary>Off while the calling thread draws or measures texts that are converted already.</summary>
    public static bool UnicodeToChanakyaEnable
    {
        get => !unuseChanakya_;
        set => unuseChanakya_ = !value;
    }

    /// <summary>Whether texts are converted: the language is Hindi, and its pack brought a font of that kind.</summary>
    public static bool CheckHindi() => GetLanguageCode() == "hi" && UnicodeToChanakyaEnable && Font.IsOldHindi;

    /// <summary>The codes by which such a font writes a text; any other text or font: the text itself.</summary>
    public static string? UnicodeToChanakya(string? str)
    {
        if (string.IsNullOrEmpty(str) || !CheckHindi())
            return str;
        int frame = IApplication.TotalFrames;
        lock (chanakyaCacheTable_)
        {
            if (chanakyaCacheTable_.TryGetValue(str, out var known))
            {
                known.Frame = frame;
                return known.Text;
            }
            if (chanakyaCacheCheckFrame_ != frame)
            {
                chanakyaCacheCheckFrame_ = frame;
                foreach (var (text, entry) in chanakyaCacheTable_)
                    if (frame - entry.Frame > ExpirationFrames)
                        chanakyaCacheTable_.Remove(text);
            }
        }
        string converted = Convert(str);
        lock (chanakyaCacheTable_)
            chanakyaCacheTable_[str] = new(converted, frame);
        return converted;
    }

    static string Convert(string text)
    {
        text = ReplaceAll(text, dottedLetters_);
        text = ReplaceAll(text, joinedWithShortI_);
        text = MoveShortI(text);
        text = ReplaceAll(text, joined_);
        text = ReplaceHalfLetters(text);
        text = ReplaceAll(text, beforeReph_);
        text = MoveReph(text);
        for (int row = 0; row < HindiTable.HINDI_FROM.Length; row++)
            while (text.Contains(HindiTable.HINDI_FROM[row], StringComparison.Ordinal))
                text = text.Replace(HindiTable.HINDI_FROM[row], HindiTable.HINDI_TO[row], StringComparison.Ordinal);
        return ReplaceAll(text, adjustments_);
    }

    static string ReplaceAll(string text, (string From, string To)[] pairs)
    {
        foreach (var (from, to) in pairs)
            text = text.Replace(from, to, StringComparison.Ordinal);
        return text;
    }

    /// <summary>A short i is seen before the letters after which it is spoken.</summary>
    static string MoveShortI(string text)
    {
        for (int sign = text.IndexOf(ShortI); sign >= 0; sign = text.IndexOf(ShortI, sign))
        {
            int start = Math.Max(0, sign - 1);
            while (start >= 2 && text[start - 1] == Virama)
                start -= 2;
            string letters = text[start..sign];
            text = ReplaceOnce(text, start, letters + ShortI, ShortIGlyph + letters);
            sign = start;
        }
        return text;
    }

    static string ReplaceHalfLetters(string text)
    {
        foreach (var (half, glyph) in halfLetters_)
            for (int at = text.IndexOf(half, StringComparison.Ordinal); at >= 0; at = text.IndexOf(half, at + 1, StringComparison.Ordinal))
            {
                char next = at + 2 < text.Length ? text[at + 2] : '\0';
                if (next is >= 'क' and <= 'ह' or >= '\u0958' and <= '\u095F' && !(half[0] == 'क' && next is 'र' or 'व' or 'ष'))
                    text = ReplaceOnce(text, at, half, glyph);
            }
        return text;
    }

    static string MoveReph(string text)
    {
        for (int at = text.IndexOf(Reph, StringComparison.Ordinal); at > 0; at = text.IndexOf(Reph, StringComparison.Ordinal))
        {
            int start = at + Reph.Length, last = start;
            while (last < text.Length && VowelSigns.Contains(text[last]))
                last++;
            while (last + 1 < text.Length && text[last + 1] == Virama)
                last += 2;
            // Nothing follows at the end of a text: the r keeps its stroke.
            if (start == text.Length)
                break;
            string letters = text[start..Math.Min(last + 1, text.Length)];
            text = text.Replace(Reph + letters, letters + RephGlyph, StringComparison.Ordinal);
        }
        return text;
    }

    /// <summary>The font keeps its Latin letters: glyphs that stood in their places have moved up.</summary>
    static string conv(string str) => string.Create(str.Length, str, static (codes, from) =>
    {
        for (int i = 0; i < codes.Length; i++)
            codes[i] = from[i] is >= '@' and <= '}' ? (char)(from[i] + 192) : from[i];
    });

    /// <summary>Replaces the first place at or after an index.</summary>
    public static string ReplaceOnce(string source, int begin, string find, string replace)
    {
        int at = source.IndexOf(find, begin, StringComparison.Ordinal);
        return at < 0 ? source : string.Concat(source.AsSpan(0, at), replace, source.AsSpan(at + find.Length));
    }
}
