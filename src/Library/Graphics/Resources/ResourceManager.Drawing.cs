namespace VeltaLibrary;

public sealed partial class ResourceManager
{
    public void DrawSeb(Graphics g, float x, float y, int seb) => throw new NotImplementedException();
    public void DrawSeb(Graphics g, float x, float y, int seb, int frame) => throw new NotImplementedException();
    public void DrawSeb(Graphics g, float x, float y, int seb, int frame, int layer) => throw new NotImplementedException();
    public void DrawSebAnchor(Graphics g, float x, float y, int seb, int anchor) => throw new NotImplementedException();
    public void DrawSebAnchor(Graphics g, float x, float y, int seb, int frame, int anchor) => throw new NotImplementedException();
    public void DrawSebAnchor(Graphics g, float x, float y, int seb, int frame, int layer, int anchor) => throw new NotImplementedException();
    public float[] GetSebAnchorPosition(float x, float y, int seb, int frame, int anchor) => throw new NotImplementedException();
    public float[] GetSebAnchorPositionF(float x, float y, int seb, int frame, int anchor) => throw new NotImplementedException();
    public void RenderSeb(Graphics g, float x, float y, float depth, int seb) => throw new NotImplementedException();
    public void RenderSeb(Graphics g, float x, float y, float depth, int seb, int frame) => throw new NotImplementedException();
    public void RenderSeb(Graphics g, float x, float y, float depth, int seb, int frame, int layer) => throw new NotImplementedException();
    public void RenderSebAnchor(Graphics g, float x, float y, float depth, int seb, int anchor) => throw new NotImplementedException();
    public void RenderSebAnchor(Graphics g, float x, float y, float depth, int seb, int frame, int anchor) => throw new NotImplementedException();
    public void RenderSebAnchor(Graphics g, float x, float y, float depth, int seb, int frame, int layer, int anchor) => throw new NotImplementedException();
}
