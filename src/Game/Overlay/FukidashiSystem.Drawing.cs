namespace Town;

public partial class FukidashiSystem
{
    const int BalloonFont = 9;
    const int LabelFont = 10;
    const int LabelHeight = 17;
    const int IconSpace = 15;
    const int IconLift = 3;
    const int LowestAlpha = 128;

    /// <summary>Shared by all that is drawn here: text, colour, size and spaces are set before each use.</summary>
    static readonly Balloon balloon_ = new("", Balloon.COLOR_BLUE);

    static readonly Dictionary<int, BalloonRender> treasureIcons_ = [];

    public bool NeedsDrawDynamic() => enabled;

    public void DrawDynamic(Graphics g)
    {
        bool speaking = apdat_.IsDrawingHumanBalloon();
        foreach (var balloon in subset_.entities)
        {
            var speech = balloon.fukidashi;
            if (speech.frame < 0 || speech.type == FukidashiComponent.TYPE_HUMAN && !speaking)
                continue;
            var position = balloon.position;
            long point = apdat_.PositionComponentToScreenPos(position, true);
            int x = (int)point + Numeric.ToInt(position.drawOffsetX) + speech.textOffX;
            int y = (int)(point >> 32) + Numeric.ToInt(position.drawOffsetZ) + speech.textOffY;
            if (balloon.hasModifyAnimation)
            {
                var tween = balloon.modifyAnimation;
                if (tween.alpha < LowestAlpha)
                    continue;
                x += Numeric.ToInt(tween.x);
                y += Numeric.ToInt(tween.y);
            }
            if (speech.type == FukidashiComponent.TYPE_MAPCHIP)
                DrawLabel(g, TextOf(speech), x, y - LabelHeight, speech.textColor);
            else if (speech.type == FukidashiComponent.TYPE_HUMAN && apdat_.IsInOffscreen(x - 50, y - 50, 100, 50))
                DrawSpeech(g, speech, x, y);
        }
    }

    static string TextOf(FukidashiComponent speech) =>
        !string.IsNullOrEmpty(speech.text) ? speech.text : SpritePart.At(Data.fukidashiData, speech.imageId)?.text ?? "";

    static void DrawLabel(Graphics g, string text, int x, int y, int color)
    {
        g.PushFont(LabelFont);
        int width = g.StringWidth(text);
        if (apdat_.IsInOffscreen(x - width / 2, y, width, LabelFont))
        {
            g.SetColor(color);
            g.DrawString(text, x, y, Graphics.ANCHOR_CENTER);
        }
        g.PopFont();
    }

    static void DrawSpeech(Graphics g, FukidashiComponent speech, int x, int y)
    {
        bool icon = speech.iconType == FukidashiComponent.TYPE_ICON_TREASURE;
        balloon_.SetSpace(icon ? IconSpace : 0, 0, 0, 0, icon ? TreasureIcon(speech.iconValue) : null);
        Draw(g, TextOf(speech), x, y, speech.textColor, BalloonFont);
    }

    /// <summary>The drawing of a treasure in a balloon's space. It is kept: balloons are drawn later, and in every frame.</summary>
    static BalloonRender TreasureIcon(int treasure)
    {
        if (!treasureIcons_.TryGetValue(treasure, out var draw))
            treasureIcons_[treasure] = draw = (g, line, left, _) =>
                apdat_.DrawTreasureIcon(g, treasure, Numeric.ToInt(left.left), Numeric.ToInt(line) - IconLift, 0);
        return draw;
    }

    /// <summary>A balloon anywhere on the screen.</summary>
    /// <param name="fontSize">−1 for the usual one.</param>
    /// <param name="space">From 1 on, room around the text.</param>
    public static void DrawFukidashi(Graphics g, string text, int x, int y, int color, int fontSize, int space)
    {
        if (space > 0)
            balloon_.SetSpace(space - 1, space - 1, space, space, (BalloonRender?)null);
        else
            balloon_.SetSpace(0, 0, 0, 0, (BalloonRender?)null);
        Draw(g, text, x, y, color, fontSize == -1 ? BalloonFont : fontSize);
    }

    static void Draw(Graphics g, string text, int x, int y, int color, int fontSize)
    {
        balloon_.FontSize = fontSize;
        balloon_.Text = text;
        balloon_.TextColor = color;
        balloon_.Draw(g, x, y);
    }
}
