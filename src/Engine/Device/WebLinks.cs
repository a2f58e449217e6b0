namespace MAVRO.Engine.Device;

/// <summary>Opens web pages in the player's browser, and hears of links that lead into the program.</summary>
public sealed class WebLinks : StagePart
{
    /// <summary>A link was followed that leads here.</summary>
    public event Action<string>? Activated;

    /// <summary>The link that the program was started with, or empty.</summary>
    public string Launch { get; set; } = "";

    /// <summary>Gets addresses that are safe to open, and says whether that worked. The window sets it; without one nothing opens.</summary>
    public Func<string, bool>? Opener { get; set; }

    /// <summary>Opens an https address, an http one as https. Anything else could start programs, and is refused.</summary>
    public bool Open(string address) => MakeSafe(address) is { } safe && Opener?.Invoke(safe) == true;

    /// <summary>Shows a file in whatever program the player reads such files with. Only for what this program has written: never for a name from outside.</summary>
    public bool OpenOwnFile(string path) => Opener?.Invoke(OperatingSystem.IsWindows() ? path : new Uri(path).AbsoluteUri) == true; // Windows would misread letters like ü in an address

    /// <summary>Begins a letter in the player's mail program.</summary>
    public bool OpenMail(string link) => link.StartsWith("mailto:", StringComparison.Ordinal) && Opener?.Invoke(link) == true;

    public void Activate(string link) => Activated.Raise(link);

    /// <summary>The address in its standard form, or none if it is no web page.</summary>
    public static string? MakeSafe(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("https" or "http")) return null;
        if (uri.Host == "" || uri.UserInfo != "") return null; // what stands before an @ passes for the host
        if (uri.Scheme == "http") uri = new UriBuilder(uri) { Scheme = "https", Port = uri.IsDefaultPort ? -1 : uri.Port }.Uri;
        return uri.AbsoluteUri;
    }

    protected internal override void Attach(Stage stage) { }
}
