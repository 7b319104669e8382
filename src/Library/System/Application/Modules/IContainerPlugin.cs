namespace VeltaLibrary;

/// <summary>What a game tells others in the same program, also while it does not run.</summary>
public interface IContainerPlugin
{
    Dictionary<string, object?>? GetGamePlayData(string[] args);

    /// <summary>The key of its records.</summary>
    byte[] GetEncryptionKey();
}

/// <summary>What the program's first game does for those that it starts.</summary>
public interface IRootPlugin
{
    int GetCoin();
    bool CheckCoin(int num);
    bool UseCoin(int num);
}
