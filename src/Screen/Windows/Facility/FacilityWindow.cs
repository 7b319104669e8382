/*
 * Runs the building window, either for a building on the map or for a kind not placed yet. Init
 * takes the chip, the surcharge and the bonuses from the building; each Update fetches the
 * building again, handles answers and keys, and then sets the page that Draw shows. A question
 * goes out through Ask, which keeps the dialog in the form, and a later Update reads its result
 * and passes a yes to Agree. The pages themselves are drawn by DrawValues, DrawVisitors and the
 * bonuses.
 */
namespace Town;

/// <summary>What a building is worth and does, and what can be done to it; or what a kind promises that isn't placed yet.</summary>
[WindowKindOf(SubForm.TYPE_BUILDING_STATUS)]
public sealed partial class FacilityWindow : WindowKind
{
    /// <summary>
    /// Ask writes such an id into the dialog and Agree switches on it, so each question needs its
    /// own number.
    /// </summary>
    internal const int LevelUnlock = 97, SlotForDiamonds = 98, SlotForPoints = 99, ItemRemoval = 100;
    const int SlotOpenSound = 18, HintFrames = 19;
    const int ValuePage = 0, VisitorPage = 1, BonusPage = 2;
    const int OnGround = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_BOTTOM;
    const int UnlockLabel = AppData.SOFT_UNLOCK;

    /// <summary>
    /// The first number is the page count, by which Update limits scrolling: 3 for a placed
    /// building outside the net town, 1 for an unplaced kind inside it, and 2 in the other two
    /// cases.
    /// </summary>
    static readonly int[] allPages_ = [3, 1, GameView.VALUE_SELECT], twoPages_ = [2, 1, GameView.VALUE_SELECT], onePage_ = [1, 1, GameView.VALUE_SELECT];

    readonly KeptText title_, landPrice_ = new(static value => AppData.YEN(value)), profit_ = new(static value => AppData.YEN(value));

    /// <summary>What a visit costs; it may be more for some.</summary>
    readonly KeptText productPrice_ = new(static value => AppData.YEN(value) + (AppData.IsLanguageEnglish() ? "+" : "〜"));

    FacilityBonuses bonuses_ = FacilityBonuses.None;
    int extraPrice_;

    public FacilityWindow() => (title_, levelLine_) = (new(WriteTitle), new(WriteLevelLine));

    /// <summary>
    /// In mode 0 the form names a map cell and the chip is taken from the building there. In other
    /// modes Init leaves mapchipData_ alone, so whoever opens the window has to set it.
    /// </summary>
    bool IsPlaced => Form.mode_ == 0;
    MapChipData Chip => Form.mapchipData_!;
    static bool InNetTown => GameForm.IsNetMode();

    /// <summary>What the page bar is told: how many there are, one at a time.</summary>
    int[] Pages => (IsPlaced, InNetTown) switch { (true, false) => allPages_, (false, true) => onePage_, _ => twoPages_ };

    /// <summary>
    /// A building without a map chip counts as none, so callers may use mapChip without a test.
    /// </summary>
    Entity? FindBuilding() => MapSystem.GetMapChipBuild(Form.value1_, Form.value2_) is { hasMapChip: true } building ? building : null;

    public override void Init()
    {
        // The resets come before the early return, so that nothing of an earlier building stays
        // when this one is missing or not placed.
        Form.select3_ = Form.buttonValue_ = -1;
        bonuses_ = FacilityBonuses.None;
        extraPrice_ = 0;
        if (!IsPlaced || FindBuilding() is not { } building)
            return;
        Form.mapchipData_ = building.mapChip.data;
        extraPrice_ = BuildingSystem.CalcAddProductPrice(building);
        bonuses_ = new(building);
    }

    public override void Update()
    {
        if (IsPlaced)
        {
            // The building can vanish while the window is open; then the window closes before
            // anything touches its chip.
            if (FindBuilding() is not { } building)
            {
                Form.Pop();
                return;
            }
            Form.mapchipData_ = building.mapChip.data;
            UpdateBuilding(building);
        }
        // The wheel turns as these keys, too.
        int turn = (Keys.CheckKeyRepeat(Canvas.KEY_DOWN) ? 1 : 0) - (Keys.CheckKeyRepeat(Canvas.KEY_UP) ? 1 : 0);
        // Both keys together cancel out, and the clamp stops at the first and last page instead of
        // going round.
        Form.scrollValue_ = Math.Clamp(Form.scrollValue_ + turn, 0, Pages[0] - 1);
        // The net town has no visitor page, so there scroll position 1 means page 2, the bonuses.
        Form.page_ = InNetTown && Form.scrollValue_ == VisitorPage ? BonusPage : Form.scrollValue_;
    }

    void UpdateBuilding(Entity building)
    {
        if (Form.dialog_ is { } question)
        {
            // The dialog is forgotten before its answer is used, so one answer acts only once.
            Form.dialog_ = null;
            if (question.result_ == SubForm.ButtonResultYes)
                Agree(building, question.dialogId_);
        }
        // This is read after Agree, so a lock that was just opened already takes its soft label
        // away.
        bool isLocked = Chip.IsIndustry() && Chip.IsLockShopLevel();
        Form.SetSoftLabel(isLocked ? UnlockLabel : 0, AppData.SOFT_MODORU, -1, -1);
        if (Form.page_ == BonusPage)
            TurnBonusPages();
        AgeHint();
        if (Form.page_ == ValuePage && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            UseSlot(building, Form.select_);
        if (Keys.CheckKeyPulse(Canvas.KEY_USER2) && HasLevels)
            OfferLevelUp(building);
        if (isLocked && Game.IsPushSoftLabel(UnlockLabel))
            Ask(LevelUnlock, SubForm.MakeDaiyaRecoverDialog(SubForm.DAIA_DIALOG_TYPE_NORMAL, AppData.LT("レベルロックを解除します<br>※研究でもロック解除できます※"),
                Chip.CalcShopLevelUnlockCost(), SubForm.ButtonHaiIIe, 0, "メッセージ", 0));
    }

    void Ask(int question, SubForm dialog)
    {
        dialog.dialogId_ = question;
        Form.dialog_ = dialog;
        Form.Push(dialog);
    }

    void Agree(Entity building, int question)
    {
        switch (question)
        {
            case LevelUnlock:
                Chip.UnLockShopLevel();
                Game.ExecEvent(AppData.EVENT_LEVEL_UNLOCKED);
                break;
            // The slot is opened on the building record, not on this one building.
            case SlotForDiamonds:
                Chip.getBuildingData()?.OpenSlot();
                break;
            case SlotForPoints:
                PaySlot();
                break;
            case ItemRemoval:
                RemoveItem(building);
                break;
        }
    }

    void TurnBonusPages()
    {
        int turn = (Keys.CheckKeyRepeat(Canvas.KEY_RIGHT) ? 1 : 0) - (Keys.CheckKeyRepeat(Canvas.KEY_LEFT) ? 1 : 0);
        // Adding the page count first keeps the remainder from going negative: with 3 pages, a
        // step back from 0 gives 2. The count must be at least 1, or the division throws.
        Form.value5_ = (Form.value5_ + turn + bonuses_.Pages) % bonuses_.Pages;
    }

    /// <summary>
    /// The lock notice is pushed without Ask, so no answer to it is awaited.
    /// </summary>
    void OfferLevelUp(Entity building) => Form.Push(Chip.IsLockShopLevel()
        ? SubForm.MakeDialog(AppData.LT("レベルロック中です。<br>解除してから使用しましょう"), "了解", 0, "メッセージ", DialogWindow.UsualFontSize, false)
        : SubForm.MakeItemList(ItemListWindow.LevelUp, building));

    public override void Draw(Graphics g)
    {
        var building = IsPlaced ? FindBuilding() : null;
        // Draw can't rely on Update having closed the window, so it tests again for a missing
        // building or chip.
        if (IsPlaced && building == null || Form.mapchipData_ == null)
            return;
        bool isForeign = building is { hasOwnerPlayer: true };
        // For another player's building the level comes from its parameters if it is there,
        // otherwise from the chip.
        int level = isForeign && Find(building, Param.Level) is { } own ? own.value : Chip.level_;
        string title = title_.Of(level);
        if (!Form.DrawWindow(g, title, AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
            return;
        // The mark needs the highest level and also enough visits for one more. It follows the
        // title's width: 80 pixels put it at 166.
        if (building != null && !isForeign && level >= MapChipData.GetMaxChipLevel() && Chip.getBuildingData() is { } record && Chip.exp_ >= record.GetNextExp(level))
            Game.DrawSeb(g, g.StringWidth(title) / 2 + 126, 10, AppData.RSRES_COM2, AppData.RESCOM_SEB_MAX_MINI, 0, -1, -1);
        switch (Form.page_)
        {
            case ValuePage: DrawValues(g, building); break;
            case VisitorPage: DrawVisitors(g, building); break;
            default: bonuses_.Draw(g, Form); break;
        }
        DrawPageBar(g);
    }

    /// <summary>The bar can be drawn along, or touched above and below its thumb.</summary>
    void DrawPageBar(Graphics g)
    {
        const int x = 229, y = 46, width = 5, height = 146;
        if (Pages[0] > 1)
        {
            // The two halves, split at y 119, send the up and down keys that Update reads. With a
            // single page they are left out.
            GameView.AddTouch(g, GameView.ID_KEYCLICK, x, y, width, height / 2, Canvas.KEYID_UP, TouchOption.Create().Margin(4, 8, 0, 0));
            GameView.AddTouch(g, GameView.ID_KEYCLICK, x, y + height / 2, width, height / 2, Canvas.KEYID_DOWN, TouchOption.Create().Margin(4, 8, 0, 0));
        }
        GameView.AddTouch(g, GameView.ID_VSCROLLBAR, x, y, width, height, GameView.VALUE_SCROLL, TouchOption.Create(Pages, TouchOption.FLAG_SCROLL_BAR_ADD_MARGIN));
    }

    string WriteTitle(long level) => level >= 1 ? $"{AppData.LT(Chip.name)}  Lv.{level}" : AppData.LT(Chip.name);

    /// <summary>
    /// Null stands for no building, no parameters or no such entry, so callers add their own
    /// fallback.
    /// </summary>
    static Parameter? Find(Entity? building, int id) => building is { hasParameter: true } ? building.parameter.paramSet.Get(id) : null;

    /// <summary>How good the land is, on a small plate.</summary>
    internal static void DrawLandPrime(Graphics g, int rank, int x, int y)
    {
        const int plate = 149;
        // Rank 0 shows no plate. Other ranks are held within 1 to 5 for the name, so 7 reads as 5.
        if (rank == 0)
            return;
        AppData.GetInstance().DrawSeb(g, x, y, AppData.RSRES_GAME, plate, 0, -1, -1);
        DrawFitted(g, SubForm.GetPrimeName(Math.Clamp(rank, 1, 5)), x, y - 1, 42, Middle, AppData.ColorBlue);
    }
}
