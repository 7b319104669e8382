/*
 * Compares picture, animation, frame and cell numbers in the tables with the content of the built
 * folders. Check goes from table to table and leaves the lookups to Image and Sprite, which report
 * what a folder lacks and stay silent when the folder itself is not among those given. Sprite also
 * returns the animation it finds, so that CheckChip and CheckPortrait can look into its layers and
 * cells. Findings go to the shared mistakes, and the check carries on after them.
 */
using VeltaLibrary;

namespace ContentBuilder.Check;

/// <summary>Whether every picture that a row of a table names is there. Folders that are not built are left out.</summary>
public sealed class TablePictures(TableRows tables, IReadOnlyDictionary<string, FolderContent> folders, Mistakes mistakes)
{
    const int ItemIcons = 172, IconSize = 24, IconsOfARow = 10;
    const int NightLook = 0x80000;
    const int FourViews = 2;

    public void Check()
    {
        foreach (var row in tables["MapChip"])
            CheckChip(row);
        // A person needs the same image number in both folders.
        foreach (var row in tables["Chara"])
            foreach (string folder in new[] { "chara", "chara_2" })
                Image(row, folder, "baseImg");
        foreach (var row in tables["Vehicle"])
        {
            Image(row, "vehicle", "img");
            Sprite(row, "vehicle", row["seb"]);
        }
        foreach (string table in new[] { "Animal", "Treasure" })
            foreach (var row in tables[table])
                Image(row, row.Text("res"), "img");
        foreach (var row in tables["EventMapClothes"])
            Image(row, row.Text("res"), "img");
        foreach (var row in tables["EventMapObstruct"])
            foreach (int sprite in new[] { row["objSeb"], row["bgSeb"] })
                Sprite(row, row.Text("res"), sprite);
        // A negative img stands for no picture and is not looked up.
        foreach (var row in tables["NoticeBoard"].Where(row => row["img"] >= 0))
            Image(row, row.Text("res"), "img");
        // Here the column is a frame within one fixed animation, not the number of a picture.
        CheckFrames("Trophy", "icon", "com", 181);
        CheckFrames("TownEvent", "icon", "game", 198);
        CheckFrames("TownEvent", "icon", "game", 217);
        CheckFrames("Building", "rank", "com", 165);
        // Icons lie ten to a row and count from 0: a sheet 240 high has 240 / 24 * 10 = 100 of
        // them, so 99 is the last valid resNum.
        if (folders.TryGetValue("com", out var com))
            foreach (var row in tables["Item"])
                if (row["resNum"] >= com.Images.GetValueOrDefault(ItemIcons).Height / IconSize * IconsOfARow)
                    mistakes.Add(row, $"com, image {ItemIcons} has no icon {row["resNum"]}");
        foreach (var row in tables["TalkChara"])
            CheckPortrait(row);
    }

    void CheckChip(TableRow row)
    {
        string folder = row.Text("res") is { Length: > 0 } own ? own : "chip_00spring";
        Image(row, folder, "img");
        // A chip with four views keeps them as layers of one animation, so fewer than four layers
        // leave a view without a picture.
        if (Sprite(row, folder, row["seb"]) is { } seb && row["rotation"] == FourViews && row["category"] == 2 && seb.GetLayersNum() < 4)
            mistakes.Add(row, $"{folder}, animation {row["seb"]} has {seb.GetLayersNum()} of the four views");
        // 999, -1 and 0 name no picture here, so they are not looked up.
        if (row["revImage"] is not (999 or -1 or 0) && folders.TryGetValue(folder, out var content) && !content.Images.ContainsKey(row["revImage"]))
            mistakes.Add(row, $"{folder} has no image {row["revImage"]}");
        if ((row["flag"] & NightLook) == 0)
            return;
        string night = row["category"] == 2 ? "build_night" : "chip_night";
        Image(row, night, "img");
        // Outside category 2 the night animation has the next number: seb 12 by day needs 13 in
        // chip_night.
        Sprite(row, night, row["category"] == 2 ? row["seb"] : row["seb"] + 1); // Of a road only the fence is lit.
    }

    void Image(TableRow row, string folder, string column)
    {
        if (folders.TryGetValue(folder, out var content) && !content.Images.ContainsKey(row[column]))
            mistakes.Add(row, $"{folder} has no image {row[column]}");
    }

    /// <summary>
    /// Null means either a folder that is not built or a missing animation; only the latter is a
    /// mistake.
    /// </summary>
    Seb? Sprite(TableRow row, string folder, int number)
    {
        if (!folders.TryGetValue(folder, out var content))
            return null;
        if (content.Sprites.TryGetValue(number, out var seb))
            return seb;
        mistakes.Add(row, $"{folder} has no animation {number}");
        return null;
    }

    void CheckFrames(string table, string column, string folder, int number)
    {
        // Unlike Sprite, this reports nothing when the animation itself is missing.
        if (!folders.TryGetValue(folder, out var content) || !content.Sprites.TryGetValue(number, out var seb))
            return;
        // Frames count from 0, so a value equal to the number of frames is already too high.
        foreach (var row in tables[table])
            if (row[column] >= seb.GetMaxFrame())
                mistakes.Add(row, $"{column} is {row[column]}, but {folder}, animation {number} has {seb.GetMaxFrame()} frames");
    }

    /// <summary>A portrait is a cell of the sheet that the animation shows first.</summary>
    void CheckPortrait(TableRow row)
    {
        // Sprite has reported a missing animation by now. Once it returns one, the folder is known
        // to exist, so the direct index cannot fail.
        if (Sprite(row, row.Text("res"), row["seb"])?.GetSprite(0, 0) is not { } cell || !folders[row.Text("res")].Images.TryGetValue(cell[Seb.SP_TEX_ID], out var sheet))
            return;
        // Cells count from 0: a sheet of 96 by 64 with cells of 32 by 32 has 3 * 2 = 6, and imgNum
        // may be 0 to 5.
        if (row["imgNum"] >= sheet.Width / cell[Seb.SP_W] * (sheet.Height / cell[Seb.SP_H]))
            mistakes.Add(row, $"{row.Text("res")}, image {cell[Seb.SP_TEX_ID]} has no cell {row["imgNum"]}");
    }
}
