namespace Town;

public sealed class MyInstall : InstallManager
{
    MyInstall() { }

    public static new MyInstall GetInstance() => (MyInstall)(instance ??= new MyInstall());

    internal static void Reset() => instance = null;
}
