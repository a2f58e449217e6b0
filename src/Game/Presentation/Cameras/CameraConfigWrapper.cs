/*
 * Keeps track of whether a camera configuration is wanted and reports each change.
 * CameraController initializes its wrappers, listens to StateChanged and picks among the active
 * ones. The event version switches itself on and off by two global events, and needs Uninitialize
 * to stop hearing them.
 */
using MAVRO.Events;

namespace MAVRO.Presentation.Cameras;

/// <summary>A way to film that is wanted or not.</summary>
[Authored]
public class CameraConfigWrapper
{
    private CameraConfig _config;
    [NonSerialized] private bool _isActive;
    [NonSerialized] private Action<CameraConfig>? _stateChanged;

    public CameraConfigWrapper() { }
    public CameraConfigWrapper(CameraConfig config) => _config = config;

    public event Action<CameraConfig> StateChanged { add => _stateChanged += value; remove => _stateChanged -= value; }

    public CameraConfig Config => _config;

    public bool IsActive
    {
        get => _isActive;
        set
        {
            // Only real changes are reported: setting true twice raises the event once.
            if (_isActive == value) return;
            _isActive = value;
            // Raised after the field is set, because CameraController reads IsActive again in its
            // handler.
            _stateChanged.Raise(_config);
        }
    }

    /// <summary>
    /// CameraController calls this before it subscribes, so this reset doesn't make it choose a
    /// configuration.
    /// </summary>
    public virtual void Initialize() => IsActive = false;
    public virtual void Uninitialize() { }
}

/// <summary>Wanted from one event to another.</summary>
public sealed class CameraConfigEventWrapper(CameraConfig config, EventId onEventId, EventId offEventId) : CameraConfigWrapper(config)
{
    public override void Initialize()
    {
        // Switches off before listening, so a state left from an earlier run doesn't carry over.
        base.Initialize();
        if (onEventId != EventId.None) EventProvider.Instance.TryAddListener(onEventId, TurnOn);
        if (offEventId != EventId.None) EventProvider.Instance.TryAddListener(offEventId, TurnOff);
    }

    /// <summary>
    /// Mirrors Initialize with the same methods and the same None checks. IsActive keeps its value
    /// until the next Initialize.
    /// </summary>
    public override void Uninitialize()
    {
        if (onEventId != EventId.None) EventProvider.Instance.TryRemoveListener(onEventId, TurnOn);
        if (offEventId != EventId.None) EventProvider.Instance.TryRemoveListener(offEventId, TurnOff);
    }

    private void TurnOn() => IsActive = true;
    private void TurnOff() => IsActive = false;
}
