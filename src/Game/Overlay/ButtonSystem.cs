namespace Town;

/// <summary>Buttons over the map: draws them, registers their touch areas and tells the town which was touched.</summary>
public sealed class ButtonSystem : BaseSystem, IInitSystem, IUpdateSystem, IDrawSystem, IDynamicDrawSystem
{
    const float PressedScale = 0.9f;
    const int LitHalf = 128;

    readonly List<Entity> order_ = [];
    Subset subset_ = null!;

    public void Init(World world)
    {
        subset_ = world.GetSubSet(Filter.And(ComponentType.Button, ComponentType.Position, ComponentType.Seb));
        // Whoever owned the buttons of a save makes new ones.
        foreach (var button in subset_.entities.ToArray())
            button.Destroy();
        world.AddEventHandler<TouchEvent>(EventType.TouchEvent, OnTouchEvent);
    }

    public bool NeedsUpdate(int frameCount) => enabled && frameCount == 0;
    public bool NeedsDraw() => enabled;
    public bool NeedsDrawDynamic() => enabled;

    public void Update(int frameCount)
    {
        order_.Clear();
        foreach (var entity in subset_.entities)
            order_.Add(entity);
        foreach (var entity in order_)
            if (entity.button.autoDestroy)
                entity.Destroy();
            else if (!entity.button.enable && !entity.hasInvisible)
                entity.AddInvisible();
            else if (entity.button.enable && entity.hasInvisible)
                entity.RemoveInvisible();
    }

    public void Draw(Graphics g) => DrawButtons(g, false);
    public void DrawDynamic(Graphics g) => DrawButtons(g, true);

    void OnTouchEvent(TouchEvent e)
    {
        if (e.component == null)
            return;
        World.world.Send(EventType.ButtonTouch, e);
        if (e.component.id == GameView.ID_BUTTON && e.type == TouchEvent.TYPE_CLICK)
            apdat_.PlaySe(AppData.RESSOUND_SND_SE_CLICK_LOW);
    }

    void DrawButtons(Graphics g, bool dynamic)
    {
        g.SetColor(0, 0, 0);
        foreach (var entity in subset_.entities)
            if (entity is { button: { enable: true } button, hasInvisible: false } && button.dynamic == dynamic)
                DrawButton(g, entity, button);
    }

    static void DrawButton(Graphics g, Entity entity, ButtonComponent button)
    {
        var sprite = entity.seb;
        if (apdat_.GetResourceManager(sprite.res) is not { } res || SpritePart.FindSeb(res, sprite.id) is not { } seb)
            return;
        var bounds = seb.GetBoundingRect(sprite.frame);
        int scale = button.scale, width = bounds.Width * scale / 100, height = bounds.Height * scale / 100;
        int x = Numeric.ToInt(entity.position.x) + bounds.X * scale / 100, y = Numeric.ToInt(entity.position.y) + bounds.Y * scale / 100;
        bool pressed = view_.CheckTouch(button.id, button.value);
        float size = pressed ? PressedScale : 1;
        g.PushMatrix(Matrix.ScaleTemporary(size, size, bounds.Width * scale / 200, bounds.Height * scale / 200));
        DrawButton(g, res, x, y, sprite.id, sprite.frame, scale);
        if (pressed)
        {
            g.PushRenderMode(Graphics.OP_ADD, LitHalf, LitHalf - 1);
            g.PushBlendMode(Graphics.BLEND_COLOR, 255, 255, 255, 255);
            DrawButton(g, res, x, y, sprite.id, sprite.frame, scale);
            g.PopBlendMode();
            g.PopRenderMode();
        }
        if (!string.IsNullOrEmpty(button.text))
            g.DrawString(button.text, x + bounds.Width / 2 + button.textOffsetX, y + bounds.Height / 2 + button.textOffsetY,
                Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, AppData.ColorBlack);
        if (button.dynamic)
        {
            float zoom = Zoom();
            GameView.AddTouchDelay(g, button.id, (int)(x * zoom), (int)(y * zoom), seb, sprite.frame, button.value, null);
        }
        else
            GameView.AddTouch(g, button.id, x, y, width, height, button.value, TouchOption.Create(TouchOption.FLAG_MAX_PRIORITY));
        g.PopMatrix();
    }

    static float Zoom() => view_.scaleRatio * (apdat_.frmGame_?.scale_ ?? 100) / 10000;

    public static void DrawButton(Graphics g, ResourceManager res, int x, int y, int sebId, int frame, int scale)
    {
        if (scale == 100)
            res.DrawSeb(g, x, y, sebId, frame);
        else
            res.DrawScaledSeb(g, x, y, sebId, frame, scale);
    }

    /// <summary>Draws a sprite button and registers its touch area; a touched one lights up.</summary>
    /// <param name="frame">−1 for the frame that the sprite shows everywhere now.</param>
    /// <param name="dynamic">Drawn on the zoomed map: the area is registered after it.</param>
    public static void DrawButton(Graphics g, int id, int x, int y, int resId, int sebId, int frame, int value, int anchor, bool dynamic, TouchOption? option, int scale)
    {
        var res = apdat_.GetResourceManager(resId);
        if (res == null || SpritePart.FindSeb(res, sebId) is not { } seb)
            return;
        frame = ResourceManagerExtension.FrameOf(seb, frame);
        var bounds = seb.GetBoundingRect(frame);
        res.DrawSebEx(g, x, y, sebId, frame, scale, anchor);
        if (view_.CheckTouch(id, value))
        {
            g.PushRenderMode(Graphics.OP_ADD, LitHalf, LitHalf);
            g.PushBlendMode(Graphics.BLEND_COLOR, 255, 255, 255, 255);
            res.DrawSebEx(g, x, y, sebId, frame, scale, anchor);
            g.PopBlendMode();
            g.PopRenderMode();
        }

        if ((anchor & Graphics.ANCHOR_CENTER) != 0)
            x -= bounds.Width / 2;
        else if ((anchor & Graphics.ANCHOR_RIGHT) != 0)
            x -= bounds.Width;
        if ((anchor & Graphics.ANCHOR_MIDDLE) != 0)
            y -= bounds.Height / 2;
        else if ((anchor & Graphics.ANCHOR_BOTTOM) != 0)
            y -= bounds.Height;
        if (!dynamic)
        {
            GameView.AddTouch(g, id, x, y, seb, frame, value, option);
            return;
        }
        float zoom = Zoom();
        GameView.AddTouchDelay(g, id, (int)(x * zoom), (int)(y * zoom), seb, frame, value, option);
    }
}
