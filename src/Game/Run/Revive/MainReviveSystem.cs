/*
 * Keeps the price of a revive, the memory of how the player came back, the hint about what is
 * still within reach, and the clearing of the track. Reset starts a run at the base price.
 * GetReviveCost may lower or raise that for a short run, and the OnRevived methods record each
 * revive and raise the price. Price and advert count live in global variables, not in fields of
 * this class, while the rules are read from the current scene's mode each time.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Challenges.Data;
using MAVRO.Engine.Physics;
using MAVRO.Events.Variables;
using MAVRO.Run.GameModes;
using MAVRO.Run.Milestones;
using MAVRO.Runner.Character;
using MAVRO.Runner.Stumble;
using MAVRO.Track.Entities;
using MAVRO.Track.World;

namespace MAVRO.Run.Revive;

public sealed class MainReviveSystemData : Component
{
    /// <summary>How far ahead the track is cleared, at the first speed of a run. At twice the speed twice as far.</summary>
    [Authored] public int CleanupDistance { get; private set; } = 250;

    /// <summary>Whoever stands on one keeps it.</summary>
    [Authored] public EntityType? GateEntityType { get; private set; }
}

/// <summary>The price and the place of another chance. What comes with it has its own file.</summary>
public partial class MainReviveSystem : DataThemeSystem<MainReviveSystemData, ReviveSystem>, ReviveSystem
{
    private const float GateRay = 50;
    private static readonly GameModeReviveData _noRevives = new();

    private readonly GlobalInt _reviveCost = VariableProvider.Instance.GetInt(IntVariableId.CurrentReviveCost)!;
    private readonly GlobalInt _reviveWithAdsCount = VariableProvider.Instance.GetInt(IntVariableId.ReviveWithAdsCount)!;
    private MainCharacterSystem? _characters;
    private bool _justKeyRevived;

    public int ReviveCost => _reviveCost.Value;
    public bool HasMilestoneHint => CurrentMilestoneProvider != null;
    public MilestoneProvider? CurrentMilestoneProvider { get; private set; }
    public bool HasRevived { get; private set; }

    /// <summary>
    /// Reading it uses it up: after a revive with keys the first read says true and the next one
    /// false, until keys are used again.
    /// </summary>
    public bool DidJustKeyRevive
    {
        get
        {
            var answer = HasRevived && _justKeyRevived;
            _justKeyRevived = false;
            return answer;
        }
    }

    /// <summary>The rules of the runs that this scene is for.</summary>
    protected virtual GameModeReviveData Mode => AppManagers.Scenes.GetInfo<GameModeInfo>()?.Entry.ReviveData ?? _noRevives;

    /// <summary>
    /// Has to run before ClearArea, which finds the character through this system.
    /// </summary>
    public override void Setup() => _characters = SystemProvider.Instance.GetSystem<MainCharacterSystem>();

    public void Reset()
    {
        (_reviveCost.Value, _reviveWithAdsCount.Value) = (Mode.BaseKeyCost, 0);
        (HasRevived, _justKeyRevived, ActiveBonus) = (false, false, null);
    }

    public int GetReviveCost(float runTime)
    {
        // The price for a short run is stored, not just returned, so later increases build on it.
        // After the first revive this is skipped, or an early second crash would undo the
        // increase.
        if (!HasRevived && runTime < Mode.ShortRunTimeSec) _reviveCost.Value = Mode.ShortRunBaseKeyCost;
        return _reviveCost.Value;
    }

    /// <summary>
    /// Drops the bonus that was prepared for the advert: whoever pays with keys doesn't get it.
    /// </summary>
    public void OnRevivedWithCurrency()
    {
        (_justKeyRevived, ActiveBonus, HasRevived) = (true, null, true);
        IncreaseCost();
    }

    /// <summary>
    /// Leaves ActiveBonus in place, so that it can still be activated. The higher count moves the
    /// next offer on to its later tables.
    /// </summary>
    public void OnRevivedWithAd()
    {
        _reviveWithAdsCount.Value++;
        (_justKeyRevived, HasRevived) = (false, true);
        if (Mode.IncreaseKeyCostWhenAdReviving) IncreaseCost();
    }

    public void SelectReviveHint()
    {
        CurrentMilestoneProvider = null;
        var milestones = AppManagers.Scenes.Current as IMilestoneSource;
        var challenge = GameDataManager.Instance.Challenges?.GetById(AppManagers.Scenes.GetInfo<ChallengeInfo>()?.Challenge?.ChallengeID);
        // A challenge's own milestone group comes first. Without a challenge, or if its group
        // yields nothing, the scene's general provider is taken, which may be null too: then there
        // is no hint.
        if (challenge != null && milestones?.GetMilestoneProvider(challenge.MilestoneDisplayData?.GroupId) is { } next)
            CurrentMilestoneProvider = MilestoneProviderFactory.GetProvider(next.Data, AppManagers.CoreRunner.RunSessionData);
        CurrentMilestoneProvider ??= milestones?.GetMilestoneProvider();
    }

    public void ClearArea() => ClearArea(_characters!.MainCharacter!.Motor.WorldPlacerPosition);

    public virtual void ClearArea(Vector3 position)
    {
        if (_characters?.MainCharacter.OrNull() is not { } character) return;
        // Gates stay only if the player died at a boundary and there is one beneath this position.
        var keepGates = character.Stumble.LastDeathCause.Type == DeathCauseType.Boundary && StandsOnGate(position);
        // With a distance of 250 and a speed modifier of 1.5, the box reaches 375.
        foreach (var entity in VantorEntityHelper.FindEntitiesWithinBox(position, _data!.CleanupDistance * character.Motor.SpeedModifier))
            if (entity.EntityType is { ShouldClearOnRevive: true } type && !(keepGates && type == _data.GateEntityType)) entity.Disable();
    }

    /// <summary>
    /// From a price of 2 with a change of 3, the additive mode gives 5, then 8. Any other mode
    /// multiplies: 6, then 18.
    /// </summary>
    private void IncreaseCost() =>
        _reviveCost.Value = Mode.KeyCostChangeMode == KeyCostChangeMode.Additive ? ReviveCost + Mode.KeyCostChange : ReviveCost * Mode.KeyCostChange;

    /// <summary>
    /// Without an authored gate type this is false, whatever the ray hits.
    /// </summary>
    private bool StandsOnGate(Vector3 position) =>
        Stage.Current.Part<CollisionWorld>().Raycast(position, -Vector3.UnitY, GateRay, Layers.Environment.Mask | Layers.UpperFloor.Mask, out var hit)
        && hit.Collider.SceneObject.GetAbove<IEntityProvider>()?.EntityType is { } type && type == _data!.GateEntityType;
}
