using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Screens.Films;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Purchase;
using MAVRO.Screens.Rewards;
using MAVRO.UI.Controls;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Calendar;

/// <summary>A day that was missed can be had for a little currency, or for a film.</summary>
public sealed class ClaimMissedRewardSlice : Slice
{
    private const string MissedTextKey = "ui.calendar.missedText", FilmsLeftKey = "ui.calendar.filmsLeft";

    [Authored] private RichTextLocalized? _words, _filmsLeft;
    [Authored] private PriceDisplay _priceDisplay;
    [Authored] private MAVROButton _payButton;
    [Authored] private ModularRewardWidget[] _rewardWidgets = [];
    [Authored] private AdsButtonWidget _watchButton;

    /// <summary>Tells what may be in a parcel, before one pays for it.</summary>
    [Authored] private MAVROButton _infoButton;

    private ClaimMissedRewardStateInfo? _info;
    private Currency? _price;

    public override void PrepareShow()
    {
        base.PrepareShow();
        if (!NavigationContext!.TryGet<ClaimMissedRewardStateInfo>(out _info)) return;
        HoldsUntil = _info!.CalendarInstanceData.DeactivationDate;
        for (var i = 0; i < _rewardWidgets.Length; i++)
        {
            _rewardWidgets[i].SceneObject.Active = i < _info!.Rewards.Count;
            if (i < _info.Rewards.Count) _rewardWidgets[i].SetData(_info.Rewards[i]);
        }
        _infoButton.SceneObject.Active = _info!.Rewards.Exists(reward => reward.Type == RewardType.LootBox);
        ListenWhileShown(_infoButton.OnClick, HandleInfoButtonClicked);
        var date = _info.CalendarInstanceData.DailyRewardStates[_info.Index].ClaimDate;
        _words.OrNull()?.SetText(() => AppManagers.Localization.FormatString(MissedTextKey, AppManagers.Localization.FormatDateSimplified(date)));
        _price = _info.SkipPrices.FindLast(price => price.CurrencyType != CurrencyType.None);
        var film = _info.SkipPrices.FindLast(price => price.CurrencyType == CurrencyType.None && !string.IsNullOrEmpty(price.AdPlacement));
        _payButton.SceneObject.Active = _price != null;
        if (_price != null)
        {
            _priceDisplay.SetPrice(_price);
            ListenWhileShown(_payButton.OnClick, HandleTryPayWithCurrency);
        }
        _watchButton.SceneObject.Active = film != null;
        if (film == null) return;
        var left = AppManagers.Calendars.GetFilmsLeft(_info.CalendarInstanceData);
        _filmsLeft.OrNull()?.SetText(() => AppManagers.Localization.FormatString(FilmsLeftKey, left));
        _watchButton.Note = () => $"{_info.Index} {_info.CalendarInstanceData.CalendarID}";
        _watchButton.Initialize(film.AdPlacement!);
        ListenWhileShown(_watchButton.OnWatchedAdSuccess, HandleAdSuccess);
    }

    private void HandleInfoButtonClicked()
    {
        var parcel = _info!.Rewards.Find(reward => reward.Type == RewardType.LootBox);
        LootTableContentPopupStateInfo.Open(GameDataManager.Instance.LootBoxes?.GetLootBoxData(parcel?.ID));
    }

    private void HandleTryPayWithCurrency()
    {
        if (Purse.TryPay(_price!)) Claim(CalendarClaimMethod.LateCurrency);
    }

    private void HandleAdSuccess() => Claim(CalendarClaimMethod.LateAds);

    private void Claim(CalendarClaimMethod method)
    {
        _payButton.OnClick.Remove(HandleTryPayWithCurrency); // a second touch would pay again
        PopupCloser.CloseAfterRewards(NavigationContext, _ => AppManagers.Calendars.ClaimDailyGift(_info!.CalendarInstanceData, _info.Index, method));
    }
}
