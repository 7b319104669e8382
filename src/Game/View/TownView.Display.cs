namespace Town;

// What the display shows of the town, and what rules ask it for.
public abstract partial class TownView
{
    public static Offscreen? offscreen_;

    /// <summary>For how many frames the still part of the town is drawn anew.</summary>
    public int updateStaticRenderCount_;

    /// <summary>For how many frames it is drawn anew only if anything in it differs. In a busy town somebody asks in nearly every step.</summary>
    protected int stillLooks_;

    /// <summary>Blurs the picture of the town.</summary>
    public static bool Blur
    {
        get => offscreen_?.Blur ?? false;
        set
        {
            if (offscreen_ != null)
                offscreen_.Blur = value;
        }
    }

    public void UpdateStaticRender(int count) => updateStaticRenderCount_ = count;
    public void LookAtStillPart(int frames) => stillLooks_ = frames;
    public bool IsUpdateStaticRender() => updateStaticRenderCount_ > 0 || stillLooks_ > 0;

    /// <summary>Chooses how the picture of the town is kept; any format but the small ones becomes the full one.</summary>
    public abstract void SetRenderTextureFormat(Image.Format format);

    /// <summary>The picture of the town is made anew, in the size and format that it should have now.</summary>
    public abstract void ResetOffscreen();

    /// <summary>Gives the map its light anew in each of the next frames.</summary>
    public abstract void RefreshLight(int frames);

    /// <summary>The player has switched the light of the hours on or off.</summary>
    public abstract void ChangeLighting(bool off);

    /// <summary>The pictures of another season are on their way.</summary>
    public abstract bool IsChangingSeason { get; }

    /// <summary>The line above which messages appear.</summary>
    public abstract int GetMessageBottom();

    /// <summary>The building that the panel at the bottom tells about.</summary>
    public abstract Entity? GetShownBuilding();

    /// <summary>Nothing on the map is chosen any more. False when nothing was.</summary>
    public abstract bool LetGo();

    /// <summary>Draws the status bar in its corner, over whatever covers it.</summary>
    public abstract void DrawStatus(Graphics g);

    /// <summary>A number of the status bar has just grown: 0 for the money, from 1 on the study points.</summary>
    public abstract void ShowGrowth(int number);

    /// <summary>The menus that are open have changed.</summary>
    public abstract void ResetMenu();

    /// <summary>Announces the trophies whose conditions hold by now.</summary>
    public abstract void AnnounceTrophies();

    /// <summary>A window has just closed: who clicks messages away quickly still means them, not what lies below.</summary>
    public abstract bool IsFreshOnTop { get; }

    /// <summary>The touch drags the cursor, not the camera.</summary>
    public abstract void DragCursor();

    /// <summary>The map pixel that a point of the view shows.</summary>
    public abstract (int X, int Y) ToMapPoint(int x, int y);

    /// <summary>Whom the camera follows.</summary>
    public abstract Entity? GetCatchHuman();

    /// <summary>The camera glides to something.</summary>
    public abstract bool IsCatchingMapChip();
}
