namespace Town;

/// <summary>The pictures of which a person is made in this step.</summary>
public partial class HumanSystem
{
    const int ResTreasure = 24;

    // Shared by all persons who look alike: nobody changes them.
    static readonly int[] body_ = [AppData.RSRES_CHARA];
    static readonly int[] motionBody_ = [AppData.RSRES_CHARA, AppData.RSRES_CHARA, AppData.RSRES_CHARA, AppData.RSRES_CHARA];
    static readonly int[] surprised_ = [0, 2], enjoying_ = [0, 1], single_ = [0];
    static readonly Dictionary<int, (int[] Body, int[] Motion)> images_ = [];

    public void CtrlSebDrawData(Entity ent)
    {
        var human = ent.human;
        int img = human.GetChara().GetImage(ent.hasOwnerPlayer);
        bool motion = human.Check(FLAG_ENJOY | FLAG_SURPRISED);
        if (!images_.TryGetValue(img, out var images))
            images_[img] = images = ([img], [img, img, img, img]);
        int[] res = motion ? motionBody_ : body_, imgs = motion ? images.Motion : images.Body;
        human.ChangeHuman(human.dataId, res, imgs, res, imgs);
        ent.seb.layer = 0;
        if (human.state == STATE_VEHICLE)
            Ride(ent);
        else if (motion)
        {
            bool single = GameForm.IsNetMode() && NetTownSystem.nowEvent?.GetEventSetting() is { res.Length: >= 2 };
            ent.seb.layers = single ? single_ : human.Check(FLAG_SURPRISED) ? surprised_ : enjoying_;
        }
        else
        {
            if (ent.seb.id is >= 8 and <= 15)
                Carry(ent, img);
            ent.animation.AnimationPlay();
        }
    }

    static void Ride(Entity ent)
    {
        var human = ent.human;
        int dir = ent.direction.dir;
        ent.seb.id = dir + 4;
        switch (Data.vehicleData[human.vehicleId].dispType)
        {
            case VehicleData.DISP_TYPE_FACE:
                ent.seb.layer = 3;
                break;
            case VehicleData.DISP_TYPE_FACE_FIX:
                ent.seb.layer = 3;
                ent.seb.frame = 0;
                break;
            case VehicleData.DISP_TYPE_FULL:
                ent.seb.id = dir;
                ent.seb.frame = 0;
                ent.animation.AnimationStop();
                break;
            default:
                human.On(FLAG_INVISIBLE);
                break;
        }
        if (human.vehicle != null)
            CorrectionVehiclePos(ent, human.vehicleId, dir);
    }

    static void Carry(Entity ent, int img)
    {
        var human = ent.human;
        int id = ent.seb.id;
        int[] kinds = id < 12 ? HumanComponent.CARRY_WALK_RES_IDS[id - 8] : HumanComponent.CARRY_WAIT_RES_IDS[id - 12];
        int[] layers = new int[kinds.Length], res = new int[kinds.Length], imgs = new int[kinds.Length];
        Array.Fill(layers, -1);
        Array.Fill(res, -1);
        Array.Fill(imgs, -1);
        bool body = false;
        for (int i = 0; i < kinds.Length; i++)
        {
            bool treasure = kinds[i] == ResTreasure;
            if (treasure ? !human.Check(FLAG_CARRY) || human.haveTreasureId == -1 : body)
                continue;
            layers[i] = i;
            res[i] = kinds[i];
            imgs[i] = treasure ? Data.treasureData[human.haveTreasureId].img : img;
            body |= !treasure;
        }
        ent.seb.layers = layers;
        if (ent.direction.dir is Direction.RIGHT or Direction.DOWN)
            (human.frontResIds, human.frontImgIds) = (res, imgs);
        else
            (human.backResIds, human.backImgIds) = (res, imgs);
    }
}
