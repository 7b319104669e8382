namespace Town;

/// <summary>Residents, animals and vehicles, put together from the layers of their sprites.</summary>
public sealed partial class AppData
{
    public const int EMOTION_TYPE_NORMAL = 0;
    public const int EMOTION_TYPE_ENJOY = 1;
    public const int EMOTION_TYPE_SURPRISE = 2;
    public const int EMOTION_TYPE_NORMAL2 = 3;

    public void DrawSeb(Graphics g, int x, int y, int res, int sebId, int frame, int imgId, int layer) => throw new NotImplementedException();
    public void DrawScaledSeb(Graphics g, int x, int y, int res, int sebId, int frame, int scale, int layer, int imgId) => throw new NotImplementedException();
    public void DrawSebAnchor(Graphics g, int x, int y, int res, int sebId, int anchor) => throw new NotImplementedException();
    public void DrawSebAnchor(Graphics g, int x, int y, int res, int sebId, int frame, int anchor, int layer) => throw new NotImplementedException();
    public void DrawAnimal(Graphics g, int x, int y, int sebId, int frame, AnimalData animal, int scale) => throw new NotImplementedException();
    public void DrawAnimal(Graphics g, int x, int y, int sebId, int frame, int imgId, int scale) => throw new NotImplementedException();
    public void DrawChara(Graphics g, int x, int y, int sebId, int frame, CharaData chara, int scale) => throw new NotImplementedException();
    public void DrawChara(Graphics g, int x, int y, int sebId, int frame, int imgId, int scale) => throw new NotImplementedException();
    public void DrawTalkChara(Graphics g, int x, int y, int dataId, int scale) => throw new NotImplementedException();
    public void DrawHuman(Graphics g, int x, int y, int sebId, int frame, int charaId, int emotion, int scale, int gadgetId, int treasureId, int dispLayer, int imgOrigin) => throw new NotImplementedException();
    public void DrawHuman(Graphics g, int x, int y, int sebId, int frame, CharaData chara, int emotion, int scale, int gadgetId, int treasureId, int dispLayer, int imgOrigin) => throw new NotImplementedException();
    public int GetHumanAtlasRes(int[] sprite) => throw new NotImplementedException();
    public void ConvertChangeClothesSeb(int[] sprite) => throw new NotImplementedException();
    public void DrawVehicle(Graphics g, int x, int y, int frame, int dir, VehicleData vehicle, CharaData? chara, int scale) => throw new NotImplementedException();
}
