/*
 * Listens to a themed asset and, on each spawn, looks upwards from the asset's parent for a
 * TriggerBase whose entries it repeats as its own. Despawning or destruction ends that
 * subscription. Exits are not passed on.
 */
using MAVRO.Base.Logging;
using MAVRO.Runner.Motor;
using MAVRO.Track.Themes;

namespace MAVRO.Runner.Triggers;

/// <summary>For decoration: passes on the trigger of the piece of track that it was placed into.</summary>
public sealed class ThemedAssetCharacterTrigger : TriggerBase
{
    [Authored] private ThemedAsset? _asset;
    private TriggerBase? _trigger;

    protected override void OnCreated()
    {
        if (_asset == null)
        {
            EngineLog.Error("Missing ThemedAsset reference");
            return;
        }
        _asset.OnAssetSpawned += FindTrigger;
        _asset.OnAssetDespawned += ForgetTrigger;
    }

    protected override void OnDestroyed() => ForgetTrigger();

    private void FindTrigger()
    {
        // Lets go of an earlier trigger first, or a second spawn without a despawn between would
        // leave the old subscription in place.
        ForgetTrigger();
        var parent = _asset!.SceneObject.Parent;
        _trigger = parent?.GetAbove<TriggerBase>();
        if (_trigger == null) EngineLog.Error($"ThemedAsset {SceneObject.Name} is spawned on in a hiearchy that does not have a TriggerBase: Parent={parent}");
        else _trigger.OnCharacterEnter += PassOn;
    }

    private void ForgetTrigger()
    {
        if (_trigger != null) _trigger.OnCharacterEnter -= PassOn;
        _trigger = null;
    }

    private void PassOn(CharacterMotor motor)
    {
        // The subscription outlasts a switched-off object, so activity is checked at each entry.
        if (SceneObject.ActiveInHierarchy) RaiseEnter(motor);
    }
}
