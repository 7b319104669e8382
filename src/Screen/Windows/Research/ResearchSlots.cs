namespace Town;

/// <summary>The small signs for the slots of research: free, or at work on an offer of some rank.</summary>
static class ResearchSlots
{
    const int Frame = 188, Present = 75, Pitch = 19, LastRank = 6;

    /// <summary>The first slot is the rightmost.</summary>
    public static void Draw(Graphics g, int x, int y)
    {
        var slots = IndustyStackSystem.industyStackData_;
        var game = AppData.GetInstance();
        for (int i = 0; i < slots.Length; i++)
        {
            int left = x + ((slots.Length - 1 - i) * Pitch);
            game.DrawSeb(g, left, y + 1, AppData.RSRES_GAME, Frame, slots[i] == null ? 1 : 0, -1, -1);
            if (slots[i] is { } research && SpritePart.At(Data.shopData, (int)research[IndustyStackSystem.INDUSTY_KEY_DATAID]) is { } offer)
                game.resGame_?.DrawSebEx(g, left + 9, y + 9, Present, Math.Clamp(offer.dispRank, 0, LastRank), 50);
        }
    }
}
