using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class ReflectionTests : IDisposable
{
    readonly TestHost host_ = new();

    public ReflectionTests() => AssetReader.Reset();

    public void Dispose()
    {
        AssetReader.Reset();
        host_.Dispose();
    }

    public class Outer
    {
        public static int Number = 1;

        public class Inner
        {
            public string Text { get; set; } = "a";

            public string Join(string a, int b) => Text + a + b;
        }
    }

    public sealed class VeltaLampInterface : InterfaceBase<VeltaLampInterface>
    {
        [VeltaFrameworkField("lamp", "its light", false, true)]
        int power_ = 1;

        [VeltaFrameworkField("lamp", "its name", false, false)]
        string label_ = "old";

        public int Power { get; private set; }
        public string? Seen;

        protected override void OnInitFieldAccessor() => Add("label_", () => label_, v => Seen = (string?)v);

        public int Unused() => power_++;
    }

    [Fact]
    public void Classes_and_members_are_found_by_name()
    {
        const string Name = "[Library.Tests] Library.Tests.ReflectionTests.Outer.Inner";
        Assert.Equal(typeof(Outer.Inner), ReflectionUtil.GetType(Name));
        var inner = new Outer.Inner();
        ReflectionUtil.SetValue(inner, "Text", "b");
        Assert.Equal("bx5", ReflectionUtil.Invoke<string>(inner, "Join(string,int)", "x", 5));
        Assert.Equal(1, ReflectionUtil.GetValue<int>(Name[..^6], "Number"));
        Assert.StartsWith("クラスが見つかりません:", Assert.Throws<TypeLoadException>(() => ReflectionUtil.GetType(Name + "x")).Message);
        Assert.Contains("Outer+Inner.None", Assert.Throws<MissingMethodException>(() => ReflectionUtil.Invoke(inner, "None")).Message);
    }

    sealed class Plain
    {
        public int Number = 1;
        public int[]? List = [1, 2];
        public string? Text;
        public object? Other;
    }

    [Fact]
    public void Changed_fields_are_put_back()
    {
        var plain = new Plain();
        FieldInitializer.Execute(plain);
        plain.Number = 5;
        plain.List![0] = 9;
        plain.Text = "x";
        plain.Other = plain;
        FieldInitializer.Execute(plain);
        Assert.Equal((1, 1, null, null), (plain.Number, plain.List[0], plain.Text, plain.Other));
        plain.List[1] = 7;
        FieldInitializer.Execute(plain);
        Assert.Equal([1, 2], plain.List);
    }

    [Fact]
    public void An_interface_object_takes_its_fields_from_a_resource()
    {
        host_.AddContent("SerializedObjects/VeltaLampInterface", "power_ = 12\nnonsense\nlabel_ = new\nnone = 1"u8.ToArray());
        var lamp = VeltaLampInterface.Instantiate();
        using (new ConfigScope())
        {
            Config.NEXA_EDITOR = false;
            lamp.OnCreate();
            Assert.Equal(12, lamp.Power);
            Assert.Null(lamp.Seen);
            lamp.Start();
        }
        Assert.Equal("new", lamp.Seen);
        Assert.Equal("Lamp", VeltaLampInterface.Name);
        Assert.Same(lamp, VeltaLampInterface.GetInstance());
    }
}
