/*
 * Offers a prize in two sizes: as it is, or multiplied for whoever watches an advert. PrepareShow
 * takes a ChallengeAdrewardStateInfo from the navigation context, wires both buttons and fills the
 * widgets and texts from it. Either answer ends in Close, which goes back and tells the Callback
 * whether the advert was watched. Nothing is granted here, so handing over the prize is up to
 * whoever passed the Callback.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Challenges;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Screens.Films;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Challenges;

public sealed class ChallengeAdrewardStateInfo : StateInfo
{
    public List<RewardWithFallback> Rewards { get; init; } = [];
    public int Multiplier { get; init; }

    /// <summary>What the film is for, in the words of <see cref="ChallengeManager.DescribeFilm"/>.</summary>
    public string Film { get; init; } = "";

    /// <summary>Hears whether the advert was watched.</summary>
    public Action<bool>? Callback { get; init; }
}

/// <summary>A prize that a film makes more of. Both answers take it.</summary>
public sealed class ChallengeAdRewardSlice : Slice
{
    private const string MultiplierKey = "ui.rewardDetails.multiplier", DoubleKey = "ui.rewardDetails.getDoubleMultiplier",
        VariableKey = "ui.common.getVariableX", HighKey = "ui.rewardDetails.getHighMultiplier", ClaimKey = "ui.common.claim";

    [Authored] private ModularRewardWidget[] _rewardWidgets = [];

    /// <summary>What the film makes of it.</summary>
    [Authored] private ModularRewardWidget _multipliedReward;
    [Authored] private AdsButtonWidget _adsButton;
    [Authored] private MAVROButton _basic;
    [Authored] private RichTextLocalized _watchAdText, _multiplierText, _basicText;

    private ChallengeAdrewardStateInfo _info = new();

    public override void PrepareShow()
    {
        base.PrepareShow();
        // Without an info in the context the one from the last showing stays, or at first the
        // empty default, which has no rewards and hides all the plain widgets.
        if (NavigationContext!.TryGet<ChallengeAdrewardStateInfo>(out var info)) _info = info;
        _adsButton.Note = () => _info.Film;
        _adsButton.Initialize(AdPlacementOptionsId.ChallengeRewardDoublerID);
        ListenWhileShown(_adsButton.OnWatchedAdSuccess, OnAdDonePlaying);
        ListenWhileShown(_basic.OnClick, ClaimBasicReward);
        _watchAdText.SetText(GetWatchButtonText);
        _multiplierText.SetText(GetMultiplierBadgeText);
        _basicText.SetText(GetBasicText);
        for (var i = 0; i < _rewardWidgets.Length; i++)
        {
            // Widgets beyond the number of rewards are hidden, and rewards beyond the number of
            // widgets are left out: with three widgets and two rewards the third goes dark.
            _rewardWidgets[i].SceneObject.Active = i < _info.Rewards.Count;
            if (i < _info.Rewards.Count) _rewardWidgets[i].SetData(AppManagers.Rewards.GetAvailableReward(_info.Rewards[i]));
        }
        if (_info.Rewards is not [var first, ..]) return;
        // Multiplying a clone leaves the object from GetAvailableReward as it was. Only the first
        // reward is shown multiplied: 50 with a multiplier of 3 becomes 150.
        var more = AppManagers.Rewards.GetAvailableReward(first).Clone();
        more.Value *= _info.Multiplier;
        _multipliedReward.SetData(more);
    }

    private string GetMultiplierBadgeText() => AppManagers.Localization.FormatString(MultiplierKey, _info.Multiplier);

    /// <summary>
    /// A single reward puts its plain amount on the button; none or several put the general claim
    /// text there.
    /// </summary>
    private string GetBasicText() => _info.Rewards is [var single]
        ? AppManagers.Rewards.GetAvailableReward(single).Value.ToFormattedNumber()
        : AppManagers.Localization.GetString(ClaimKey);

    private string GetWatchButtonText()
    {
        var texts = AppManagers.Localization;
        // A single reward names the full amount, so 2 times 50 reads 100. This comes before the
        // test for 2, so the wording for a double is left to zero or several rewards.
        if (_info.Rewards is [var single]) return texts.FormatString(HighKey, _info.Multiplier * AppManagers.Rewards.GetAvailableReward(single).Value);
        return _info.Multiplier == 2 ? texts.GetString(DoubleKey) : texts.FormatString(VariableKey, _info.Multiplier);
    }

    private void ClaimBasicReward() => Close(watchedAd: false);
    private void OnAdDonePlaying() => Close(watchedAd: true);

    private void Close(bool watchedAd)
    {
        // Going back comes first, so that a screen opened by the callback isn't the one that this
        // call would leave.
        UIManager.Instance?.NavigationManager.GoBack();
        _info.Callback?.Invoke(watchedAd);
    }
}
