/*
 * Adds the abilities a subclass returns from GetAbilities to the main character's motor when a run
 * starts. Enable only begins to listen; AddAbilities then stops listening, adds the abilities and
 * registers this mutator as their user. Disable undoes whichever of the two stages was reached.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Toggles;
using MAVRO.Events;
using MAVRO.Runner.Abilities;
using MAVRO.Runner.Character;

namespace MAVRO.Track.Mutators;

/// <summary>Gives the character other abilities, from the next run on.</summary>
public abstract class AbilityMutator : Mutator
{
    private ICharacterAbility[] _abilities = [];
    private bool _isWaiting;

    protected abstract ICharacterAbility[] GetAbilities();

    /// <summary>A setting of an ability. At 0 it has no say.</summary>
    protected static ToggleFloat Unless0(float value) => new() { On = value != 0, Value = value };

    public override void Enable()
    {
        // Keeps a repeated call from adding the listener twice.
        if (_isWaiting) return;
        _isWaiting = true;
        EventProvider.State_GameStartedRun.AddListener(AddAbilities);
    }

    public override void Disable()
    {
        StopWaiting();
        foreach (var ability in _abilities) ability.UnregisterUser(this);
        _abilities = [];
    }

    private void AddAbilities()
    {
        StopWaiting();
        if (SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull()?.Motor is not { } motor) return;
        // Keeps what AddAbility returns, not what GetAbilities made, so that Disable unregisters
        // from the same objects.
        _abilities = [.. GetAbilities().Select(ability => motor.Abilities.AddAbility(ability, process: true)!)];
        foreach (var ability in _abilities) ability.RegisterUser(this);
    }

    private void StopWaiting()
    {
        if (!_isWaiting) return;
        _isWaiting = false;
        EventProvider.State_GameStartedRun.RemoveListener(AddAbilities);
    }
}
