using System.Globalization;
using System.Text;

namespace VeltaLibrary;

/// <summary>
/// A developer's tool that paints the texts of <see cref="GraphicsFont"/>. It draws each in marker colours on a blue screen and makes a picture
/// of what the screen shows. The pictures come into the data folder, from where they are taken over into the game's content.
/// </summary>
public sealed partial class GraphicsFontForm() : LibraryFormBase(FORMID_GRAPHICS_FONT)
{
    const string CaptureFile = "gfont_temp.png";

    /// <summary>Where the text begins, and the room around it.</summary>
    const int Margin = 20;

    /// <summary>The screen shows the text from the first frame on; the later ones take it.</summary>
    const int CaptureFrame = 2, FinishFrame = 3;

    int frame_;
    Rect capture_;

    public override bool Init()
    {
        base.Init();
        SetSoftLabel("", "", null, null);
        return true;
    }

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        if (GraphicsFont.taskList_ is [var task, ..])
            capture_ = DrawMarkers(g, task);
    }

    /// <summary>Draws the text in red, within a white and a black outline. Answers the part of the screen that it fills.</summary>
    internal static Rect DrawMarkers(Graphics g, GraphicsFont.Data task)
    {
        var (width, height) = GetScreenSize();
        string text = Language.LT(task.Text);
        g.SetColor(0, 0, 255);
        g.FillRect(0, 0, width, height);
        g.PushFont(task.FontSize);
        if (task.OutlineColors.Length >= 2)
            DrawAround(4 / 3f, Graphics.BLACK);
        if (task.OutlineColors.Length >= 1)
            DrawAround(1 / 3f, task.OutlineColors.Length == 1 ? Graphics.BLACK : Graphics.WHITE);
        for (int i = 0; i <= task.WideSize; i++)
            g.DrawString(text, Margin + i, Margin, 0, Graphics.RED);
        var area = new Rect(Margin / 2, Margin / 2, task.WideSize + g.StringWidth(text) + Margin + 1, g.GetFont().GetHeight() + Margin);
        g.PopFont();
        return area;

        void DrawAround(float first, int color)
        {
            for (int i = 0; i <= task.WideSize; i++)
                for (int ring = 0; ring < 3; ring++)
                    for (int side = 0; side < 9; side++)
                        if (side != 4)
                            g.DrawString(text, Margin + i + (side % 3 - 1) * (first + ring / 3f), Margin + (side / 3 - 1) * (first + ring / 3f), 0, color);
        }
    }

    public override bool Update()
    {
        base.Update();
        if (GraphicsFont.taskList_ is not [var task, ..])
            return Pop();
        string capture = Storage.GetFolder(Storage.MEDIA_DATAFOLDER) + "/" + CaptureFile;
        frame_++;
        if (frame_ == CaptureFrame)
            NexaUtil.CaptureScreenshot(capture);
        if (frame_ < FinishFrame)
            return true;

        frame_ = 0;
        using (var screen = Image.Load(File.ReadAllBytes(capture), Image.DEFAULT_FORMAT, Image.DEFAULT_FILTER))
            task.image_ = MakePicture(task, screen, capture_, (int)(app_!.GetScaleRatio(false) + 0.1f));
        Storage.Write(Storage.MEDIA_DATAFOLDER, false, GraphicsFont.GetImageFile(task.File!), NexaUtil.EncodeToPNG(task.image_.GetTexture2D()!));
        Storage.Write(Storage.MEDIA_DATAFOLDER, false, GraphicsFont.GetHashFile(task.File!), Encoding.UTF8.GetBytes(task.GetHashCode().ToString(CultureInfo.InvariantCulture)));
        File.Delete(capture);
        GraphicsFont.taskList_.RemoveAt(0);
        if (GraphicsFont.taskList_.Count > 0)
            return true;
        var dialog = new Dialog(Dialog.DIALOG_INFO, "OK");
        dialog.SetText("グラフィックフォントを作成しました");
        dialog.Show();
        return Pop();
    }
}
