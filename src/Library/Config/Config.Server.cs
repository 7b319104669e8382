namespace VeltaLibrary;

// One server in place of all those that the build names no address for.
public partial class Config
{
    /// <summary>Whether requests may go there. Plain http travels in the clear and is good for this machine only.</summary>
    public static bool IsServerAddress([NotNullWhen(true)] string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Query.Length == 0 && uri.Fragment.Length == 0
        && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback);

    /// <summary>Puts the address into every host that is empty.</summary>
    public static void UseServer(string address)
    {
        if (!IsServerAddress(address))
            throw new ArgumentException($"{address} is neither an https address nor an http address of this machine.");
        string host = address.EndsWith('/') ? address : address + "/";
        string OrHost(string other) => other.Length > 0 ? other : host;

        HTTPS = host.StartsWith("https:", StringComparison.OrdinalIgnoreCase);
        HOST_SERVICE = OrHost(HOST_SERVICE);
        HOST_SERVICE_DEV = OrHost(HOST_SERVICE_DEV);
        HOST_COMMON = OrHost(HOST_COMMON);
        HOST_SAVE = OrHost(HOST_SAVE);
        HOST_SUPPORT = OrHost(HOST_SUPPORT);
        HOST_PORTAL = OrHost(HOST_PORTAL);
        HOST_ACCOUNT = OrHost(HOST_ACCOUNT);
        HOST_ACCOUNT_DEV = OrHost(HOST_ACCOUNT_DEV);
        HOST_NOTIFICATION = OrHost(HOST_NOTIFICATION);
    }
}
