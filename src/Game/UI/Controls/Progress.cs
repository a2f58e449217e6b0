/*
 * Stores a number within authored bounds and tells a subclass when and how to draw it. Value and
 * SetValueNormalized both end in Set, which clamps, drops repeats and, if
 * _updateVisualsOnValueChanged is on, calls UpdateVisuals. That picks the immediate or the
 * animated method of the subclass. With the flag off, the caller has to call UpdateVisuals itself.
 */
using MAVRO.Base.Logging;

namespace MAVRO.UI.Controls;

/// <summary>A value between two bounds, and the choice between showing a change at once or as a movement.</summary>
public abstract class Progress : Component
{
    [Authored] private bool _isInitializeOnAwake;
    [Authored] protected bool _isWholeNumbers, _updateVisualsOnValueChanged;
    [Authored] private float _minimumValue, _maximumValue = 1, _value;

    protected bool _isInitialized;

    protected static Log Log => AppLegacyLoggers.Instance.UI;

    public float Value { get => _value; set => Set(value, updateImmediately: false); }

    public float ValueNormalized
    {
        get
        {
            // Both warnings guard the division below against a zero or negative range.
            if (MathF.Abs(_maximumValue - _minimumValue) < 1e-6f) Log.Warning("Minimum setting equals Maximum for this progress, this is not allowed - will return 0");
            else if (_minimumValue > _maximumValue) Log.Warning("Minimum setting is larger than Maximum for this progress, this is not allowed - will return 0");
            else return Math.Clamp((_value - _minimumValue) / (_maximumValue - _minimumValue), 0, 1);
            return 0;
        }
        set => SetValueNormalized(value, updateImmediately: false);
    }

    public void Set(float input, bool updateImmediately)
    {
        // The minimum is applied last, so it wins if the bounds are crossed.
        input = Math.Max(Math.Min(input, _maximumValue), _minimumValue);
        // An unchanged value causes no redraw and starts no animation.
        if (input == _value) return;
        _value = input;
        if (_updateVisualsOnValueChanged) UpdateVisuals(updateImmediately);
    }

    /// <summary>A fraction of the maximum: the minimum takes no part.</summary>
    public void SetValueNormalized(float normalized, bool updateImmediately)
    {
        if (normalized > 1) Log.Warning("value is larger than expected max normalized value of 1. Setting bar to max value.");
        // With a maximum of 200, 0.25 asks for 50. A result under the minimum, as from a negative
        // fraction, is raised to it by Set.
        Set(_maximumValue * Math.Min(normalized, 1), updateImmediately);
    }

    public void UpdateVisuals(bool updateImmediately)
    {
        if (updateImmediately) UpdateVisualsImmediate();
        else UpdateVisualsAnimated();
    }

    public abstract void Initialize();
    public abstract void UpdateVisualsImmediate();
    public abstract void UpdateVisualsAnimated();

    protected override void OnCreated()
    {
        if (_isInitializeOnAwake) Initialize();
    }
}
