namespace Town;

/// <summary>The pictures of widgets and soft keys, cut from a few sheets.</summary>
static class PadImages
{
    /// <summary>Takes what the archive holds; a sheet is decoded when it is first drawn. A damaged one leaves it and the following ones out.</summary>
    public static Image?[] Load(JarInflater jar, string[] files)
    {
        var images = new Image?[files.Length];
        try
        {
            for (int i = 0; i < files.Length; i++)
                if (jar.GetData(files[i]) is { } sheet)
                    images[i] = new(sheet, Image.Format.Default, Image.Filter.Default);
        }
        catch (Exception e)
        {
            Log.Info(e);
        }
        return images;
    }

    /// <param name="widths">The widths that the texture rows count in.</param>
    public static void Draw(Graphics g, Image?[] images, int[] widths, int[] texture, float x, float y, float w, float h, float offsetScale)
    {
        int sheet = texture[GameView.T_IMG];
        if (images[sheet] is not { } image)
            return;
        float scale = (float)image.GetWidth() / widths[sheet];
        g.DrawScaledImage(
            image, x + (texture[GameView.T_X] * offsetScale), y + (texture[GameView.T_Y] * offsetScale), w, h,
            Round(texture[GameView.T_U]), Round(texture[GameView.T_V]), Round(texture[GameView.T_W]), Round(texture[GameView.T_H]));

        int Round(int value) => (int)((value * scale) + 0.5f);
    }

    /// <summary>What a touch effect needs to show a picture again: the sheet, the size and the place on the sheet.</summary>
    public static TouchEffect.Picture? GetEffect(Image?[] images, int[] widths, int[] texture, float sizeScale)
    {
        int sheet = texture[GameView.T_IMG];
        if (images[sheet] is not { } image)
            return null;
        float scale = (float)image.GetWidth() / widths[sheet];
        return new(
            image, texture[GameView.T_W] * sizeScale, texture[GameView.T_H] * sizeScale,
            texture[GameView.T_U] * scale, texture[GameView.T_V] * scale, texture[GameView.T_W] * scale, texture[GameView.T_H] * scale);
    }
}
