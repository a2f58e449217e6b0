using System.Diagnostics;

namespace MAVRO.Base.Http;

/// <summary>What a proxy may ask about the device: how new its system is, and which window the player sees. Read once, when this is made.</summary>
public sealed class ProxyInfoProvider
{
    private readonly int _apiLevel = GetSDKInt();
    private readonly nint _mainActivity = GetEngineActivity();

    public int ApiLevel => _apiLevel;

    /// <summary>The handle of the program's window; zero before it opens, and on systems that tell nobody.</summary>
    public nint MainActivity => _mainActivity;

    /// <summary>The main version of the system.</summary>
    public static int GetSDKInt() => Environment.OSVersion.Version.Major;

    public static nint GetEngineActivity()
    {
        using var program = Process.GetCurrentProcess();
        return program.MainWindowHandle;
    }
}
