/*
 * Flies one image from where its transform stands to an end point, and reports through Done when
 * it has landed. Init can be called again on the same instance: it kills the old sequence and
 * resets colour and scale, but not the position, which the caller sets beforehand.
 */
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;

namespace MAVRO.Screens.FlyingSprites;

/// <summary>One coin on its way.</summary>
public sealed class FlyingSprite : Component
{
    [Authored] private Image _image;

    /// <summary>Parts of the flight.</summary>
    [Authored] private float _fadeStartsAt = 0.8f, _scaleupEndsAt = 0.3f;
    [Authored] private float _startScale = 0.7f, _rotationStrength = 60;
    [Authored] private KeyCurve _speedCurve = KeyCurve.Linear;
    private Sequence? _sequence;

    public bool Done { get; private set; }

    public void Init(float delay, float flightTime, Vector3 endPoint)
    {
        Done = false;
        _sequence?.Kill();
        _image.Enabled = false;
        _image.Color = _image.Color with { A = 1 };
        Transform.LocalScale = new(_startScale);
        // With delay 0.2, flight time 1 and the default parts, the image appears and departs at
        // 0.2, has full size at 0.5, fades from 1.0 and lands invisible at 1.2.
        _sequence = new Sequence(this).Interval(delay).Call(() => _image.Enabled = true)
            .Append(Transform.MoveTo(endPoint, flightTime).With(_speedCurve))
            .Insert(delay, Tween.Shake(Transform, static t => t.LocalAngles, static (t, angles) => t.LocalAngles = angles, new(0, 0, _rotationStrength), flightTime, fades: false))
            .Insert(delay, Transform.ScaleTo(1, _scaleupEndsAt * flightTime))
            .Insert(delay + _fadeStartsAt * flightTime, _image.FadeTo(0, (1 - _fadeStartsAt) * flightTime));
        _sequence.Unscaled().OnComplete(() => Done = true);
    }
}
