/*
 * Runs the ceremony in three steps: the price counts up, the cards scroll by, the result stands.
 * frame_ starts again at 0 with each change of step. Init takes the result from the form and
 * builds cards and texts from it; Update then calls Count, Scroll or Close according to step_. A
 * reward opens a dialog, and an Update that finds Form.dialog_ set leaves through CloseAndSend,
 * which gets Send as its work.
 */
namespace Town;

/// <summary>The town's dearest building finds its place among those of other towns. Place and reward are booked before.</summary>
[WindowKindOf(SubForm.TYPE_LAND_PRICES)]
public sealed partial class LandPriceWindow : ReportWindow
{
    const int Counts = 0, Scrolls = 1, Shown = 2;
    const int CountStart = 5, CountFrames = 20, Drum = 31, PriceSound = 17, RewardSound = 18;
    const int Pitch = 112, FurthestPlace = 10_000, UnrankedEvent = 40;

    /// <summary>The town's own card and those that pass before it; the last one is the next better town.</summary>
    readonly List<Card> cards_ = [];

    LandPriceResult result_ = null!;
    int own_, step_, frame_, price_, scroll_;

    bool IsRanked => result_.Place != LandPriceResult.Unranked;
    int ScrollFrames => IsRanked ? 200 : 100;

    public override void Init()
    {
        base.Init();
        // Has to come before LayOutCards and WriteTexts, since both read result_.
        result_ = (LandPriceResult)Form.arg_!;
        step_ = frame_ = price_ = scroll_ = 0;
        LayOutCards();
        WriteTexts();
        Game.PlayBgm(Music);
        SavedGame.Keep(Game);
    }

    void LayOutCards()
    {
        cards_.Clear();
        string town = Game.GetSaveS(AppData.SAVES_NAME);
        var own = new Card(result_.Chip, result_.Place, town);
        own_ = 0;
        // Without a place there is nobody to compare with: the town's card scrolls in alone, and
        // own_ stays 0.
        if (!IsRanked)
        {
            cards_.Add(own);
            return;
        }
        var names = Lib.Shuffle(Data.defaultNameData.Where(name => !name.name.Contains(town, StringComparison.Ordinal)).Select(static name => name.name).ToList());
        // Half of the ranking rows counted from ten before Row, but no more than there are names.
        // With 60 rows, Row 30 gives (60 - 20) / 2 = 20; any Row up to 10 gives 30.
        int count = Math.Min(names.Count, (Data.landPriceRankingData.Length - Math.Max(result_.Row - 10, 0)) / 2), place = result_.Place;
        int[] pictures = [.. Data.mapChipData.Where(static chip => chip != null && chip.IsBuildObject() && chip.type != MapChipData.TYPE_HOUSE
            && !chip.Check(MapChipData.FLAG_EX_NET_TOWN_CHIP)).Select(static chip => chip.id)];
        // Keeps the first rival behind all the others when the town itself is far down: place
        // 9,990 with a count of 20 starts at 10,011 instead of 10,000.
        int furthest = place + count <= FurthestPlace ? FurthestPlace : place + count + 1;
        // Uses the names 0 to count - 2; the better town below takes count - 1, so no entry of the
        // list serves twice.
        for (int i = 0; i < count - 1; i++)
            cards_.Add(Rival(Graph.Easing(furthest, place + 1, count - 1, i, 100), i));
        own_ = cards_.Count;
        cards_.Add(own);
        // The town in first place has no better one, and then its own card is the last.
        if (place > 1 && count > 0)
            cards_.Add(Rival(place - 1, count - 1));

        Card Rival(int rank, int name) => new(pictures[AppData.Random(pictures.Length)], rank, names[name]);
    }

    public override void Update()
    {
        frame_++;
        if (Form.dialog_ != null)
        {
            CloseAndSend(Send);
            return;
        }
        if (step_ == Counts)
            Count();
        // Deliberately no else: when Count has just ended, Scroll already runs in the same update,
        // with frame_ at 0.
        if (step_ == Scrolls)
            Scroll();
        else if (step_ == Shown && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Close();
    }

    void Count()
    {
        price_ = Graph.Easing(0, result_.Price, CountFrames, frame_ - CountStart, 100);
        if (frame_ <= CountStart + CountFrames)
            return;
        Game.PlaySe(PriceSound);
        (step_, frame_) = (Scrolls, 0);
    }

    void Scroll()
    {
        if (frame_ == ScrollFrames / 3)
            Game.PlaySe(Drum);
        // At the end the town's card is at 344 + 112 * own_ - 112 * (own_ + 2) = 120, the middle
        // of the report, for any number of cards.
        scroll_ = (int)Easing.CubicInOut(0, (own_ + 2) * Pitch, ScrollFrames, frame_);
        if (frame_ <= ScrollFrames)
            return;
        (step_, frame_) = (Shown, 0);
        // The unranked case stands first so that its value can't fall into one of the ranges.
        // Place 10 still gets 34, place 9 gets 41.
        Game.PlaySe(result_.Place switch { LandPriceResult.Unranked => 33, > 999 => 39, > 99 => 9, > 9 => 34, _ => 41 });
    }

    void Close()
    {
        if (result_.IsLastRow)
            Game.ExecEvent(UnrankedEvent);
        if (result_.RewardItem == -1)
        {
            Form.Pop();
            return;
        }
        string reward = Game.CreateItemText(result_.RewardItem, result_.RewardAmount, false);
        // Storing the dialog in Form.dialog_ is what makes a later Update send and close instead
        // of coming here again.
        Form.formMan_.Push(Form, Form.dialog_ = SubForm.MakeMessageDialog(Language.LT("<0>を手に入れた!", reward)!, RewardSound));
    }

    /// <summary>Runs on a worker. Friends are compared by what the land of all their friends is worth.</summary>
    void Send()
    {
        long all = result_.Price;
        if (FriendData.GetInstance() is { } friends)
        {
            friends.RefreshFriendList();
            all += friends.friendList_.Sum(static friend => (long)friend.GetLandPricePt());
        }
        // The sum is a long because many friends can exceed an int; it is capped at int.MaxValue
        // before the cast.
        GameNetwork.GetInstance().LandPriceGameData(result_.Price, result_.Chip, (int)Math.Min(all, int.MaxValue));
    }

    /// <param name="Chip">The kind of building in the picture.</param>
    readonly record struct Card(int Chip, int Place, string Town)
    {
        public readonly string Rank = Language.LT("<0>位", Place)!;
    }
}
