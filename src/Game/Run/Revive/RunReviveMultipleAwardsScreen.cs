/*
 * Shows the rewards of an ActiveMultipleReviveBonus as slots and unlocks them in order, one for
 * each advert watched to its end. The base class sets up the offer and calls in here:
 * SetupBonusInformation fills the slots, OnAdWatchedSuccess unlocks slot _currentIndex and steps
 * on, and after the last slot the revive begins by itself. From the first reward on the countdown
 * is gone, and a tap outside means reviving with what is unlocked.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Text;
using MAVRO.Events;
using MAVRO.UI.Controls;

namespace MAVRO.Run.Revive;

/// <summary>A row of rewards: each advert unlocks one more, until the player has enough.</summary>
public sealed class RunReviveMultipleAwardsScreen : RunReviveScreen
{
    [Authored] private MultipleReviveRewardItem[] _slots = [];
    [Authored] private SceneObject _rewardsContainer, _continueObject, _keyCounter;
    [Authored] private MAVROButton _closeButton, _noBonusPurchaseButton;
    [Authored] private Label _noBonusPriceText;
    [Authored] private RichTextLocalized _adButtonText, _headline;

    /// <summary>What the next film brings.</summary>
    [Authored] private RichTextLocalized? _bonusName;
    private int _currentIndex, _totalLength;

    /// <summary>
    /// True until the first advert has been watched, so later ones in the row send no start event.
    /// </summary>
    protected override bool ShouldRaiseAdEvents => _currentIndex == 0;
    protected override ReviveChoiceType GetBonusAdType() => ReviveChoiceType.Multiple_Ad_With_Bonus;

    private static LocalizationManager Texts => AppManagers.Localization;
    private RewardItemData[] Rewards => (ActiveBonus as ActiveMultipleReviveBonus)?.BonusDatas ?? [];
    private List<RewardItemData> Unlocked => (ActiveBonus as ActiveMultipleReviveBonus)?.UnlockedBonusDatas ?? [];

    protected override void SetNoKeyRevive() => _continueObject.Active = false;
    protected override void SetNoActiveAds() => _rewardsContainer.Active = false;

    /// <summary>
    /// Runs when there is no advert or no bonus. The choice of keys then moves to
    /// _noBonusPurchaseButton, so the normal button, which the base class has already shown, is
    /// hidden again.
    /// </summary>
    protected override void SetNoActiveBonus()
    {
        _adButtonText.SetText(() => Texts.GetString("ui.store.watch"));
        _noBonusPurchaseButton.SceneObject.Active = Offer is { ReviveForKeys: true };
        HideKeysButton();
        _continueObject.Active = false;
        _noBonusPriceText.Text = Offer?.KeyCost.ToString(CultureInfo.InvariantCulture) ?? "";
    }

    protected override void SetupBonusInformation()
    {
        _closeButton.OnClick.Add(BeginRevive);
        // Three rewards and two slots give 2: the third is neither shown nor unlocked here, though
        // each slot is told the full number of 3.
        _totalLength = Math.Min(Rewards.Length, _slots.Length);
        for (var i = 0; i < _totalLength; i++) _slots[i].Initialize(Rewards[i], i, Rewards.Length);
        NameBonus(Rewards[0]);
    }

    protected override void OnBonusAnimationPlay()
    {
        foreach (var slot in _slots) slot.TryShow();
    }

    protected override void OnAdWatchedSuccess()
    {
        StopCountdown();
        _continueObject.Active = _keyCounter.Active = false;
        _closeButton.SceneObject.Active = true;
        // Zero when no bonus was set up: nothing is unlocked then, and the 1 that _currentIndex
        // becomes below is past the end, so a single advert revives.
        if (_totalLength > 0)
        {
            _slots[_currentIndex].MoveOn();
            (ActiveBonus as ActiveMultipleReviveBonus)?.UnlockBonus(_currentIndex);
        }
        if (_currentIndex == 0)
        {
            AppManagers.Profiles.Current.AdPlacement.UseMultipleRevive();
            _adButtonText.SetText(() => Texts.GetString("ui.reviveCommunication.get_bonus"));
            _defaultHeadline.OrNull()?.Active = true;
            _hintRoot.OrNull()?.Active = false;
            _headline.SetText(() => Texts.GetString("ui.reviveCommunication.want_another"));
        }
        _currentIndex++;
        if (_currentIndex < _totalLength)
        {
            _slots[_currentIndex].MoveOn();
            NameBonus(Rewards[_currentIndex]);
        }
        else BeginRevive();
    }

    protected override void OnUserClickOutside()
    {
        if (Unlocked.Count > 0) BeginRevive();
        else Dismiss();
    }

    private void NameBonus(RewardItemData next) => _bonusName.OrNull()?.SetText(() => LocalizationHelper.GetReviveBonusName(next));

    /// <summary>One report for each reward taken. Only the last one is the revive.</summary>
    protected override void NotifyAnalytics(ReviveChoiceInfo choice)
    {
        choice = choice with { AllBonusItems = [.. Rewards.Select(reward => reward.ID ?? "")] };
        // Three rewards, two unlocked and a revive make two reports, numbered 1 and 2, and just
        // the second counts as the revive. With nothing unlocked there is one report, which names
        // the first reward if there was one.
        var taken = Unlocked.Count;
        if (taken == 0) Report(Rewards.Length == 0 ? choice : choice with { ChoiceNumber = 1, BonusReviveId = Rewards[0].ID ?? "" }, choice.Revived);
        for (var i = 0; i < taken; i++) Report(choice with { ChoiceNumber = i + 1, BonusReviveId = Unlocked[i].ID ?? "" }, choice.Revived && i == taken - 1);
    }

    private static void Report(ReviveChoiceInfo choice, bool isRevive) => EventProvider.ReviveChoiceMade.DispatchEvent(new(choice, isRevive));
}
