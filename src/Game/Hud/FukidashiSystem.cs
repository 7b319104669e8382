namespace Town;

/// <summary>Speech balloons and labels over the map.</summary>
public partial class FukidashiSystem
{
    /// <summary>Moves a balloon to where its owner is.</summary>
    public static void updateDispInfo(Entity balloon)
    {
        var owner = balloon.fukidashi.parent!;
        balloon.position.x = Numeric.ToInt(owner.position.x);
        balloon.position.z = Numeric.ToInt(owner.position.z);
        balloon.position.drawOffsetX = balloon.fukidashi.offX;
        balloon.position.drawOffsetY = 0;
        balloon.position.drawOffsetZ = balloon.fukidashi.offY;
        if (!balloon.hasCell)
            return;
        balloon.cell.xi = owner.cell.xi;
        balloon.cell.yi = owner.cell.yi;
    }
}
