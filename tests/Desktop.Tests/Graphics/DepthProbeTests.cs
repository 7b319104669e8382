/*
 * Runs the canvas's depth probe with the low-depth switch off and on, starting from zeroed bit
 * counts, and expects 24 or 16 bits in both Graphics and Offscreen.
 */
using VeltaLibrary;

namespace Desktop.Tests.Drawing;

[Collection(nameof(OffscreenHost))]
public sealed class DepthProbeTests(OffscreenHost offscreen)
{
    [Theory]
    [InlineData(false, 24)]
    [InlineData(true, 16)]
    public void TheCardTellsHowFinelyItCountsDepths(bool testsLowDepth, int bits) => offscreen.Run(() =>
    {
        using var config = new Support.ConfigScope();
        Config.LOWDEPTH_TEST = testsLowDepth;
        Graphics.DepthBits = Offscreen.DepthBits = 0;
        try
        {
            Canvas.ProbeDepth();
            Assert.Equal((bits, bits), (Graphics.DepthBits, Offscreen.DepthBits));
        }
        finally
        {
            // Both counts are static, so later tests would otherwise inherit them.
            Graphics.DepthBits = Offscreen.DepthBits = 24;
        }
    });
}
