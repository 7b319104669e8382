/*
 * Keeps the state of a resident's profile and reacts to keys, wheel and soft labels. Init builds
 * the texts through Refresh and the list of friends; each Update first takes an answer about
 * discarding a vehicle, then refreshes stale texts, and only then looks at new input. Windows
 * opened through Open may change the resident, so Open marks the texts as stale and the next
 * Update here rebuilds them. The drawing half only reads these fields.
 */
namespace Town;

/// <summary>Everything about a resident: abilities and home, pet and vehicles, best friends.</summary>
[WindowKindOf(SubForm.TYPE_RESIDENT_INFO)]
public sealed partial class ResidentInfoWindow : WindowKind
{
    const int Main = 0, Vehicles = 1, Friends = 2, Pages = 3;
    const int MostFriends = 5, Hearts = 5;

    /// <summary>
    /// Filled by Init alone; Refresh leaves it as it is, so changes in friendship show when the
    /// window is initialised again.
    /// </summary>
    readonly List<(CharaData Chara, string Name, int Hearts)> friends_ = [];
    ResidentFacts facts_ = null!;
    int[] statuses_ = [];
    string reach_ = "", bulkBuys_ = "", bonuses_ = "", pet_ = "";
    string[] vehicles_ = [];

    /// <summary>The player may have changed the resident in a window that this one opened.</summary>
    bool isStale_;

    Entity Resident => Form.entity_!;

    public override void Init()
    {
        Refresh();
        friends_.Clear();
        // FindCandidates decides on the order, and the first five are kept.
        foreach (var (other, points) in HumanSystem.FindCandidates(Resident, HumanSystem.GetResidentsByChara()).Take(MostFriends))
            friends_.Add((other.human.GetChara(), other.human.GetName(), CountHalfHearts(points)));
        // The scroll value starts from the page that the form was given, else the first Update
        // would set the page back.
        Form.scrollValue_ = Form.page_;
        // -1 leaves a soft label empty when the window behind it doesn't exist.
        Form.SetSoftLabel(AppData.SOFT_TRACE, AppData.SOFT_MODORU, WindowKinds.Exists(SubForm.TYPE_DREAM_LIST) ? AppData.SOFT_DREAM : -1,
            WindowKinds.Exists(SubForm.TYPE_TREASURE_LIST) ? AppData.SOFT_TREASURE : -1);
    }

    /// <summary>Two for each heart.</summary>
    public static int CountHalfHearts(int points) => Math.Clamp(points / 10 + 1, 0, 2 * Hearts);

    /// <summary>
    /// Has to run after each change to the resident, since the texts and the vehicle list are
    /// copies.
    /// </summary>
    void Refresh()
    {
        isStale_ = false;
        facts_ = new(Resident);
        statuses_ = HumanSystem.GetPrimaryStatusList(Resident, false);
        var values = Resident.parameter;
        reach_ = Language.LT("<0>ﾏｽ", facts_.Reach)!;
        bulkBuys_ = Language.LT("<0>回", values[Param.ShoppingSpree].value)!;
        bonuses_ = Language.LT("<0>回", values[Param.OfficeBonus].value)!;
        pet_ = ResidentFacts.PetOf(Resident.human)?.GetText() ?? "";
        // The same order as haveVehicle, so that an index drawn on the page fits the list from
        // which Update removes.
        vehicles_ = [.. Resident.human.haveVehicle.Select(static id => Language.LT("<0> +<1>ﾏｽ", $"{Data.vehicleData[id].name}\t{Data.vehicleData[id].addMoveArea}")!)];
    }

    public override void Update()
    {
        if (Form.dialog_ is SubForm answer)
        {
            Form.dialog_ = null;
            // The index is tested again, because the list may have become shorter since the
            // question was asked.
            if (answer.result_ == 1 && OwnsChosen)
            {
                Resident.human.haveVehicle.RemoveAt(Form.select_);
                // The refresh follows in this same update, so the removed vehicle isn't drawn once
                // more.
                isStale_ = true;
            }
        }
        if (isStale_)
            Refresh();

        // Form.select_ counts as a vehicle only on the vehicles page; elsewhere the select key
        // does nothing here.
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT) && Form.page_ == Vehicles && OwnsChosen)
        {
            string vehicle = Data.vehicleData[Resident.human.haveVehicle[Form.select_]].name;
            // Kept in Form.dialog_ as well as pushed: that field is how the answer is found in a
            // later update. The vehicle goes only after a yes.
            Form.dialog_ = SubForm.MakeDialog(Language.LT("<0>を捨てます", vehicle)!, SubForm.ButtonHaiIIe, 0, "メッセージ", 12, false);
            Form.Push(Form.dialog_);
        }
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER1) && !facts_.Job.IsStudent)
            Open(SubForm.TYPE_JOB_LIST, SubForm.MakeJobList);
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER2))
            Open(SubForm.TYPE_ITEM_LIST, static resident => SubForm.MakeItemList(1, resident));

        // The wheel leads down the pages, though the arrow keys count them the other way.
        float wheel = Keys.TakeWheel();
        // Both directions wrap around: from page 2 forward (2 + 1) % 3 = 0, from page 0 back (0 +
        // 3 - 1) % 3 = 2. Adding Pages keeps the remainder from turning negative.
        if (wheel < 0 || Keys.CheckKeyRepeat(Canvas.KEY_UP) || Keys.CheckKeyRepeat(Canvas.KEY_RIGHT))
            Form.scrollValue_ = (Form.scrollValue_ + 1) % Pages;
        else if (wheel > 0 || Keys.CheckKeyRepeat(Canvas.KEY_DOWN) || Keys.CheckKeyRepeat(Canvas.KEY_LEFT))
            Form.scrollValue_ = (Form.scrollValue_ + Pages - 1) % Pages;
        // The page follows the scroll value and never the other way round here, so keys, wheel and
        // scroll bar share one path.
        Form.page_ = Form.scrollValue_;

        if (Game.IsPushSoftLabel(AppData.SOFT_TRACE))
        {
            // The resident is handed to the game form before all windows close, this one included.
            Game.CurrentGameForm()?.SetCatchHuman(Resident);
            Game.PopAllSubForms();
        }
        else if (Game.IsPushSoftLabel(AppData.SOFT_DREAM))
            Open(SubForm.TYPE_DREAM_LIST, SubForm.MakeDreamList);
        else if (Game.IsPushSoftLabel(AppData.SOFT_TREASURE))
            Open(SubForm.TYPE_TREASURE_LIST, SubForm.MakeTreasureList);
    }

    /// <summary>
    /// The cast to unsigned makes a negative selection fail as well, so the list can be indexed
    /// right after this test.
    /// </summary>
    bool OwnsChosen => (uint)Form.select_ < (uint)Resident.human.haveVehicle.Count;

    void Open(int type, Func<Entity, SubForm> make)
    {
        if (!WindowKinds.Exists(type))
            return;
        // Set even if the other window changes nothing, as this one can't tell; the cost is one
        // more Refresh.
        isStale_ = true;
        Form.Push(make(Resident));
    }
}
