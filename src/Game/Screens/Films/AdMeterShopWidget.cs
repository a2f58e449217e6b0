/*
 * Shows one ad meter as a shop tile, with a bar that fills as films are watched and a panel for
 * claiming once the count is reached. BuildElement stores the meter and its required count, and
 * RefreshWidget turns them into prizes, texts, bar and badge. A progress event runs RefreshWidget
 * again. UpdateProgression leaves its verdict in _isClaimable, which the main button reads to
 * choose between claiming and opening the reward list.
 */
using System.Globalization;
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Text;
using MAVRO.Notices.Badges;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Rewards;
using MAVRO.Screens.Shop;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Films;

/// <summary>How many films are still missing for a prize; and the prize, once there are enough.</summary>
public sealed class AdMeterShopWidget : ShopWidget
{
    private const string AdMeterDescriptionLocalizationKey = "ui.adMeter.description", AdMeterRewardUnlockedLocalizationKey = "ui.adMeter.rewardUnlocked";

    [Authored] private MAVROButton _mainButton;
    [Authored] private ProgressBar _progressBar;
    [Authored] private Label _progressBarText;
    [Authored] private SceneObject _claimablePanel, _progressionPanel;
    [Authored] private RichTextLocalized _descriptionText, _claimStateDescription;
    [Authored] private ModularRewardWidget[] _prizes = [];
    [Authored] private BreadcrumbNotificationNode? _notificationNode;

    private AdMeterData? _adMeterData;
    private int _currentAdWatched, _requiredAdWatched;
    /// <summary>
    /// Set by UpdateProgression and read by HandleMainButton, so a press acts on the state last
    /// drawn and does not count anew.
    /// </summary>
    private bool _isClaimable;
    private string _descriptionStr = "";

    private static AdPlacementsManager Placements => AppManagers.AdPlacements;

    /// <summary>
    /// Missing shop data or a missing meter fails the pattern just as an inactive one does, so the
    /// result is false without a separate null check.
    /// </summary>
    public override bool ShouldShowWidget(ShopWidgetData? data) => data?.AdMeterData is { IsActive: true };
    public override string GetBreadcrumbNotificationPath(ShopWidgetData data) => InGameNotificationsHelper.AdMeterClaimNotification;

    public override void BuildElement(ShopWidgetData data, int index, Action<ShopWidget>? onUpdateLayout)
    {
        // Meter and required count are stored before the base call, so whatever the base does with
        // the widget already finds the new values.
        _adMeterData = data.AdMeterData;
        _requiredAdWatched = _adMeterData?.AdsRequired ?? 0;
        base.BuildElement(data, index, onUpdateLayout);
    }

    public override void RefreshWidget()
    {
        if (_adMeterData == null) return;
        // Each prize widget gets the same first reward, or null when the meter lists none; further
        // rewards appear in the popup opened by the button.
        foreach (var prize in _prizes) prize.SetData(_adMeterData.Rewards.FirstOrDefault()?.Reward);
        _descriptionText.SetText(GetDescription);
        _claimStateDescription.SetText(static () => AppManagers.Localization.GetString(AdMeterRewardUnlockedLocalizationKey));
        UpdateProgression();
        RefreshNotification();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The event's argument is ignored, so news of another meter also redraws this one from its
        // own current count.
        Listen(Placements.OnAdMeterProgressUpdated, _ => RefreshWidget());
        _mainButton.OnClick.Add(HandleMainButton);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (_mainButton != null) _mainButton.RemoveAllListeners();
    }

    /// <summary>
    /// Building the text also stores it in _descriptionStr, which HandleMainButton passes to the
    /// popup. Setting the label by another route would leave the popup with an older description.
    /// </summary>
    private string GetDescription() => _descriptionStr = AppManagers.Localization.FormatString(AdMeterDescriptionLocalizationKey, _requiredAdWatched);

    private void UpdateProgression()
    {
        _currentAdWatched = Placements.GetCurrentMeter(_adMeterData!);
        _progressBar.Initialize();
        // The cast comes before the division, as integers would drop the fraction. With 3 films of
        // 5 the bar stands at 0.6, the text reads 3 / 5 and the progression panel shows; at 5 of 5
        // the claim panel takes its place.
        _progressBar.SetValueNormalized((float)_currentAdWatched / _requiredAdWatched, updateImmediately: true);
        _progressBar.UpdateVisuals(updateImmediately: true);
        _progressBarText.Text = string.Format(CultureInfo.InvariantCulture, "{0} / {1}", _currentAdWatched, _requiredAdWatched);
        _isClaimable = _currentAdWatched >= _requiredAdWatched;
        (_claimablePanel.Active, _progressionPanel.Active) = (_isClaimable, !_isClaimable);
    }

    private void RefreshNotification()
    {
        if (!_notificationNode.IsAlive()) return;
        var path = InGameNotificationsHelper.AdMeterClaimNotification;
        _notificationNode.SceneObject.Active = AppManagers.InGameNotifications.IsNotificationActive(path, includeSeen: false);
        _notificationNode.SetPath(path);
        _notificationNode.CheckForNotifications();
    }

    private void HandleMainButton()
    {
        if (_adMeterData == null) return;
        if (_isClaimable)
        {
            // The badge is optional, hence OrNull. The claim branch returns at once so that the
            // reward list does not open over a claim.
            _notificationNode.OrNull()?.ClearNotification();
            Placements.ClaimAdMeterRewards(_adMeterData.Id);
            return;
        }
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiRewardListPopupView,
            new RewardListPopupState { Description = _descriptionStr, RewardItems = [.. _adMeterData.Rewards.Select(reward => reward.Reward!)] });
    }
}
