namespace Town;

/// <summary>
/// Lists the pictures of everything in view by depth, so that the map is drawn from its back row to the front: ground before what stands on it,
/// people before or behind a building, balloons and gauges above all. What stands still goes on a list of its own, which is drawn only on demand.
/// </summary>
public sealed partial class RenderSystem : BaseSystem, IInitSystem, ILateUpdateSystem
{
    /// <summary>Above everything on the map.</summary>
    public const int UI_RENDER_DEPTH = 999_999;

    /// <summary>Above the buildings.</summary>
    public const int UI_INSIDE_ALPHA_DEPTH = 99_999;

    const int MaxLayers = 32;

    // Seen only while the player builds, in place of the building.
    const int FoundationChip = 17;

    const ulong Drawable = 1ul << ComponentType.Position | 1ul << ComponentType.Seb;
    const ulong NeverStill = 1ul << ComponentType.SyncAnimation | 1ul << ComponentType.Animation | 1ul << ComponentType.Speed | 1ul << ComponentType.ModifyAnimation
        | 1ul << ComponentType.Construction | 1ul << ComponentType.Fukidashi | 1ul << ComponentType.Gauge;
    const ulong GlimpsedThroughHouses = 1ul << ComponentType.Human | 1ul << ComponentType.Monster | 1ul << ComponentType.Vehicle;

    readonly int[] costumeLayers_ = new int[2];
    int[] displayLayers_ = [];
    MapComponent map_ = null!;

    // What one pass asks once.
    AppData game_ = null!;
    int camX_, camY_, viewX_, viewY_, width_, height_;
    int editing_;
    bool drawsStillLayer_, drawsGlimpses_;
    EventMapData? dressedTown_;

    public void Init(World world)
    {
        map_ = world.map!;
        displayLayers_ = [.. Enumerable.Range(0, MaxLayers)];
    }

    public bool NeedsLateUpdate() => enabled;

    public void LateUpdate()
    {
        BeginPass();
        var visible = world.visibleEntities;
        for (int i = 0; i < visible.Count; i++)
        {
            var entity = visible[i];
            try
            {
                if (IsShown(entity))
                    AddEntity(entity);
            }
            catch (Exception error)
            {
                throw Describe(error, entity);
            }
        }
        game_.Zsort();
    }

    void BeginPass()
    {
        game_ = apdat_;
        var form = game_.frmGame_!;
        (camX_, camY_) = (form.camX_, form.camY_);
        (viewX_, viewY_) = (GameForm.VIEW_X - camX_, GameForm.VIEW_Y - camY_);
        (width_, height_) = (form.GetGameWidth(), form.GetGameHeight());
        editing_ = game_.chipPlaceAlphaMode_;
        drawsStillLayer_ = game_.GetSysSaveI(AppData.SYSSAVEI_DRAW_LEVEL) != 0;
        drawsGlimpses_ = game_.IsPriorityDrawing();
        dressedTown_ = GameForm.IsNetMode() && NetTownSystem.nowEvent is { } town && town.GetEventSetting() is { res.Length: >= 2 } ? town : null;
    }

    bool IsShown(Entity entity)
    {
        ulong held = entity.ComponentMask;
        if ((held & (Drawable | 1ul << ComponentType.Invisible)) != Drawable)
            return false;
        if (editing_ == 0)
            return !Has(held, ComponentType.MapChip) || entity.mapChip.dataId != FoundationChip;
        return entity.seb.res is not (AppData.RSRES_BUILD_NIGHT or AppData.RSRES_CHIP_NIGHT) && (editing_ != 2 || !Has(held, ComponentType.Building));
    }

    void AddEntity(Entity entity)
    {
        ulong held = entity.ComponentMask;
        var seb = entity.seb;
        var own = entity.position;
        var carrier = own.parent.IsAlive() ? own.parent.position : null;
        var place = carrier ?? own;
        float offsetX = own.drawOffsetX, offsetY = own.drawOffsetY, offsetZ = own.drawOffsetZ;
        if (carrier != null && Has(held, ComponentType.Human))
        {
            offsetX += carrier.drawOffsetX;
            offsetY += carrier.drawOffsetY;
            offsetZ += carrier.drawOffsetZ;
        }
        var order = entity.depth;
        if (Has(held, ComponentType.Cell))
            order.depth = GetDepth(entity, held, Numeric.ToInt(place.y + Numeric.ToInt(offsetY)) + order.extra);

        if (SpritePart.FindSeb(game_.GetResourceManager(seb.res), seb.id) is not { } sprite)
            return;
        var figure = new Figure
        {
            Entity = entity,
            Sprite = sprite,
            Frame = Has(held, ComponentType.SyncAnimation) ? sprite.GetCurFrame() : seb.frame,
            Image = Has(held, ComponentType.Image) ? entity.image : null,
            Motion = Has(held, ComponentType.ModifyAnimation) ? entity.modifyAnimation : null,
            List = drawsStillLayer_ && (held & NeverStill) == 0 ? AppData.ZSOP_TYPE_STATIC : AppData.ZSOP_TYPE_DYNAMIC,
            X = Numeric.ToInt(place.x - place.z) + Numeric.ToInt(offsetX),
            Y = Numeric.ToInt((place.x + place.z) * 0.5f - place.y) + Numeric.ToInt(offsetZ),
            Depth = order.depth,
            Alpha = 255,
            Tint = -1,
            Costume = -1,
        };
        if (Has(held, ComponentType.Color))
        {
            var color = entity.color;
            figure.Alpha = color.a;
            figure.Tint = Graphics.GetColorOfRGB(color.r, color.g, color.b);
        }
        figure.GlimpseAlpha = (figure.Motion?.alpha ?? figure.Alpha) / 3;
        if (editing_ == 1 && Has(held, ComponentType.Building))
            figure.Alpha = 96;
        if (figure.Motion != null)
            figure.Alpha = figure.Motion.alpha;
        if (drawsGlimpses_ && (held & GlimpsedThroughHouses) != 0)
            figure.GlimpseDepth = UI_INSIDE_ALPHA_DEPTH - (Has(held, ComponentType.Human) || Has(held, ComponentType.Monster) ? 0 : 10);
        if (dressedTown_ != null && Has(held, ComponentType.Human))
            figure.Costume = EventMapClothesData.GetChangeClothes(dressedTown_.id, entity.human.dataId);
        if (Has(held, ComponentType.MapChipRect) && Has(held, ComponentType.MapChip) && entity.cell.parent != null && !entity.mapChip.data.IsRoadWay
            && entity.mapChipRect is { } rect && (rect.width > 1 || rect.height > 1))
        {
            figure.Columns = rect;
        }
        AddLayers(ref figure, seb.layers);
    }

    static bool Has(ulong held, int componentType) => (held >> componentType & 1) != 0;
}
