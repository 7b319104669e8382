/*
 * Does the bookkeeping of a visit, with Record as the entry. It counts the visit and its
 * experience for the building, remembers the place for the person, looks for a treasure, hands
 * over a waiting vehicle or pet and counts down to the next discovery. What a building has
 * discovered lies in its Vehicle and Animal parameters, where −1 means nothing, until a later
 * visit empties them. Record leaves foundTreasure_ and eventful_ behind for MoveOn, which
 * therefore has to run after it.
 */
namespace Town;

/// <summary>How a building counts its visitors, and what they find there: treasures, vehicles, pets.</summary>
partial struct Visit
{
    const int GoneMax = 20;
    const int DiscoveryIcon = 94;
    const int GroundVehicleEvent = 80, VehicleEvent = 79, PetEvent = 81;
    const int PopFrames = 30;

    /// <summary>
    /// Visitors leave traces only in the counts of the building. Residents also look for treasures
    /// in a net town, but vehicles, pets and discoveries need the main mode and someone who isn't
    /// there for part-time work.
    /// </summary>
    void Record()
    {
        bool home = TownView.IsMainMode();
        if (home && building_.hasParameter && building_.parameter.paramSet.ContainsId(Param.VisitTotal))
            CountVisit();
        if (!building_.hasParameter || visitor_)
            return;
        human_.goneBuldingList.Add(HumanSystem.CreateTag(building_));
        // The oldest entries go first. The loop also runs at exactly GoneMax, so at most 19 places
        // are remembered.
        while (human_.goneBuldingList.Count >= GoneMax)
            human_.goneBuldingList.RemoveAt(0);

        foundTreasure_ = FindTreasure(person_);
        // The partner searches with his or her own statuses and treasures; only the result of
        // person_ goes into foundTreasure_.
        if (couple_)
            FindTreasure(human_.engagement!);
        if (!home || partTime_)
            return;
        // The handover comes before the countdown, so that a find of this visit stays for the next
        // person instead of going to the one who triggered it.
        TakeVehicle();
        TakePet();
        CountDown();
    }

    /// <summary>
    /// Each visit counts for the year and the total, but experience comes only from guests of the
    /// age and gender the building aims at, and not while its level is locked.
    /// </summary>
    void CountVisit()
    {
        Count(building_, Param.VisitYear);
        Count(building_, Param.VisitTotal);
        if (chip_.IsLockShopLevel())
            return;
        int before = chip_.exp_;
        var chara = human_.GetChara();
        if (chip_.type is MapChipData.TYPE_TOURISM_PORTS or MapChipData.TYPE_BUILDING
            && (data_.targetAge == BuildingData.TARGET_AGE_ALL || data_.targetAge == chara.age)
            && (data_.targetGender == BuildingData.TARGET_GENDER_ALL || data_.targetGender == chara.gender))
            chip_.AddExp(building_.building.GetEquipValue(ItemData.EFFECT_TYPE_EQP_EXP_UP, false) + 1);
        int border = data_.GetNextExp(chip_.level_);
        // The message comes only on the visit that crosses the border. With a border of 100, going
        // from 99 to 102 announces it, and the next visit starts at 102 and stays quiet.
        if (chip_.level_ < MapChipData.GetMaxChipLevel() && before < border && border <= chip_.exp_)
            PopUpSystem.Announce(Language.LT("<co=2020ff><0></co>がﾚﾍﾞﾙｱｯﾌﾟできるようです。", chip_.name)!);
    }

    bool FindTreasure(Entity finder)
    {
        var human = finder.human;
        // Cleared first, so that an earlier find doesn't remain when this search ends with
        // nothing.
        human.haveTreasureId = -1;
        int treasure = partTime_ ? -1 : data_.GetTreasureId();
        var owned = human.getTreasureList;
        if (treasure == -1 || owned.Contains(treasure) || !Deserves(finder))
            return false;
        Data.treasureData[treasure].Find(true);
        // Has to happen before the count and the jobs below, as both include the new treasure.
        owned.Add(treasure);
        human.haveTreasureId = treasure;
        string count = owned.Count.ToString(System.Globalization.CultureInfo.InvariantCulture);
        var world = World.world;
        world.CreateFukidashi(finder, FukidashiComponent.TYPE_HUMAN, FukidashiData.GetRandomFukidashiId(FukidashiData.FLAG_TREASURE_GET), BalloonFrames, 40,
            FukidashiComponent.TYPE_ICON_TREASURE, treasure);
        world.CreateFukidashi(finder, FukidashiComponent.TYPE_HUMAN, Language.LT("<0>種類目", count)!, BalloonFrames, 70, FukidashiComponent.TYPE_ICON_TREASURE, treasure);
        Tell("<co=2020ff><0></co>が<1>個目のお宝を手に入れました", human, count);
        foreach (var job in Data.jobData)
        {
            // TrueForAll is true for an empty array, so without the check of the length a job with
            // no treasure condition would be unlocked by any find.
            if (job is not { isUnfound: true, trasureCond.Length: > 0 } || !Array.TrueForAll(job.trasureCond, owned.Contains))
                continue;
            job.Find(true);
            Game.Push(SubForm.MakeTreasureComplete(finder, treasure, job.id));
        }
        return true;
    }

    /// <summary>Treasures show themselves only to certain people.</summary>
    bool Deserves(Entity finder)
    {
        // The conditions are checked on the finder, who may be the partner of person_. A price
        // condition fails for someone without a home, and an unlisted type lets nobody find the
        // treasure.
        int least = data_.treasureCondValue;
        return data_.treasureCondType switch
        {
            BuildingData.TREASURE_TYPE_IQ => Status(CharaData.PARAM_KEY_IQ) >= least,
            BuildingData.TREASURE_TYPE_LEAN => Status(CharaData.PARAM_KEY_LEAN) >= least,
            BuildingData.TREASURE_TYPE_CHARM => Status(CharaData.PARAM_KEY_CHARM) >= least,
            BuildingData.TREASURE_TYPE_TALENT => Status(CharaData.PARAM_KEY_TALENT) >= least,
            BuildingData.TREASURE_TYPE_MONEY => Value(finder, Param.PocketMoney) >= least,
            BuildingData.TREASURE_TYPE_MARRIAGE => finder.human.IsMarried(),
            BuildingData.TREASURE_TYPE_HOUSE_PRICE => HumanSystem.GetMyHome(finder) is { } house && Value(house, Param.LandPrices) >= least,
            _ => false,
        };

        int Status(int key) => HumanSystem.GetStatus(finder, key, 0, true);
    }

    /// <summary>
    /// The name and the second text are joined by a tab and fill &lt;0&gt; and &lt;1&gt;.
    /// </summary>
    static void Tell(string text, HumanComponent human, string what) =>
        PopUpSystem.AddPopup(Language.LT(text, $"{human.GetName()}\t{what}")!, human.dataId, -1, PopUpFrames, -1);

    void TakeVehicle()
    {
        int id = Value(building_, Param.Vehicle);
        if (id == -1)
            return;
        // The person needs a free place among the vehicles and must not own this one yet.
        if (!human_.haveVehicle.Contains(id) && human_.haveVehicle.Count < Value(person_, Param.VehicleKeep))
        {
            var vehicle = Data.vehicleData[id];
            // Read before Find marks the vehicle as found; afterwards the form for a first
            // discovery could not be told apart from a repeat.
            bool known = vehicle.isFound;
            vehicle.Find(true);
            human_.haveVehicle.Add(id);
            Receive(FukidashiData.ID_NORIMONO_GET, vehicle.moveType == VehicleData.MOVE_TYPE_GROUND_ROAD_WAY ? GroundVehicleEvent : VehicleEvent);
            Tell("<co=2020ff><0></co>が乗り物「<co=2020ff><1></co>」を手に入れました", human_, vehicle.name);
            if (!known)
                Game.frmGame_?.AddDelayForm(SubForm.MakeVehicleGet(person_, vehicle, chip_), 1);
        }
        // Cleared in either case: a vehicle that the person can't take is gone, and the building
        // is free for another one.
        building_.parameter[Param.Vehicle].Set(-1);
    }

    void TakePet()
    {
        int id = Value(building_, Param.Animal);
        if (id == -1)
            return;
        // One pet for each person. As with vehicles, the offer lapses when the person already has
        // one.
        if (human_.animalDataId == -1)
        {
            var animal = Data.animalData[id];
            bool known = animal.isFound;
            animal.Find(true);
            var at = person_.position;
            human_.animalPet = World.world.CreateAnimal(id, at.x, at.y, at.z, person_.direction.dir, person_)
                .AddModifyAnimation(ModifyAnimationComponent.Type.Pop, 0, 0, 0, 1, 0, 0, 0, PopFrames, 0, false);
            human_.animalDataId = id;
            Receive(FukidashiData.ID_PET_GET, PetEvent);
            Tell("<co=2020ff><0></co>がペット「<co=2020ff><1></co>」を飼い始めました", human_, animal.name);
            if (!known)
                Game.frmGame_?.AddDelayForm(SubForm.MakeAnimalGet(person_, animal, chip_), 1);
        }
        building_.parameter[Param.Animal].Set(-1);
    }

    /// <summary>
    /// Shared end of both handovers: takes the discovery icon off the building, if there is one,
    /// and starts the event for a first time.
    /// </summary>
    void Receive(int balloon, int firstTime)
    {
        if (building_.cell.SearchChildImageIcon(AppData.RSRES_GAME, DiscoveryIcon) is { } icon)
            CellSystem.DestroyChild(building_, icon);
        World.world.CreateFukidashi(person_, FukidashiComponent.TYPE_HUMAN, balloon, BalloonFrames, 0, -1, -1);
        Game.FirstExecuteEvent(firstTime, true, x_, y_);
    }

    /// <summary>Every so many visits a building has something to discover. It waits there for the next who comes.</summary>
    void CountDown()
    {
        var count = building_.parameter[Param.DiscoverCount];
        bool ticket = data_.discoverType == BuildingData.DISCOVER_TYPE_NET_TICKET;
        // Nobody finds tickets for a town that he can't go to.
        if (ticket && !Game.IsMenuOpen(AppData.NetTownMenu))
            return;
        // Clever people find tickets sooner: an IQ of 100 counts for 15 + 1 = 16, one of 6 still
        // for 1. For other discoveries the equipment of the building speeds up the count.
        int step = ticket ? Value(person_, Param.IQ) * 15 / 100 + 1 : building_.building.GetEquipValue(ItemData.EFFECT_TYPE_EQP_PET_UP, false) + 1;
        if (step >= 1)
        {
            // The gauge needs the old and the new value, so it is shown before the step is taken
            // off.
            if (ticket)
                Show(QueueSystem.EFFECT_TICKET_GAUGE, -3, -2, Percent(count.value), Percent(Math.Max(count.value - step, 0)));
            count.Sub(step);
        }
        if (Game.debugPetVehicleOn && !ticket && count.value >= 2)
            count.Set(1);
        if (count.value > 0)
            return;
        Discover();
        // With visitMax 10 and visitMaxRand 5 the next count is 11 to 15. Tickets get rarer as the
        // building grows: 20 more for each level above the first, so 40 more at level 3.
        int next = data_.visitMax + AppData.Random(data_.visitMaxRand) + 1 + (ticket ? chip_.level_ * 20 - 20 : 0);
        count.SetMaxValue(next, false);
        count.Set(Game.debugPetVehicleOn ? 1 : next);

        // Multiplied as long so that a large count can't overflow; 30 of 120 gives 25. A maximum
        // of 0 would divide by zero.
        int Percent(int value) => count.maxValue == 0 ? 0 : (int)(value * 100L / count.maxValue);
    }

    /// <summary>
    /// Vehicles and pets are only laid out here for TakeVehicle and TakePet. A ticket shows at once
    /// and makes the visit eventful.
    /// </summary>
    void Discover()
    {
        switch (data_.discoverType)
        {
            case BuildingData.DISCOVER_TYPE_VEHICLE:
                building_.parameter[Param.Vehicle].Set(data_.discoverId);
                break;
            case BuildingData.DISCOVER_TYPE_ANIMAL:
                building_.parameter[Param.Animal].Set(data_.discoverId);
                break;
            case BuildingData.DISCOVER_TYPE_SHOPPING:
                building_.parameter[Param.ExplosiveShopping].Set(Lib.Random(Define.EXPLOSIVE_SHOPPING_RATE));
                break;
            case BuildingData.DISCOVER_TYPE_NET_TICKET:
                Show(QueueSystem.EFFECT_TICKET, -3, -3, 1, 0, 0, 40);
                eventful_ = true;
                break;
        }
    }
}
