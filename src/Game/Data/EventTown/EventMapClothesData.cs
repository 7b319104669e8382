/*
 * Chooses the costume picture a character wears in an event town. GetChangeClothes filters the
 * rows by town, age, gender and rank, then stores the event id and the picture in the character's
 * eventClothes_, so the table is searched again only when the event differs.
 */
namespace Town;

/// <summary>A costume that residents wear in an event town.</summary>
public class EventMapClothesData : BaseData
{
    /// <summary>
    /// Values in a row that match every gender or every age.
    /// </summary>
    const int AnyGender = 2, AnyAge = 3;

    public int playTown { get; set; }
    public int type { get; set; }
    public string res { get; set; } = "";
    public int img { get; set; }
    public int gender { get; set; }
    public int age { get; set; }
    public int charaRank { get; set; }

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        playTown = row.GetInt();
        type = row.GetInt();
        res = row.GetString();
        img = row.GetInt();
        gender = row.GetInt();
        age = row.GetInt();
        charaRank = row.GetInt();
    }

    public static int GetChangeClothes(int eventId, int charaId) => GetChangeClothes(eventId, Data.charaData[charaId]);

    /// <summary>The picture of the best costume that the character's rank allows, or -1. The choice is kept for the event.</summary>
    public static int GetChangeClothes(int eventId, CharaData chara)
    {
        // The stored choice stays valid for this event even if the character's rank has risen
        // since.
        if (chara.eventClothes_ is [var chosenFor, var image] && chosenFor == eventId)
            return image;

        int town = Data.eventMapData[eventId].playTown;
        int age = chara.age;
        EventMapClothesData? best = null;
        // For rank 3, rows of rank 1, 3 and 4 yield the one of rank 3. The comparison is strict,
        // so the earlier of two equal rows wins.
        foreach (var row in Data.eventMapClothesData)
            if (row != null
                && row.playTown == town
                && (row.age == AnyAge || row.age == age)
                && (row.gender == AnyGender || row.gender == chara.gender)
                && row.charaRank <= chara.rank
                && (best == null || row.charaRank > best.charaRank))
                best = row;

        int img = best?.img ?? -1;
        // Stores -1 as well, which spares a repeated search when nothing fits.
        chara.eventClothes_ = [eventId, img];
        return img;
    }
}
