namespace Town;

/// <summary>One of a household at home: walks to and fro before the house and says what is on its mind.</summary>
sealed class HouseMate
{
    const int Left = 32, Right = 157, Top = 135, Bottom = 150;
    const int ShortestAction = 30, ChangeRate = 20, Actions = 5;
    const int WaitRight = 1, WaitDown = 2, WalkRight = 5, WalkDown = 6, Yawn = 35, Stretch = 71, Read = 62;
    const int Walking = 1, SitsLower = 4;

    readonly bool isGuest_;
    string[] lines_ = [];
    int line_, frame_ = 999, action_, speed_;

    /// <param name="isGuest">The partner of the one whose home is shown.</param>
    public HouseMate(Entity person, bool isGuest)
    {
        Person = person;
        isGuest_ = isGuest;
        (X, Y) = isGuest ? (66, 127) : (122, 147);
        ChangeTopic();
    }

    public Entity Person { get; }
    public int X { get; private set; }
    public int Y { get; private set; }
    public int Frame => frame_;

    /// <summary>Nothing to say when empty.</summary>
    public string Line => lines_.Length == 0 ? "" : lines_[line_];

    /// <summary>How much lower the figure is drawn.</summary>
    public int Drop => Sprite == Stretch ? SitsLower : 0;

    public int Sprite => speed_ < 0 ? WalkDown : speed_ > 0 ? WalkRight : isGuest_ ? WaitRight : action_ switch
    {
        2 => Yawn,
        3 => Stretch,
        4 => Read,
        _ => WaitDown,
    };

    /// <summary>Speaks of what matters now. As long as its present is closed, a newcomer speaks of nothing else.</summary>
    public void ChangeTopic()
    {
        lines_ = AppData.GetInstance().GetSearchHouseComments(Person, !isGuest_ && Person.human.GetChara().invitePresent_, isGuest_);
        line_ = Lib.Random(lines_.Length);
    }

    public void ChangeLine() => line_ = lines_.Length == 0 ? 0 : (line_ + 1) % lines_.Length;

    public void Step()
    {
        X = Math.Clamp(X + speed_, Left, Right);
        Y = Math.Clamp(Y, Top, Bottom);
        if (X is Left or Right)
            speed_ = 0;
        if (++frame_ <= ShortestAction || AppData.Random(ChangeRate) != 0)
            return;
        frame_ = 0;
        action_ = AppData.Random(Actions);
        speed_ = action_ > Walking ? 0 : AppData.Random(2) == 1 ? -1 : 1;
    }
}
