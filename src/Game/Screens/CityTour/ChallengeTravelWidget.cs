/*
 * Turns an access state into one visible button and carries out the press on it. Initialize stores
 * the challenge; UpdateVisuals then takes the state from its caller, keeps it and sets buttons and
 * texts, and UpdateTimes renews just the two countdowns. Purchase pays and redraws with a state
 * read anew, while both travel buttons go through Travel, which reaches TravelWith directly or by
 * way of the crew popup. Initialize must come before UpdateVisuals, because handlers and text
 * functions read the stored challenge.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Base.Logging;
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Engine.Animation;
using MAVRO.Events;
using MAVRO.Screens.Challenges;
using MAVRO.Screens.Crew;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Tooltips;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.CityTour;

/// <summary>The way to a challenge and into it. One of four buttons shows: run, run while the ticket lasts, take a ticket, or not yet.</summary>
public sealed class ChallengeTravelWidget : Component
{
    private const string UnlockForFormatKey = "ui.challenge.unlockFor", PlayButtonKey = "ui.flow.play", StartButtonKey = "ui.common.start", StageButtonKey = "ui.buttonTexts.startStage",
        TooltipClaimStage = "ui.challengeCity.tooltip_claim_stage", TooltipGatedStage = "ui.challengeCity.tooltip_gated_stage";

    [Authored] private MAVROButton _purchaseButton, _travelButton, _freeTravelButton, _disabledButton;
    [Authored] private RichTextLocalized _travelPurchaseText, _travelDurationText, _travelButtonText, _disabledButtonText;
    [Authored] private PriceDisplay _travelPriceDisplay;

    /// <summary>There between two stages, to tell why.</summary>
    [Authored] private bool _showWhenGated;
    [Authored] private ClipPlayer? _ticketSpent;
    [Authored] private SceneObject? _ticket;

    /// <summary>In place of the usual words.</summary>
    [Authored] private string _customTextButtonKey = "";
    [Authored] private Transform _anchorPoint;
    [Authored] private Transform? _tooltipContainer;

    private ChallengeInstanceData _challengeInstance = null!;
    /// <summary>
    /// The state last drawn or looked up. Texts and Purchase go by it, so it can lag behind the
    /// manager until UpdateVisuals or ExplainWait sets it again.
    /// </summary>
    private AccessState _state;
    private bool _forceTravel;

    private static ChallengeManager Manager => AppManagers.Challenges;
    private static NavigationManager? Navigation => UIManager.Instance?.NavigationManager;

    /// <param name="forceTravel">Also to a challenge in which everything is done.</param>
    public void Initialize(ChallengeInstanceData challenge, bool forceTravel) => (_challengeInstance, _forceTravel) = (challenge, forceTravel);

    /// <summary>
    /// The four buttons answer to different states, so no two show at once. None and NotAvailable
    /// belong to no button: they leave all four hidden and log an error.
    /// </summary>
    public void UpdateVisuals(AccessState state)
    {
        _state = state;
        var isForSale = state is AccessState.PurchaseAccessAvailable or AccessState.PurchaseAccessNotAvailable;
        // Between two stages the whole widget goes, unless _showWhenGated is set; then the
        // disabled button stays, and a press on it explains the wait.
        SceneObject.Active = state != AccessState.Gated || _showWhenGated;
        _freeTravelButton.SceneObject.Active = state == AccessState.FreeAccess;
        _travelButton.SceneObject.Active = state == AccessState.TravelStarted;
        _purchaseButton.SceneObject.Active = isForSale;
        _disabledButton.SceneObject.Active = state is AccessState.Disabled or AccessState.Gated;
        // Both texts are functions that read _state and the challenge whenever they run, which is
        // why _state is stored first.
        _travelButtonText.SetText(GetTravelText);
        _disabledButtonText.SetText(GetStageText);
        if (isForSale) ShowPrice();
        else if (state == AccessState.TravelStarted) ShowTimeLeft();
        else if (state is AccessState.None or AccessState.NotAvailable) AppLegacyLoggers.Instance.UI.Error("Unknown Challenge Access State!");
    }

    /// <summary>
    /// Runs the text functions from ShowPrice and ShowTimeLeft again so that their times move on.
    /// The access state isn't looked up here; which button shows is up to UpdateVisuals.
    /// </summary>
    public void UpdateTimes()
    {
        _travelPurchaseText.UpdateText();
        _travelDurationText.UpdateText();
    }

    protected override void OnCreated()
    {
        _freeTravelButton.OnClick.Add(Travel);
        _travelButton.OnClick.Add(Travel);
        _purchaseButton.OnClick.Add(Purchase);
        _disabledButton.OnClick.Add(ExplainWait);
    }

    /// <summary>Whoever leaves while the ticket is still being stamped finds the way open all the same.</summary>
    protected override void OnDisabled()
    {
        // Sets size and ticket back by hand, since an animation broken off by the disabling can't
        // be relied on to do so.
        _travelButton.Transform.LocalScale = Vector3.One;
        _ticket.OrNull()?.Active = false;
    }

    /// <summary>
    /// The first match wins: custom key, then "play" for a default challenge, then the stage, then
    /// plain "start". The stage is named only with free access and prizes left; while a ticket
    /// runs, the button says "start".
    /// </summary>
    private string GetTravelText()
    {
        if (_customTextButtonKey.Length > 0) return AppManagers.Localization.GetString(_customTextButtonKey);
        if (_challengeInstance.Default) return AppManagers.Localization.GetString(PlayButtonKey);
        var hasStageAhead = _state == AccessState.FreeAccess && _challengeInstance.IsStagedChallenge() && !_challengeInstance.IsCompleteAndClaimed();
        return hasStageAhead ? GetStageText() : AppManagers.Localization.GetString(StartButtonKey);
    }

    /// <summary>
    /// Both ids count from zero. With 1 as the last seen group and 3 as the highest, the text gets
    /// 2 and 4.
    /// </summary>
    private string GetStageText() => AppManagers.Localization.FormatString(StageButtonKey, _challengeInstance.LastSeenGroupId + 1, _challengeInstance.GetHighestGroupId() + 1);

    private void ShowPrice()
    {
        // Cost and price are taken for granted: a state that is for sale presupposes a challenge
        // with both.
        var cost = _challengeInstance.ParticipationCost!;
        _travelPriceDisplay.SetPrice(cost.Cost!);
        // Offers the full duration in hours unless the challenge ends sooner. With 24 hours for
        // sale and 5 left, 18000 seconds are less than 86400, so the time left is shown instead.
        // The end is compared anew each time the text updates.
        _travelPurchaseText.SetText(() => (_challengeInstance.EndDate - AppCore.Time.ClientLocalTime).TotalSeconds is var left && left < cost.Duration * 3600
            ? UIHelper.FormatTime((float)left).TrimEnd()
            : AppManagers.Localization.FormatString(UnlockForFormatKey, cost.Duration));
        // The price stays in view but can't be pressed; Purchase checks the same state once more.
        _purchaseButton.IsDisabled = _state == AccessState.PurchaseAccessNotAvailable;
    }

    /// <summary>A ticket that has run out lets its owner go on, but says so no longer.</summary>
    private void ShowTimeLeft()
    {
        _travelDurationText.SceneObject.Active = Manager.GetTicketTime(_challengeInstance) > 0;
        _travelDurationText.SetText(() => UIHelper.FormatTime((float)Manager.GetTicketTime(_challengeInstance)).TrimEnd());
    }

    private void ExplainWait()
    {
        if (!_challengeInstance.IsStagedChallenge()) return;
        // The wait may have ended since the button was drawn, so the state is read again: Gated
        // explains the gate, anything else speaks of claiming the stage.
        _state = Manager.Access.GetAccessState(_challengeInstance);
        var key = _state == AccessState.Gated ? TooltipGatedStage : TooltipClaimStage;
        var data = GenericTooltip.CreateData(new TooltipLocalesFunc(() => AppManagers.Localization.GetString(key)), TooltipArrowAnchor.BottomCenter);
        AppManagers.Tooltips.ForceShowTooltip(TooltipIdentifier.GenericDismissable, _anchorPoint, _tooltipContainer ?? Transform, data);
    }

    private void Purchase()
    {
        // Goes by the state that was drawn, then asks whether the challenge has ended in the
        // meantime, so that nothing is paid for one that is over.
        if (_state == AccessState.PurchaseAccessNotAvailable || IsOver()) return;
        if (_challengeInstance.ParticipationCost is { IsFreeAccess: false, Cost: { } price } cost)
            Manager.PurchaseChallengeAccess(_challengeInstance, price, cost.Duration);
        // The manager is asked for the outcome instead of taking success for granted. The clip
        // plays only if the state has become TravelStarted.
        UpdateVisuals(Manager.Access.GetAccessState(_challengeInstance));
        if (_state == AccessState.TravelStarted) _ticketSpent.OrNull()?.Play();
    }

    /// <summary>
    /// The checks run in order: a challenge that is over stops here; one that is complete and
    /// claimed opens a popup instead of a run, unless it is the default or travel is forced; one
    /// with required items opens the crew choice, which is handed TravelWith to go on with; the
    /// rest leave at once without a crew.
    /// </summary>
    private void Travel()
    {
        if (IsOver()) return;
        if (_challengeInstance.IsCompleteAndClaimed() && !_challengeInstance.Default && !_forceTravel)
            Navigation?.QueueNavigation(ViewConfigIds.UiChallengeCompletedPopupView, new ChallengePopupStateInfo { ChallengeId = _challengeInstance.ChallengeID });
        else if (_challengeInstance.Requirements is { } requirements && requirements.HasRequiredItems())
            Navigation?.QueueNavigation(ViewConfigIds.UiSelectCrewPopupView, SelectCrewStateInfo.For(_challengeInstance, TravelWith));
        else TravelWith(null);
    }

    /// <summary>It ended in sight of the player: then it is told, and costs nothing.</summary>
    private bool IsOver()
    {
        // Telling the player is a side effect of a true result, so callers need only return.
        if (!Manager.IsOver(_challengeInstance)) return false;
        ChallengeUIHelper.TellThatItIsOver(_challengeInstance, static () => { });
        return true;
    }

    /// <summary>
    /// A default challenge without a target city loads no scene: an event starts the run, and the
    /// crew isn't passed on. In the other cases challenge and crew go to the scene loader.
    /// </summary>
    private void TravelWith(PlayerVisualInfo? crew)
    {
        if (_challengeInstance.Default && string.IsNullOrEmpty(_challengeInstance.TargetCity))
            EventProvider.State_PlayerStartedRun.DispatchEvent(); // it is played at home
        else SceneLoadingChallenge.LoadChallenge(_challengeInstance, crew);
    }
}
