namespace Town;

/// <summary>How the family names of the town are read: a Japanese list of names follows their sound, not their signs.</summary>
static class NameReading
{
    static readonly string[][] readings_ = [.. """
        青葉 あおば、秋山 あきやま、朝日 あさひ、雨宮 あまみや、天野 あまの、石動 いしどう、泉 いずみ、市場 いちば、井戸川 いどがわ、犬飼 いぬかい、
        右近 うこん、宇曽 うそ、写田 うつした、大盛 おおもり、鍵山 かぎやま、楽隊長 がくたいちょう、傘 かさ、風間 かざま、金森 かなもり、川端 かわばた、霧島 きりしま、
        栗林 くりばやし、黒田 くろだ、小銭 こぜに、粉 こな、小麦 こむぎ、西東 さいとう、坂本 さかもと、左近 さこん、忍田 しのだ、白井 しらい、鈴鹿 すずか、
        旅野 たびの、団子坂 だんござか、茶の師匠 ちゃのししょう、月見 つきみ、辻 つじ、釣井 つりい、鉄橋 てつはし、遠山 とおやま、時田 ときた、
        長井 ながい、名札 なふだ、猫田 ねこた、猫の船長 ねこのせんちょう、博士 はかせ、橋場 はしば、花咲 はなさき、早起 はやおき、早瀬 はやせ、針谷 はりや、
        火消 ひけし、昼間 ひるま、福寿 ふくじゅ、文月 ふづき、冬野 ふゆの、古道 ふるみち、星川 ほしかわ、本間 ほんま、幕内 まくうち、祭り まつり、丸谷 まるたに、
        三角 みすみ、道草 みちくさ、峰 みね、土産 みやげ、麦わら むぎわら、名探偵 めいたんてい、百田 ももた、森野 もりの、八百 やお、薬師 やくし、郵便係 ゆうびんがかり、
        湯川 ゆかわ、雪 ゆき、夜明 よあけ、米山 よねやま、夜回り よまわり、綿貫 わたぬき、
        スフレ すふれ、スリッパ すりっぱ、ポテト ぽてと、ミルハ みるは、ロボ ろぼ
        """.Split(['、', '\n'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(static pair => pair.Split(' '))];

    /// <summary>The name with its family name as it sounds; a name that nobody in the town had before stays as it is.</summary>
    public static string Of(string name) =>
        Array.Find(readings_, pair => name.StartsWith(pair[0], StringComparison.Ordinal)) is [var family, var sound] ? sound + name[family.Length..] : name;
}
