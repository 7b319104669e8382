/*
 * Draws the resident's profile: a head with name and savings, one of three pages chosen by
 * Form.page_, a foot with the values of the home, and the touch areas of the scroll bar. Most
 * texts come ready from facts_ and the other fields that Refresh fills, while meters and limits
 * are read from the resident's parameters in each frame. Within a page the order of drawing
 * matters, as later parts lie on top of earlier ones.
 */
namespace Town;

public sealed partial class ResidentInfoWindow
{
    const int JobMark = 160, JobMeter = 161, FullMark = 163, StatusMeter = 164;
    const int DiscardSeb = 134, SpeedImage = 167, Digits = 78, EmptyHeart = 5, HalfHeart = 2;
    const int Stand = 1, PartnerStands = 2, MostVehicles = 8, FastestWalk = 300;

    /// <summary>
    /// In the order of statuses_, because DrawStatus uses one index for the value, the name and the
    /// parameter behind the meter. A status without an entry here would run past the end of the
    /// array.
    /// </summary>
    static readonly int[] statusParams_ = [Param.EnergyMax, Param.IQ, Param.Lean, Param.Charm, Param.Talent];
    static readonly int jobFill_ = Rgb(0xFFFACB), skyTop_ = Rgb(0xD6EFFC), skyBottom_ = Rgb(0xAAE1FE);
    static readonly int partnerTop_ = Rgb(0x8CC0A0), partnerBottom_ = Rgb(0x96FAAA), partnerLine_ = Rgb(0xFF80C0);
    static readonly int boxFill_ = Rgb(0xFFEB9C), band_ = Rgb(0xA8FF63);
    static readonly int owned_ = Rgb(0xFFE182);
    static readonly int friendsFill_ = Rgb(0xFFBAEC), friendFill_ = Rgb(0xF8F1FF);

    /// <summary>
    /// Splits 0xRRGGBB into its parts: 0xFFFACB gives 255, 250 and 203. Shifts bind tighter than
    /// &amp;, so no brackets are needed.
    /// </summary>
    static int Rgb(int color) => Graphics.GetColorOfRGB(color >> 16, color >> 8 & 255, color & 255);

    public override void Draw(Graphics g)
    {
        // The form may decline to draw the window, and then neither contents nor touch areas are
        // added.
        if (!Form.DrawWindow(g, "住民プロフィール", 1, 0))
            return;
        g.DrawFitted(facts_.Name, 12, 37, 100, AppData.DEF_COLOR_BLACK, Centre);
        Game.DrawSeb(g, 126, 30, AppData.RSRES_COM2, AppData.RESCOM_SEB_WALLET, 0, -1, -1);
        g.DrawFitted("貯金", 146, 37, 34, AppData.ColorBlue);
        g.DrawString(facts_.Savings, 226, 31, Right, AppData.ColorBlack);
        // A rate of 100 means that the purse is full, which the small mark tells.
        if (Resident.parameter[Param.PocketMoney].rate == 100)
            Game.DrawSeb(g, 126, 40, AppData.RSRES_COM2, AppData.RESCOM_SEB_MAX_MINI, 0, -1, -1);
        SubForm.DrawWndBox(g, 3);
        switch (Form.page_)
        {
            case Main: DrawMain(g); break;
            case Vehicles: DrawVehicles(g); break;
            case Friends: DrawFriends(g); break;
        }
        // Without a finished home the whole foot stays empty, instead of showing "--" twice.
        if (facts_.Home != null)
        {
            g.DrawFitted("地価", 17, 202, 44, AppData.ColorBlue);
            g.DrawString(facts_.LandPrice, 93, 196, Centre, AppData.ColorBlack);
            g.DrawFitted("住み心地", 120, 202, 54, AppData.ColorBlue);
            g.DrawString(facts_.Comfort, 196, 196, Centre, AppData.ColorBlack);
        }
        // The bar can be drawn along, or touched: above for the page before, below for the next one.
        GameView.AddTouch(g, GameView.ID_KEYCLICK, 229, 48, 5, 73, Canvas.KEYID_LEFT, TouchOption.Create().Margin(4, 8, 0, 0));
        // The two halves of 73 add up to the bar's 146, and this one begins where the upper one
        // ends, at 48 + 73 = 121.
        GameView.AddTouch(g, GameView.ID_KEYCLICK, 229, 121, 5, 73, Canvas.KEYID_RIGHT, TouchOption.Create().Margin(4, 8, 0, 0));
        GameView.AddTouch(g, GameView.ID_VSCROLLBAR, 229, 48, 5, 146, GameView.VALUE_SCROLL,
            TouchOption.Create(TouchOption.FLAG_SCROLL_BAR_ADD_MARGIN).Arg([Pages, 1, GameView.VALUE_SELECT]));
    }

    void DrawMain(Graphics g)
    {
        // Job and home come first, since the gauge and the partner's picture are laid over the
        // home's box.
        DrawJob(g);
        DrawHome(g);
        // Only children have this gauge. It moves from 51 down to 73 when the land has a prime
        // value, because DrawHome shows that value at the same spot; a missing home compares as
        // false and leaves it at 51.
        if (facts_.Chara.age == CharaData.AGE_CHILDREN)
            EvolutionGauge.Draw(g, 47, facts_.ValueOfHome(Param.Prime) > 0 ? 73 : 51, facts_.Chara.evoPoint_);
        // The partner's picture appears only while the partner is alive.
        if (Resident.human.engagement is { } partner && partner.IsAlive())
            DrawPartner(g, partner.human.GetChara());
        DrawNumber(g, 26, 42, "ﾗﾝｸ", facts_.Rank);
        DrawNumber(g, 70, 48, "移動", facts_.Reach);
        // The + 1 leaves the upper left place to rank and reach, drawn just above. Status 0 lands
        // at (120, 124), status 1 at (26, 145), status 2 at (120, 145), and so on down to (120,
        // 166).
        for (int i = 0; i < statuses_.Length; i++)
            DrawStatus(g, i, 26 + 94 * ((i + 1) % 2), 124 + 21 * ((i + 1) / 2));
    }

    void DrawJob(Graphics g)
    {
        var job = facts_.Job;
        Plate.Draw(g, 126, 49, 97, 72, jobFill_);
        // Half of what the font lost in size is added to y, which keeps a shrunken name in the
        // middle of its line.
        int shrunk = g.BeginReduceFont(58, job.name);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(job.name, 158, 56 + shrunk / 2, AppData.ColorBlack, Centre);
        g.EndReduceFont();
        g.DrawString(facts_.JobLevel, 220, 56, Right, AppData.ColorBlack);
        Game.DrawSeb(g, 133, 71, AppData.RSRES_COM2, JobMark, 0, -1, 0);
        g.DrawFitted("熟練度", 152, 80, 44, AppData.ColorBlue, Centre);
        // At the highest level a mark replaces the points, and the meter is drawn full whatever
        // masterPoint_ says.
        bool isFull = job.IsMax();
        if (isFull)
            Game.DrawSebAnchor(g, 217, 76, AppData.RSRES_COM2, FullMark, Right);
        else
            Game.DrawNumImage(g, job.masterPoint_, Digits, 217, 76, Right, true, 100);
        Game.DrawHorizontalMeter(g, Game.resCom_!, JobMeter, 135, 90, isFull ? 100 : job.masterPoint_, 0, Left);
        g.DrawFitted("給料", 135, 109, 34, AppData.ColorBlue);
        g.DrawString(facts_.Salary, 218, 103, Right, AppData.ColorBlack);
    }

    void DrawHome(Graphics g)
    {
        Plate.Draw(g, 17, 49, 108, 72, skyTop_, skyBottom_);
        // One less than the plate on each side, so that a wide house or the figure can't cover its
        // edge. The clip ends before the badge, which sits in the corner.
        g.ClipRect(18, 50, 106, 70, true);
        // Null both without a home and for a home without a map chip; the resident is then drawn
        // alone in front of the sky.
        var house = facts_.Home is { hasMapChip: true } home ? home.mapChip.GetData() : null;
        if (house != null)
            Form.DrawWidthFitMapchipImage(g, 71, 118, house.id, 108, Centre | Graphics.ANCHOR_BOTTOM, false, 0);
        Game.DrawHuman(g, 32, 118, Stand, Form.loopCounter_, facts_.Chara, 0, 100, -1, -1, -1, false);
        g.PopClip();
        if (house?.getBuildingData() is { } building)
            Game.DrawScaledSeb(g, 18, 50, AppData.RSRES_COM2, RankBadge, building.rank, 50, -1, -1);
        FacilityWindow.DrawLandPrime(g, facts_.ValueOfHome(Param.Prime) ?? 0, 72, 61);
    }

    void DrawPartner(Graphics g, CharaData partner)
    {
        // Fills the lower right corner of the home's box: 93 + 32 = 125 and 89 + 32 = 121 are the
        // box's own edges. Drawn before DrawHome it would vanish beneath it.
        SubForm.FillGradientRect(g, 93, 89, 32, 32, partnerTop_, partnerBottom_, 0);
        g.DrawRect(92, 88, 32, 32, partnerLine_);
        // Cuts the figure off at the frame; the heart and the caption come after the clip because
        // they reach over its upper edge or must not be cut.
        g.ClipRect(94, 90, 31, 31, true);
        Game.DrawHuman(g, 109, 121, PartnerStands, Form.loopCounter_, partner, 0, 100, -1, -1, -1, false);
        g.PopClip();
        Game.DrawSeb(g, 99, 79, AppData.RSRES_COM, HeartIcon, 0, -1, -1);
        g.PushFont(9);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold("夫婦", 109, 93, AppData.ColorBlack, Centre);
        g.PopFont();
    }

    /// <summary>
    /// The name keeps to the left 23 of the box and the value is centred 9 from its right edge, so
    /// just the width differs between boxes.
    /// </summary>
    static void DrawNumber(Graphics g, int x, int width, string name, string value)
    {
        Plate.Draw(g, x, 124, width, 20, boxFill_);
        g.PushFont(9);
        g.DrawFitted(name, x + 3, 134, 23, AppData.ColorBlue);
        g.PopFont();
        g.DrawString(value, x + width - 9, 129, Centre, AppData.ColorBlack);
    }

    void DrawStatus(Graphics g, int status, int x, int y)
    {
        // The rate is the fill of the meter in percent. From 100 on the meter takes its other
        // look, and at exactly 100 the mark is added.
        int ratio = Resident.parameter[statusParams_[status]].rate;
        Plate.Draw(g, x, y, 92, 20, boxFill_);
        g.DrawFitted(CharaData.GetStatusName(status), x + 3, y + 10, 35, AppData.ColorBlue, Centre);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(NumberTexts.Of(statuses_[status]), x + 68, y + 3, AppData.ColorBlack, Centre);
        Game.DrawHorizontalMeter(g, Game.resCom_!, StatusMeter, x + 38, y + 15, ratio, ratio > 99 ? 1 : 0, Left);
        if (ratio == 100)
            Game.DrawSebAnchor(g, x + 34, y + 20, AppData.RSRES_COM2, FullMark, Graphics.ANCHOR_BOTTOM);
    }

    void DrawVehicles(Graphics g)
    {
        DrawFact(g, 0, "ﾍﾟｯﾄ", facts_.Pet);
        // The pet's effect has no name of its own and so gets the full width of the line under the
        // pet.
        DrawFact(g, 1, "", pet_);
        DrawFact(g, 2, "徒歩移動", reach_);
        DrawFact(g, 3, "大人買い", bulkBuys_);
        DrawFact(g, 4, "ボーナス", bonuses_);
        DrawFact(g, 5, "移動速度", "");
        // Fact 5 has an empty value, and the picture of the speed is drawn in the place left free
        // for it.
        DrawSpeed(g, 182, 85);
        g.FillRect(16, 97, 208, 14, band_);
        g.PushFont(10);
        g.DrawString("乗り物と追加の距離", 120, 100, Centre, AppData.ColorBlack);
        g.PopFont();
        // How many vehicles the resident can keep; DrawVehicle shows the places from there on as
        // locked.
        int places = Resident.parameter[Param.VehicleKeep].value;
        // Two columns of four, filled downwards: index 5 lies at x = 19 + 102 = 121 and y = 112 +
        // 19 = 131. Vehicles beyond the eighth are not drawn.
        for (int i = 0; i < MostVehicles; i++)
            DrawVehicle(g, i, 19 + 102 * (i / 4), 112 + 19 * (i % 4), places);
    }

    static void DrawFact(Graphics g, int fact, string name, string value)
    {
        // Two columns of three: fact 4 goes to x = 20 + 107 = 127 and middle = 58 + 16 = 74.
        int x = 20 + 107 * (fact / 3), middle = 58 + 16 * (fact % 3);
        if (name.Length > 0)
            g.DrawFitted(name, x, middle, 54, AppData.ColorBlue);
        // Beside a name the value may take 40 of the column's 95, without one all of it. Its right
        // edge is the same in both cases.
        if (value.Length > 0)
            g.DrawFitted(value, x + 95, middle, name.Length > 0 ? -40 : -95, AppData.ColorBlack, Right);
    }

    /// <summary>The lower half of the picture fills the upper one.</summary>
    void DrawSpeed(Graphics g, int x, int y)
    {
        // Without the image there is nothing to measure, so the speed is left out.
        if (SpritePart.FindImage(Game.resCom_, SpeedImage) is not { } image)
            return;
        var speed = Resident.parameter[Param.MoveSpeed];
        // The bonus from special items counts too, and the cap keeps the filled part from growing
        // wider than the picture.
        int value = Math.Min(speed.value + SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_MOVE_SPEED), FastestWalk);
        int width = image.GetWidth(), half = image.GetHeight() / 2;
        g.DrawImage(image, x, y, 0, 0, width, half);
        // Multiplying first matters in whole numbers: a speed of 150 fills half the width, while
        // 150 / 300 alone would already be 0.
        g.DrawImage(image, x, y, 0, half, width * value / FastestWalk, half);
        if (value >= speed.maxValue)
            Game.DrawSeb(g, x - 7, y + 6, AppData.RSRES_COM2, AppData.RESCOM_SEB_MAX_MINI, 0, -1, -1);
    }

    void DrawVehicle(Graphics g, int index, int x, int y, int places)
    {
        // Three cases in this order: an owned vehicle, a free place, a locked place. Ownership is
        // tested first, so a vehicle is shown even if its index lies beyond the number of places.
        bool isOwned = index < vehicles_.Length;
        Plate.Draw(g, x, y, 100, 18, isOwned ? owned_ : index < places ? AppData.ColorWhite : Plate.Grey);
        if (isOwned)
        {
            g.DrawFitted(vehicles_[index], x + 12, y + 9, 86, AppData.ColorBlack, Centre);
            Game.DrawSeb(g, x, y, AppData.RSRES_COM, DiscardSeb, 0, -1, -1);
            // Only the discard mark reacts, with a margin that makes its 10 by 10 easier to hit.
            // The index travels in the value, and Update then asks about the vehicle at
            // Form.select_.
            GameView.AddTouch(g, GameView.ID_LIST, x, y, 10, 10, GameView.VALUE_SELECT | index, TouchOption.Create().Margin(10, 10, 10, 10));
        }
        else if (index < places)
            g.DrawString("----", x + 50, y + 4, Centre, AppData.ColorBlack);
        else
            Game.DrawSeb(g, x + 44, y + 1, AppData.RSRES_COM, AppData.RESCOM_SEB_LOCK, 0, -1, -1);
    }

    void DrawFriends(Graphics g)
    {
        Plate.Draw(g, 17, 49, 206, 24, friendsFill_);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold("仲良しトップ5", 120, 54, AppData.ColorBlack, Centre);
        for (int i = 0; i < MostFriends; i++)
        {
            int y = 76 + 22 * i;
            Plate.Draw(g, 17, y, 206, 22, friendFill_);
            // Fewer than five friends still give five rows, the rest with dashes.
            if (i >= friends_.Count)
            {
                g.DrawString("----", 55, y + 5, Left, AppData.ColorBlack);
                continue;
            }
            var (chara, name, hearts) = friends_[i];
            // The figure's feet are at y + 28, below the row of 22, so the clip leaves just its
            // upper part as a portrait. It is drawn with frame 0 and doesn't move.
            g.ClipRect(18, y + 1, 24, 20, true);
            Game.DrawHuman(g, 33, y + 28, Stand, 0, chara, i == 0 ? AppData.EMOTION_TYPE_ENJOY : AppData.EMOTION_TYPE_NORMAL, 100, -1, -1, -1, false);
            g.PopClip();
            g.DrawFitted(name, 43, y + 11, 70, AppData.ColorBlack);
            for (int heart = 0; heart < Hearts; heart++)
            {
                // Each heart uses up two halves: 5 halves leave 5, 3, 1, -1 and -3, which draws
                // two full hearts, one half and two empty ones.
                int rest = hearts - 2 * heart;
                Game.DrawSeb(g, 115 + 20 * heart, y + 2, AppData.RSRES_COM, HeartIcon, rest > 1 ? 0 : rest == 1 ? HalfHeart : EmptyHeart, -1, -1);
            }
        }
    }
}
