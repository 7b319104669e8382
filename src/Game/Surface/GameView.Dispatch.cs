namespace Town;

// What a touch means: most areas press a key, choose a value of the top form, or both.
public sealed partial class GameView
{
    const int NoKey = -1;

    public static TouchValueAccessor? GetTouchValueAccessor() => FormManagerBase.GetInstance()?.GetTopForm();

    public static int Get(int type) => Get(GetTouchValueAccessor(), type);
    public static int Get(TouchValueAccessor? va, int type) => va?.GetTouchValue(type & ~0xFFFF, 0) ?? 0;
    public static void Set(int value, TouchComponent? c) => Set(GetTouchValueAccessor(), value, c);
    public static void Set(TouchValueAccessor? va, int value, TouchComponent? c) => Set(va, value & ~0xFFFF, (short)value, c);
    public static void Set(int type, int value, TouchComponent? c) => Set(GetTouchValueAccessor(), type, value, c);

    /// <summary>Stores a value, and those that the area brings along.</summary>
    public static void Set(TouchValueAccessor? va, int type, int value, TouchComponent? c)
    {
        if (va == null)
            return;
        if ((uint)type > 0xFFFF)
            va.SetTouchValue(type & ~0xFFFF, value);
        foreach (int extended in c?.option?.extendValues ?? [])
            va.SetTouchValue(extended & ~0xFFFF, (short)extended);
    }

    public static int Join(int type, int v) => ((uint)type < 0x10000 ? type : type & ~0xFFFF) | (v & 0xFFFF);

    public static int GetKey(TouchComponent c, int defaultKey) => c.option?.keys is [var key, ..] ? key : defaultKey;

    public override void OnTouchEvent(TouchEvent e)
    {
        if (FormManagerBase.GetInstance()?.GetTopForm() is MyFormBase form && !form.OnTouchEvent(e))
            return;
        var c = e.component;
        var canvas = Canvas.GetInstance();
        int type = e.type, v = c.value;
        bool enters = type is TouchEvent.TYPE_UP or TouchEvent.TYPE_ENTER, ends = type is TouchEvent.TYPE_LOST or TouchEvent.TYPE_CANCEL;
        switch (c.id)
        {
            case ID_TITLEMENU when type == TouchEvent.TYPE_UP:
                canvas.KeyClick(GetKey(c, Canvas.KEY_SELECT));
                break;
            case ID_TITLEMENU when type == TouchEvent.TYPE_ENTER:
                Set(VALUE_SELMENU, v, c);
                break;
            case ID_DLGPAGE or ID_ARROW when type == TouchEvent.TYPE_DOWN:
                canvas.KeyDown(GetKey(c, 1 << (v & 31)), true);
                AddEffect(TouchEffect.ID_BUTTON, c.paintX, c.paintY, c.paintFrame == 3 ? TEX_LEFT_ARW_L : TEX_RIGHT_ARW_L, c).vx_ = v == Canvas.KEYID_LEFT ? -10 : 10;
                break;
            case ID_DLGPAGE or ID_ARROW when ends:
                canvas.KeyUp(GetKey(c, 1 << (v & 31)));
                break;
            case ID_DLGCMD or ID_SUBMENU when enters:
                Set(v, c);
                if (type == TouchEvent.TYPE_UP)
                    canvas.KeyClick(GetKey(c, Canvas.KEY_SELECT));
                break;
            case ID_DLGSEL or ID_DLGSEL2 or ID_LIST or ID_SLIST when enters:
                Choose(c, type);
                break;
            case ID_MAINMENU when enters:
                ChooseMainMenu(c, type);
                break;
            case ID_KEYCLICK or ID_PLUS or ID_MINUS or ID_KEYPRESS or ID_KEYDOWN or ID_KEYUP or ID_ARROWPRESS or ID_ARROWPRESS_L or ID_ARROWPRESS_R:
                PressKeyButton(canvas, c, type);
                break;
            case ID_VSCROLLBAR or ID_VSCROLLBAR2 or ID_VSCROLLBAR3 or ID_VSCROLLBAR4 when type is TouchEvent.TYPE_GRID_DRAG or TouchEvent.TYPE_CELL_DRAG:
                DragScrollBar(c, type == TouchEvent.TYPE_CELL_DRAG ? e.dy : Get(v) + e.dy);
                break;
            case ID_VSCROLLBTN when type == TouchEvent.TYPE_ON:
                StepScroll(c);
                break;
            case ID_UNMARKER:
                ReleaseMarker(type);
                break;
            case ID_TRACKBAR when type == TouchEvent.TYPE_CELL_DRAG:
                Set(v & ~0xFFFF, e.dx, c);
                break;
            case ID_OVER when type == TouchEvent.TYPE_ON:
                Set(v, c);
                break;
            case ID_TAB when type == TouchEvent.TYPE_DOWN:
                Set(v, c);
                effMan_.AddEffect(this, TouchEffect.ID_TAB, c.paintX, c.paintY, c, new int[][] { [c.x, c.y, c.width, c.height], c.option?.args ?? [] });
                break;
            case ID_PLUS2 or ID_MINUS2 when type == TouchEvent.TYPE_CLICK:
                canvas.KeyClick(GetKey(c, Canvas.KEY_SELECT));
                AddEffect(TouchEffect.ID_BUTTON, c.paintX + (c.width / 2), c.paintY + (c.height / 2), c.id == ID_PLUS2 ? TEX_PLUS_L : TEX_MINUS_L, c);
                break;
            case ID_PLUS2 or ID_MINUS2 when type == TouchEvent.TYPE_ENTER:
                Set(v, c);
                break;
            case ID_BUTTON when type == TouchEvent.TYPE_CLICK:
                canvas.KeyClick(GetKey(c, NoKey));
                AddButtonEffect(c);
                break;
            case ID_BUTTON_PRESS when type == TouchEvent.TYPE_DOWN:
                if (GetKey(c, NoKey) is not NoKey and var held)
                    canvas.KeyDown(held, false);
                else
                    Set(v, c);
                AddButtonEffect(c);
                break;
            case ID_BUTTON_PRESS when ends:
                canvas.KeyUp(GetKey(c, NoKey));
                break;
        }
    }

    void Choose(TouchComponent c, int type)
    {
        Set(c.value, c);
        if (type != TouchEvent.TYPE_UP)
            return;
        if (c.Check(TouchOption.FLAG_MARKER) && !CheckMarker(c.GetKey()))
            markComponentKey_ = c.GetKey();
        else
            Canvas.GetInstance().KeyClick(GetKey(c, Canvas.KEY_SELECT));
    }

    void ChooseMainMenu(TouchComponent c, int type)
    {
        if (GetComponentId(ID_SUBMENU) == null)
        {
            Set(c.value, c);
            if (type == TouchEvent.TYPE_UP)
                Canvas.GetInstance().KeyClick(Canvas.KEY_SELECT);
            return;
        }
        var forms = FormManagerBase.GetInstance()!;
        for (int i = 0; i < forms.GetFormsNum(); i++)
        {
            if (forms.GetForm(i) is not SubForm { type_: SubForm.TYPE_MAIN_MENU } menu)
                continue;
            if (Get(menu, c.value) != (c.value & 0xFFFF))
            {
                forms.Pop();
                Set(menu, c.value, c);
            }
            return;
        }
    }

    void PressKeyButton(Canvas canvas, TouchComponent c, int type)
    {
        int v = c.value == 0 ? Canvas.KEYID_SELECT : c.value;
        bool typed = (v & ~0xFFFF) != 0;
        int key = GetKey(c, 1 << (v & 31));
        bool ends = type is TouchEvent.TYPE_LOST or TouchEvent.TYPE_CANCEL;
        switch (c.id)
        {
            case ID_KEYCLICK or ID_PLUS or ID_MINUS when type == TouchEvent.TYPE_CLICK:
                if (typed)
                    Set(v, c);
                else
                    canvas.KeyClick(key);
                break;
            case ID_KEYPRESS or ID_KEYDOWN when type == TouchEvent.TYPE_DOWN:
            case ID_KEYUP when type == TouchEvent.TYPE_UP:
                if (typed)
                    Set(v, c);
                else
                    canvas.KeyDown(key, c.id != ID_KEYPRESS);
                break;
            case ID_KEYPRESS when ends && !typed:
                canvas.KeyUp(key);
                break;
            case ID_ARROWPRESS or ID_ARROWPRESS_L or ID_ARROWPRESS_R:
                PressArrow(canvas, c, type, v, typed, key, ends);
                break;
        }
    }

    void PressArrow(Canvas canvas, TouchComponent c, int type, int v, bool typed, int key, bool ends)
    {
        int direction = c.id switch
        {
            ID_ARROWPRESS_L => GetKey(c, Canvas.KEY_LEFT),
            ID_ARROWPRESS_R => GetKey(c, Canvas.KEY_RIGHT),
            _ => NoKey,
        };
        if (type == TouchEvent.TYPE_DOWN)
        {
            if (typed)
                Set(v, c);
            canvas.KeyDown(typed ? direction : key, true);
        }
        else if (ends)
        {
            canvas.KeyUp(typed ? direction : key);
        }
        else if (type == TouchEvent.TYPE_CLICK)
        {
            int picture = c.paintFrame is 0 or 3 ? TEX_LEFT_ARW_L : TEX_RIGHT_ARW_L;
            AddEffect(TouchEffect.ID_BUTTON, c.paintX, c.paintY, picture, c).vx_ = v == Canvas.KEYID_LEFT || c.id == ID_ARROWPRESS_L ? -10 : 10;
        }
    }

    static void DragScrollBar(TouchComponent c, int position)
    {
        if (position == int.MaxValue || c.option?.args is not { Length: >= 2 } args)
            return;
        int count = args[0], linked = args.Length > 2 ? args[2] : -1, before = Get(c.value);
        position = Math.Max(0, Math.Min(position, count - args[1]));
        if (position == before)
            return;
        Set(c.value & ~0xFFFF, position, c);
        if (linked == -1)
            return;
        int value = Get(linked) + ((position - before) * (c.id == ID_VSCROLLBAR2 ? 2 : 1));
        Set(linked & ~0xFFFF, Math.Max(0, c.id == ID_VSCROLLBAR2 ? value : Math.Min(value, count - 1)), null);
    }

    static void StepScroll(TouchComponent c)
    {
        if (c.option?.args is not { Length: >= 3 } args || args[2] == -1)
            return;
        int count = args[0], visible = args[1], linked = Get(args[2]), position = Get(c.value);
        if ((c.value & 0xFFFF) == 1 && linked < count - 1)
            linked++;
        else if ((c.value & 0xFFFF) == 0 && linked > 0)
            linked--;
        Set(args[2] & ~0xFFFF, linked, null);
        if (linked >= visible + position)
            position = linked - visible + 1;
        else if (linked < position)
            position = linked;
        while (position > 0 && count < visible + position)
            position--;
        Set(c.value & ~0xFFFF, position, null);
    }

    /// <summary>A touch beside the marked row takes the mark away.</summary>
    void ReleaseMarker(int type)
    {
        if (type == TouchEvent.TYPE_DOWN)
            markComponentFrame_ = 0;
        else if (type is not (TouchEvent.TYPE_UP or TouchEvent.TYPE_DRAG) || markComponentKey_ == -1)
            return;
        bool onScrollBar = type != TouchEvent.TYPE_DRAG
            && (GetTouchEventId(ID_VSCROLLBAR, type) ?? GetTouchEventId(ID_VSCROLLBAR2, type)
                ?? GetTouchEventId(ID_VSCROLLBAR3, type) ?? GetTouchEventId(ID_VSCROLLBAR4, type)) != null;
        if (!onScrollBar && GetTouchEventKey(markComponentKey_, type) == null)
            markComponentKey_ = -1;
    }

    /// <param name="imgId">A picture of the texture table, or -1.</param>
    public TouchEffect AddEffect(int id, float x, float y, int imgId, TouchComponent? c)
    {
        if (imgId == -1)
            return effMan_.AddEffect(this, id, x, y, c);
        int[] texture = TEXTURES[imgId];
        return effMan_.AddEffect(
            this, id, x + (texture[T_X] * PictureScale), y + (texture[T_Y] * PictureScale), c,
            PadImages.GetEffect(images_, IMAGE_WIDTH, texture, PictureScale));
    }

    void AddButtonEffect(TouchComponent c)
    {
        if (c.option?.args is { Length: >= 4 } args && AppData.GetInstance().GetResourceManager(args[0]) is { } folder
            && (uint)args[1] < (uint)folder.seb.Length && folder.seb[args[1]] is { } seb)
        {
            AddButtonEffect(c, seb, args[2], args[3]);
        }
    }

    public TouchEffect? AddButtonEffect(TouchComponent c, Seb seb, int frame, int layer)
    {
        var effect = effMan_.AddEffect(this, TouchEffect.ID_BUTTON, c.paintX, c.paintY, null);
        if (seb.GetSpriteLocal(frame, Math.Max(0, layer)) is not { } cell || cell[Seb.SP_TEX_ID] < 0 || seb.Resource?.GetImage(cell[Seb.SP_TEX_ID]) is not { } image)
            return null;
        float w = cell[Seb.SP_W], h = cell[Seb.SP_H];
        effect.arg_ = new TouchEffect.Picture(image, w, h, cell[Seb.SP_U], cell[Seb.SP_V], w, h);
        return effect;
    }
}
