using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Wallet;
using MAVRO.Screens.CityTour;

namespace MAVRO.Screens.Challenges;

/// <summary>What it takes to run for a challenge: the way there, how many stages lie ahead, and the player's tickets where it takes one.</summary>
public sealed class ChallengeCostWidget : Component
{
    [Authored] private ChallengeTravelWidget _travelWidget;
    [Authored] private StagesIndicatorWidget _stagesIndicatorWidget;

    /// <summary>Keeps count by itself.</summary>
    [Authored] private SceneObject _ticketsInventoryRoot;

    private ChallengeInstanceData _challengeInstance = null!;
    private bool _accessEnabled;

    /// <param name="accessEnabled">One can set out from here.</param>
    public void Initialize(ChallengeInstanceData challenge, AccessState state, bool accessEnabled)
    {
        (_challengeInstance, _accessEnabled) = (challenge, accessEnabled);
        _travelWidget.Initialize(challenge, forceTravel: false);
        _stagesIndicatorWidget.Initialize(challenge, showImage: true);
        UpdateVisuals(state);
    }

    public void UpdateVisuals(AccessState state)
    {
        SceneObject.Active = state != AccessState.None;
        if (state == AccessState.None) return;
        if (_accessEnabled) _travelWidget.UpdateVisuals(state);
        else _travelWidget.SceneObject.Active = false;
        if (_challengeInstance.IsStagedChallenge()) _stagesIndicatorWidget.UpdateVisuals();
        _ticketsInventoryRoot.Active = _challengeInstance.ParticipationCost?.Cost is { CurrencyType: CurrencyType.Tickets };
    }

    protected override void OnDisabled() => _stagesIndicatorWidget.OrNull()?.SceneObject.Active = false;
}
