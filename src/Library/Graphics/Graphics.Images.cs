namespace VeltaLibrary;

public partial class Graphics
{
    public void DrawImage(Image? image, float x, float y) => throw new NotImplementedException();
    public void DrawImage(Image? image, float dx, float dy, int sx, int sy, int width, int height) => throw new NotImplementedException();
    public void DrawScaledImage(Image? image, float dx, float dy, float width, float height, int sx, int sy, int swidth, int sheight) => throw new NotImplementedException();
    public static void ImageCheckUse(Image? image) => image?.CheckUse();
    public void _drawImage(Image? image, float dx, float dy, float width, float height, int sx, int sy, float swidth, float sheight) => throw new NotImplementedException();
    public void _drawBitmap(Image image, float dx, float dy, float width, float height, float sx, float sy, float swidth, float sheight) => throw new NotImplementedException();
}
