using System.Globalization;
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Text;
using MAVRO.Missions.Sets;
using MAVRO.Screens.Films;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Feedback;

namespace MAVRO.Screens.Missions;

/// <summary>One mission, as far as the player has been shown. The steps it offers show the rest.</summary>
public sealed class MissionDisplayWidget : Component
{
    [Authored] private RichTextLocalized _description;

    /// <summary>Of the number to reach.</summary>
    [Authored] private Color _missionTargetColor = new(0, 1, 0);

    /// <summary>One of the two ways round it is shown: for coins, or for a film.</summary>
    [Authored] private MAVROButton _completeMissionButton;
    [Authored] private AdsButtonWidget _watchAdsButton;
    [Authored] private PriceDisplay _skipMissionPrice;
    [Authored] private SceneObject _iconRoot;
    [Authored] private ImageLoader _iconLoader;
    [Authored] private MissionDisplayFeedbackConfig _feedbackConfig = new();
    private MissionEntry? _activeMission;

    /// <summary>The player had it done.</summary>
    public Action? OnMissionStateChanged { get; set; }

    [Authored] public ProgressBar ProgressBar { get; private set; }
    [Authored] public Label ProgressText { get; private set; }
    [Authored] public SceneObject InProgressGroupRoot { get; private set; }
    [Authored] public SceneObject CompletedGroupRoot { get; private set; }
    [Authored] public SceneObject Checkmark { get; private set; }

    private static MissionsManager Missions => AppManagers.Missions;

    public void InitDisplay(MissionEntry? mission)
    {
        if (mission == null) return;
        _activeMission = mission;
        _description.SetText(() => LocalizationHelper.GetMissionDescription(mission, _missionTargetColor));
        var icon = GameDataManager.Instance.Missions?.GetIconId(mission.Target);
        _iconRoot.Active = !string.IsNullOrEmpty(icon);
        if (_iconRoot.Active) _iconLoader.Request(icon);
        InitButtons(mission);
        InitProgressBar(mission);
        InitCompletedGroups(mission);
    }

    public void TerminateDisplay()
    {
        _completeMissionButton.RemoveAllListeners();
        DismissAdRequests();
        ProgressBar.RestoreColor();
        OnMissionStateChanged = null;
    }

    public UIEnqueueFeedback? TryGetProgressEnqueueFeedback() => _activeMission is { Claimed: false } mission ? new MissionProgressUIFeedback(mission, this, _feedbackConfig) : null;
    public UIEnqueueFeedback? TryGetCompletedEnqueueFeedback() => _activeMission is { Claimed: false, Completed: true } ? new MissionCompletedUIFeedback(this, _feedbackConfig) : null;
    public UIEnqueueFeedback? TryGetSwapEnqueueFeedback(MissionEntry next, Action? callback) => _activeMission == null ? null : new MissionSwapUIFeedback(this, next, _feedbackConfig, callback);

    internal static float Share(int progress, int goal) => goal <= 0 ? 1 : Math.Min((float)progress / goal, 1);

    private void InitButtons(MissionEntry mission)
    {
        DismissAdRequests();
        _skipMissionPrice.SetPrice(Missions.GetMissionSkipCost());
        _completeMissionButton.RemoveAllListeners();
        _completeMissionButton.OnClick.Add(HandleCompleteMissionWithCurrency);
        if (!mission.Completed && Missions.IsValidWithAds(mission.Index)) InitAdButton();
    }

    private void InitAdButton()
    {
        _completeMissionButton.SceneObject.Active = false;
        _watchAdsButton.OnWatchedAdSuccess.Add(WatchAdMissionComplete);
        _watchAdsButton.OnStateChanged.Add(HandleSkipWithAdsFailure);
        _watchAdsButton.Note = () => $"{_activeMission!.Index}";
        _watchAdsButton.Initialize(AdPlacementOptionsId.SkipMissionID);
    }

    private void InitProgressBar(MissionEntry mission)
    {
        ProgressText.Text = string.Format(CultureInfo.InvariantCulture, _feedbackConfig.ProgressFormat, mission.ClaimedProgress.ToFormattedNumber(), mission.Goal.ToFormattedNumber());
        ProgressBar.SetValueNormalized(Share(mission.ClaimedProgress, mission.Goal), updateImmediately: true);
        ProgressBar.UpdateVisuals(updateImmediately: true);
    }

    private void InitCompletedGroups(MissionEntry mission)
    {
        InProgressGroupRoot.Active = !mission.Completed;
        CompletedGroupRoot.Active = mission.Completed;
        Checkmark.Active = mission.CompletedAndClaimed;
    }

    private void WatchAdMissionComplete()
    {
        DismissAdRequests();
        Missions.SetMissionAsCompletedByAds(_activeMission!.Index);
        OnMissionStateChanged?.Invoke();
    }

    /// <summary>Without a connection, or without a film, coins do it.</summary>
    private void HandleSkipWithAdsFailure(AdVisualState state)
    {
        if (state is AdVisualState.Failure or AdVisualState.Hidden) DismissAdRequests();
    }

    private void DismissAdRequests()
    {
        _watchAdsButton.OnWatchedAdSuccess.Remove(WatchAdMissionComplete);
        _watchAdsButton.OnStateChanged.Remove(HandleSkipWithAdsFailure);
        _watchAdsButton.Hide();
        _completeMissionButton.SceneObject.Active = true;
    }

    /// <summary>Paying must not finish a mission about spending by itself. Who had to get coins first presses again.</summary>
    private void HandleCompleteMissionWithCurrency()
    {
        if (_activeMission is not { Completed: false } mission) return;
        if (!Purse.TryPay(Missions.GetMissionSkipCost(), mission.Target == MissionTarget.SpendCoins ? RewardOrigin.MissionSkip : RewardOrigin.Default)) return;
        Missions.SetMissionAsPurchased(mission.Index);
        OnMissionStateChanged?.Invoke();
    }
}
