/*
 * Holds two popups about one challenge: one announces it, the other invites the player to run
 * there again. Both get a ChallengePopupStateInfo from the navigation context and look the
 * challenge up by its ID in PrepareShow. If either is missing they stop there and leave their
 * contents untouched. The first leads on to the city tour through its button, the second hands the
 * way there to a ChallengeTravelWidget.
 */
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Screens.CityTour;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Schemas;
using MAVRO.UI.Slices;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Challenges;

/// <summary>Which challenge a popup is about.</summary>
public sealed class ChallengePopupStateInfo : StateInfo
{
    public string? ChallengeId { get; init; }

    /// <summary>Where the player comes from.</summary>
    public string? PreviousViewId { get; init; }
}

/// <summary>Tells that a line has opened.</summary>
public sealed class ChallengeStartedPopup : Slice
{
    [Authored] private RichTextLocalized _headerText, _descriptionText;
    [Authored] private UITimeIndicator _timeIndicator;
    [Authored] private ImageLoader _mainImageLoader;
    [Authored] private MAVROButton _viewButton;
    [Authored] private UIElementColorReceiver? _colorReceiver;

    /// <summary>What can be won there.</summary>
    [Authored] private ModularRewardWidget[] _prizes = [];

    private string? _challengeId;

    public override void PrepareShow()
    {
        base.PrepareShow();
        // Past this point the challenge exists. Before it nothing is wired or marked as seen, so
        // an announcement without its challenge isn't used up.
        if (!NavigationContext!.TryGet<ChallengePopupStateInfo>(out var info) || AppManagers.Challenges.GetChallenge(info.ChallengeId) is not { } challenge) return;
        _challengeId = challenge.ChallengeID;
        ListenWhileShown(_viewButton.OnClick, ShowLine);
        Populate(challenge);
        AppManagers.Profiles.Current.UISeen.MarkChallengePopupAsSeen(_challengeId!);
    }

    private void Populate(ChallengeInstanceData challenge)
    {
        var textKey = AppManagers.Challenges.GetChallengeUIData(challenge.ChallengeID)?.PopupTextKey;
        // Counts down to the end of the current set, where the challenge header uses the
        // challenge's own EndDate.
        _timeIndicator.SetTargetTime(AppManagers.Challenges.GetCurrentSetEndDate(challenge.ChallengeID!));
        _headerText.SetText(() => ChallengeUIHelper.GetChallengeTitlePopup(challenge));
        // Without a key for the popup text the whole description is hidden.
        _descriptionText.SceneObject.Active = !string.IsNullOrEmpty(textKey);
        _descriptionText.SetText(() => AppManagers.Localization.GetString(textKey));
        _mainImageLoader.Request(ChallengeUIHelper.GetPopupIconId(challenge));
        ChallengeUIHelper.Paint(_colorReceiver, challenge);
        // Lines up the rewards of all tiers in tier order and keeps the last ones, as many as
        // there are widgets. With three widgets and five rewards, the third to fifth are shown,
        // still in that order.
        var rewards = challenge.RewardTiers.SelectMany(tier => tier.Rewards).Select(AppManagers.Rewards.GetAvailableReward).TakeLast(_prizes.Length).ToList();
        for (var i = 0; i < _prizes.Length; i++)
        {
            // With fewer rewards than widgets the spare ones are hidden, so nothing from an
            // earlier showing remains.
            _prizes[i].SceneObject.Active = i < rewards.Count;
            if (i < rewards.Count) _prizes[i].SetData(rewards[i]);
        }
    }

    private void ShowLine()
    {
        // The way back is queued, not taken at once, before the shortcut opens the city tour with
        // the ID that PrepareShow stored.
        UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
        GameShortcut.Open(ShortcutLocation.CityTour, _challengeId);
    }
}

/// <summary>Tells that all prizes of a line are collected, but that one may run there again.</summary>
public sealed class ChallengeCompletedPopup : Slice
{
    private const string FinishedText = "ui.challenge.finishedText";

    [Authored] private ImageLoader _mainImageLoader;
    [Authored] private RichTextLocalized _descriptionText;
    [Authored] private ChallengeTravelWidget _challengeTravelWidget;

    public override void PrepareShow()
    {
        base.PrepareShow();
        if (!NavigationContext!.TryGet<ChallengePopupStateInfo>(out var info) || AppManagers.Challenges.GetChallenge(info.ChallengeId) is not { } challenge) return;
        _mainImageLoader.Request(ChallengeUIHelper.GetPopupIconId(challenge));
        _descriptionText.SetText(() => AppManagers.Localization.FormatString(FinishedText, ChallengeUIHelper.GetChallengeTitle(challenge)));
        // Initialize has to come first, as it gives the travel widget its challenge. The access
        // state is read once, at showing, and isn't followed afterwards.
        _challengeTravelWidget.Initialize(challenge, forceTravel: true);
        _challengeTravelWidget.UpdateVisuals(AppManagers.Challenges.Access.GetAccessState(challenge));
    }
}
