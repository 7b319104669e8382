/*
 * Puts one requested chip kind, or the construction site for it, on a range of cells and settles
 * the payment. Run filters the range, lets StartSite swap the chip for a site where one is needed,
 * hands the anchor cells to PlaceGround or PlaceObject, and calls Pay once they are done. These
 * steps share fields: placeable_ holds the usable cells, while cost_, isChanged_, placed_ and
 * popDelay_ build up from cell to cell. Nothing resets them, so an instance serves a single Run.
 */
namespace Town;

/// <summary>One run of placing a kind on the map.</summary>
sealed class ChipPlacement(int xi, int yi, int dir, MapChipData requested, bool constructStart, bool constructEnd, bool animation,
    int overrideUnitWidth, int overrideUnitHeight, bool gradeUp, int consumeCostType)
{
    const int PopFrames = 20;
    const int CentredAcross = 2;
    const int PlaceSound = 20;
    const int SiteSound = 30;

    readonly World world_ = World.world;
    readonly MapComponent map_ = World.world.map!;
    readonly HashSet<(int, int)> placeable_ = [];
    readonly List<Entity> placed_ = [];
    /// <summary>
    /// Taken from the requested chip even while a site stands in for it, so the site covers the
    /// ground of the finished chip.
    /// </summary>
    int Width => requested.GetSizeW(dir);
    int Height => requested.GetSizeH(dir);

    // The site stands for what is built until it is finished.
    MapChipData? site_;
    /// <summary>
    /// Frames by which the next chip pops up later than the first; it grows by one per object or
    /// animated road cell.
    /// </summary>
    int popDelay_;
    long cost_;

    /// <summary>False while the cells have only been given what they had.</summary>
    bool isChanged_;

    bool IsRange => IsRangeChip(requested);

    /// <summary>
    /// Decides layer, type and sprite of what goes onto the map. It changes once StartSite sets
    /// site_; price, stock and limits stay with the requested chip.
    /// </summary>
    MapChipData current_ => site_ ?? requested;

    /// <summary>Chips that are laid in ranges and need no construction are paid by the piece.</summary>
    bool IsPaidByPiece => constructStart && requested.Check(MapChipData.FLAG_NO_CONSTRUCTION) && IsRange;

    static bool IsRangeChip(MapChipData chip) => chip.Check(MapChipData.FLAG_RANGE_SELECT | MapChipData.FLAG_STRAIGHT_SELECT);

    public bool Run(List<Vector2D<int>> range)
    {
        // An override of −1 means that the chip's own number of units counts.
        int units = (overrideUnitWidth == -1 ? requested.unitWidth : overrideUnitWidth) * (overrideUnitHeight == -1 ? requested.unitHeight : overrideUnitHeight);
        // Two by one units of a 2 × 2 chip need 2 × 4 = 8 cells.
        int needed = units * requested.sizeWidth * requested.sizeHeight;
        var cells = range.FindAll(cell => ChipPlaceSystem.CheckPlace(cell.x, cell.y, dir, requested, constructEnd, false));
        // Blocked cells are tolerated while enough others remain: if one cell is needed, a range
        // of ten with three blocked still goes down on seven. Nothing on the map has changed yet.
        if (cells.Count < needed)
            return false;
        foreach (var cell in cells)
            placeable_.Add((cell.x, cell.y));

        // One price for the whole run. What is paid by the piece starts at 0 and adds up in
        // PlaceGround and PlaceObject.
        if (constructStart && !IsPaidByPiece)
            cost_ = ChipPlaceSystem.GetSetCost(requested, true);
        // Without a building record nothing would ever finish the site.
        bool site = constructStart && !TownView.IsNetMode() && !requested.Check(MapChipData.FLAG_NO_CONSTRUCTION) && requested.hasBuildingData();
        // Has to come before the loop, as it clears the cells and switches current_ to the site.
        if (site && !StartSite(cells))
            return false;
        if (!site && consumeCostType == ChipPlaceSystem.CONSUME_TYPE_NORMAL && !constructEnd)
            AppData.GetInstance().PlaySe(PlaceSound);

        foreach (var cell in cells)
        {
            // A chip of several cells is created once, at its anchor; Link then ties it to the
            // other cells.
            if (!IsAnchor(cell.x, cell.y, needed))
                continue;
            if (current_.layer == MapChipData.LAYER_BOTTOM)
                PlaceGround(cell.x, cell.y);
            else
                PlaceObject(cell.x, cell.y);
        }

        // Waits for the loop, because the piecewise cost and isChanged_ are complete only now.
        if (constructStart)
            Pay(site);
        // Placing of the INIT type skips this event for the whole batch, though PlaceGround and
        // PlaceObject still send theirs for single chips.
        if (consumeCostType != ChipPlaceSystem.CONSUME_TYPE_INIT)
            world_.Send(EventType.PlaceMapChips, placed_);
        // Link destroys what stood on the cells but leaves dead entries in the child lists; they
        // are dropped after the batch event has been sent.
        foreach (var entity in placed_)
            entity.cell?.children?.RemoveAll(static child => !child.IsAlive());
        return true;
    }

    /// <summary>
    /// Clears the cells and records the construction on the ground at (xi, yi). Returns false, with
    /// the map untouched, if there is no chip for the site.
    /// </summary>
    bool StartSite(List<Vector2D<int>> cells)
    {
        if (SpritePart.At(Data.mapChipData, ConstructionSystem.GetConstructionChipId(requested.id)) is not { } site)
        {
            Log.Println("工事現場のマップチップデータが見つかりません。");
            return false;
        }
        // Has to be read before the destruction below, which takes away the chips whose ids are
        // kept here. Ground chips keep no such list and pass on null.
        List<int>? oldIds = requested.layer == MapChipData.LAYER_BOTTOM ? null : cells.ConvertAll(cell => MapSystem.GetMapChipBuild(cell)!.mapChip.dataId);
        DestructSystem.DestructChip(xi, yi, Direction.UP, null, cells, false, false, 0, false, false, false, false, false);

        bool points = ConstructionSystem.IsPointConstruction(requested);
        var ground = MapSystem.GetMapChip(map_, xi, yi, false)!;
        // A construction measured in points starts at time 0, one measured in time starts at the
        // current game time.
        ground.AddConstruction(requested.id, dir, cells, oldIds!,
            points ? ConstructionComponent.CONSTRUCTION_BUILD_TYPE_POINT : ConstructionComponent.CONSTRUCTION_BUILD_TYPE_TIME,
            points ? 0 : AppData.GetInstance().GetTime(), ConstructionSystem.GetDuration(requested), 0, 0, 0, -1, overrideUnitWidth, overrideUnitHeight, gradeUp, 0);
        SetGroundRects();
        if (consumeCostType == ChipPlaceSystem.CONSUME_TYPE_NORMAL || gradeUp)
            AppData.GetInstance().PlaySe(SiteSound);
        site_ = site;
        return true;
    }

    /// <summary>
    /// Gives all grounds under the chip the same rectangle, so that its full extent can be read
    /// from any of them. Cells without a ground are passed over.
    /// </summary>
    void SetGroundRects()
    {
        for (int y = yi; y < yi + Height; y++)
            for (int x = xi; x < xi + Width; x++)
                if (MapSystem.GetMapChip(map_, x, y, false) is { } ground)
                    SetRect(ground, xi, yi, Width, Height);
    }

    /// <summary>
    /// Tells whether the chip is to be created at this cell. The anchor is the last cell of a chip,
    /// the one with the highest x and y.
    /// </summary>
    bool IsAnchor(int x, int y, int needed)
    {
        // With a single cell to cover, each usable cell gets its own chip.
        if (requested is { sizeWidth: < 2, sizeHeight: < 2 })
            return true;
        // A chip that is not laid in ranges has one anchor, found from the corner (xi, yi)
        // whatever the range holds.
        if (!IsRangeChip(current_))
            return ChipPlaceSystem.GetMapBottomRight(current_, xi, yi, dir) is [var lastX, var lastY] && x == lastX && y == lastY;

        int w = requested.sizeWidth;
        int h = requested.sizeHeight;
        // The range is cut into blocks of w × h counted from (xi, yi). With w = 2 and xi = 10, the
        // cell x = 13 has offset 3, and 3 % 2 = 1 makes it the last column of the block that
        // starts at 13 − 1 = 12.
        int ox = x - xi;
        int oy = y - yi;
        if (ox < 1 || oy < 1 || ox % w != w - 1 || oy % h != h - 1)
            return false;
        // A block with too few usable cells is left out, so a chip does not reach over a blocked
        // cell.
        return CellUtil.GetRange(x - ox % w, y - oy % h, w, h, dir).Count(cell => placeable_.Contains((cell.x, cell.y))) >= needed;
    }

    /// <summary>Turns the ground of a cell into the new kind.</summary>
    void PlaceGround(int x, int y)
    {
        var ground = MapSystem.GetMapChip(map_, x, y, false)!;
        // Kept from before the change: it decides whether anything changed, goes out with the
        // event and tells whether the piece is paid.
        int oldId = ground.mapChip.dataId;
        isChanged_ |= oldId != current_.id;
        MapSystem.ChangeMapChip(map_, x, y, current_.id);
        if (ground.hasDirection)
            ground.direction.dir = dir;
        else
            ground.AddDirection(dir);

        int w = current_.sizeWidth;
        int h = current_.sizeHeight;
        if (animation)
        {
            // Road cells pop up one frame apart, other ground all at once. The third road cell
            // gets delay 2, and its dummy ground 20 + 2 = 22 frames.
            int delay = current_.type == MapChipData.TYPE_ROAD ? popDelay_++ : 0;
            Pop(ground, delay);
            foreach (var cell in CellUtil.GetRange(x - w + 1, y - h + 1, w, h, Direction.UP))
                world_.CreateDummyGround(cell.x, cell.y, PopFrames + delay);
        }
        placed_.Add(ground);
        world_.Send(EventType.ChangeMapChip, new object[] { ground, oldId, current_.id });

        if (w > 1 || h > 1)
        {
            int originX = x - current_.GetSizeW(dir) + 1;
            int originY = y - current_.GetSizeH(dir) + 1;
            // The other grounds of the block get this one as a child. They are not cleared, since
            // the chip is itself ground.
            Link(ground, originX, originY, current_.GetSizeW(dir), current_.GetSizeH(dir), false);
            SetRect(ground, originX, originY, w, h);
        }
        else if (current_.IsRoad)
            SetRect(ground, x, y, 1, 1);
        // Ground that was of this kind already is free of charge.
        if (IsPaidByPiece && oldId != current_.id)
            cost_ += ChipPlaceSystem.GetSetCost(requested, true);
    }

    /// <summary>Puts an object on the ground of its cells.</summary>
    void PlaceObject(int x, int y)
    {
        // A road way needs the base ground beneath it, but cells that could not be used keep
        // theirs.
        if (current_.IsRoadWay)
            foreach (var cell in CellUtil.GetRange(x - current_.sizeWidth + 1, y - current_.sizeHeight + 1, current_.sizeWidth, current_.sizeHeight, Direction.UP))
                if (placeable_.Contains((cell.x, cell.y)))
                    MapSystem.ChangeMapChip(map_, cell.x, cell.y, ConstructionSystem.BUILD_BASE_GROUND_ID);

        isChanged_ = true;
        if (CreateObject(x, y, MapSystem.GetHeight(MapSystem.GetMapChip(map_, x, y, false))) is { } entity)
        {
            bool site = current_.type == MapChipData.TYPE_CONSTRUCTION;
            // A site counts its anchor as the first cell, other objects as the last. An object 3
            // wide at x = 12 therefore starts at 12 − 3 + 1 = 10.
            int originX = site ? x : x - Width + 1;
            int originY = site ? y : y - Height + 1;
            Link(entity, originX, originY, Width, Height, true);
            SetRect(entity, originX, originY, Width, Height);
            if (animation)
                Pop(entity, popDelay_);
            world_.Send(EventType.PlaceMapChip, entity);
            placed_.Add(entity);
        }
        // Counts on even if no entity was created, as is the case for furniture.
        popDelay_++;
        if (IsPaidByPiece)
            cost_ += ChipPlaceSystem.GetSetCost(requested, true);
    }

    /// <summary>
    /// Picks the kind of entity by chip type. Null means that there is nothing to link or announce,
    /// yet the piece is still counted and paid.
    /// </summary>
    Entity? CreateObject(int x, int y, int height)
    {
        int res = current_.GetResource();
        switch (current_.type)
        {
            case MapChipData.TYPE_FURNITURE:
                return null;
            case MapChipData.TYPE_PLANT or MapChipData.TYPE_BUILDING or MapChipData.TYPE_HOUSE or MapChipData.TYPE_OFFICE or MapChipData.TYPE_OBSTACLE
                or MapChipData.TYPE_INVITE or MapChipData.TYPE_TOURISM_PORTS:
                return CreateBuilding(x, y, height, res);
            default:
                // Chips of this category that can be turned take their layer from the direction,
                // but not below 0; the others use layer 0.
                int layer = current_.category == MapChipData.CATEGORY_ETC && current_.GetMaxDir() >= 2 ? Math.Max(0, MapSystem.GetDirSebLayer(dir)) : 0;
                return world_.CreateMapChip(x, y, height, res, current_.seb, layer, 0, current_.img, map_.stepX, map_.stepZ, false, current_.id, 10);
        }
    }

    Entity CreateBuilding(int x, int y, int height, int res)
    {
        bool animated = current_.Check(MapChipData.FLAG_SYNC_ANIMATION);
        var building = world_.CreateBuilding(x, y, height, res, current_.seb, MapSystem.GetDirSebLayer(dir), current_.img, map_.stepX, map_.stepZ, animated,
            current_.id, dir, false);
        if (animated)
        {
            if (SpritePart.FindSeb(AppData.GetInstance().GetResourceManager(res), current_.seb) is { } sprite)
                building.seb.maxFrame = sprite.GetMaxFrame();
            building.animation.animeSpeed = 4;
        }
        if (current_.getBuildingData() is { expenses: not 0, expensesMax: not 0 } data)
        {
            // The first building of a kind costs nothing extra. At a count of 3, the amount for
            // its rank is added 3 − 1 = 2 times; a rank outside the table uses the nearest entry.
            int others = Math.Max(0, BuildingSystem.GetBuildNum(current_.id) - 1);
            building.building.additionlExpenses = Define.ADDITIONAL_EXPENSES_EACH_TIME_BUILD[Math.Clamp(data.rank, 0, Define.ADDITIONAL_EXPENSES_EACH_TIME_BUILD.Length - 1)] * others;
        }
        return building;
    }

    /// <summary>Makes each cell carry the entity; the first one is its parent.</summary>
    void Link(Entity entity, int originX, int originY, int w, int h, bool clear)
    {
        Entity? first = null;
        for (int y = originY; y < originY + h; y++)
            for (int x = originX; x < originX + w; x++)
            {
                // Ground that spans several cells meets itself here and must not become its own
                // child.
                if (MapSystem.GetMapChip(map_, x, y, clear) is not { } top || top == entity)
                    continue;
                if (clear)
                {
                    // Comes before AddChild, or the new entity would be destroyed along with the
                    // old children.
                    MapSystem.DestroyChildren(top);
                    // Puts the cleared ground on the list whose dead children Run removes at the
                    // end.
                    placed_.Add(top);
                }
                CellSystem.AddChild(top, entity);
                first ??= top;
            }
        if (first != null)
            entity.cell.parent = first;
    }

    /// <summary>
    /// Changes a rectangle that is there already instead of adding a second one.
    /// </summary>
    static void SetRect(Entity entity, int x, int y, int w, int h)
    {
        if (entity.mapChipRect is not { } rect)
        {
            entity.AddMapChipRect(x, y, w, h);
            return;
        }
        rect.xi = x;
        rect.yi = y;
        rect.width = w;
        rect.height = h;
    }

    /// <summary>
    /// An animation still running is removed first, so the pop starts afresh. The delay goes in as
    /// a negative start.
    /// </summary>
    static void Pop(Entity entity, int delay) =>
        entity.RemoveModifyAnimation().AddModifyAnimation(ModifyAnimationComponent.Type.Pop, 0, 0, 0, 1, 1, 0, -delay, PopFrames, CentredAcross, false);

    /// <summary>
    /// Settles points, money and stock in one go, then starts the production of a site.
    /// </summary>
    void Pay(bool site)
    {
        var game = AppData.GetInstance();
        // The pattern takes in both cost types, so isChanged_ is required for either. A cost of
        // 200 gives 200 × 85 / 100 = 170 points; a cost of 1 comes to 0 and is raised to 1.
        if (isChanged_ && consumeCostType is ChipPlaceSystem.CONSUME_TYPE_NORMAL or ChipPlaceSystem.CONSUME_TYPE_DAIA)
            TownRank.AddTownPoint((int)Math.Clamp(cost_ * 85 / 100, 1, int.MaxValue), TownRank.ADD_TOWN_PT_PLACE);
        if (consumeCostType == ChipPlaceSystem.CONSUME_TYPE_NORMAL && cost_ != 0)
            game.SubMoney(cost_, true);
        // Stock goes down by one per run, however many cells were covered.
        if (!requested.Check(MapChipData.FLAG_HAVE_NO_LIMIT))
            requested.SubStock(1);
        if (!site)
            return;
        SetGroundRects();
        // StartSite left the construction on this ground, so it is looked up at the same corner.
        if (MapSystem.GetMapChip(map_, xi, yi, false) is { hasConstruction: true } ground)
            ground.construction.CreateConstructionProduction(ground);
    }
}
