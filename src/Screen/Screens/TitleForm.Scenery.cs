namespace Town;

// Who and what goes by behind the title.
public partial class TitleForm
{
    const int MOVEDATA_ID = 0;
    const int MOVEDATA_X = 1;
    const int MOVEDATA_Y = 2;

    const int HUMAN_ID = 0;
    const int HUMAN_X = 1;
    const int HUMAN_Y = 2;
    const int HUMAN_FRAME = 3;

    const int VELTA_X = 0;
    const int VELTA_FRAME = 1;
    const int VELTA_STATE = 2;

    const int MostOfAKind = 4;
    const int SeedWidth = 250;

    static readonly int[] CLOUD_LIST = [19, 20, 21, 22];
    static readonly int[] FACILITY_LIST = [6, 7, 8, 9, 10, 11];
    static readonly int[] FRONT_LIST = [12, 13, 14];
    static readonly int[] humanImages_ = [25, 26, 27, 28, 29];

    /// <summary>The scenery goes on when the player comes back.</summary>
    static bool InitMoveObjectFlag_;

    readonly List<float[]> cloudObj = [];
    readonly List<float[]> facilityObj = [];
    readonly List<float[]> frontObj = [];
    readonly List<float[]> humanData = [];

    readonly string[] veltaComment_ = ["", Language.GetLanguageCode() == "ko" ? "休日だった!!" : "忘れ物した!!", "休日だった!!", "行き止まりだ!!"];

    int intervalHuman = 50;
    int intervalFacility = 50;
    int intervalFront = 50;
    float moveBackValue;
    float moveMidValue;
    float moveNearValue;
    float[]? veltaData;

    internal static void ResetForTests() => InitMoveObjectFlag_ = false;

    internal (int Clouds, int Buildings, int Fronts, int People) SceneryCounts => (cloudObj.Count, facilityObj.Count, frontObj.Count, humanData.Count);

    void InitMoveObject()
    {
        if (InitMoveObjectFlag_ || view_.GetGameHeight() <= 0)
            return;
        InitMoveObjectFlag_ = true;
        Seed(cloudObj, CLOUD_LIST, Lib.Random(4));
        Seed(facilityObj, FACILITY_LIST, Lib.Random(2));
        Seed(frontObj, FRONT_LIST, Lib.Random(3) + 2);
        int people = Lib.Random(4);
        for (int k = 1; k <= people; k++)
            AddHuman(SeedWidth - SeedWidth / (people + 1) * k);
        if (Lib.Random(20) == 0)
            veltaData = [-200, 0, 0];
    }

    static void Seed(List<float[]> objects, int[] images, int count)
    {
        for (int k = 1; k <= count; k++)
            objects.Add([images[Lib.Random(images.Length)], SeedWidth / (count + 1) * k, 0]);
    }

    /// <summary>Somebody else than who came last.</summary>
    void AddHuman(float x)
    {
        int who = Lib.Random(humanImages_.Length);
        if (humanData.Count > 0 && who == (int)humanData[^1][HUMAN_ID])
            who = (who + 1) % humanImages_.Length;
        humanData.Add([who, x, Lib.Random(12) + 10, 0, 5]);
    }

    /// <summary>One step of the scenery.</summary>
    public void updateMoveObject()
    {
        if (resTitle_ == null)
            return;
        InitMoveObject();
        moveBackValue += 1.5f;
        moveMidValue += 1.5f;
        moveNearValue += 3;
        int edge = view_.GetGameWidth() + 10;

        if (cloudObj.Count <= MostOfAKind && Lib.Random(50) == 0)
            cloudObj.Add([CLOUD_LIST[Lib.Random(CLOUD_LIST.Length)], Lib.Random(200) + edge, 0]);
        MoveLeft(cloudObj, 1);
        Enter(facilityObj, FACILITY_LIST, ref intervalFacility, 100, 30, edge);
        MoveLeft(facilityObj, 1.5f);
        Enter(frontObj, FRONT_LIST, ref intervalFront, 50, 50, edge);
        MoveLeft(frontObj, 1.5f);
        MovePeople(edge);
        MoveGuide();
    }

    static void Enter(List<float[]> objects, int[] images, ref int interval, int restart, int spread, int edge)
    {
        if (objects.Count > MostOfAKind || --interval >= 0 || Lib.Random(10) != 0)
            return;
        objects.Add([images[Lib.Random(images.Length)], Lib.Random(spread) + edge, 0]);
        interval = restart;
    }

    void MoveLeft(List<float[]> objects, float speed)
    {
        for (int i = objects.Count - 1; i >= 0; i--)
        {
            objects[i][MOVEDATA_X] -= speed;
            if (objects[i][MOVEDATA_X] < -WidthOf(Picture((int)objects[i][MOVEDATA_ID])) - 10)
                objects.RemoveAt(i);
        }
    }

    void MovePeople(int edge)
    {
        if (humanData.Count <= MostOfAKind && --intervalHuman < 0 && Lib.Random(50) == 0)
        {
            AddHuman(-Lib.Random(120) - 15);
            intervalHuman = 50;
        }
        int frames = Math.Max(SebAt(RESTITLE_SEB_CHARA_WALK_RIGHT)?.GetMaxFrame() ?? 1, 1);
        for (int i = humanData.Count - 1; i >= 0; i--)
        {
            float[] human = humanData[i];
            human[HUMAN_X] += 1.6f;
            human[HUMAN_FRAME] = (human[HUMAN_FRAME] + 1) % frames;
            if (human[HUMAN_X] > edge)
                humanData.RemoveAt(i);
        }
    }

    /// <summary>Off to work, and back at a run because something is wrong.</summary>
    void MoveGuide()
    {
        if (veltaData is not { } guide)
            return;
        guide[VELTA_FRAME]++;
        if (guide[VELTA_STATE] == 0)
        {
            guide[VELTA_X] += 2;
            if (guide[VELTA_X] > 400)
                guide[VELTA_STATE] = Lib.Random(3) + 1;
        }
        else
        {
            guide[VELTA_X] -= 14;
            if (guide[VELTA_X] < -300)
                guide[VELTA_STATE] = 0;
        }
    }
}
