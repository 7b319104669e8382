namespace Town;

/// <summary>For developers: the titles that neighbouring towns can give.</summary>
[WindowKindOf(SubForm.TYPE_DEBUG_TEST)]
public sealed class TitleListWindow : WindowKind
{
    const int Titles = 18, RowHeight = 18;

    public override void Draw(Graphics g)
    {
        Game.DrawScreenFilter(g, AppData.ColorBlack, 255);
        g.PushFont(10);
        for (int i = 0; i < Titles; i++)
        {
            int id = (10 * (i / 2 + 1)) + (i % 2), y = RowHeight * i;
            Lib.FillBox2(g, 8, y, 224, 16, AppData.ColorWhite, AppData.ColorDarkGray);
            g.DrawString(Language.LT("となりまち称号: <0>", id), 68, y + 3, Centre, AppData.ColorWhite);
            if (SpritePart.At(Data.degreeData, id) is { } title)
                g.DrawString(title.GetName(), 178, y + 3, Centre, AppData.ColorWhite);
        }
        g.PopFont();
    }
}
