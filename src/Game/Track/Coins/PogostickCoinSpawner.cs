using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Powers;
using MAVRO.Track.Spawning;
using MAVRO.Track.World;

namespace MAVRO.Track.Coins;

/// <summary>Lays rows of coins along the leap with the pogo stick, and a power-up where it ends.</summary>
public sealed class PogostickCoinSpawner : Spawner
{
    [Authored] private SingleSpawner _coinSpawner;
    [Authored] private PogostickPickupConfig _config;
    [Authored] private float _coinYOffset;

    /// <summary>From the start of the leap to the first row, and from the last one to its end.</summary>
    [Authored] private float _coinZStartOffset;
    [Authored] private float _coinZEndOffset;
    [Authored] private int _coinRows;

    /// <summary>How far past the end of the leap the power-up lies.</summary>
    [Authored] private float _powerupZOffset;
    private Vector3 _startPos;

    /// <summary>All of the last leap.</summary>
    public List<SceneObject> SpawnedTransforms { get; } = new(128);

    public override void Spawn(Vector3 position, SceneObject parent, Component? routineRunner, CharacterMotor? motor)
    {
        _startPos = position with { Y = 0 };
        SpawnedTransforms.Clear();
        for (var i = 0; i < _coinRows; i++) LayRow((float)i / _coinRows, parent);
        LayPowerup(parent);
    }

    private void LayRow(float share, SceneObject parent)
    {
        var (start, end) = (_coinZStartOffset, _config.JumpDistance - _coinZEndOffset);
        var z = float.Lerp(start, end, share);
        for (var lane = -1; lane <= 1; lane++) Lay(_coinSpawner, lane, z / _config.JumpDistance, z, parent);
    }

    private void LayPowerup(SceneObject parent)
    {
        if (SystemProvider.Instance.GetSystem<ISpawnSystem>() is not { } system || GameDataManager.Instance.SpawnData is not { } data) return;
        var lane = MavroRandomContainer.Instance.RandomLaneNumber;
        if (system.PickSpawnIDFromEntries(data.PogostickSpawnEntries) is not { } id) return;
        var z = _config.JumpDistance + _powerupZOffset;
        Lay(id.Spawner, lane, 1, z, parent);
        system.NotifySpawnIDUsed(id, _startPos.Z + z);
    }

    /// <param name="t">Of the leap.</param>
    private void Lay(SingleSpawner spawner, int lane, float t, float z, SceneObject parent)
    {
        var height = _coinYOffset + _config.JumpHeightCurve.At(t) * _config.JumpHeight;
        spawner.Spawn(new(lane * WorldConstants.CellWidth, height, _startPos.Z + z), parent, null, null);
        if (spawner.SpawnedTransform is { } item) SpawnedTransforms.Add(item.SceneObject);
    }
}
