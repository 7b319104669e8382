using Vector = System.Numerics.Vector3;

namespace Town;

/// <summary>What a game with the friend screen behind a single button would need, and a stranger's card to tap.</summary>
public static class FriendDataExtension
{
    const int Band = 4;
    const int CardWidth = 148, CardHeight = 51;
    const int RESFRIEND_SEB_TRIAL = 0, RESFRIEND_SEB_STUDENT = 1;

    static readonly int edge_ = Graphics.GetColorOfRGB(92, 50, 104), word_ = Graphics.GetColorOfRGB(85, 50, 16), wordEdge_ = Graphics.GetColorOfRGB(255, 246, 222);

    extension(FriendData friends)
    {
        /// <summary>The page with which the friend screen begins.</summary>
        /// <param name="friend">A player who may be asked to be friends.</param>
        public FriendForm GetCurrentForm(Friend? friend = null) =>
            !friends.CheckRegistFriend() ? new(FriendForm.TYPE_INPUT_NAME)
            : friend != null ? new(FriendForm.TYPE_APPLY, new ApplyPage(friend))
            : new(FriendForm.TYPE_FRIEND_LIST);

        /// <summary>The card of a stranger who may become a friend.</summary>
        /// <returns>Its place, for a touch area; null when there is nobody to meet.</returns>
        public (int X, int Y, int Width, int Height)? DrawRandomFriend(Graphics g, int centre, int top)
        {
            if (FriendForm.Resource is not { } pictures || friends.GetRandomFriend() is not { } player)
                return null;
            g.PushRenderMode(Graphics.OP_ADD, 200, 55);
            FriendData.DrawGradation(g, centre - 74, top + 1, 0, 0, CardWidth, CardHeight, 99, 84, 149, 159, 128, 186);
            g.PopRenderMode();
            g.DrawRect(centre - 75, top, CardWidth, CardHeight, edge_);
            g.DrawString(VeltaText.LT("<0>さん", player.name_ ?? ""), centre, top + 4, Graphics.ANCHOR_CENTER, Graphics.WHITE);
            string time = VeltaText.LT("<0>時間<1>分", $"{player.minute_ / 60}\t{player.minute_ % 60}");
            g.DrawString(VeltaText.LT("ﾌﾟﾚｲ <0>", time), centre, top + 20, Graphics.ANCHOR_CENTER, Graphics.WHITE);
            g.SetColor(word_);
            g.DrawStringBold(VeltaText.LT("申請してみる"), centre, top + 37, wordEdge_, Graphics.ANCHOR_CENTER);
            pictures.DrawSeb(g, centre - 71, top + 50, RESFRIEND_SEB_STUDENT, 2);
            pictures.DrawSeb(g, centre + 54, top + 50, RESFRIEND_SEB_STUDENT, 1);
            pictures.DrawSeb(g, centre - 33, top - 11, RESFRIEND_SEB_TRIAL, 0);
            return (centre - 75, top, CardWidth + 2, CardHeight + 2);
        }
    }

    extension(FriendData)
    {
        /// <summary>Bands of four rows that lead from one colour to another.</summary>
        /// <param name="sx">Without effect.</param>
        /// <param name="sy">How many rows above the first one are left out.</param>
        public static void DrawGradation(Graphics g, int dx, int dy, int sx, int sy, int w, int h, int sr, int sg, int sb, int dr, int dg, int db)
        {
            if (w < 1 || h < 1)
                return;
            var step = new Vector(dr - sr, dg - sg, db - sb) / (float)(h / Band + 1);
            var color = new Vector(sr, sg, sb) + step * (sy / Band);
            int rows = sy % Band > 0 ? sy % Band : Band;
            for (int y = dy; y < dy + h; y += rows, rows = Band)
            {
                if (y > dy)
                    color += step;
                color = Vector.Clamp(color, Vector.Zero, new(255));
                g.FillRect(dx, y, w, Math.Min(rows, dy + h - y), Graphics.GetColorOfRGB((int)color.X, (int)color.Y, (int)color.Z));
            }
        }
    }
}
