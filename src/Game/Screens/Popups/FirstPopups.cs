using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Notices.Badges;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Popups;

/// <summary>Tells new players that a copy of their progress can be kept online.</summary>
public sealed class FTUECloudSave : FTUEPopupBase
{
    [Authored]
    public override void ButtonAction()
    {
        CloseWithScreenBelow();
        Navigation.QueueNavigation(ViewConfigIds.UiSettingsView, null);
    }
}

/// <summary>Leads new players to the scores of their friends, or first to an account that knows them.</summary>
public sealed class FTUEFacebook : FTUEPopupBase
{
    [Authored]
    public override void ButtonAction()
    {
        base.ButtonAction();
        var isConnected = AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook);
        Navigation.QueueNavigation(isConnected ? ViewConfigIds.UiTopRunAndLeaderboardsView : ViewConfigIds.UiFacebookConnectPopupView, null);
    }
}

/// <summary>Offers a ticket a week to those who connect an account.</summary>
public sealed class FTUEConnectFBCollectReward : FTUEPopupBase
{
    [Authored] public override void ButtonAction() => Navigation.QueueNavigation(ViewConfigIds.UiFacebookConnectPopupView, null);
}

/// <summary>Tells new players about missions.</summary>
public sealed class FTUEMissionsSlice : FTUEPopupBase
{
    [Authored]
    public override void ButtonAction()
    {
        base.ButtonAction();
        AppManagers.Profiles.Current.Missions.SetHasVisitedMissionsScreen(true); // it would say the same once more
        Navigation.QueueNavigation(ViewConfigIds.UiMissionsView, null);
    }
}

/// <summary>Gives new players their first boards to spend.</summary>
public sealed class FTUEHoverboardSlice : FTUEPopupBase
{
    private const int FreeHoverboardCount = 3;
    private const string FtueHoverboardsEntry = "ftueHoverboards", ButtonTextId = "buttonText";

    [Authored] private RichTextLocalized _buttonText;

    /// <summary>The popup is on its way out: one gift is enough.</summary>
    private bool _isTaken;

    protected override bool HasGiftToTake => true;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _buttonText.SetText(static () => AppManagers.Localization.FormatString($"ftuePopups.{FtueHoverboardsEntry}.{ButtonTextId}", FreeHoverboardCount));
    }

    [Authored]
    public override void ButtonAction()
    {
        if (_isTaken) return;
        _isTaken = true;
        base.ButtonAction();
        MarkAsSeen(); // in the same frame as the gift, so that neither is ever saved alone
        AppManagers.Profiles.Current.Wallet.AddCurrency(CurrencyType.Hoverboards, FreeHoverboardCount, RewardOrigin.Run);
        var gift = new RewardItemData { Type = RewardType.Currency, ID = nameof(CurrencyType.Hoverboards), Value = FreeHoverboardCount };
        SystemProvider.Instance.GetSystem<RewardViewSystem>()?.ShowRewardView(gift, RewardPlacement.Default); // a gift is no sale
    }
}

/// <summary>Gives new players their first keepsakes.</summary>
public sealed class FTUETokenBox : FTUEPopupBase
{
    public override void PrepareShow()
    {
        base.PrepareShow();
        AppManagers.InGameNotifications.ClearNotifications(InGameNotificationsHelper.FreeTokenBoxMain);
    }

    /// <summary>The popup makes room for the tin, so somebody else fetches that. It counts as taken once it is there.</summary>
    [Authored]
    public override void ButtonAction()
    {
        CloseWithScreenBelow();
        if (AppManagers.Shop.HasCollectedFreeTokenBox) return;
        new PurchaseFlowController(UIManager.Instance!).DoPurchase(GameDataManager.Instance.Products?.GetProduct(ShopManager.FreeTokenBoxId), static () =>
        {
            AppManagers.Shop.SetFreeTokenBoxClaimed(true);
            AppManagers.InGameNotifications.ClearNotifications(InGameNotificationsHelper.FreeTokenBoxGift);
            AppManagers.InGameNotifications.ClearNotifications(InGameNotificationsHelper.FreeTokenBoxMain);
        }, origin: RewardOrigin.FTUE);
    }
}

/// <summary>What festival coins are, and how long they are good for.</summary>
public sealed class TutorialEventCoins : InfoSlice
{
    private const string HeadlineKey = "ui.eventCoins.name", InfoText1Key = "ui.eventCoins.aboutEventCoins_01";
    private const string InfoText2Key = "ui.eventCoins.aboutEventCoins_02", InfoText3Key = "ui.eventCoins.aboutEventCoins_03";

    [Authored] private RichTextLocalized _headlineText, _infoText1, _infoText2, _infoText3;
    [Authored] private MAVROButton _closeButton;

    /// <summary>Not between two seasons.</summary>
    [Authored] private UITimeIndicator _timer;

    public override void PrepareShow()
    {
        base.PrepareShow();
        Show(_headlineText, HeadlineKey);
        Show(_infoText1, InfoText1Key);
        Show(_infoText2, InfoText2Key);
        Show(_infoText3, InfoText3Key);
        _timer.SceneObject.Active = AppManagers.SeasonHunt.SeasonEnd != null;
        if (AppManagers.SeasonHunt.SeasonEnd is { } end) _timer.SetTargetTime(end);
        _closeButton.OnClick.Add(static () => UIManager.Instance?.NavigationManager.QueueGoBackNavigation());
    }

    private static void Show(RichTextLocalized label, string key) => label.SetText(() => AppManagers.Localization.GetString(key));
}
