using MAVRO.Base.Logging;

namespace MAVRO.Track.Coins;

/// <summary>An arc along the track. Places on it are told from the middle of its length, by t from 0 to 1.</summary>
public sealed class Curve : DataAsset
{
    /// <summary>How high the arc is on its way.</summary>
    [Authored] private KeyCurve? _animationCurve;

    /// <summary>The length that grows with the speed.</summary>
    [Authored] private float _zScale = 1;
    [Authored] private float _yScale = 1;

    /// <summary>The length that stays.</summary>
    [Authored] private float _fixedLengthOffset;

    public float Width => _zScale + _fixedLengthOffset;

    public float GetHeighAt(float t) => (_animationCurve ?? KeyCurve.Linear).At(t) * _yScale;
    public float GetZAt(float t, float width) => (t - 0.5f) * width;
    public Vector3 GetRelativePositionAt(float t) => GetRelativePositionAt(t, Width);
    public Vector3 GetRelativePositionAt(float t, float width) => new(0, GetHeighAt(t), GetZAt(t, width));
    public float CurveScaleStartZ(float scaleT) => (scaleT - 0.5f) * Width;

    /// <param name="scaleT">What keeps its place when the arc stretches.</param>
    public Vector3 SpeedScaledPosition(float t, float scaleT, float speedModifier)
    {
        var start = CurveScaleStartZ(scaleT);
        return new(0, GetHeighAt(t), start + (t - 0.5f) * _fixedLengthOffset + speedModifier * ((t - 0.5f) * _zScale - start));
    }

    public void CheckValues()
    {
        if (_animationCurve == null) EngineLog.Warning($"Curve {Name} has no animation curve set");
        if (_yScale <= 0) EngineLog.Warning($"Curve {Name} has a y-scale of zero or less [{_yScale}]. That's silly.");
        if (_zScale <= 0) EngineLog.Warning($"Curve {Name} has a z-scale of zero or less [{_zScale}]. That's silly.");
    }

    protected override void OnLoaded() => CheckValues();
}
