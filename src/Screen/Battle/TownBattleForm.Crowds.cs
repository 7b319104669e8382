namespace Town;

// What a wide window shows beside the board: the town behind it, and the people of both towns, who jump when their side strikes.
public sealed partial class TownBattleForm
{
    const int Spacing = 22, MostInRow = 5, RowShift = 11, RowLift = 15, JumpHeight = 6;
    const int RivalFeet = 80, PlayerFeet = 206, BandTop = 84;
    const int WaitLeft = 1, WaitRight = 2, CheerLeft = 28, CheerRight = 29;

    static readonly int redTint_ = Graphics.GetColorOfRGB(196, 68, 66), blueTint_ = Graphics.GetColorOfRGB(68, 104, 188);
    static readonly int redLight_ = Graphics.GetColorOfRGB(232, 104, 76), blueLight_ = Graphics.GetColorOfRGB(96, 144, 220);
    static readonly int ink_ = Graphics.GetColorOfRGB(43, 29, 54);

    /// <summary>By the type of their town.</summary>
    CharaData[][] crowds_ = [[], []];

    void GatherCrowds()
    {
        const int most = 4 * MostInRow;
        CharaData[] residents = [.. HumanSystem.EnumerateHumans().Select(static person => person.human.GetChara())];
        CharaData[] others = [.. Data.charaData.Where(chara => chara != null && !residents.Contains(chara)).Take(most)];
        crowds_ = [[.. residents.Take(most)], others];
    }

    void DrawSurroundings(Graphics g, ResourceManager sheet)
    {
        int width = view_.GetGameWidth(), height = view_.GetGameHeight(), top = (height - LayoutSize) / 2, middle = top + (LayoutSize / 2);
        if (apdat_.CurrentGameForm()?.DrawBackdrop(g, width, height) != true)
            DrawBg(g, sheet);
        Lib.FillAlpha(g, redTint_, 0, 0, width, middle, 89);
        Lib.FillAlpha(g, blueTint_, 0, middle, width, height - middle, 77);
        DrawBand(g, top + BandTop, width, redTint_, redLight_);
        DrawBand(g, top + BandTop + BarHeight, width, blueTint_, blueLight_);
        DrawCrowd(g, BattleTown.TYPE_RIVAL, width, top + RivalFeet);
        DrawCrowd(g, BattleTown.TYPE_PLAYER, width, top + PlayerFeet);
    }

    /// <summary>The towns' bars go on to both edges of the window.</summary>
    static void DrawBand(Graphics g, int y, int width, int color, int light)
    {
        g.FillRect(0, y, width, BarHeight, ink_);
        g.FillRect(0, y + 2, width, BarHeight - 4, color);
        g.FillRect(0, y + 3, width, 9, light);
    }

    void DrawCrowd(Graphics g, int type, int width, int feet)
    {
        int room = (width - LayoutSize) / 2, columns = Math.Min((room - RowShift) / Spacing, MostInRow);
        if (columns < 1)
            return;
        bool strikes = Array.Exists(towns_, town => town.Type == type && Array.Exists(town.Buildings, static building => building.State == Building.STATE_ATTACKING));
        var crowd = crowds_[type];
        // Two rows on each side of the board, the one behind first.
        for (int i = 0; i < crowd.Length && i < 4 * columns; i++)
        {
            bool isLeft = i % 2 == 0, isBehind = i < 2 * columns;
            int away = (room - (columns * Spacing) - RowShift) / 2 + (Spacing / 2) + (i / 2 % columns * Spacing) + (isBehind ? RowShift : 0);
            int jump = strikes ? (int)(MathF.Abs(MathF.Sin((loopCounter_ + (3 * i)) * 0.4f)) * JumpHeight) : 0;
            int pose = strikes ? isLeft ? CheerLeft : CheerRight : isLeft ? WaitLeft : WaitRight;
            apdat_.DrawHuman(g, isLeft ? away : width - away, feet - jump - (isBehind ? RowLift : 0), pose, loopCounter_ + i, crowd[i], 0, 100, -1, -1, -1, false);
        }
    }
}
