using System.Globalization;

namespace Town;

// The player's settings as touch values. Writing one applies it at once.
public partial class MyFormBase
{
    const int VolumePerLevel = 51;
    const int WidestZoom = 50;
    const int FastZoom = 70;
    const int MoreZoom = 20;
    const int OldDevice = 20;

    /// <summary>A touch value: what it means above, the value below.</summary>
    public static int Tv(int type, int value) => type | (value & 0xFFFF);

    public override int GetTouchValue(int type, int index)
    {
        type &= ~0xFFFF;
        if (GetGameSetting(type) is var game && game != -1)
            return apdat_.GetSaveI(game);
        if (GetSystemSetting(type) is var system && system != -1)
            return apdat_.GetSysSaveI(system);
        if (Config.PRINT && type is not (GameView.VALUE_KEY or GameView.VALUE_SCROLL))
            throw new ArgumentException(string.Create(CultureInfo.InvariantCulture, $"getTouchValue() : not found value type ({type})"));
        return 0;
    }

    public override void SetTouchValue(int type, int value)
    {
        type &= ~0xFFFF;
        if (type == GameView.VALUE_KEY)
            canvas_.KeyClick(1 << (value & 31));
        else if (GetGameSetting(type) is var game && game != -1)
            ChangeGameSetting(type, game, value);
        else if (GetSystemSetting(type) is var system && system != -1)
            ChangeSystemSetting(type, system, value);
        else if (Config.PRINT)
            throw new ArgumentException(string.Create(CultureInfo.InvariantCulture, $"setTouchValue() : not found value type ({type})"));
    }

    /// <summary>The number in the save of the town; −1 for what isn't kept there.</summary>
    static int GetGameSetting(int type) => type switch
    {
        GameView.VALUE_QUALITY => AppData.SAVEI_QUALITY,
        GameView.VALUE_DRAW_WALL => AppData.SAVEI_DRAW_WALL,
        GameView.VALUE_DRAW_FUKIDASHI_HUMAN => AppData.SAVEI_DRAW_FUKIDASHI_HUMAN,
        GameView.VALUE_DRAW_FUKIDASHI_BUILD => AppData.SAVEI_DRAW_FUKIDASHI_BUILD,
        GameView.VALUE_DRAW_INFO => AppData.SAVEI_DRAW_INFO,
        GameView.VALUE_RESOLUTION => AppData.SAVEI_RESOLUTION,
        _ => -1,
    };

    /// <summary>The number in the save that all towns share.</summary>
    static int GetSystemSetting(int type) => type switch
    {
        GameView.VALUE_GAMESPEED => AppData.SYSSAVEI_GAME_SPEED,
        GameView.VALUE_BGM_VOLUME => AppData.SYSSAVEI_BGM_LEVEL,
        GameView.VALUE_SE_VOLUME => AppData.SYSSAVEI_SE_LEVEL,
        GameView.VALUE_CURRENCY => AppData.SYSSAVEI_CURRENCY,
        GameView.VALUE_ORIENTATION => AppData.SYSSAVEI_SCREEN_ORIENTATION,
        GameView.VALUE_HUMAN_DRAW_CUT_RATE => AppData.SYSSAVEI_HUMAN_DRAW_CUT_RATE,
        GameView.VALUE_DRAW => AppData.SYSSAVEI_DRAW_LEVEL,
        GameView.VALUE_AUTO_SAVE => AppData.SYSSAVEI_AUTO_SAVE,
        GameView.VALUE_EVENT_CUT => AppData.SYSSAVEI_EVENT_CUT,
        GameView.VALUE_DRAW_NIGHT => AppData.SYSSAVEI_DRAW_NIGHT,
        GameView.VALUE_SCREEN => AppData.SYSSAVEI_SCREEN,
        GameView.VALUE_SEASON_IMG => AppData.SYSSAVEI_SEASON_IMG,
        GameView.VALUE_ZOOM_OUT => AppData.SYSSAVEI_ZOOM_OUT,
        GameView.VALUE_ANGEL_EVENT => AppData.SYSSAVEI_ANGEL_EVENT,
        _ => -1,
    };

    void ChangeGameSetting(int type, int slot, int value)
    {
        apdat_.SetSaveI(slot, value);
        if (type == GameView.VALUE_RESOLUTION)
            apdat_.ChangeResolution();
        else if (type == GameView.VALUE_QUALITY)
            ApplyQuality(value == AppData.PRIORITY_DRAW);
    }

    void ApplyQuality(bool drawingFirst)
    {
        apdat_.SetSysSaveI(AppData.SYSSAVEI_IMAGE_ATLAS_ENABLE, drawingFirst ? 1 : 0);
        if (drawingFirst)
            RailPlaceSystem.VisualizeFences();
        else
            RailPlaceSystem.HideFences();
        if (apdat_.frmGame_ is { } town)
        {
            town.scaleMin_ = drawingFirst ? WidestZoom : FastZoom;
            town.SetRenderTextureFormat(!drawingFirst && VeltaPlugin.GetSDK() < OldDevice ? Image.Format.RGB565 : Image.Format.ARGB32);
        }
        RedrawTown(true);
    }

    void ChangeSystemSetting(int type, int slot, int value)
    {
        if (type == GameView.VALUE_ORIENTATION && Config.ADMOB_ENABLE)
            return;
        bool isNew = apdat_.GetSysSaveI(slot) != value;
        apdat_.SetSysSaveI(slot, value);
        switch (type)
        {
            case GameView.VALUE_BGM_VOLUME when isNew:
                SetVolume(SoundBase.TYPE_BGM, value);
                break;
            case GameView.VALUE_SE_VOLUME when isNew:
                SetVolume(SoundBase.TYPE_SE, value);
                apdat_.PlaySe(AppData.RESSOUND_SND_SE_KIRAN1);
                break;
            case GameView.VALUE_CURRENCY:
                formMan_.DrawAllForms();
                break;
            case GameView.VALUE_ORIENTATION:
                app_?.SetOrientation(value == -1 ? -1 : app_.GetOrientation());
                RedrawTown(true);
                canvas_.GetSurfaceManager()?.CheckScreenRotation();
                break;
            case GameView.VALUE_DRAW:
                RedrawTown(false);
                break;
            case GameView.VALUE_DRAW_NIGHT:
                ApplyLighting(value == 1);
                break;
            case GameView.VALUE_SCREEN:
                ShowFullScreen(value == 0);
                break;
            case GameView.VALUE_ZOOM_OUT:
                if (apdat_.frmGame_ is { } town)
                    town.zoomOutScale_ = value == 0 ? MoreZoom : 0;
                RedrawTown(true);
                break;
        }
    }

    internal static void ShowFullScreen(bool full)
    {
        if (GameHost.IsRunning)
            GameHost.Current.Window.IsFullscreen = full;
    }

    /// <param name="off">The town shows the light of day at any hour.</param>
    void ApplyLighting(bool off)
    {
        formMan_.DrawAllForms();
        apdat_.frmGame_?.ChangeLighting(off);
    }

    /// <param name="level">0 to 5.</param>
    internal static void SetVolume(int channel, int level)
    {
        SoundPlayer.GetInstance().SetVolume(channel, level * VolumePerLevel);
        SoundPlayer.GetInstance().SetMute(channel, level == 0);
    }

    /// <param name="anew">Its picture changes size or format.</param>
    void RedrawTown(bool anew)
    {
        if (apdat_.frmGame_ is { } town)
        {
            town.updateStaticRenderCount_ = 1;
            if (anew)
                town.ResetOffscreen();
        }
        if (anew)
            formMan_.DrawAllForms();
    }
}
