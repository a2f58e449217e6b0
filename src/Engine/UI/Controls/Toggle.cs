using MAVRO.Engine.UI.Pointers;

namespace MAVRO.Engine.UI.Controls;

/// <summary>Something that is on or off, and changes when clicked.</summary>
public sealed class Toggle : Component, IPointerClick
{
    [Authored] private bool _isOn;

    [Authored] public event Action<bool>? ValueChanged;

    /// <summary>Shown only while on.</summary>
    [Authored] public SceneObject? OnMark { get; set; }
    [Authored] public SceneObject? OffMark { get; set; }
    [Authored] public bool IsDisabled { get; set; }

    public bool Value
    {
        get => _isOn;
        set
        {
            if (_isOn == value) return;
            SetSilently(value);
            ValueChanged.Raise(value);
        }
    }

    /// <summary>Turns it on or off without telling anybody.</summary>
    public void SetSilently(bool value)
    {
        _isOn = value;
        Show();
    }

    public void OnPointerClick(PointerData pointer)
    {
        if (pointer.IsPrimary && !IsDisabled) Value = !_isOn;
    }

    protected internal override void OnEnabled() => Show();
    protected internal override void OnFieldsChanged() => Show();

    private void Show()
    {
        if (OnMark.IsAlive()) OnMark.Active = _isOn;
        if (OffMark.IsAlive()) OffMark.Active = !_isOn;
    }
}
