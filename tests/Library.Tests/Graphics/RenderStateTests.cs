/*
 * Takes each property of RenderState and PixelRule in turn, changes it on a fresh object and
 * expects that object to differ from an untouched one, so a property left out of equality is
 * caught by name.
 */
using VeltaLibrary.Host;

namespace Library.Tests.Drawing;

public sealed class RenderStateTests
{
    [Theory]
    [InlineData(typeof(RenderState))]
    [InlineData(typeof(PixelRule))]
    public void States_differ_in_whatever_differs(System.Type type)
    {
        object usual = Activator.CreateInstance(type)!;
        foreach (var property in type.GetProperties())
        {
            object other = Activator.CreateInstance(type)!;
            Assert.Equal(usual, other);
            property.SetValue(other, property.GetValue(other) switch
            {
                bool value => !value,
                int value => value + 1,
                PixelRule value => value with { Spreads = !value.Spreads },
                var value => Enum.ToObject(property.PropertyType, (int)value! + 1),
            });
            Assert.False(usual.Equals(other), property.Name);
        }
    }
}
