/*
 * Lays out the result screen after a run for a challenge, where the usual home button gives way to
 * those of the challenge. LayOutControls calls LayOutChallengeControls, and ShowWayBackInto then
 * picks the button from the access to the challenge and whether it is over, again each time game
 * data is processed. RefreshOffers calls ChooseOffer to settle which of two offers gets the place
 * they share. PlayButton_OnClicked asks AskForCrew before it starts a new run.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Engine.UI;
using MAVRO.Screens.Challenges;
using MAVRO.Screens.Crew;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Widgets;

namespace MAVRO.Run.Results;

/// <summary>After a run for a challenge one goes on while the ticket lasts, or travels home.</summary>
public partial class EndRunSlice
{
    [Authored] private MAVROButton _visitCityHomeButton, _visitCityPlayButton, _visitCityExpiredButton;
    [Authored] private RichTextLocalized _travelTimeLeftText, _travelTimeExpiredText;

    /// <summary>Stays away: the challenge has something to show in its place.</summary>
    [Authored] private SceneObject[] _onlyAtHome = [];

    /// <summary>Beside the challenge there is room for one offer.</summary>
    [Authored] private Rect _coinOffer;
    [Authored] private Vector2 _offerPlace;

    /// <summary>
    /// Null after an ordinary run, which the rest of the slice takes as the sign to use the usual
    /// layout. The manager's instance comes first, and the one carried by the scene info stands in
    /// if it has none.
    /// </summary>
    private static ChallengeInstanceData? Challenge => AppManagers.Scenes.GetInfo<ChallengeInfo>() is { } info && info.HasNonDefaultChallenge()
        ? AppManagers.Challenges.GetChallenge(info.GetChallengeId()) ?? info.GetChallenge()
        : null;

    private void LayOutChallengeControls(ChallengeInstanceData challenge)
    {
        foreach (var part in _onlyAtHome) part.Active = false;
        // Both offers get the same place, so they must not show together; ChooseOffer sees to
        // that.
        foreach (var offer in (ReadOnlySpan<Rect>)[_coinOffer, (Rect)_lowerBanner.Transform]) offer.AnchoredPosition = _offerPlace;
        _continueButton.SceneObject.Active = HasOneWayOn;
        _visitCityHomeButton.SceneObject.Active = !HasOneWayOn;
        ListenWhileShown(_visitCityHomeButton.OnClick, HandleTryToTravel);
        ListenWhileShown(_visitCityPlayButton.OnClick, PlayButton_OnClicked);
        ListenWhileShown(_visitCityExpiredButton.OnClick, HandleTryToTravel);
        if (HasOneWayOn) return;
        ShowWayBackInto(challenge);
        ListenWhileShown(GameDataManager.Instance.OnGameDataProcessed, () => ShowWayBackInto(challenge)); // it may end meanwhile
    }

    /// <summary>That of the run's own coins comes first.</summary>
    private void ChooseOffer()
    {
        // Runs after the banner's own Refresh, so that hiding the banner here has the last word.
        _coinOffer.SceneObject.Active = EndRunCoinWidget.OffersFilm;
        if (_coinOffer.SceneObject.Active) _lowerBanner.SceneObject.Active = false;
    }

    private void ShowWayBackInto(ChallengeInstanceData challenge)
    {
        var isOver = AppManagers.Challenges.IsOver(challenge);
        var isFree = AppManagers.Challenges.Access.GetAccessState(challenge) is AccessState.FreeAccess or AccessState.Disabled or AccessState.Gated;
        var isGranted = AppManagers.Challenges.IsAccessGranted(challenge);
        // Just one of the three buttons shows. Free and running gives the usual play button,
        // granted and running the city one. Over, or neither free nor granted, gives the expired
        // one, which travels home.
        _playButton.SceneObject.Active = isFree && !isOver;
        _visitCityPlayButton.SceneObject.Active = !isFree && isGranted && !isOver;
        _visitCityExpiredButton.SceneObject.Active = isOver || (!isFree && !isGranted);
        _travelTimeExpiredText.SetText(() => ChallengeUIHelper.GetOverText(challenge));
        _travelTimeLeftText.SceneObject.Active = AppManagers.Challenges.GetTicketTime(challenge) > 0;
        _travelTimeLeftText.SetText(() => UIHelper.FormatTime((float)AppManagers.Challenges.GetTicketTime(challenge)).TrimEnd());
    }

    /// <summary>Home, where the next line waits.</summary>
    private void HandleTryToTravel()
    {
        // IsReadyToLeave comes first because it also ends a running count. The loading check keeps
        // a second tap from starting another load.
        if (IsReadyToLeave() && !SceneLoading.Instance.Loading) SceneLoadingDefault.Load(null, null, ViewConfigIds.UiCityTourView);
    }

    /// <returns>First somebody has to be chosen, or there is nothing to run for.</returns>
    private bool AskForCrew()
    {
        // False lets PlayButton_OnClicked go on to the trial offer and the run. True means
        // something was opened here instead, and the run waits.
        if (Challenge is not { Requirements: { } requirements } challenge || !requirements.HasRequiredItems()) return false;
        var navigation = UIManager.Instance!.NavigationManager;
        // Asked before access, so a challenge complete and claimed gets its own popup whatever its
        // access state.
        if (challenge.IsCompleteAndClaimed())
        {
            var info = new ChallengePopupStateInfo { ChallengeId = challenge.ChallengeID, PreviousViewId = ViewConfigIds.UiEndRunView };
            navigation.QueueNavigation(ViewConfigIds.UiChallengeCompletedPopupView, info);
        }
        else if (AppManagers.Challenges.Access.GetAccessState(challenge) is AccessState.Disabled or AccessState.Gated)
            GameShortcut.Open(ShortcutLocation.ChallengePopup, challenge.ChallengeID);
        else navigation.QueueNavigation(ViewConfigIds.UiSelectCrewPopupView, SelectCrewStateInfo.For(challenge, _ => FindAndPlayAgain()));
        return true;
    }
}
