namespace VeltaLibrary;

/// <summary>What the server does with a player's account on demand, and the arguments that it sends along with the login.</summary>
public abstract partial class VeltaBase
{
    public int GetArgumentsNum() => arguments_.Length;

    /// <summary>Empty for one that was not sent.</summary>
    public string GetArgument(int index) => (uint)index < (uint)arguments_.Length ? arguments_[index] : "";

    public int GetArgumentInt(int index) => (uint)index < (uint)argumentsInt_.Length ? argumentsInt_[index] : 0;

    /// <summary>Whether a server knows this player.</summary>
    public bool HasAccount => !OfflineMode && int.TryParse(userId_, System.Globalization.CultureInfo.InvariantCulture, out int id) && id != -1;

    /// <summary>Asks the server to do something with the player's account, such as to delete it.</summary>
    /// <returns>False when there is no account.</returns>
    public bool ConnectUser(string mode, string? other = null)
    {
        if (OfflineMode)
            return true;
        if (!int.TryParse(userId_, System.Globalization.CultureInfo.InvariantCulture, out int id) || id == -1)
            return false;
        using var body = new ByteArrayOutputStream();
        StreamUtil.WriteInt(body, id);
        if (!string.IsNullOrEmpty(other))
            StreamUtil.WriteString(body, other);
        Connect("user_operation.php" + MakeQuery("pkg", VeltaPlugin.GetPackageName()) + MakeQuery("c", JLocale.GetDefault().GetCountry()) + MakeQuery("mode", mode),
            body.ToByteArray());
        return true;
    }

    /// <summary>A request to a server that isn't the game's own, without the player's id.</summary>
    public static byte[]? SConnect(string host, string? cgi, byte[]? send)
    {
        const int PlainVersion = 100;
        return cgi == null ? null : Http.Connect(MakeUrl(GetInstance(), PlainVersion, null, NormalHost(host), cgi, send), send, true);
    }
}
