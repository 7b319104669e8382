using Desktop;
using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>Every part that windows are drawn with.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class KitPictureTests(OffscreenHost offscreen)
{
    /// <summary>Draws whatever a test wants to see in a window.</summary>
    sealed class Sample(Action<SubForm, Graphics> draw, Action<SubForm>? update = null) : WindowKind
    {
        public override void Update() => update?.Invoke(Form);
        public override void Draw(Graphics g) => draw(Form, g);
    }

    static SubForm Window(int type, Action<SubForm, Graphics> draw, Action<SubForm>? update = null) => new(type) { Kind = new Sample(draw, update) };

    [ShippedPicturesFact]
    public void Windows_are_drawn_with_the_kit() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "kit");
        screen.Show("kit_buttons", Window(SubForm.TYPE_EVENT, DrawButtons));
        screen.Show("kit_boxes", Window(SubForm.TYPE_EVENT, DrawBoxes));
        screen.Show("kit_pictures", Window(SubForm.TYPE_EVENT, DrawPictures));
        screen.Show("kit_numbers", Window(SubForm.TYPE_EVENT, DrawNumbers));
        var list = new ScrollList(1, 6, 20, 20, 24, 2).SetElementSize(200, 24);
        var window = Window(SubForm.TYPE_EVENT, (form, g) =>
        {
            if (!form.DrawWindow(g, "リスト", AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
                return;
            SubForm.DrawWndBox(g, 0);
            form.DrawScrollList(g, 14, 36, false);
        });
        window.scrollList_ = list;
        window.ScrollListElementRender = (g, index, x, y) =>
        {
            SubForm.FillCaption4(g, x, y, 200, 24, AppData.DEF_COLOR_GRAY, AppData.ColorWhite, AppData.ColorWhite, AppData.DEF_COLOR_LIGHT_BEIGE);
            g.DrawString($"{index + 1}", x + 10, y + 6, 0, AppData.ColorBlack);
        };
        screen.Show("kit_list", window);
        for (int type = 0; type < 6; type++)
        {
            int pattern = type;
            screen.Show($"kit_full_{type}", Window(SubForm.TYPE_BUILD, (form, g) => form.DrawWindow(g, "建設", AppData.WINDOW_FLAG_CANCEL_BUTTON, pattern)));
        }
        screen.Show("kit_together", Window(SubForm.TYPE_BUILD, DrawTogether));
        var effects = Window(SubForm.TYPE_EVENT, (form, g) =>
        {
            form.DrawWindow(g, "おめでとう", 0, 0);
            form.DrawConfetti(g);
            form.DrawFireWorksList(g);
        }, form =>
        {
            form.UpdateConfetti();
            form.UpdateFireWorksList();
        });
        effects.InitFireWorksList(new(20, 20, 300, 100), 3);
        screen.Show("kit_effects", effects, 60);
    });

    static void DrawButtons(SubForm form, Graphics g)
    {
        if (!form.DrawWindow(g, "ボタン", AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
            return;
        SubForm.DrawButton(g, "了解", 14, 34, 94, 0, 0, null);
        form.DrawCoinButton(g, "はい", 25, 124, 34, 0, 0);
        form.DrawTextButton(g, "決定", 14, 64, Canvas.KEY_SELECT);
        form.DrawButton2(g, "改名", 124, 64, 166, AppData.ColorWhite, 0, 0, null);
        form.DrawButton3(g, "ひだまり商店を見る", 14, 94, 172, AppData.ColorWhite, 0, 0, null, 20, 10);
        form.DrawButton4(g, "一覧", 14, 124, AppData.RSRES_COM, 17, 0, AppData.ColorWhite, 0, 0, null);
        form.DrawButton4(g, "一覧", 64, 124, AppData.RSRES_COM, 17, 1, AppData.ColorWhite, 0, 0, null);
        form.DrawButton5(g, "建設", 114, 120, AppData.RSRES_COM, 168, 0, AppData.ColorBlack, AppData.ColorWhite, 0, 0, null);
        form.DrawCancelButton(g, 190, 124, Canvas.KEYID_SOFT2);
        form.DrawArrowLR(g, 182, 200, 20, Graphics.ANCHOR_MIDDLE, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 0);
        form.DrawSimpleArrowLR(g, 120, 182, 100, 0, null);
    }

    static void DrawBoxes(SubForm form, Graphics g)
    {
        if (!form.DrawWindow(g, "枠", AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
            return;
        SubForm.DrawWndBox(g, 0);
        form.DrawSaleBox(g, 9, 34);
        SubForm.FillGradientRect(g, 12, 64, 100, 20, AppData.ColorBlue, AppData.ColorWhite, 0);
        SubForm.FillCaption(g, 120, 64, 100, 20, AppData.ColorOrange);
        form.FillBox(g, 12, 92, 100, 20, AppData.ColorBlue, AppData.ColorWhite, AppData.ColorOrange);
        SubForm.FillCaption4(g, 120, 92, 100, 20, AppData.ColorBlue, AppData.ColorWhite, AppData.ColorBlue, AppData.ColorOrange);
        form.DrawCursorRect(g, 12, 120, 100, 20);
        form.DrawString(g, "文字", 120, 120, 0, AppData.ColorBlack);
        form.DrawString(g, "長い文章は枠の中におさまるように小さくなります", 12, 150, 100, 40, 34, AppData.ColorBlack);
    }

    static void DrawPictures(SubForm form, Graphics g)
    {
        if (!form.DrawWindow(g, "絵", AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
            return;
        SubForm.DrawWndBox(g, 4);
        for (int currency = 0; currency < 3; currency++)
            form.DrawCurrencyIcon(g, currency, 30 + currency * 20, 40, 34);
        form.DrawSideCharas(g, 120, 100, 160, 38, form.loopCounter_, 28, 34);
        form.DrawSideCharas(g, 120, 100, 100, 43, form.loopCounter_, 28, 34);
        form.DrawSideCharas(g, 120, 100, 40, 91, form.loopCounter_, 28, 34);
        int x = 24;
        foreach (var chip in Town.Data.mapChipData.Where(chip => chip.type == MapChipData.TYPE_HOUSE).Take(4))
        {
            LoadPictures(chip);
            form.DrawWidthFitMapchipImage(g, x + 20, 160, chip.id, 40, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_BOTTOM, false, 0);
            SubForm.DrawScaledChipModel(g, chip, x, 162, 60, 1);
            x += 50;
        }
    }

    static void LoadPictures(MapChipData chip)
    {
        var game = AppData.GetInstance();
        if (game.GetResourceManager(chip.GetResource()) == null)
            game.LoadResource(chip.GetResource());
    }

    /// <summary>Every window frame over a full one, with people in all moods, balloons and a list pulled beyond both ends.</summary>
    static void DrawTogether(SubForm form, Graphics g)
    {
        var game = AppData.GetInstance();
        if (!form.DrawWindow(g, "建設", AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
            return;
        // All of it at two fifths of the usual size.
        float scale = g.GetScale();
        g.Scale(scale * 0.4f);
        int x = -356;
        foreach (int type in new[] { AppData.WINDOW_BASE, AppData.WINDOW_DIALOG, AppData.WINDOW_TALK, AppData.WINDOW_BASE_EX })
        {
            g.PushMatrix(Matrix.TranslateTemporary(x, 200));
            game.DrawWindow(g, type, "枠", 0, 255, AppData.WINDOW_FLAG_CANCEL_BUTTON, 100, 0, 0);
            g.PopMatrix();
            x += 235;
        }
        for (int emotion = 0; emotion < 4; emotion++)
            game.DrawHuman(g, -120 + emotion * 60, 540, 1, 0, 1, emotion, 300, -1, -1, -1, false);
        game.DrawFukidashi(g, "こんにちは！", AppData.DEF_COLOR_BLACK, 100, 440, 120, 40, 30, 34, false, 0, 0);
        int y = 430;
        foreach (int font in new[] { 26, 52, 77, 78, 99, 110, 111, 112, 223 })
        {
            game.DrawNumImage(g, "0123456789", font, 235, y, 0, true, 100);
            y += 14;
        }
        var list = new ScrollList(1, 7, 20, 20, 16, 1);
        int left = 320;
        foreach (int pull in new[] { 500, -5000 })
        {
            list.OnTouchCamera(TouchEvent.TYPE_DOWN, 0, new(TouchEvent.TYPE_DOWN, null));
            list.OnTouchCamera(TouchEvent.TYPE_GRID_DRAG, 0, new(TouchEvent.TYPE_GRID_DRAG, null) { dy = pull });
            list.Update(false);
            g.FillRect(left, 430, 90, list.GetAreaHeight(), AppData.DEF_COLOR_LIGHT_BEIGE);
            list.DrawScrollBar(g, left + 93, 430);
            list.ClipRect(g, left, 430, 90);
            for (int line = 0; line < 20; line++)
                g.DrawString($"{line + 1}", left + 4, 430 + list.GetScroll() + list.GetElementHeight() * line, 0, AppData.ColorBlack);
            list.PopClip(g);
            left += 110;
        }
        g.Scale(scale);
    }

    static void DrawNumbers(SubForm form, Graphics g)
    {
        if (!form.DrawWindow(g, "数", AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
            return;
        int y = 34;
        foreach (int font in new[] { 26, 52, 77, 78, 99, 110, 111, 112, 223 })
        {
            AppData.GetInstance().DrawNumImage(g, "0123456789", font, 12, y, 0, true, 100);
            AppData.GetInstance().DrawNumImage(g, "1,234+5-6%7/8:9×", font, 100, y, 0, true, 100);
            y += 14;
        }
    }
}
