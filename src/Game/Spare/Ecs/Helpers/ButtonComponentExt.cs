/*
 * Sets a button's enable flag through a method call.
 */
namespace Town;

public static class ButtonComponentExt
{
    public static void Enable(this ButtonComponent btn, bool enable) => btn.enable = enable;
}
