/*
 * Draws the number of boosters in use: setting Tier, or showing the dial again, calls Redraw,
 * which turns the indicator to the mark of that number and tells each gear its state.
 */
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;

namespace MAVRO.Run.Boosters;

/// <summary>How many boosters of a kind are at work.</summary>
public sealed class Speedometer : Component
{
    [Authored] private Rect _indicator;
    [Authored] private List<SpeedometerGear> _gears = [];
    [Authored] private float _indicatorRotationTime = 0.5f;
    [Authored] private Image _baseImage;
    [Authored] private Color _basePrepared = new(1, 1, 1), _baseActive = new(1, 1, 1);
    private bool _visible = true;
    /// <summary>
    /// No real number, so the first one set is drawn even if it is 0.
    /// </summary>
    private int _tier = int.MinValue;

    public bool Visible
    {
        get => _visible;
        set
        {
            if (_visible == value) return;
            _visible = SceneObject.Active = value;
            if (value) Redraw(discrete: _tier < 1);
        }
    }

    public int Tier
    {
        set
        {
            if (_tier == value) return;
            _tier = value;
            Redraw(discrete: false);
        }
    }

    private void Redraw(bool discrete)
    {
        // With more boosters than gears the last picture stays.
        if (_tier > _gears.Count) return;
        (_baseImage.Color, _indicator.SceneObject.Active) = (_tier < 1 ? _basePrepared : _baseActive, _tier >= 1);
        if (_tier < 1)
        {
            foreach (var gear in _gears) gear.Prepare();
            return;
        }
        _indicator.TurnTo(_gears[_tier - 1].Transform.LocalAngles, _indicatorRotationTime).Unscaled();
        // With three gears and a tier of 2, the first two are activated and the third is enabled.
        for (var i = 0; i < _gears.Count; i++)
        {
            if (i < _tier) _gears[i].Activate(discrete);
            else _gears[i].Enable();
        }
    }
}
