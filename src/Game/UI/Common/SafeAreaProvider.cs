/*
 * Keeps the screen size, safe area and orientation in static properties that panels read, and
 * raises OnSafeAreaChanged when the area differs from before. RefreshArea takes the area from the
 * device, or from a profile that matches the machine's model. It runs at creation, at start, after
 * a resize and when a check every two seconds finds the device turned. The orientation is
 * refreshed ahead of the area, because the choice of a profile's area depends on it.
 */
using MAVRO.Base.Clocks;
using MAVRO.Engine.Device;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Common;

/// <summary>Upright, or how a device is turned.</summary>
public enum ScreenOrientation { Portrait, PortraitUpsideDown, Landscape }

/// <summary>The part of the window that nothing of the device covers. On a desktop that is all of it.</summary>
[Order(-100)] // panels read it when they wake
public sealed class SafeAreaProvider : Component
{
    private const float SecondsBetweenChecks = 2;

    [Authored] private SafeAreaProfiles? _profiles;

    private bool _initialized;
    private float _orientationCheckDelay = SecondsBetweenChecks;

    public static ListenerList<Action> OnSafeAreaChanged { get; } = new();

    public static Vector2 CurrentScreen { get; private set; }
    public static Area CurrentSafeArea { get; private set; } = new(Vector2.Zero, Vector2.One);
    public static Area EngineSafeArea { get; private set; } = new(Vector2.Zero, Vector2.One);
    public static ScreenOrientation CurrentOrientation { get; private set; }

    /// <summary>What the device reports. Replaced where a device has more to say.</summary>
    public static Func<Area> DeviceSafeArea { get; set; } = static () => new(Vector2.Zero, Stage.Current.Part<Screen>().Size);
    public static Func<ScreenOrientation> DeviceOrientation { get; set; } = static () => ScreenOrientation.Portrait;

    public Area GetCurrentArea()
    {
        Initialize();
        return CurrentSafeArea;
    }

    public void Initialize()
    {
        if (_initialized) return;
        // Set before the refresh, so that a listener that calls GetCurrentArea during the event
        // does not start it again.
        _initialized = true;
        RefreshOrientation();
        RefreshArea();
    }

    /// <summary>Whether it has changed.</summary>
    public static bool RefreshOrientation()
    {
        // The new value is stored before returning, so a second call without a turn in between
        // returns false.
        var orientation = DeviceOrientation();
        if (orientation == CurrentOrientation) return false;
        CurrentOrientation = orientation;
        return true;
    }

    public void RefreshArea()
    {
        CurrentScreen = Stage.Current.Part<Screen>().Size;
        var before = CurrentSafeArea;
        EngineSafeArea = DeviceSafeArea();
        // Without profiles this is the device's own area. The event below comes after the
        // properties are set, so listeners can read the new values from them.
        CurrentSafeArea = _profiles?.GetSafeAreaForDevice() ?? EngineSafeArea;
        if (CurrentSafeArea != before) OnSafeAreaChanged.Raise();
    }

    protected override void OnCreated()
    {
        Initialize();
        Listen(Stage.Current.Part<Screen>().Resized, RefreshArea);
        if (Transform is Rect rect) rect.Resized += RefreshArea;
    }

    protected override void OnStarted()
    {
        // Refreshes directly, since Initialize does nothing after its first run.
        RefreshOrientation();
        RefreshArea();
    }

    protected override void OnUpdate()
    {
        // Unscaled time keeps the check going while the game's time is slowed or stopped.
        _orientationCheckDelay -= VantorTime.unscaledDeltaTime;
        if (_orientationCheckDelay > 0) return;
        _orientationCheckDelay = SecondsBetweenChecks;
        if (RefreshOrientation()) RefreshArea();
    }
}

/// <summary>Corrects devices that report their safe area wrongly.</summary>
public sealed class SafeAreaProfiles : DataAsset
{
    [Authored] private SafeAreaProfile[] _profiles = [];

    public Area GetSafeAreaForDevice()
    {
        var model = Machine.Current.Model;
        // The first profile whose text occurs in the model's name wins, with case respected, so
        // order matters: "X1" listed before "X10" would take both models. An unnamed machine has
        // no profile and gets the device's area.
        var profile = model == "" ? null : Array.Find(_profiles, profile => model.Contains(profile.Model, StringComparison.Ordinal));
        if (profile == null) return SafeAreaProvider.DeviceSafeArea();
        return SafeAreaProvider.CurrentOrientation == ScreenOrientation.Portrait ? profile.PortraitSafeArea : profile.PortraitUpsideDownSafeArea;
    }
}

[Authored]
public sealed class SafeAreaProfile
{
    private string _model = "";

    /// <summary>Left, bottom, width and height in pixels.</summary>
    private Vector4 _portraitSafeArea, _portraitUpsideDownSafeArea;

    /// <summary>A part of the model's name.</summary>
    public string Model => _model;
    public Area PortraitSafeArea => ToArea(_portraitSafeArea);
    public Area PortraitUpsideDownSafeArea => ToArea(_portraitUpsideDownSafeArea);

    /// <summary>
    /// The values 40, 60, 1000 and 2000 give an area from (40, 60) to (1040, 2060).
    /// </summary>
    private static Area ToArea(Vector4 area) => Area.OfSize(new(area.X, area.Y), new(area.Z, area.W));
}
