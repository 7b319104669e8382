/*
 * Plays the opening, winning and closing of one area as a state machine that moves one step per
 * Update. OpenProduction and DestructProduction collect the affected cells in createList and their
 * ground in entities_, then StartProduction sets the state; Celebrate enters its state without
 * collecting. Proceed runs the step of the current state until EndProduction returns to
 * STATE_NORMAL. An opening passes on to the banner (STATE_OPEN_END) when the area has a challenge
 * and to the celebration when it has none. selectGroupNum_ names the area throughout, so it has to
 * stay unchanged until EndProduction clears it.
 */
namespace Town;

// The town stands still while an area opens, is won or closes again.
public sealed partial class AreaGroupSystem
{
    /// <summary>
    /// Positions inside an entry of createList: cell column, cell row, steps left.
    /// </summary>
    public const int CREATE_KEY_X = 0;
    public const int CREATE_KEY_Y = 1;
    public const int CREATE_KEY_FRAME = 2;

    const int BannerFrames = 100;
    const int CameraFrames = 10;
    const int SmokeFrames = 60;
    const int CentreMiddle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;

    /// <summary>What can earn money, each kind of study points and tickets, by the kind of a challenge.</summary>
    static readonly string[] earningShops_ = ["すべてのお店", "飲食のお店", "買い物と乗り物のお店", "娯楽と観光のお店", "公共の建物と会社", "すべてのお店"];

    /// <summary>The cells that still change, each with the steps that it has left.</summary>
    readonly List<int[]> createList = [];

    /// <summary>
    /// Ground touched by the running production. It is kept past the last createList entry, because
    /// SendChangedLand reports it only when the banner, celebration or closing ends.
    /// </summary>
    List<Entity> entities_ = [];
    (int X, int Y) oldCameraPos;

    public void Update(int frameCount)
    {
        if (dialog_ is { } dialog)
        {
            // The town stands still under a window: it has closed by now.
            if (frameCount > 0)
                return;
            // Cleared before Answer, so that a window put up through Ask while answering is not
            // lost.
            dialog_ = null;
            Answer(dialog);
            return;
        }
        if (state_ == STATE_NORMAL)
        {
            // Challenges are checked only while nothing plays. oldHour is stored afterwards, so
            // the check still finds the hour of the previous step in it.
            CheckChallengeDate();
            oldHour = apdat_.GetHour();
        }
        Proceed();
        // Tested after the step: the step that ends a production already refreshes through
        // UpdateSmoke.
        if (state_ != STATE_NORMAL)
            apdat_.frmGame_?.UpdateStaticRender(1);
    }

    /// <summary>One step of what is going on.</summary>
    void Proceed()
    {
        switch (state_)
        {
            case STATE_OPEN:
                MoveCamera();
                Open();
                break;
            case STATE_OPEN_END:
                // This state does not move the camera, so it counts procFrame_ itself; in the
                // other states MoveCamera does that. The banner ends on step 101.
                procFrame_++;
                UpdateConfetti();
                if (procFrame_ > BannerFrames)
                    EndBanner();
                break;
            case STATE_COMPLETE:
                MoveCamera();
                UpdateConfetti();
                if (procFrame_ > BannerFrames)
                    EndCelebration();
                break;
            case STATE_DESTRUCT:
                MoveCamera();
                Close();
                break;
        }
    }

    /// <summary>Lifts the smoke, or lays it, and ends the celebration without its show.</summary>
    public void Settle(bool ends)
    {
        // Runs the remaining steps back to back. A loop is needed because an opening first changes
        // into the banner or celebration state, which has its own steps to count.
        while (state_ != STATE_NORMAL)
            Proceed();
    }

    void ChangeState(int state)
    {
        // The counter restarts only on a real change; setting the same state again lets it run on.
        if (state_ != state)
            procFrame_ = 0;
        state_ = state;
    }

    void StartProduction(int state)
    {
        KeepCamera();
        ChangeState(state);
        apdat_.frmGame_?.StartAreaProductionMode();
    }

    void EndProduction(bool all)
    {
        // The selection is dropped before UpdateSmoke, which would otherwise still give the area's
        // smoke the frame of a selected one.
        ChangeState(STATE_NORMAL);
        selectGroupNum_ = selectGroupNumOld_ = NoArea;
        UpdateSmoke(all);
        apdat_.frmGame_?.EndOpenProductionMode();
        apdat_.SetAutoSave();
    }

    void KeepCamera()
    {
        if (apdat_.frmGame_ is { } form)
            oldCameraPos = (form.camX_, form.camY_);
    }

    void MoveCamera()
    {
        // Counted before the early return: the celebration ends by procFrame_, even with no form
        // or no bounds to move to.
        procFrame_++;
        if (apdat_.frmGame_ is not { } form || RectOf(selectGroupNum_) is not { } rect)
            return;
        var map = world.map!;
        // Eases from the kept position until the middle cell of the bounds is at the centre of the
        // view, hence the half width and height taken off.
        var centre = Coordinate.CellLocationToIsometric(rect.x + rect.width / 2, rect.y + rect.height / 2, map.stepX, map.stepZ);
        form.SetCameraPosition(
            Graph.Easing(oldCameraPos.X, centre.x - form.GetGameWidth() / 2, CameraFrames, procFrame_, 100),
            Graph.Easing(oldCameraPos.Y, centre.y - form.GetGameHeight() / 2, CameraFrames, procFrame_, 100));
    }

    /// <summary>
    /// The cast turns a negative number such as NoArea into a huge one, so a single comparison
    /// rejects both ends. Numbers that no cell has give null too.
    /// </summary>
    Rect? RectOf(int group) => (uint)group < (uint)rectList_.Count ? rectList_[group] : null;

    /// <summary>Lifts the smoke off the selected area.</summary>
    public void OpenProduction()
    {
        entities_ = [];
        createList.Clear();
        foreach (var ground in subset_.entities)
        {
            // Smoke that is already animated is left out, so a cell is not entered twice.
            if (ground.areaGroup.groupId != selectGroupNum_ || FindSmoke(ground) is not { hasModifyAnimation: false } smoke)
                continue;
            int frames = SmokeFrames + AppData.Random(10);
            smoke.AddModifyAnimation(ModifyAnimationComponent.Type.SpinUpOut, 0, 0, 0, 1, 1, 0, 0, frames, CentreMiddle, true);
            createList.Add([ground.cell.xi, ground.cell.yi, frames]);
            entities_.Add(ground);
        }
        foreach (var ground in entities_)
            ground.RemoveInvisible();
        // With no smoke left to lift there is nothing to play: an area without a challenge (-1) is
        // won at once, otherwise the challenge starts straight away.
        if (createList.Count > 0)
            StartProduction(STATE_OPEN);
        else if (GroupAreaData.GetDataForGroupId(selectGroupNum_) is { challengeTermType: -1 } area)
            Celebrate(area);
        else
            StartChallenge(selectGroupNum_);
    }

    void Open()
    {
        for (int i = 0; i < createList.Count; i++)
        {
            int[] entry = createList[i];
            int left = --entry[CREATE_KEY_FRAME];
            // Two moments matter. An entry that starts with 63 gets its ground on step 53, at 10
            // left, and its building on step 63, at 0.
            if (left is not (10 or 0))
                continue;
            var cell = CellularAutomatonMapGenerator.GetChipSetData(entry[CREATE_KEY_X], entry[CREATE_KEY_Y]);
            if (left == 10)
            {
                LayGround(cell);
                continue;
            }
            // By now all the ground is laid: the first smoke ends only after the last ground has come.
            Build(cell);
            // Stepping back keeps the entry that moves into this place from being skipped.
            createList.RemoveAt(i--);
        }
        if (createList.Count == 0)
            EndOpening();
    }

    void LayGround(CellularAutomatonMapGenerator.chipSet cell)
    {
        MapSystem.DestroyChildren(world.map!, cell.x, cell.y);
        // -1 means that the cell has no ground chip of its own to lay.
        if (cell.chip != -1)
            MapSystem.ChangeMapChip(world.map!, cell.x, cell.y, ConstructionSystem.GetRandomChipId(cell.chip));
    }

    /// <summary>Puts up what stands on the land from the beginning.</summary>
    static void Build(CellularAutomatonMapGenerator.chipSet cell)
    {
        if (cell.build == -1)
            return;
        var data = Data.mapChipData[cell.build];
        var (x, y, range) = CellularAutomatonMapGenerator.FindPlace(cell, data);
        // Anything but a road first gets base ground under each cell of its range, placed one by
        // one; the building then covers the whole range.
        if (!data.IsRoadWay)
            foreach (var floor in range)
                Place(floor.x, floor.y, Direction.UP, Data.mapChipData[ConstructionSystem.BUILD_BASE_GROUND_ID], [floor]);
        Place(x, y, cell.dir, data, range);
    }

    static void Place(int x, int y, int dir, MapChipData data, List<Vector2D<int>> range) =>
        ChipPlaceSystem.PlaceChip(x, y, dir, data, range, false, true, true, -1, -1, false, ChipPlaceSystem.CONSUME_TYPE_NONE);

    /// <summary>From now on this is land like any other.</summary>
    void ReleaseLand()
    {
        // Walks entities_ and not subset_, whose filter requires the very component that is
        // removed here.
        foreach (var ground in entities_)
            if (ground.IsAlive() && ground.hasAreaGroup)
                ground.RemoveAreaGroup();
    }

    void EndOpening()
    {
        ReleaseLand();
        PrepareBanner();
        if (GroupAreaData.GetDataForGroupId(selectGroupNum_) is not { } area)
        {
            EndProduction(true);
            return;
        }
        if (area.challengeTermType == -1)
        {
            // Without a challenge, opening is winning. The camera is kept anew because the state
            // change restarts procFrame_, and the next move must begin where the view is now.
            ComplateChallenge(area.groupId);
            ChangeState(STATE_COMPLETE);
            KeepCamera();
        }
        else
        {
            // A money target is written by AppData.YEN, other targets as plain digits whatever the
            // system's culture.
            string target = area.challengeTermType == GroupAreaData.CHALLENGE_TYPE_TERM_MONEY ? AppData.YEN(area.challengeTermValue) : area.challengeTermValue.ToString(System.Globalization.CultureInfo.InvariantCulture);
            // The event takes its values in one string parted by tabs: limit, item, target, shops.
            // The type indexes earningShops_, so it must be 0 to 5; -1 was dealt with above.
            apdat_.ExecEvent(AppData.EVENT_OPEN_AREA_CHALLENGE_START, null, $"{area.challengeLimit}\t{Data.itemData[area.GetChallengeTermItemId()].name}\t{target}\t{AppData.LT(earningShops_[area.challengeTermType])}", null);
            ChangeState(STATE_OPEN_END);
            StartChallenge(area.groupId);
        }
        apdat_.PlaySe(AppData.RESSOUND_SND_SE_KIRAN1);
        UpdateSmoke(true);
    }

    void EndBanner()
    {
        ClearParticles();
        SendChangedLand();
        EndProduction(false);
    }

    /// <summary>The area is won.</summary>
    void Celebrate(GroupAreaData area)
    {
        // Selected here as well, since MoveCamera and EndCelebration look the area up by this
        // number.
        selectGroupNum_ = area.groupId;
        ComplateChallenge(area.groupId);
        PrepareBanner();
        StartProduction(STATE_COMPLETE);
        apdat_.PlaySe(AppData.RESSOUND_SND_SE_KIRAN1);
    }

    void EndCelebration()
    {
        ClearParticles();
        if (GroupAreaData.GetDataForGroupId(selectGroupNum_) is { } area)
        {
            // A bonus needs both a valid item and a positive amount; otherwise neither item nor
            // window appears.
            if (area.bonusItemId >= 0 && area.bonusItemVal > 0)
            {
                apdat_.AddItem(area.bonusItemId, area.bonusItemVal);
                apdat_.Push(SubForm.MakeMessageDialog(Language.LT("<0>を入手!!", apdat_.CreateItemText(area.bonusItemId, area.bonusItemVal, true))!, AppData.RESSOUND_SND_SE_KIRAN2));
            }
            area.OpenUpdate();
        }
        SendChangedLand();
        EndProduction(true);
    }

    /// <summary>Paths, edges and land values follow.</summary>
    void SendChangedLand()
    {
        // Ground destroyed in the meantime is dropped before sending, and an empty list sends
        // nothing. The field then gets a new list, so the one sent keeps its contents.
        entities_.RemoveAll(static ground => !ground.IsAlive());
        if (entities_.Count > 0)
            world.Send(EventType.PlaceMapChips, entities_);
        entities_ = [];
    }

    /// <summary>Takes the selected area away, with everything on it.</summary>
    public void DestructProduction()
    {
        entities_ = [];
        createList.Clear();
        if (RectOf(selectGroupNum_) is not { } rect)
            return;
        // Bounds are inclusive because width is the distance between the first and last column:
        // columns 4 to 9 give width 5. A single column still has width 1, so foreign cells can
        // fall inside; the group check skips them.
        for (int x = rect.x; x <= rect.x + rect.width; x++)
            for (int y = rect.y; y <= rect.y + rect.height; y++)
            {
                if (MapSystem.GetMapChip(x, y, false) is not { } ground || GroupAreaData.GetGroupNumber(x, y) != selectGroupNum_)
                    continue;
                if (MapSystem.GetMapChipBuild(x, y) is { hasBuilding: true, hasModifyAnimation: false } building)
                    building.AddModifyAnimation(ModifyAnimationComponent.Type.Shrink, 0, 0, 0, 1, 1, 0, 0, 10, CentreMiddle, false);
                createList.Add([x, y, 20]);
                entities_.Add(ground);
            }
        // Leaves before DisableEffect, which only Close undoes.
        if (createList.Count == 0)
            return;
        LandParameterSystem.DisableEffect();
        StartProduction(STATE_DESTRUCT);
    }

    void Close()
    {
        for (int i = 0; i < createList.Count; i++)
        {
            int[] entry = createList[i];
            int left = --entry[CREATE_KEY_FRAME];
            // Entries start at 20, so a cell is cleared on the fifth step and leaves the list on
            // the twentieth.
            if (left == 15)
                Clear(entry[CREATE_KEY_X], entry[CREATE_KEY_Y]);
            else if (left <= 0)
                createList.RemoveAt(i--);
        }
        if (createList.Count > 0)
            return;
        // Needs the area number, so it comes before EndProduction. Land effects return only after
        // the changed land has been sent.
        ResetChallenge(selectGroupNum_);
        SendChangedLand();
        LandParameterSystem.EnableEffect();
        EndProduction(true);
        apdat_.frmGame_?.UpdateStaticRender(3);
    }

    void Clear(int x, int y)
    {
        if (MapSystem.GetMapChipBuild(x, y) is { hasMapChip: true } chip)
        {
            // A chip without a rectangle of its own uses that of the ground; demolition starts
            // from the rectangle's origin, not from the cell at hand.
            var rect = chip.mapChipRect ?? MapSystem.GetMapChip(x, y, false)?.mapChipRect;
            if (chip.hasBuilding || chip.mapChip.data.IsRoadWay)
                Demolish(rect?.xi ?? x, rect?.yi ?? y, Math.Max(0, MapSystem.GetEntranceDir(chip)), chip.mapChip.data, rect);
            else if (rect != null && MapSystem.GetMapChip(rect.xi, rect.yi, false)?.construction is { } site)
                Demolish(rect.xi, rect.yi, site.dir, Data.mapChipData[site.mapChipDataId], rect);
        }
        // Each cell draws its smoke chip anew, starting from the id drawn for the one before.
        hideSmokeData_ = Data.mapChipData[ConstructionSystem.GetRandomChipId(hideSmokeData_.id)];
        CellularAutomatonMapGenerator.Hide(CellularAutomatonMapGenerator.GetChipSetData(x, y), hideSmokeData_.id);
        // Brings the ground back under subset_, through which UpdateSmoke and OpenProduction find
        // it.
        if (MapSystem.GetMapChip(x, y, false) is { hasAreaGroup: false } ground)
            ground.AddAreaGroup(selectGroupNum_);
    }

    /// <summary>Those who live there lose their home; pieces and the items in them are the player's again.</summary>
    static void Demolish(int x, int y, int dir, MapChipData data, MapChipRectComponent? rect)
    {
        DestructSystem.ReserveRemoveResident(x, y);
        // With no rectangle the range is the single cell.
        DestructSystem.DestructChip(x, y, dir, data, CellUtil.GetRange(x, y, rect?.width ?? 1, rect?.height ?? 1, Direction.DOWN), false, true, 0, false, true, true, false, false);
    }
}
