using MAVRO.Base.Logging;

namespace MAVRO.UI.Root;

/// <summary>Covers everything and swallows all pointers while its object is active. No count: the last switch wins.</summary>
public sealed class InteractionBlocker : Component
{
    private static InteractionBlocker? _instance;
    private bool _didGetFirstEnableRequest;

    public static bool IsBlocking
    {
        get => _instance.IsAlive() && _instance.ActiveState;
        set
        {
            if (_instance.IsAlive()) _instance.ActiveState = value;
            else EngineLog.Error("Trying to set ActiveState of InteractionBlocker before an instance was assigned.");
        }
    }

    public bool ActiveState
    {
        get => SceneObject.Active;
        set
        {
            _didGetFirstEnableRequest |= value;
            SceneObject.Active = value;
        }
    }

    /// <summary>It blocks from the start of the scene until it wakes here.</summary>
    protected override void OnCreated()
    {
        if (_instance.IsAlive())
        {
            EngineLog.Error("There are multiple instances of InteractionBlocker in the scene! This should never happen.");
            return;
        }
        _instance = this;
        if (!_didGetFirstEnableRequest) SceneObject.Active = false;
    }
}
