/*
 * Chooses the folders, images and layers of a person from its state and flags. CtrlSebDrawData
 * first sets the plain or the motion pictures; then Ride adjusts a passenger, a motion picks its
 * layers, or Carry puts in the body with or without a treasure. The arrays come from shared tables
 * and caches, so a change to one would show on everybody who uses it. Folders, images and layers
 * run in parallel, and -1 marks a layer that is not shown.
 */
namespace Town;

/// <summary>The pictures of which a person is made in this step.</summary>
public partial class HumanSystem
{
    const int ResTreasure = 24;

    /// <summary>Walking and then waiting, in four directions each.</summary>
    const int FirstCarrying = 8;

    // Shared by all persons who look alike: nobody changes them.
    static readonly int[] motionFolders_ = [AppData.RSRES_CHARA, AppData.RSRES_CHARA, AppData.RSRES_CHARA, AppData.RSRES_CHARA];
    static readonly int[] surprised_ = [0, 2], enjoying_ = [0, 1];
    static readonly Dictionary<int, int[]> motionImages_ = [];

    /// <summary>By the animation from the first carrying one on, first without and then with a treasure.</summary>
    static readonly (int[] Layers, int[] Folders)[] carried_ = CreateCarried();

    /// <summary>
    /// The key holds everything the images depend on, so persons who match in all three use one
    /// array.
    /// </summary>
    static readonly Dictionary<(int Kind, int Person, int Treasure), int[]> carriedImages_ = [];

    public void CtrlSebDrawData(Entity ent)
    {
        var human = ent.human;
        int img = human.GetChara().GetImage(ent.hasOwnerPlayer);
        bool motion = human.Check(FLAG_ENJOY | FLAG_SURPRISED);
        int[] folders = motion ? motionFolders_ : SharedList.Of(AppData.RSRES_CHARA), images = motion ? MotionImages(img) : SharedList.Of(img);
        human.ChangeHuman(human.dataId, folders, images, folders, images);
        // Ride may have raised the layer to 3, so each step starts again from 0.
        ent.seb.layer = 0;
        if (human.state == STATE_VEHICLE)
            Ride(ent);
        else if (motion)
        {
            // With two or more resources in the event's setting only layer 0 is drawn. Otherwise
            // surprise wins over joy when both flags are set.
            bool single = TownView.IsNetMode() && NetTownSystem.nowEvent?.GetEventSetting() is { res.Length: >= 2 };
            ent.seb.layers = single ? SharedList.Of(0) : human.Check(FLAG_SURPRISED) ? surprised_ : enjoying_;
        }
        else
        {
            if (ent.seb.id is >= FirstCarrying and < FirstCarrying + 8)
                Carry(ent, img);
            // Ride stops the animation for a vehicle of the full type; without this a person would
            // stay frozen after getting off.
            ent.animation.AnimationPlay();
        }
    }

    static void Ride(Entity ent)
    {
        var human = ent.human;
        int dir = ent.direction.dir;
        // The four directions starting at 4 are the usual pictures here; only the full type goes
        // back to 0 to 3.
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
                // A vehicle of any other type hides its passenger altogether.
                human.On(FLAG_INVISIBLE);
                break;
        }
        if (human.vehicle != null)
            CorrectionVehiclePos(ent, human.vehicleId, dir);
    }

    static int[] MotionImages(int img)
    {
        if (!motionImages_.TryGetValue(img, out int[]? images))
            motionImages_[img] = images = [img, img, img, img];
        return images;
    }

    static void Carry(Entity ent, int img)
    {
        var human = ent.human;
        int treasure = human.Check(FLAG_CARRY) && human.haveTreasureId != -1 ? Data.treasureData[human.haveTreasureId].img : -1;
        // Must match the order in CreateCarried: animation 10 with a treasure gives 2 * 2 + 1 = 5,
        // and without one 4.
        int kind = 2 * (ent.seb.id - FirstCarrying) + (treasure == -1 ? 0 : 1);
        var (layers, folders) = carried_[kind];
        if (!carriedImages_.TryGetValue((kind, img, treasure), out int[]? images))
            carriedImages_[(kind, img, treasure)] = images = ImagesOf(folders, img, treasure);
        ent.seb.layers = layers;
        // Only the side that this direction shows is replaced.
        if (ent.direction.dir is Direction.RIGHT or Direction.DOWN)
            (human.frontResIds, human.frontImgIds) = (folders, images);
        else
            (human.backResIds, human.backImgIds) = (folders, images);
    }

    /// <summary>
    /// With folders -1, RSRES_CHARA, ResTreasure the result is -1, img, treasure.
    /// </summary>
    static int[] ImagesOf(int[] folders, int img, int treasure) =>
        Array.ConvertAll(folders, folder => folder == ResTreasure ? treasure : folder == -1 ? -1 : img);

    /// <summary>The body, and the treasure in front of or behind it.</summary>
    static (int[], int[])[] CreateCarried()
    {
        int[][] kinds = [.. HumanComponent.CARRY_WALK_RES_IDS, .. HumanComponent.CARRY_WAIT_RES_IDS];
        var carried = new (int[], int[])[2 * kinds.Length];
        for (int i = 0; i < carried.Length; i++)
        {
            int[] kind = kinds[i / 2];
            // Whether the treasure lies before or behind the body follows from its place in the
            // list, so hidden layers become -1 and are not left out.
            int body = Array.IndexOf(kind, AppData.RSRES_CHARA);
            // Even entries show the body alone, odd ones the treasure as well: i = 4 and i = 5
            // both come from kind 2.
            bool Shows(int layer) => layer == body || kind[layer] == ResTreasure && i % 2 == 1;
            carried[i] = ([.. kind.Select((_, layer) => Shows(layer) ? layer : -1)], [.. kind.Select((folder, layer) => Shows(layer) ? folder : -1)]);
        }
        return carried;
    }
}
