using MAVRO.Base.Configuration;
using MAVRO.Base.Singletons;

namespace MAVRO.DevTools.Runs;

/// <summary>Where a console for phones can be plugged in. None is, so it never shows; what <see cref="GameInfoProvider"/> tells is for whoever asks.</summary>
public sealed class DebugPanelBridge : Singleton<DebugPanelBridge>
{
    /// <summary>Describes the game in pairs of a name and a value.</summary>
    public static Func<IEnumerable<(string Key, string Value)>>? GameInfoProvider { get; set; }

    public static bool IsConsoleVisible => false;

    /// <summary>For tools that open the game without running it.</summary>
    public void InitializeForEditor() { }

    protected override void Initialize() { }
}

/// <summary>Makes the bridge when its scene starts.</summary>
public sealed class DebugPanelIntializer : Component
{
    protected override void OnStarted() => _ = DebugPanelBridge.Instance;
}

public static class DebugPanelConstants
{
    public const string DebugPanelName = "DebugConsole";
    public const string TemplatePath = "GeneratedBuildResources/" + DebugPanelName;
    public const string PackageTemplatePath = "Packages/" + DebugPanelName + "/" + DebugPanelName + ".xml";
}

/// <summary>The gesture that opens a console on a phone.</summary>
public enum SelectedTouchDetector { NONE, TWO_FINGER_SWIPE_DOWN, THREE_FINGERS_HELD, SINGLE_FINGER_HELD }

/// <summary>Kept for the console that is plugged in.</summary>
[Settings("debug-panel-settings")]
[SettingsPresentation("", "Small collection of debug console settings you can override.")]
public sealed class DebugPanelSettings
{
    public bool AutoSetGameVersion = true;
    public bool EnableInEditor = true;
    public string GameVersion = "";
    public string OpenAndCloseKeys = "~\\`|§±";
    public bool ShowOnException = true;
    public SelectedTouchDetector TouchDetector = SelectedTouchDetector.THREE_FINGERS_HELD;
    public float MobileScaleFactorPortrait = 0.8f, MobileScaleFactorLandscape = 1;
    public bool ShowSeparateExceptionButton = true, ShowSeparateAssertButton = true;
}

/// <summary>What a console knows of a command's parameter.</summary>
public sealed class ParamInfo;
