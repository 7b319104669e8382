namespace Town;

/// <summary>What a visit costs or earns.</summary>
partial struct Visit
{
    const int SalaryEvent = 83;

    void Pay()
    {
        int price = (office_ ? JobData.GetSalary(person_) : Value(building_, Param.BuyPrice)) + BuildingSystem.CalcAddProductPrice(building_);
        int aura = Value(person_, Param.Aura) / HumanSystem.AURA_STEP_VALUE;
        int spree = Math.Max(0, Value(building_, Param.ExplosiveShopping));
        student_ = price >= 1 && Data.jobData[Value(person_, Param.Job)].IsStudent;

        // The reference is what the person must own, the amount what it pays.
        int reference = student_ ? 1 : price;
        int amount = reference;
        if (student_ && spree >= 1)
            spree = 0;
        else if (spree >= 1)
            amount += (int)((long)price * spree / 100);
        else if (aura >= 1 && !visitor_)
            amount *= aura + 1;

        if (office_)
            Earn(couple_ ? 2 * amount : amount, aura);
        else if (human_.actionCount_ != 1 || couple_ || aura >= 1 || !IsShortOfMoney(reference))
            Buy(amount, spree, aura);
    }

    void Earn(int salary, int aura)
    {
        if (student_)
        {
            Say(FukidashiData.FLAG_GET_LOST);
            return;
        }
        if (aura >= 1)
        {
            Count(person_, Param.OfficeBonus);
            Count(building_, Param.OfficeBonus);
            person_.parameter[Param.Aura].Set(0);
        }
        Show(aura >= 1 ? QueueSystem.EFFECT_BIG_SAVE_MONEY : QueueSystem.EFFECT_SAVE_MONEY, -5, -4, salary);
        Game.FirstExecuteEvent(SalaryEvent, true, x_, y_);
    }

    /// <summary>The first stop of an outing: a resident without money helps out there, or leaves without anything.</summary>
    bool IsShortOfMoney(int price)
    {
        int money = Value(person_, Param.PocketMoney);
        if (visitor_)
            return false;
        if (money <= Define.PART_TIME_TERM_MONEY && data_.partTimePrice >= 1)
        {
            partTime_ = true;
            Show(QueueSystem.EFFECT_PART_TIME, -4, -3, Math.Max(data_.partTimePrice * Lib.Random(Define.PART_TIME_PRICE_RATE) / 100, 1));
            Say(FukidashiData.FLAG_PART_TIME_END);
            return true;
        }
        return cannotPay_ = money < price;
    }

    /// <summary>Each of a couple pays the amount, and twice of it when the shop has a spree. Shops of net towns take no money.</summary>
    void Buy(int amount, int spree, int aura)
    {
        bool home = TownView.IsMainMode();
        if (spree >= 1)
        {
            if (home)
                Show(QueueSystem.EFFECT_EXPLOSIVE_BUY, -4, -3, couple_ ? 2 * amount : amount);
            building_.parameter[Param.ExplosiveShopping].Set(-1);
        }
        else if (aura >= 1)
        {
            Count(person_, Param.ShoppingSpree);
            Count(building_, Param.ShoppingSpree);
            if (!home)
                return;
            person_.parameter[Param.Aura].Set(0);
            Show(QueueSystem.EFFECT_BIG_USE_MONEY, -4, -3, amount, 0, aura);
        }
        else if (home)
            Show(student_ ? QueueSystem.EFFECT_STUDENT_DISCOUNT : QueueSystem.EFFECT_USE_MONEY, -4, -3, amount);
    }
}
