namespace Town;

// Birds, clouds and the figure that brings the login bonus.
public sealed partial class GameForm
{
    public const int BIRD_MAX_COUNT = 6;

    const int CloudSprite = 83;
    const int CloudsMax = 4;
    const int CloudInterval = 600;
    const int CloudFrame = 300;
    const int LoginBonusSprite = 213;
    const int LoginBonusSpread = 40;
    const int LoginBonusPause = 200;

    static readonly IFilter scaledFilter_ = Filter.And(ComponentType.ScaleRect);

    /// <summary>The bird of each place in the sky; null where there is none.</summary>
    public Entity?[] birds_ = new Entity?[BIRD_MAX_COUNT];

    /// <summary>The figure that brings the login bonus.</summary>
    public Entity? loginBonus_;

    /// <summary>Frames in which the town's clock went on.</summary>
    int frame2_;
    int oldTime_ = -1;

    void ClearSky()
    {
        foreach (var bird in birds_)
            if (bird.IsAlive())
                World.world.DestroyEntity(bird!);
        birds_ = new Entity?[BIRD_MAX_COUNT];
    }

    void UpdateSky()
    {
        if (World.world.map is not { } map)
            return;
        if (HasInSky(EventMapSettingData.FLAG_ENABLE_BIRD))
            for (int place = 0; place < birds_.Length; place++)
                birds_[place] ??= CreateBird(map, place);
        int time = apdat_.GetGameTime();
        if (time == oldTime_)
            return;
        oldTime_ = time;
        frame2_ = (frame2_ + 1) % int.MaxValue;
        if (frame2_ % CloudInterval == CloudFrame && HasInSky(EventMapSettingData.FLAG_ENABLE_CLOUD) && CountClouds() <= CloudsMax)
            CreateCloud(map);
    }

    static bool HasInSky(int flag) => IsMainMode() || NetTownSystem.nowEvent?.GetEventSetting()?.Check(flag) == true;

    static Entity CreateBird(MapComponent map, int place)
    {
        var bird = World.world.CreateBird(AppData.Random(map.width) * map.stepX, AppData.Random(map.height) * map.stepZ, 1, 1, place);
        return StartWalk(bird);
    }

    static Entity StartWalk(Entity entity)
    {
        entity.randomWalk.frame = entity.randomWalk.intervalMax + 1;
        return entity;
    }

    static int CountClouds()
    {
        int count = 0;
        foreach (var entity in World.world.GetSubSet(scaledFilter_).entities)
            if (entity.hasSeb && entity.seb is { res: AppData.RSRES_GAME2, id: CloudSprite })
                count++;
        return count;
    }

    static void CreateCloud(MapComponent map)
    {
        int x = AppData.Random(map.width) * map.stepX;
        float scale = (AppData.Random(25) + 10) / 10f;
        World.world.CreateCloud(x, -map.stepZ, x, map.stepZ * (map.height + 1))
            .AddModifyAnimation(ModifyAnimationComponent.Type.Non, 0, 0, 0, scale, scale, AppData.Random(5) * 90, 0, 0, 0, false);
    }

    public void CreateLoginBonusBase()
    {
        if (loginBonus_ != null || World.world.map is not { } map || !WindowKinds.Exists(SubForm.TYPE_LOGIN_BONUS_BASE))
            return;
        int x = AppData.Random(LoginBonusSpread) + (map.width - LoginBonusSpread) / 2, y = AppData.Random(LoginBonusSpread) + (map.height - LoginBonusSpread) / 2;
        loginBonus_ = World.world.CreateSebImage(x, y, AppData.RSRES_GAME, LoginBonusSprite, 0, -1, -1, 10_000, -1, false, true)
            .AddDirection(Direction.UP)
            .AddAnimation(1, 0, -1, false, false)
            .AddRandomWalk(LoginBonusPause, true, null);
        StartWalk(loginBonus_);
    }

    public void DeleteLoginBonusBase()
    {
        if (loginBonus_.IsAlive())
            World.world.DestroyEntity(loginBonus_!);
        loginBonus_ = null;
    }
}
