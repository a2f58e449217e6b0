namespace MAVRO.Base.Components;

/// <summary>Decides when its object first wakes whether it stays active.</summary>
public sealed class SetActiveComponent : Component
{
    [Authored] private bool _isActiveOnAwake = true;

    protected override void OnCreated()
    {
        SceneObject.Active = _isActiveOnAwake;
        Enabled = _isActiveOnAwake;
    }
}
