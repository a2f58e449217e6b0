/*
 * Shows the figures and one of two icons, depending on whether the clock is paused.
 * TimeLimitedRunSlice calls both update methods and switches the whole object on and off.
 */
using MAVRO.App;
using MAVRO.Engine.Text;
using MAVRO.Run.GameModes;

namespace MAVRO.Run.TimeLimits;

/// <summary>Shows the last seconds in large figures.</summary>
public sealed class TimeLimitedRunWarning : Component
{
    [Authored] private SceneObject _regularIconWarning, _pausedIconWarning;
    [Authored] private Label _warningText;
    private TimeLimitedRunInfo? _info;
    private bool _wasPaused;

    public void UpdateWarning(bool isLow, string text)
    {
        // Above the threshold the label keeps its old text.
        if (isLow) _warningText.Text = text;
    }

    public void UpdateIcon()
    {
        // Touches the icons only when the pause begins or ends; until the first pause they stay as
        // authored.
        if (_info == null || _info.IsPaused == _wasPaused) return;
        _wasPaused = _info.IsPaused;
        (_regularIconWarning.Active, _pausedIconWarning.Active) = (!_wasPaused, _wasPaused);
    }

    protected override void OnCreated() => _info = AppManagers.Scenes.GetInfo<TimeLimitedRunInfo>();
}
