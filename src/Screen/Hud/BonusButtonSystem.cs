/*
 * Chooses, draws and answers the map's side buttons. LotExContents draws lots and sets a button's
 * entry in exContentsList_ to 0, Update counts it up and Draw turns that age into a slide and a
 * wobble. A click comes back through OnButtonTouch, which opens the target, notes the time in
 * lastClickDate_ and hides the button. Both arrays are indexed by kind; only the click times are
 * saved, so buttons stay hidden after Init until lots are drawn.
 */
namespace Town;

/// <summary>
/// Small buttons at the left edge of the map that lead out of the town. Lots decide which of them show; a touched one stays away for some hours.
/// Only what can be reached is drawn: without a server or an address there is nothing behind a button.
/// </summary>
public sealed class BonusButtonSystem : BaseSystem, IInitSystem, IUpdateSystem, IDrawSystem, IPausable
{
    /// <summary>
    /// The numbers are indexes into both arrays, part of the touch value and the positions of the
    /// saved click times. Renumbering a kind would give it another one's saved time.
    /// </summary>
    public const int EX_BONUS_VELTA = 0;
    public const int EX_BONUS_OFFERWALL = 1;
    public const int EX_BONUS_MIRABOR = 2;
    public const int EX_BONUS_MOVIE = 3;
    public const int EX_BONUS_TRIAL = 6;
    public const int EX_BONUS_CHAT = 7;
    /// <summary>
    /// The length of the arrays, not a kind; it has to stay above the highest kind.
    /// </summary>
    public const int EX_BONUS_END = 9;

    const int Hidden = -1;
    const int ShownMax = 2;
    const int SlideFrames = 20;
    const int ButtonSprite = 214;
    const int HourSeconds = 3600;

    /// <summary>
    /// Order matters: earlier kinds draw their lots first, and once ShownMax are up the later ones
    /// get no chance. Kinds missing here are never shown by LotExContents.
    /// </summary>
    static readonly int[] drawnKinds_ = [EX_BONUS_VELTA, EX_BONUS_OFFERWALL, EX_BONUS_MIRABOR, EX_BONUS_TRIAL];

    /// <summary>When each button was touched last, in seconds of real time; 0 for never.</summary>
    long[] lastClickDate_ = new long[EX_BONUS_END];

    /// <summary>For how many steps each button has been shown, or −1.</summary>
    readonly int[] exContentsList_ = new int[EX_BONUS_END];

    /// <summary>
    /// This is the live array. LotExContents can resize it and Deserialize replaces it, so a
    /// reference kept from before may be out of date.
    /// </summary>
    public long[] lastClickDate => lastClickDate_;
    public IReadOnlyList<int> exContentsList => exContentsList_;

    public void Init(World world)
    {
        world.AddEventHandler<TouchEvent>(EventType.ButtonTouch, OnButtonTouch);
        // In a loaded world the click times come from the save and must survive Init.
        if (!world.isLoaded)
            lastClickDate_ = new long[EX_BONUS_END];
        InitArray();
    }

    public void InitArray() => Array.Fill(exContentsList_, Hidden);

    /// <summary>
    /// While paused the buttons are neither aged nor drawn.
    /// </summary>
    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    public bool NeedsUpdate(int frameCount) => enabled;
    public bool NeedsDraw() => enabled;

    public void Update(int frameCount)
    {
        for (int kind = 0; kind < exContentsList_.Length; kind++)
            if (exContentsList_[kind] != Hidden)
                exContentsList_[kind]++;
    }

    /// <summary>Draws anew which buttons show; the play screen asks for it whenever it comes back to the top.</summary>
    public void LotExContents()
    {
        // All buttons go away first, so a button from the last draw has to win again.
        InitArray();
        // A save with fewer kinds gives a shorter array. The added entries are 0, which counts as
        // never touched.
        if (lastClickDate_.Length < EX_BONUS_END)
            Array.Resize(ref lastClickDate_, EX_BONUS_END);
        long now = apdat_.GetTime();
        // A time ahead of now would make the difference below negative and lock the button for
        // longer than its hours.
        for (int kind = 0; kind < lastClickDate_.Length; kind++)
            if (lastClickDate_[kind] > now)
                lastClickDate_[kind] = 0; // the clock was set back

        int shown = 0;
        int[] rates = Language.Japanese() ? Define.EX_CONTENTS_RATE_JP : Define.EX_CONTENTS_RATE_EN;
        foreach (int kind in drawnKinds_)
        {
            // Table rows have no gaps but kinds do: EX_BONUS_TRIAL is kind 6 and row 4.
            int row = GetDefineNum(kind);
            // The lot comes last, so it is drawn only for a button that has room, can be reached
            // and is no longer locked. A lock of 2 hours needs more than 7200 seconds since the
            // touch.
            if (shown < ShownMax && IsReachable(kind) && now - lastClickDate_[kind] > Define.EX_CONTENTS_LOCK_HOUR[row] * HourSeconds && Lib.Hits(rates[row]))
            {
                exContentsList_[kind] = 0;
                shown++;
            }
        }
    }

    /// <summary>
    /// Windows are asked for by type and the web page by its address; the trial also needs online
    /// mode. A new kind without a line here counts as reachable.
    /// </summary>
    static bool IsReachable(int kind) => kind switch
    {
        EX_BONUS_VELTA => WindowKinds.Exists(SubForm.TYPE_VELTA_KULAB),
        EX_BONUS_OFFERWALL or EX_BONUS_MOVIE => WindowKinds.Exists(SubForm.TYPE_TAPJOY),
        EX_BONUS_MIRABOR => MyConfig.PAGE_SEQUEL.Length > 0,
        EX_BONUS_TRIAL => !VeltaBase.OfflineMode && WindowKinds.Exists(SubForm.TYPE_TRIAL_FRIEND),
        _ => true,
    };

    /// <summary>The row of a kind in the balance tables.</summary>
    public static int GetDefineNum(int kind) => kind switch
    {
        >= EX_BONUS_VELTA and <= EX_BONUS_MOVIE => kind,
        EX_BONUS_TRIAL => 4,
        EX_BONUS_CHAT => 5,
        _ => 0,
    };

    public void Draw(Graphics g)
    {
        // Buttons show only while the play screen is on top and its pictures are loaded.
        if (formMan_.GetTopForm() != apdat_.frmGame_ || apdat_.resCom_ is not { } pictures)
            return;
        // y moves down by 25 for a drawn button only, so hidden kinds leave no gap in the column.
        int y = apdat_.IsPortrait() || StatusRenderSystem.ShowsCall ? 95 : 45;
        for (int kind = 0; kind < exContentsList_.Length; kind++)
        {
            int age = exContentsList_[kind];
            if (age == Hidden)
                continue;
            // Up to age 20 the button slides in from -40. After that it swings by one pixel, 25
            // steps each way: age 30 gives -1, age 50 gives 0.
            int x = age <= SlideFrames ? Graph.Easing(-40, 0, SlideFrames, age, 100) : -(age % 50 / 25);
            // The kind rides in the low 16 bits, and OnButtonTouch splits it off again.
            // VALUE_BONUS_BUTTON has to leave those bits at zero.
            int value = GameView.VALUE_BONUS_BUTTON + kind;
            // A sprite with too few frames for this kind falls back to frame 0.
            int frame = SpritePart.FindSeb(pictures, ButtonSprite) is { } sprite && kind < sprite.GetMaxFrame() ? kind : 0;
            pictures.DrawButton(g, GameView.ID_BUTTON, x, y, ButtonSprite, frame, value, ResourceManagerExtension.TopLeft, 100, Graphics.ANCHOR_LEFT | Graphics.ANCHOR_MIDDLE);
            DrawLabel(g, kind, x, y);
            GameView.AddTouch(g, GameView.ID_BUTTON, x, y, 50, 25, value, TouchOption.Create(TouchOption.FLAG_MAX_PRIORITY));
            y += 25;
        }
    }

    static void DrawLabel(Graphics g, int kind, int x, int y)
    {
        g.PushFont(8);
        if (kind == EX_BONUS_MIRABOR)
            TextLayout.Draw(g, SequelLabel(), x + 27, y + 10, AppData.ColorWhite, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, false);
        else
            TextLayout.Draw(g, Define.EX_CONTENTS_TEXT[GetDefineNum(kind)], x + (Language.English() ? 13 : 15), y + 12, AppData.ColorWhite,
                Graphics.ANCHOR_LEFT | Graphics.ANCHOR_MIDDLE, false);
        g.PopFont();
    }

    static string SequelLabel()
    {
        string code = Language.GetLanguageCode();
        // "zh-cn" is asked before "zh", since the shorter prefix matches both; "zh-tw" thus gets
        // the second Chinese text.
        return Is("ja") ? "続編" : Is("ko") ? "속편" : Is("zh-cn") ? "续集" : Is("zh") ? "續集" : "sequel";

        bool Is(string language) => code.StartsWith(language, StringComparison.OrdinalIgnoreCase);
    }

    /// <param name="time">−1 for now.</param>
    public void SetLastClickDate(int kind, long time) => lastClickDate_[kind] = time == -1 ? apdat_.GetTime() : time;

    public void OnButtonTouch(TouchEvent e)
    {
        // The upper bits have to equal VALUE_BONUS_BUTTON, so clicks on other buttons with the
        // same component id are passed over.
        if (e.type != TouchEvent.TYPE_CLICK || e.component is not { id: GameView.ID_BUTTON } area || (area.value & ~0xFFFF) != GameView.VALUE_BONUS_BUTTON)
            return;
        int kind = area.value & 0xFFFF;
        switch (kind)
        {
            case EX_BONUS_VELTA:
                apdat_.Push(new SubForm(SubForm.TYPE_VELTA_KULAB));
                break;
            case EX_BONUS_OFFERWALL or EX_BONUS_MOVIE:
                apdat_.Push(SubForm.MakeTapjoy(kind == EX_BONUS_MOVIE ? 1 : 0));
                break;
            case EX_BONUS_MIRABOR:
                Canvas.OpenBrowser(MyConfig.PAGE_SEQUEL);
                break;
            case EX_BONUS_TRIAL:
                apdat_.Push(SubForm.MakeTrialFriend());
                break;
            case EX_BONUS_CHAT:
                break;
            default:
                // Leaving here keeps an unknown kind, such as 9, from being used as an index
                // below.
                return;
        }
        // The lock starts now, and the button disappears at once without waiting for the next draw
        // of lots.
        SetLastClickDate(kind, -1);
        exContentsList_[kind] = Hidden;
    }

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        // The count goes before the times, and Deserialize reads them in this order. The array
        // then has the length of the save, which LotExContents extends when it is too short.
        StreamUtil.WriteInt(stream, lastClickDate_.Length);
        foreach (long date in lastClickDate_)
            StreamUtil.WriteLong(stream, date);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        lastClickDate_ = SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), 8, StreamUtil.ReadLong);
    }
}
