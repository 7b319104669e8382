namespace Town;

// What flies over the battle, as it is seen.
public sealed partial class TownBattleForm
{
    const int HitMarker = 205, DamageDigits = 78;
    const int SebBurst = 0, SebShot = 1;

    void DrawEffects(Graphics g, ResourceManager sheet)
    {
        foreach (var effect in effects_)
        {
            if (effect.Frame < 0)
                continue;
            bool mixed = effect.RenderMode == 1 || effect.Alpha < 255;
            if (mixed)
                g.PushRenderMode(effect.RenderMode == 1 ? Graphics.OP_ADD : Graphics.OP_REPL, effect.Alpha, effect.RenderMode == 1 && effect.Alpha < 255 ? 255 - effect.Alpha : 255);
            if (effect.Color != -1)
                g.PushBlendMode(Graphics.BLEND_COLOR, effect.Color);
            if (effect.ClipRect is { } clip)
                g.ClipRect(clip.x, clip.y, clip.width, clip.height, true);
            DrawEffect(g, sheet, effect);
            if (effect.ClipRect != null)
                g.PopClip();
            if (effect.Color != -1)
                g.PopBlendMode();
            if (mixed)
                g.PopRenderMode();
        }
    }

    void DrawEffect(Graphics g, ResourceManager sheet, BattleEffect effect)
    {
        switch (effect.Type)
        {
            case EFFECT_TYPE_COM:
                apdat_.resEffect_?.DrawSebImg(g, effect.X, effect.Y, SebBurst, effect.Frame, effect.ImgId, 0, effect.Scale, ResourceManagerExtension.TopLeft);
                break;
            case EFFECT_TYPE_DAMAGE:
                DrawDamage(g, effect);
                break;
            case EFFECT_TYPE_BULLET or EFFECT_TYPE_TRAIL:
                apdat_.resEffect_?.DrawSebImg(g, effect.X, effect.Y, SebShot, 0, effect.ImgId, 0, effect.Scale, ResourceManagerExtension.TopLeft);
                break;
            case EFFECT_TYPE_SUPPORT_ATTACK:
                DrawRings(g, effect);
                break;
            case EFFECT_TYPE_ITEM when effect.Value < gettableItems_.Count:
                apdat_.DrawItemIcon(g, Data.itemData[gettableItems_[effect.Value].DataId].resNum, effect.X, effect.Y, Middle, effect.Scale);
                break;
            case EFFECT_TYPE_SKILL_USE:
                DrawSkillLabel(g, sheet, effect);
                break;
        }
    }

    void DrawDamage(Graphics g, BattleEffect effect)
    {
        bool miss = effect.Value < 1;
        int scale = miss ? 80 : effect.Scale * Easing.BackOut(0, 100, 8, effect.Frame) / 100;
        apdat_.resGame_?.DrawSebEx(g, effect.X, effect.Y, HitMarker, 1, scale);
        if (!miss)
        {
            apdat_.resCom_?.DrawNum(g, effect.Value, effect.X, effect.Y, DamageDigits, Middle, scale: scale);
            return;
        }
        g.PushFont(8);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringShadow(AppData.LT("ミス"), effect.X, effect.Y, AppData.ColorWhite, Middle, AppData.ColorBlack);
        g.PopFont();
    }

    /// <summary>Rings that spread from the middle and go from the inside.</summary>
    static void DrawRings(Graphics g, BattleEffect effect)
    {
        int frame = effect.Frame, odd = frame % 2;
        for (int i = odd + 1; i < Math.Min(frame, 10); i += 2)
        {
            if (frame > 8 && i < frame - 8)
                continue;
            int size = 10 * i;
            g.SetColor(255, 255, Math.Min(20 * i, 255));
            g.DrawArc(effect.X - size / 2, effect.Y - size / 2, size, size, 0, 360, 5);
        }
    }

    static void DrawSkillLabel(Graphics g, ResourceManager sheet, BattleEffect effect)
    {
        float size = Easing.ElasticOut(0f, 1f, 15, effect.Frame);
        int[] color = [BuildingData.SKILL_COLORS[effect.Value * 3], BuildingData.SKILL_COLORS[effect.Value * 3 + 1], BuildingData.SKILL_COLORS[effect.Value * 3 + 2]];
        g.PushMatrix(Matrix.ScaleTemporary(size, size, 24, 17));
        sheet.DrawSeb(g, effect.X, effect.Y, SebSkillLabel, 0);
        g.PushFont(9);
        string text = Language.LT(BuildingData.SKILL_USE_TEXTS[effect.Value], NumberTexts.Of(Define.SKILL_EFFECT_VALUES[effect.Value]))!;
        TextLayout.Draw(g, "<bo=3c3c3c>" + text + "</bo>", effect.X, effect.Y, 48, 34, Graphics.GetColorOfRGB(color[0], color[1], color[2]), 2, Middle, false);
        g.PopFont();
        g.PopMatrix();
    }
}
