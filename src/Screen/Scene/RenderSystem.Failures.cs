using System.Text;

namespace Town;

public sealed partial class RenderSystem
{
    /// <summary>Tells with which entity the drawing failed, and what was going on.</summary>
    static InvalidOperationException Describe(Exception error, Entity entity)
    {
        var text = new StringBuilder($"{error}\n{error.Message}\n");
        if (entity.mapChip is { } chip)
            text.Append($" e.mapchip={chip.dataId}");
        if (entity.cell is { } cell)
            text.Append($" e.cell={cell.xi}_{cell.yi}");
        AddList(" e.seb.layers=", entity.seb?.layers);
        AddList(" e.image.resIds=", entity.image?.resIds);
        AddList(" e.image.texIds=", entity.image?.texIds);
        if (world.HasSystem(typeof(SeasonSystem)))
            text.Append(" season=").Append(SeasonSystem.DescribeLoading(world));
        text.Append(" netMode=").Append(GameForm.IsNetMode() ? "on" : "off");
        text.Append($" conf={apdat_.GetSysSaveI(AppData.SYSSAVEI_SEASON_IMG)}");
        if (entity.seb is { res: AppData.RSRES_CHIP })
            text.Append(apdat_.resChip_ is { } chips ? $" resChipSebLength={chips.seb.Length} resChipImgLength={chips.img.Length}" : " resChip=null");
        return new(text.ToString(), error);

        void AddList(string name, int[]? list)
        {
            if (list is not { Length: > 0 })
                return;
            text.Append(name);
            for (int i = 0; i < list.Length; i++)
                text.Append($",{i}:{list[i]}");
        }
    }
}
