namespace Desktop.Tests;

public sealed class GraphicsCardTests
{
    [Theory]
    [InlineData("llvmpipe (LLVM 15.0.6, 256 bits)", false)]
    [InlineData("Gallium 0.4 on softpipe", false)]
    [InlineData("GDI Generic", false)]
    [InlineData("NVIDIA GeForce GTX 1650/PCIe/SSE2", true)]
    [InlineData("Mesa Intel(R) UHD Graphics 620 (KBL GT2)", true)]
    [InlineData("AMD Radeon Graphics (radeonsi, renoir, LLVM 15.0.7, DRM 3.49)", true)]
    [InlineData("Apple M1", true)]
    public void OpenGL_drawn_by_the_processor_is_known_by_its_name(string renderer, bool isReal) => Assert.Equal(isReal, GraphicsCard.IsReal(renderer));
}
