using System.Globalization;
using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Season;

/// <summary>Tells reward screens that they show a prize of the season.</summary>
public sealed class SeasonHuntRewardStateInfo : StateInfo;

/// <summary>What one of the season's things is good for.</summary>
public class SeasonInfoWidget : Component
{
    [Authored] private RichTextLocalized _headerText, _descriptionText;

    public virtual void Show(string headerKey, string descriptionKey)
    {
        _headerText.SetText(() => AppManagers.Localization.GetString(headerKey));
        _descriptionText.SetText(() => AppManagers.Localization.GetString(descriptionKey));
    }
}

/// <summary>With what one collects in this season.</summary>
public sealed class SeasonHuntInfoWidget : SeasonInfoWidget
{
    [Authored] private SeasonHuntTokenImageLoader _tokenLoader;

    public override void Show(string headerKey, string descriptionKey)
    {
        base.Show(headerKey, descriptionKey);
        _tokenLoader.LoadToken();
    }
}

/// <summary>What lies on the track in this season, and what it is good for.</summary>
public sealed class SeasonHuntInfoPopup : Slice
{
    private const string Keys = "ui.seasonHuntInfoPopup.", CityPicture = "pictures/icons/icon_city_{0}_01";

    private static readonly string[] _tips = ["seasonHunt", "eventCoins"];

    [Authored] private RichTextLocalized _headerText;
    [Authored] private ImageLoader? _cityImageLoader;
    [Authored] private SeasonInfoWidget[] _tipWidgets = [];
    [Authored] private UITimeIndicator _seasonTimer;
    [Authored] private SceneObject _timerRoot, _seasonEndRoot;

    private static SeasonHunt? Season => AppManagers.SeasonHunt.CurrentSeasonHunt;

    public override void PrepareShow()
    {
        base.PrepareShow();
        ShowCity(_headerText, _cityImageLoader);
        for (var i = 0; i < Math.Min(_tips.Length, _tipWidgets.Length); i++) _tipWidgets[i].Show($"{Keys}{_tips[i]}_header", $"{Keys}{_tips[i]}_description");
        (_timerRoot.Active, _seasonEndRoot.Active) = (Season is { IsExpired: false }, Season is not { IsExpired: false });
        if (Season is { IsExpired: false } season) _seasonTimer.SetTargetTime(season.TimeSlot.EndTime);
    }

    /// <summary>Where the season takes place.</summary>
    internal static void ShowCity(RichTextLocalized name, ImageLoader? picture)
    {
        if (AppManagers.Cities.FeaturedCity is not { Length: > 0 } city) return;
        name.SetText(() => LocalizationHelper.GetCityName(city));
        picture.OrNull()?.Request(string.Format(CultureInfo.InvariantCulture, CityPicture, city.ToLowerInvariant()), null);
    }
}

/// <summary>A popup: a season begins, in its city, with its first prizes.</summary>
public sealed class NewSeasonHuntPopupSlice : Slice
{
    [Authored] private RichTextLocalized _cityText;
    [Authored] private ImageLoader? _cityImageLoader;
    [Authored] private SeasonHuntTokenImageLoader? _tokenLoader;
    [Authored] private RichTextLocalized? _seasonName, _seasonStory;

    /// <summary>Comes out of the picture.</summary>
    [Authored] private SeasonRewardItemWidget? _hero;

    /// <summary>The next of its kind, and their days.</summary>
    [Authored] private SeasonRewardItemWidget[] _firstPrizes = [];
    [Authored] private RichTextLocalized[] _firstPrizeDays = [];

    public override void PrepareShow()
    {
        base.PrepareShow();
        HoldsUntil = AppManagers.SeasonHunt.SeasonEnd;
        SeasonHuntInfoPopup.ShowCity(_cityText, _cityImageLoader);
        _tokenLoader.OrNull()?.LoadToken();
        if (AppManagers.SeasonHunt.CurrentSeasonHunt is not { Data: { ThemeId: { } theme } } season) return;
        _seasonName.OrNull()?.SetText(() => AppManagers.Localization.GetString(SeasonHuntTopBanner.SeasonNames + theme));
        _seasonStory.OrNull()?.SetText(() => AppManagers.Localization.GetString($"ui.seasonStories.{theme}"));
        var prizes = season.Tiers.FindAll(tier => tier is { HasSpecialVisuals: true, IsRepeatingTier: false });
        for (var i = 0; i < _firstPrizes.Length; i++)
        {
            _firstPrizes[i].SceneObject.Active = i < prizes.Count;
            if (i >= prizes.Count) continue;
            var (reward, day) = (AppManagers.SeasonHunt.GetDisplayedTierRewards(prizes[i].TierIndex)[0], prizes[i].MainRewardData.AvailableOnDay + 1);
            _firstPrizes[i].SetReward(reward, isClaimed: false, hasSpecialVisuals: false);
            _firstPrizeDays[i].SetText(() => AppManagers.Localization.FormatString("ui.calendar.format_day", day));
            if (i == 0) _hero.OrNull()?.SetReward(reward, isClaimed: false, hasSpecialVisuals: false);
        }
    }
}

public sealed class SkipSeasonTierPopupStateInfo : StateInfo
{
    /// <summary>None where nothing can be skipped.</summary>
    public Currency? SkipPrice { get; set; }
    public ISeasonHuntManager SeasonHuntManager { get; set; } = null!;
}

/// <summary>Sells what is missing for the next prize.</summary>
public sealed class SkipSeasonTierPopup : Slice
{
    private const string MissingKey = "ui.seasonHunt.skipText", ColoredNumber = "<color=#D93A58>{0}</color>";

    [Authored] private PriceDisplay _priceDisplay;
    [Authored] private RichTextLocalized _words;
    [Authored] private SeasonTierRewardItemsWidget _prizes;

    private ISeasonHuntManager? _manager;

    public override void PrepareShow()
    {
        base.PrepareShow();
        HoldsUntil = AppManagers.SeasonHunt.SeasonEnd;
        if (!NavigationContext!.TryGet<SkipSeasonTierPopupStateInfo>(out var info)) return;
        _manager = info!.SeasonHuntManager;
        if (info.SkipPrice != null) _priceDisplay.SetPrice(info.SkipPrice);
        if (AppManagers.SeasonHunt.CurrentSeasonHunt is not { Data: not null } season) return;
        var missing = string.Format(CultureInfo.InvariantCulture, ColoredNumber, season.MissingTokens);
        _words.SetText(() => AppManagers.Localization.FormatString(MissingKey, missing));
        _prizes.SetTier(season.CurrentTier);
    }

    [Authored] public void OnConfirmSkip() => _manager?.SkipCurrentTier(HandleSkipped);
    [Authored] public void Close() => UIManager.Instance!.NavigationManager.GoBack();

    private void HandleSkipped(PurchaseEventData result)
    {
        if (result.MissingCurrency is { } missing) Purse.OfferMissing(missing);
        else Close();
    }
}

/// <summary>After a season: what is left of its coins becomes coins.</summary>
public sealed class SeasonOverPopup : Slice
{
    private const string TitleKey = "ui.seasonHunt.overTitle";

    [Authored] private MAVROButton _claimButton;
    [Authored] private RichTextLocalized _title;
    [Authored] private Label _eventCoins, _coins;
    [Authored] private ImageLoader? _eventCoin;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _claimButton.OnClick.Add(Claim);
        ListenForBack(Claim);
        var (left, coins) = SeasonHuntManager.GetEventCoinsToExchange();
        (_eventCoins.Text, _coins.Text) = (left.ToFormattedNumber(), coins.ToFormattedNumber());
        if (SeasonHuntManager.GetEndedSeason() is not { } season) return;
        if (season.CurrencyVisualsId is { Length: > 0 } coin) _eventCoin.OrNull()?.Request("pictures/icons/" + coin, null);
        if (season.ThemeId is { } theme)
            _title.SetText(() => AppManagers.Localization.FormatString(TitleKey, AppManagers.Localization.GetString(SeasonHuntTopBanner.SeasonNames + theme)));
    }

    private void Claim()
    {
        _claimButton.OnClick.Remove(Claim);
        AppManagers.SeasonHunt.ExchangeEventCoins();
        UIManager.Instance!.NavigationManager.GoBack();
    }
}
