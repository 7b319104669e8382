namespace VeltaLibrary;

// Buttons by name, as the store's own controller layer would report them. Here the window reports controllers (see Joystick), so these rest.
public static partial class SteamInputManager
{
    public class Button(string name)
    {
        public string Name { get; } = name;
        public float X { get; protected set; }
        public float Y { get; protected set; }
        public bool State { get; protected set; }

        /// <summary>True once after it was set.</summary>
        public bool Pulse
        {
            get => Interlocked.Exchange(ref field, false);
            set;
        }

        public virtual void Update()
        {
            Pulse = State = false;
            X = Y = 0;
        }

        public virtual Image? GetImage() => null;

        /// <summary>Turns a white picture black; any other stays as it is.</summary>
        protected static void CreateVisibility(Image image)
        {
            const int white = 230;
            int width = image.GetWidth(), height = image.GetHeight();
            if (image.GetNativePixels(0, 0, width, height) is not { } pixels
                || Array.Exists(pixels, static pixel => pixel.A > 0 && Math.Min(pixel.R, Math.Min(pixel.G, pixel.B)) < white))
                return;
            image.SetNativePixels(0, 0, width, height, Array.ConvertAll(pixels, static pixel =>
                pixel.A > 0 ? new Rgba32((byte)(255 - pixel.R), (byte)(255 - pixel.G), (byte)(255 - pixel.B), pixel.A) : pixel));
            image.Apply();
        }

        public static implicit operator bool(Button button) => button.State;
    }

    public class DigialButton(string name) : Button(name)
    {
        public virtual bool Check() => false;
    }

    public class AnalogButton(string name) : Button(name)
    {
        public virtual bool Check() => false;
    }

    public static class Buttons
    {
        public static readonly DigialButton Up = new("Up"), Down = new("Down"), Left = new("Left"), Right = new("Right");
        public static readonly DigialButton SoftL = new("L"), SoftR = new("R"), TriggerL = new("TriggerL"), TriggerR = new("TriggerR");
        public static readonly DigialButton Start = new("Start"), Option = new("Option"), Select = new("A"), Back = new("B"), X = new("X"), Y = new("Y");
        public static readonly AnalogButton StickL = new("StickL"), StickR = new("StickR");
    }

    public static void Update() { }
    public static void ShowBindingPanel() { }
    public static void Vibrator(int milliseconds) { }
    public static void StartVibration() { }
    public static void StopVibration() { }
    public static void Dipose() { }
    public static Image? GetDPadImage() => null;
}
