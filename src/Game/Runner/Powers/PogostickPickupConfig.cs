namespace MAVRO.Runner.Powers;

/// <summary>The one great jump of the pogo stick.</summary>
public sealed class PogostickPickupConfig : DataAsset
{
    [Authored] private float _jumpHeight;
    [Authored] private float _jumpDistance;
    [Authored] private KeyCurve _jumpHeightCurve = KeyCurve.Linear;
    [Authored] private float _jumpApexTime;

    /// <summary>Of its top, in the world.</summary>
    public float JumpHeight => _jumpHeight;
    public float JumpDistance => _jumpDistance;
    public KeyCurve JumpHeightCurve => _jumpHeightCurve;

    /// <summary>The share of the way after which it falls.</summary>
    public float JumpApexTime => _jumpApexTime;
}
