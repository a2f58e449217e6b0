/*
 * Fills three gift popups and decides what each one hands over. In all of them
 * InitializeRewardedPopup settles the reward once, the texts and pictures show that same reward,
 * and the base class pays it out as it closes. Offline earnings can be claimed plain or multiplied
 * by a film, and any closing restarts their clock. The loot box and the timed gifts are given only
 * for a film, and the timed popup also closes itself when its countdown ends.
 */
using System.Globalization;
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Base.Clocks;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Notices.Popups;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Popups;

/// <summary>Coins that came while nobody ran: as they are, or more of them for a film.</summary>
public sealed class OfflineEarningsRewardedPopupSlice : RewardedPopupSlice<OfflineEarningsRewardedPopupData>
{
    [Authored] private Label _coinText;
    [Authored] private RichTextLocalized _hoursText, _claimText, _adButtonText, _multiplerText;

    /// <summary>Where the coins fly from.</summary>
    [Authored] private Transform _outset, _adOutset;
    /// <summary>
    /// Replaced in InitializeRewardedPopup; the claim button and the film both pay out this one
    /// object.
    /// </summary>
    private RewardItemData _reward = new();

    [Authored] public void HandleOnClaimRewards() => GiveCurrencyAndClosePopup(_reward, _outset, RewardOrigin.OfflineEarnings, PopupClosedEvent.ActionClaim);

    protected override void InitializeRewardedPopup()
    {
        // The amount is fixed here, so the player gets what the popup shows even if it stays open
        // past another full hour.
        var (coins, factor) = (RewardedPopupHelper.GetOfflineEarnings(RewardedPopupData), RewardedPopupData.Multiplier);
        // GetHoursAway cuts off the fraction: 7 hours and 50 minutes away count as 7, both in this
        // text and in the coins.
        var time = TimeSpan.FromHours(RewardedPopupHelper.GetHoursAway());
        _reward = new() { Type = RewardType.Currency, ID = nameof(CurrencyType.Coins), Value = coins };
        _coinText.Text = coins.ToFormattedNumber();
        _hoursText.SetText(() => Format("ui.popups.offlineEarningsText", TimeFormatter.FormatTimeShowNumbers(time, 1).Trim()));
        _claimText.SetText(() => Format("ui.popups.take", coins.ToFormattedNumber()));
        _multiplerText.SetText(() => Format("ui.rewardDetails.multiplier", factor.ToString(CultureInfo.InvariantCulture)));
        // The product must match what HandleOnWatchedAdSuccess pays: 200 coins with a multiplier
        // of 3 promise 600 here and give 600 there.
        _adButtonText.SetText(() => Format("ui.rewardDetails.getHighMultiplier", (factor * coins).ToFormattedNumber()));
    }

    protected override void HandleOnWatchedAdSuccess()
    {
        // Changes the value in place, since GiveCurrencyAndClosePopup pays whatever the reward
        // holds at that moment.
        _reward.Value *= RewardedPopupData.Multiplier;
        GiveCurrencyAndClosePopup(_reward, _adOutset, RewardOrigin.RewardedVideo, PopupClosedEvent.ActionDoubleUp);
    }

    /// <summary>Taken or not, the wind begins anew.</summary>
    protected override void OnClosed() => AppManagers.Profiles.Current.RewardedPopups.ResetOfflineEarningsDate(AppCore.Time.ClientTime);

    private static string Format(string key, string value) => AppManagers.Localization.FormatString(key, value);
}

/// <summary>A parcel for a film.</summary>
public sealed class SurpriseGiftRewardedPopupSlice : RewardedPopupSlice<SurpriseGiftRewardedPopupData>
{
    private const string HeaderTextKey = "ui.popups.surpriseGiftHeader";

    [Authored] private RichTextLocalized _headerText;
    [Authored] private Image _lootboxImage;
    private RewardItemData _reward = new();

    protected override void InitializeRewardedPopup()
    {
        if (RewardedPopupData.LootBoxData is not { } box) return;
        _reward = new() { Type = RewardType.LootBox, ID = RewardedPopupData.LootBoxDataId };
        // Without the system or an icon the authored picture stays.
        if (SystemProvider.Instance.GetSystem<UIItemVisualsSystem>()?.GetLootBoxIcon(box.VisualId) is { } icon) _lootboxImage.Sprite = icon;
        // The box name is looked up inside the lambda too, so header and name come from the same
        // language whenever it runs.
        _headerText.SetText(() => AppManagers.Localization.FormatString(HeaderTextKey, AppManagers.Localization.GetString(box.Name)));
    }

    protected override List<RewardItemData> Gifts => [_reward];

    protected override void HandleOnWatchedAdSuccess() => GiveRewardsAndClosePopup(Gifts, RewardOrigin.SurpriseGift, PopupClosedEvent.ActionClaim);
}

/// <summary>Two gifts for one film, until the ring is empty.</summary>
public sealed class TimedRichesRewardedPopupSlice : RewardedPopupSlice<TimedRichesRewardedPopupData>
{
    [Authored] private Image _timerImage;
    [Authored] private Label _secondsText;
    [Authored] private ModularRewardWidget _firstRewardWidget, _secondRewardWidget;
    /// <summary>
    /// Holds none, one or two gifts, as AddGift leaves out what the loot tables don't yield.
    /// </summary>
    private readonly List<RewardItemData> _rewards = [];
    private float _timer;
    /// <summary>
    /// Starts paused because UpdateSlice reads RewardedPopupData, which is there only once
    /// InitializeRewardedPopup has run.
    /// </summary>
    private bool _timerPaused = true;

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        if (_timerPaused) return;
        // Unscaled time keeps the countdown going at its own pace whatever the game's time scale
        // is.
        _timer -= VantorTime.unscaledDeltaTime;
        // The ring shows the share that is left: 15 of 30 seconds fill half of it.
        _timerImage.FillAmount = _timer / RewardedPopupData.Countdown;
        // Eight characters on the stack hold the number without a new string each frame. Rounding
        // up shows 1 while 0.2 seconds are left, and 0 only when the time is over.
        Span<char> seconds = stackalloc char[8];
        ((int)MathF.Ceiling(MathF.Max(0, _timer))).TryFormat(seconds, out var length, provider: CultureInfo.InvariantCulture);
        _secondsText.SetText(seconds[..length]);
        if (_timer > 0) return;
        // Stops the clock before closing, so later frames leave at the check above.
        _timerPaused = true;
        ClosePopup(PopupClosedEvent.ActionTimedOut);
    }

    protected override void InitializeRewardedPopup()
    {
        AddGift(RewardedPopupData.LootTableFirstRewardId, _firstRewardWidget);
        AddGift(RewardedPopupData.LootTableSecondRewardId, _secondRewardWidget);
        (_timer, _timerPaused) = (RewardedPopupData.Countdown, false);
    }

    /// <summary>
    /// The countdown rests during the film, or the popup could time out under it and the gifts
    /// would be refused. Failure lets it go on from where it stopped; success closes the popup.
    /// </summary>
    protected override void HandleOnAdButtonClicked() => _timerPaused = true;
    protected override void HandleOnWatchedAdFailure() => _timerPaused = false;
    protected override List<RewardItemData> Gifts => _rewards;

    protected override void HandleOnWatchedAdSuccess() => GiveRewardsAndClosePopup(Gifts, RewardOrigin.RewardedVideo, PopupClosedEvent.ActionClaim);

    private void AddGift(string? table, ModularRewardWidget widget)
    {
        // Drawn once and kept: the widget shows the same object that is paid out later, so the
        // player gets the gift that was on display.
        var reward = table == null ? null : AppManagers.Rewards.GetRewardItemFromLootTable(table, -1);
        widget.SceneObject.Active = reward != null;
        if (reward == null) return;
        _rewards.Add(reward);
        widget.SetData(reward);
    }
}
