namespace Town;

/// <summary>The owners of homes pay at a counter; then a statement tells what each kind of home has brought. The town has the money already.</summary>
[WindowKindOf(SubForm.TYPE_HOUSE_INCOME)]
public sealed partial class RentWindow : WindowKind
{
    const int RowWidth = 208, RowHeight = 40, VisibleRows = 4, ListHeight = 140;
    const int StatementSound = 18;

    readonly List<Row> rows_ = [];
    RentStatement rent_ = null!;
    RentQueue queue_ = null!;
    bool showsStatement_;

    public override void Init()
    {
        rent_ = (RentStatement)Form.arg_!;
        queue_ = new(rent_);
        showsStatement_ = false;
        rows_.Clear();
        foreach (var kind in rent_.Payments.GroupBy(static payment => payment.Chip))
            rows_.Add(new(Data.mapChipData[kind.Key], [.. kind]));
        people_ = Language.LT("<0>人", HumanSystem.CountResidents())!;
        total_ = Language.LT("合計 <0>", AppData.YEN(rent_.Total))!;
        share_ = Language.LT("地価の<0>%", Define.GET_HOUSE_INCOME_RATE)!;
        Form.scrollList_ = new ScrollList(1, VisibleRows, rows_.Count, rows_.Count, RowHeight, 1)
            .SetElementSize(RowWidth, RowHeight)
            .SetListAreaHeightMax(ListHeight);
        Form.ScrollListElementRender = DrawRow;
        SavedGame.Keep(Game);
    }

    public override void Update()
    {
        Form.frame_++;
        // The new label is there from the next update on: the key press that ends the scene must not close the statement, too.
        Form.SetSoftLabel(0, showsStatement_ ? AppData.SOFT_MODORU : AppData.SOFT_SKIP, -1, -1);
        if (showsStatement_)
        {
            if (Form.frame_ == 1)
                Game.PlaySe(StatementSound);
            Form.scrollList_!.Update(true);
            if (Game.IsPushSoftLabel(AppData.SOFT_MODORU, Canvas.KEY_USER2 | Canvas.KEY_SELECT))
                Close();
            return;
        }
        queue_.Step();
        if (Game.IsPushSoftLabel(AppData.SOFT_SKIP) || queue_.IsOver && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            (showsStatement_, Form.frame_) = (true, 0);
    }

    void Close()
    {
        Form.formMan_.Push(Form, SubForm.MakeMessageDialog(Language.LT("<0>手に入れた!", AppData.YEN(rent_.Total))!, StatementSound));
        Form.PopAtOnce();
    }

    /// <summary>All homes of one kind.</summary>
    sealed class Row(MapChipData kind, RentStatement.Payment[] payments)
    {
        public readonly string Name = "▼" + AppData.LT(kind.name), Sum = Language.LT("<0>棟 = <1>", $"{payments.Length}\t{AppData.YEN(payments.Sum(static payment => payment.Rent))}")!;
        public readonly RentStatement.Payment[] Payments = payments;
    }
}
