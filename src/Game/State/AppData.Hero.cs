using System.Globalization;

namespace Town;

/// <summary>The chosen hero, kept as eight texts and saved with the town.</summary>
public sealed partial class AppData
{
    public const int HERO_CHARA_KEY_ID = 0;
    public const int HERO_CHARA_KEY_FAMILY_NAME = 1;
    public const int HERO_CHARA_KEY_FIRST_NAME = 2;
    public const int HERO_CHARA_KEY_STAMINA = 3;
    public const int HERO_CHARA_KEY_IQ = 4;
    public const int HERO_CHARA_KEY_LEAN = 5;
    public const int HERO_CHARA_KEY_CHARM = 6;
    public const int HERO_CHARA_KEY_TALENT = 7;

    const int HeroValues = 8;

    string?[]? heroData_;

    /// <summary>The hero's eight values, or none: as kept with <paramref name="cache"/>, else read from the save.</summary>
    public string?[]? GetHeroChara(bool cache)
    {
        if (cache && heroData_ != null)
            return heroData_;
        if (save_?.bins![SAVEB_HERO_CHARA] is not { Length: > 0 } data)
            return null;
        var hero = heroData_ = new string?[HeroValues];
        try
        {
            using var stream = new ByteArrayInputStream(data);
            hero[HERO_CHARA_KEY_ID] = Text(StreamUtil.ReadShort(stream));
            hero[HERO_CHARA_KEY_FAMILY_NAME] = StreamUtil.ReadString(stream);
            hero[HERO_CHARA_KEY_FIRST_NAME] = StreamUtil.ReadString(stream);
            int count = StreamUtil.ReadByte(stream);
            for (int i = 0; i < count; i++)
                hero[HERO_CHARA_KEY_STAMINA + i] = Text(StreamUtil.ReadShort(stream));
            return hero;
        }
        catch (Exception e)
        {
            Log.Info(e);
            return null;
        }
    }

    /// <summary>Chooses the hero: in the save and in what is kept, from which the next save is packed.</summary>
    public void SaveHeroChara(int charaId, string family, string first, int[] values)
    {
        string?[] hero = [Text(charaId), family, first, .. values.Select(Text)];
        heroData_ = hero;
        Save.bins![SAVEB_HERO_CHARA] = PackHero(hero);
    }

    public int GetHeroImageCharaId() =>
        GetSaveI(SAVEI_HERO_FACE_COSTUME_ID) is not -1 and var costume ? costume : GetSaveI(SAVEI_HERO_FACE_CHARA_ID);

    public int GetHeroGender() => Data.charaData[GetSaveI(SAVEI_HERO_FACE_CHARA_ID)].gender;

    static byte[] PackHero(string?[] hero) => Pack(os =>
    {
        StreamUtil.WriteShort(os, Number(hero[HERO_CHARA_KEY_ID]));
        StreamUtil.WriteString(os, hero[HERO_CHARA_KEY_FAMILY_NAME]);
        StreamUtil.WriteString(os, hero[HERO_CHARA_KEY_FIRST_NAME]);
        StreamUtil.WriteByte(os, hero.Length - HERO_CHARA_KEY_STAMINA);
        for (int i = HERO_CHARA_KEY_STAMINA; i < hero.Length; i++)
            StreamUtil.WriteShort(os, Number(hero[i]));
    });

    static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);
    static string Text(short value) => Text((int)value);
    static int Number(string? text) => text == null ? 0 : int.Parse(text, CultureInfo.InvariantCulture);
}
