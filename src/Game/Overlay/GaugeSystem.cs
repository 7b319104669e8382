namespace Town;

/// <summary>Bars over the map that fill and go again, and the drawing of every picture gauge of the game.</summary>
public partial class GaugeSystem : BaseSystem, IInitSystem, IUpdateSystem, IDynamicDrawSystem, IPausable
{
    /// <summary>From below the visitor's feet to above the head: there one sees whose gauge it is.</summary>
    const int OverHead = 62;

    const int VisitorGauge = 4;

    readonly List<Entity> removeList_ = [];
    readonly List<Entity> order_ = [];
    readonly HashSet<Entity> parents_ = new(Entity.EqualityComparer.instance_);
    Subset subset_ = null!;

    public void Init(World world) => subset_ = world.GetSubSet(
        Filter.And(ComponentType.Gauge, ComponentType.Image, ComponentType.Seb, ComponentType.Position, ComponentType.Cell));

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Update(int frameCount)
    {
        if (subset_.count == 0)
            return;
        order_.Clear();
        foreach (var entity in subset_.entities)
        {
            order_.Add(entity);
            if (!Advance(entity, entity.gauge))
                removeList_.Add(entity);
        }
        // Of several gauges over one parent the newest stays.
        parents_.Clear();
        for (int i = order_.Count - 1; i >= 0; i--)
            if (order_[i].gauge.parent is { } parent && !parents_.Add(parent))
                removeList_.Add(order_[i]);
        foreach (var entity in removeList_)
            entity.Destroy();
        removeList_.Clear();
    }

    /// <summary>A step of a gauge; false when it has ended.</summary>
    static bool Advance(Entity entity, GaugeComponent gauge)
    {
        // Destroyed entities give up their place: nothing is left to stand over.
        if (gauge.parent.IsNullOrDestroyed())
            return false;
        if (gauge.gaugeType == GaugeComponent.TYPE_HAPPENIG_CHARA_TIME)
            return true;
        gauge.frame++;
        updateDispInfo(entity);
        return gauge.frameMax == -1 || gauge.frame <= gauge.frameMax + GaugeComponent.DISP_TIME_BUFF;
    }

    /// <summary>Puts a gauge over its parent and cuts its picture to the value that it shows.</summary>
    public static void updateDispInfo(Entity gaugeEntity)
    {
        var gauge = gaugeEntity.gauge;
        var parent = gauge.parent!;
        gaugeEntity.position.x = Numeric.ToInt(parent.position.x) + gauge.offX;
        gaugeEntity.position.z = Numeric.ToInt(parent.position.z) + gauge.offY;
        gaugeEntity.cell.xi = parent.cell.xi;
        gaugeEntity.cell.yi = parent.cell.yi;

        var parts = gaugeEntity.image;
        if (SpritePart.FindImage(apdat_.GetResourceManager(AppData.RSRES_GAUGE), parts.texId) is not { } image)
            return;
        int width = image.GetWidth(), half = image.GetHeight() / 2, margin = GaugeMargin.Of(image, half + 1, GaugeMargin.MapLimit);
        int filled = Numeric.ToInt((float)ShownValue(gauge) / gauge.maxPt * (width - 2 * margin));
        if (parts.texUList.Length != 2)
            (parts.texUList, parts.texVList, parts.texWList, parts.texHList) = (new int[2], new int[2], new int[2], new int[2]);
        (parts.texUList[0], parts.texVList[0], parts.texWList[0], parts.texHList[0]) = (0, 0, width, half);
        (parts.texUList[1], parts.texVList[1], parts.texWList[1], parts.texHList[1]) = (margin, half, filled, half);
    }

    static int ShownValue(GaugeComponent gauge)
    {
        int value = gauge.fromPt + Numeric.ToInt((float)gauge.frame / (gauge.frameMax - 1) * (gauge.toPt - gauge.fromPt));
        return Math.Max(Math.Min(value, Math.Min(gauge.toPt, gauge.maxPt)), gauge.fromPt);
    }

    public bool NeedsDrawDynamic() => true;

    /// <summary>How long the special visitor stays.</summary>
    public void DrawDynamic(Graphics g)
    {
        foreach (var entity in subset_.entities)
        {
            var gauge = entity.gauge;
            if (gauge.gaugeType != GaugeComponent.TYPE_HAPPENIG_CHARA_TIME || gauge.parent?.position is not { } position)
                continue;
            long point = apdat_.PositionComponentToScreenPos(position, true);
            int[] offset = GaugeComponent.DEFUALT_OFFSET[GaugeComponent.TYPE_HAPPENIG_CHARA_TIME];
            int percent = Numeric.ToInt((float)apdat_.GetSaveI(AppData.SAVEI_HAPPENING_CHARA_TIME) / gauge.maxPt * 100);
            DrawGauge(g, (int)point + Numeric.ToInt(position.drawOffsetX) + offset[0], (int)(point >> 32) + Numeric.ToInt(position.drawOffsetZ) + offset[1] - OverHead,
                VisitorGauge, percent, 100, true);
        }
    }

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    /// <summary>The upper half of a gauge's picture is the empty bar, the lower half the full one.</summary>
    /// <param name="sideCheck">The fill begins after the clear margin of the picture.</param>
    public static void DrawGauge(Graphics g, int x, int y, int imgId, int percent, int scale, bool sideCheck)
    {
        if (SpritePart.FindImage(apdat_.GetResourceManager(AppData.RSRES_GAUGE), imgId) is not { } image)
            return;
        int width = image.GetWidth(), height = image.GetHeight(), half = height / 2;
        int margin = sideCheck ? GaugeMargin.Of(image, height / 4 + half, GaugeMargin.DrawnLimit) : 0;
        int filled = Numeric.ToInt(percent / 100f * (width - 2 * margin));
        if (filled == 0 && percent > 0)
            filled = 1;
        float factor = scale / 100f;
        g.DrawScaledImage(image, x, y, width * factor, half * factor, 0, 0, width, half);
        if (filled > 0)
            g.DrawScaledImage(image, x + margin, y, filled * factor, half * factor, margin, half, filled, half);
    }
}
