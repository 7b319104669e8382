namespace VeltaLibrary;

public abstract partial class IApplication
{
    /// <summary>One queued task with what became of it.</summary>
    public sealed class MethodTask
    {
        public readonly UIMethod? method1;
        public readonly Action? method2;
        public Exception? error;
        public object? result;

        /// <summary>Written last, so that a waiting thread sees the result or the error with it.</summary>
        public volatile bool finished;

        public MethodTask(Action method) => method2 = method;

        public MethodTask(UIMethod method) => method1 = method;

        internal Delegate? Method => (Delegate?)method1 ?? method2;

        internal void Run()
        {
            if (method1 != null)
                result = method1();
            else
                method2?.Invoke();
        }
    }
}
