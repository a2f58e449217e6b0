using MAVRO.Track.Coins;

namespace MAVRO.Runner.Powers;

/// <summary>The one great jump of the pogo stick.</summary>
public sealed class PogostickPickupConfig : DataAsset
{
    [Authored] private float _jumpHeight;
    [Authored] private float _jumpDistance;
    [Authored] private KeyCurve _jumpHeightCurve = KeyCurve.Linear;
    [Authored] private float _jumpApexTime;
    [Authored] private PogostickCoinSpawner? _coinSpawner;
    [Authored] private float _coinDespawnOffset;

    /// <summary>Where the leap has its top, in the world.</summary>
    public float JumpHeight => _jumpHeight;
    public float JumpDistance => _jumpDistance;
    public KeyCurve JumpHeightCurve => _jumpHeightCurve;

    /// <summary>The share of the way after which it falls.</summary>
    public float JumpApexTime => _jumpApexTime;

    /// <summary>Lays what can be had on the way.</summary>
    public PogostickCoinSpawner? CoinSpawner => _coinSpawner;

    /// <summary>What was not taken goes so far behind the landing.</summary>
    public float CoinDespawnOffset => _coinDespawnOffset;
}
