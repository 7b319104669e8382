namespace Town;

// Stands in until the real one lands: whoever lands it deletes this file.
public sealed partial class AppData
{
    public const int RSRES_CHIP = 9, RSRES_NATURE = 12, RSRES_BUILDING = 19;
    public const int SAVEI_TOWN_RANK = 0, SAVEI_HERO_FACE_CHARA_ID = 31, SAVEI_SAVEDATA_APPLI_VERSION = 38, SAVES_NAME = 0;
    public static readonly int[] STUDY_POINT_LIST = [34, 35, 36, 37];

    public Property? save_;

    public static AppData GetInstance() => throw new NotImplementedException();
    public static int Random(int n) => throw new NotImplementedException();
    public static string YEN(long value) => throw new NotImplementedException();
    public static bool IsLanguageEnglish() => throw new NotImplementedException();
    public static bool IsSC() => throw new NotImplementedException();
    public bool IsEnabledGoldPass() => throw new NotImplementedException();
    public int GetHeroImageCharaId() => throw new NotImplementedException();
    public int GetResourceManagerID(string name) => throw new NotImplementedException();
    public long GetMoney() => throw new NotImplementedException();
    public long GetMoneyMax() => throw new NotImplementedException();
    public int GetStudyPoint(int kind) => throw new NotImplementedException();
    public long GetTime() => throw new NotImplementedException();
    public int GetYear() => throw new NotImplementedException();
    public int GetMonth() => throw new NotImplementedException();
    public int GetRealDay() => throw new NotImplementedException();
    public bool CheckTerm(int[][]? terms, bool force) => throw new NotImplementedException();
}
