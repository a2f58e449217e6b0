using MAVRO.Base.Components;

namespace MAVRO.Track.Entities;

public enum ImpactType { Regular, Soft, Hard }
public enum EntityGameType { Unknown, Blocker, Bush, Dumpster, Gate, Ground, LightSignal, MovingTrain, StaticTrain, Platform, PowerBox, Ramp, SpawnLocation, Pillar }

/// <summary>What a thing on the track is to the game: how hard it hits, and what the missions call it.</summary>
public sealed class EntityType : KeyDataAsset
{
    [Authored] private ImpactType _impactType;
    [Authored] private EntityGameType _gameType;
    [Authored] private bool _shouldClearOnRevive;

    /// <summary>Running head-on into something soft is a stumble, not the end.</summary>
    public ImpactType ImpactType => _impactType;
    public EntityGameType GameType => _gameType;

    /// <summary>Things of this type near the place of a revive make way.</summary>
    public bool ShouldClearOnRevive => _shouldClearOnRevive;
}
