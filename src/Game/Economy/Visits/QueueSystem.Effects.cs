namespace Town;

/// <summary>Shows what a visit brings, over the map. The gain lands with its effect.</summary>
public partial class QueueSystem
{
    public const int EFFECT_USE_MONEY = 0;
    public const int EFFECT_SAVE_MONEY = 1;
    public const int EFFECT_STATUDY_POINT = 2;
    public const int EFFECT_STATUS_POINT = 3;
    public const int EFFECT_BIG_USE_MONEY = 4;
    public const int EFFECT_BIG_SAVE_MONEY = 5;
    public const int EFFECT_JOB_POINT = 6;
    public const int EFFECT_PART_TIME = 7;
    public const int EFFECT_FAVORABILITY = 8;
    public const int EFFECT_NET_POINT = 9;
    public const int EFFECT_BIG_NET_POINT = 10;
    public const int EFFECT_EVOLUTION = 11;
    public const int EFFECT_STAR = 12;
    public const int EFFECT_TICKET = 13;
    public const int EFFECT_WORKING = 14;
    public const int EFFECT_TICKET_GAUGE = 15;
    public const int EFFECT_STUDENT_DISCOUNT = 16;
    public const int EFFECT_STUDYING = 17;
    public const int EFFECT_EXPLOSIVE_BUY = 18;

    const int ShowFrames = 40;
    const int PartnerDistance = 15;

    // Sprites of the common folder.
    const int CoinOut = 184, CoinIn = 185, StudyIcons = 169, NetPointIcon = 197, NetPointDigits = 26;

    // Sprites of the game folder.
    const int BigCoin = 116, Sparkle = 117, Banner = 118, PartTimeBanner = 129, DreamBanner = 163;
    const int BannerBig = 0, BannerBigger = 1, BannerSpree = 2, BannerBonus = 3, BannerStudent = 6;

    /// <summary>Where and when an effect shows.</summary>
    readonly record struct Stage(int Xi, int Yi, int Wait)
    {
        /// <summary>A picture that fades in and out, shifted on the screen.</summary>
        public void Picture(int res, int seb, int frame, int speed, int x, int z)
        {
            var picture = World.world.CreateSebImage(Xi, Yi, res, seb, frame, -1, -1, 10, Wait + ShowFrames, true, false);
            picture.position.SetOffset(x, 0, z);
            if (speed > 0)
                picture.AddAnimation(speed, 0, -1, false, false);
            FadeShift(picture.MakePassing());
        }

        public Entity Number(int value, int x, int z)
        {
            var number = Effect(EffectComponent.TYPE_YEN_NUMBER, value, AppData.RSRES_NUM, 4, ShowFrames, 0, Graphics.ANCHOR_LEFT, null, x, z, 3);
            FadeShift(number);
            return number;
        }

        public Entity Effect(int type, int value, int res, int seb, int frames, int value2, int kind, Entity? parent, int x = 0, int z = 0, int height = 0)
        {
            var map = World.world.map!;
            return World.world.CreateEffect(Xi * map.stepX + x, height, Yi * map.stepZ + z, type, value, res, seb, false,
                type == EffectComponent.TYPE_POINT_GET, frames, value2, kind, 0, Wait, parent, -1).MakePassing();
        }

        void FadeShift(Entity entity) =>
            entity.AddModifyAnimation(ModifyAnimationComponent.Type.FadeShift, 0, 0, 0, 1, 1, 0, -Wait, ShowFrames, 0, false);
    }

    /// <param name="couple">Each of the two pays.</param>
    public static void CreateTownEffect(int xi, int yi, int type, int val, int val2, int paramType, int wait, Entity? humanEnt, Entity? buildingEnt, bool couple)
    {
        var stage = new Stage(xi, yi, wait);
        var parent = humanEnt is { hasPosition: true } ? humanEnt : null;
        const int com = AppData.RSRES_COM, game = AppData.RSRES_GAME;
        switch (type)
        {
            case EFFECT_USE_MONEY:
                for (int i = 0; i < (couple ? 2 : 1); i++)
                {
                    int z = -3 - PartnerDistance * i;
                    stage.Picture(com, CoinOut, 0, 3, 0, z + 3);
                    Pay(stage.Number(val, 16 + z, z), i);
                }
                break;
            case EFFECT_BIG_USE_MONEY or EFFECT_EXPLOSIVE_BUY:
                for (int i = 0; i < (couple ? 2 : 1); i++)
                {
                    int z = -8 - PartnerDistance * i;
                    stage.Picture(game, BigCoin, 0, 0, 0, z + 8);
                    Pay(stage.Number(val, 26 + z, z), i);
                }
                stage.Picture(game, Banner, type == EFFECT_EXPLOSIVE_BUY ? BannerSpree : paramType > 1 ? BannerBigger : BannerBig, 0, 8, -19);
                stage.Picture(game, Sparkle, 0, 4, 22, 0);
                break;
            case EFFECT_STUDENT_DISCOUNT:
                stage.Picture(com, CoinOut, 0, 3, 3, 11);
                Pay(stage.Number(val, 24, 4), 0);
                stage.Picture(game, Banner, BannerStudent, 0, -38, 7);
                break;
            case EFFECT_SAVE_MONEY or EFFECT_BIG_SAVE_MONEY:
                stage.Picture(com, CoinIn, 0, 1, 0, 13);
                Carry(stage.Number(val, 30, 8), TownEffectPoint.POINT_TYPE_SALARY_MONEY, val);
                if (type == EFFECT_SAVE_MONEY)
                    break;
                stage.Picture(game, Banner, BannerBonus, 0, 8, -2);
                stage.Picture(game, Sparkle, 0, 6, 22, 18);
                break;
            case EFFECT_PART_TIME:
                stage.Picture(game, PartTimeBanner, 0, 0, 18, -15);
                stage.Picture(com, CoinIn, 0, 1, 0, 0);
                Carry(stage.Number(val, 16, -3), TownEffectPoint.POINT_TYPE_PART_TIME_MONEY, val);
                break;
            case EFFECT_STATUDY_POINT:
                Carry(stage.Effect(EffectComponent.TYPE_POINT_GET, val, com, StudyIcons, 0, 0, paramType, parent, 13, -3, 3),
                    TownEffectPoint.POINT_TYPE_STATUDY_POINT, val, paramType);
                break;
            case EFFECT_STATUS_POINT:
                Carry(stage.Effect(EffectComponent.TYPE_STATUS_UP, val, com, 0, 60, val2, paramType, parent), TownEffectPoint.POINT_TYPE_STATUS_POINT, val, paramType);
                break;
            case EFFECT_JOB_POINT:
                Carry(stage.Effect(EffectComponent.TYPE_JOB_POINT_UP, val, com, 0, 50, val2, paramType, parent), TownEffectPoint.POINT_TYPE_JOB_POINT, val2 - val);
                break;
            case EFFECT_EVOLUTION:
                Carry(stage.Effect(EffectComponent.TYPE_EVO_POINT_UP, val, com, 0, 50, val2, 0, parent), TownEffectPoint.POINT_TYPE_EVOLUTION, val2 - val);
                break;
            case EFFECT_FAVORABILITY:
                Carry(stage.Effect(EffectComponent.TYPE_FAVORABILITY, val, com, 0, ShowFrames, val2, paramType, parent), TownEffectPoint.POINT_TYPE_FAVORABILITY, val);
                break;
            case EFFECT_NET_POINT or EFFECT_BIG_NET_POINT:
                stage.Picture(com, NetPointIcon, 0, 3, 0, 0);
                Carry(stage.Effect(EffectComponent.TYPE_NUMBER, val, com, NetPointDigits, ShowFrames, 0, 1, null, 26, -6), TownEffectPoint.POINT_TYPE_NET_POINT, val);
                if (type == EFFECT_NET_POINT)
                    break;
                stage.Picture(game, DreamBanner, 0, 0, 2, -12);
                stage.Picture(game, Sparkle, 0, 6, 16, 8);
                break;
            case EFFECT_STAR:
                var star = World.world.CreateSebImage(xi, yi, game, Sparkle, 0, -1, -1, 10, wait + ShowFrames, true, false)
                    .AddAnimation(6, 0, -1, false, false)
                    .AddModifyAnimation(ModifyAnimationComponent.Type.Non, 0, 0, 0, 1, 1, 0, -wait, ShowFrames, 0, false);
                star.position.SetOffset(16, 0, 0);
                break;
            case EFFECT_TICKET:
                Carry(stage.Effect(EffectComponent.TYPE_NET_TICKET, val, com, 0, 50, val2, paramType, null), TownEffectPoint.POINT_TYPE_TICKET, val);
                break;
            case EFFECT_TICKET_GAUGE:
                stage.Effect(EffectComponent.TYPE_TICKET_GAUGE, val, com, 0, 50, val2, paramType, parent);
                break;
            case EFFECT_WORKING:
                stage.Effect(EffectComponent.TYPE_WORKING, val, game, 0, val2, 0, 0, null);
                break;
            case EFFECT_STUDYING:
                stage.Effect(EffectComponent.TYPE_STUDYING, val, game, 0, val2, 0, 0, null, 0, 20);
                break;
        }

        void Carry(Entity effect, int point, int value, int kind = -1) =>
            effect.effect.AddTownEffectPoint(TownEffectPoint.Take(point, kind, value, humanEnt, buildingEnt));

        void Pay(Entity effect, int partner) =>
            effect.effect.AddTownEffectPoint(TownEffectPoint.Take(TownEffectPoint.POINT_TYPE_BUY_MONEY, -1, val, partner == 0 ? humanEnt : humanEnt!.human.engagement, buildingEnt));
    }
}
