namespace Town;

// For a game in which playing at the same time as one's friends is worth something: the player's own minutes, and the screens that tell about it.
public abstract partial class FriendData
{
    const int SecondMillis = 1000, SecondsPerMinute = 60;

    /// <summary>When the last second was counted; −1 before the first one.</summary>
    long playTimeBegin_ = -1;

    long playTimeSec_;

    /// <summary>Counts the minutes in which the player has played. In every frame.</summary>
    public void UpdatePlayTime()
    {
        long now = JSystem.CurrentTimeMillis();
        if (playTimeBegin_ == -1)
            (playTimeBegin_, playTimeSec_) = (now, 0);
        if (now - playTimeBegin_ > SecondMillis)
        {
            playTimeBegin_ = now;
            playTimeSec_++;
        }
        int[] saved = friSave_.ints!;
        if (playTimeSec_ >= SecondsPerMinute)
        {
            saved[FRISAVEI_MINUTE_MY]++;
            playTimeSec_ = 0;
        }
        if (!alreadyCheckNewFriendBonus_ && newFriendList_.Count > 0)
            FormManager.GetInstance().Push(new FriendForm(FriendForm.TYPE_NEW_FRIEND_BONUS1));
        else if (!alreadyCheckPlayTimeBonus_ && PLAY_BONUS_INTERVAL_MINUTE >= 1 && saved[FRISAVEI_MINUTE_DIFF] >= PLAY_BONUS_INTERVAL_MINUTE)
            FormManager.GetInstance().Push(new FriendForm(FriendForm.TYPE_PLAY_BONUS1));
    }
}
