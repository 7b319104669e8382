namespace Town;

/// <summary>The residents in front of a stage, in rows as wide as the screen.</summary>
sealed class Crowd
{
    const int Cheers = 6;
    const int RowLength = 12, Gap = 20, RowHeight = 16, RowShift = 10, FigureHeight = 45;

    readonly List<CharaData> people_ = [];

    /// <param name="other">Who is on the stage.</param>
    public void Gather(Entity? other)
    {
        people_.Clear();
        foreach (var person in HumanSystem.EnumerateHumans())
            if (person != other)
                people_.Add(person.human.GetChara());
    }

    /// <param name="first">Where the first row stands, in the screen's own coordinates. Of those below its edge only the heads are seen.</param>
    public void Draw(Graphics g, GameView view, int first, int frame)
    {
        int width = view.GetGameWidth(), height = view.GetGameHeight(), most = Math.Max(width / Gap, RowLength);
        // As many in the last row as in the others.
        int rows = Math.Max((people_.Count + most - 1) / most, 1), perRow = (people_.Count + rows - 1) / rows, left = (width - Gap * (perRow - 1)) / 2;
        g.PushOrigin(0, 0, false);
        for (int i = 0; i < people_.Count; i++)
        {
            int row = i / perRow, y = first + RowHeight * row;
            if (y - FigureHeight > height)
                break;
            AppData.GetInstance().DrawHuman(g, left + Gap * (i % perRow) - RowShift * (row % 2), y, Cheers, frame, people_[i], AppData.EMOTION_TYPE_ENJOY, 100, -1, -1, -1, false);
        }
        g.PopOrigin();
    }
}
