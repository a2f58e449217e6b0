using System.Globalization;
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Base.Geometry;
using MAVRO.Content.Localization;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Missions.Achievements;
using MAVRO.Notices.Badges;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Common;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Medals;

/// <summary>A row of the medals: on its way, to be collected, or finished.</summary>
public class AchievementWidget : UIRecycleScrollingElement
{
    private const string CanGlowFadeOut = "canGlowFadeOut", AchievementTargetFormat = "<color=#{0}>{1}</color>", CompleteTextId = "ui.achievements.allFour";

    [Authored] private Color _achievementTargetColor = new(0, 0, 1);

    /// <summary>Of the row: on its way, to be collected, finished.</summary>
    [Authored] private Color _widgetColorFlatBlue = Color.White, _widgetColorLightBlue = Color.White, _widgetColorGreen = Color.White;
    [Authored] private Image? _currentTierIcon;
    [Authored] private Sprite[] _currentTierSprite = [];
    [Authored] private SceneObject? _currentTierCheckmark, _currentTierSocialLock, _lootboxTargetGrouping, _progressbarGrouping;

    /// <summary>One for each tier: the one worked on, and those that are done.</summary>
    [Authored] private Image[] _tierMarkersBgGlow = [], _tierCompletedMarkers = [];
    [Authored] private RichTextLocalized _title;
    [Authored] private RichTextLocalized? _description;
    [Authored] private ProgressBar? _progressBar;
    [Authored] private Engine.Text.Label? _progressBarText;
    [Authored] private ModularRewardWidget? _keyReward;
    [Authored] private Image _widgetBg;
    [Authored] private Animator? _iconAnimator, _sparkleAnimator;
    [Authored] private ClipPlayer? _canGlowFade;
    [Authored] private SceneObject _collectRewardButtonObject;
    [Authored] private MAVROButton _collectRewardButton;
    [Authored] private SceneObject? _connectToFacebookButtonObject;
    [Authored] private BreadcrumbNotificationNode? _notificationNode;

    private int _currentTier;

    public Achievement? Achievement { get; private set; }
    public Action<Achievement>? OnAchievementCollected { get; set; }

    public override void InitializeElement() => _collectRewardButton.OnClick.Add(HandleOnCollectButtonClicked);

    public void BuildAchievement(Achievement achievement)
    {
        var hasMoved = achievement == Achievement && achievement.CurrentTier != _currentTier;
        Achievement = achievement;
        UpdateInfo();
        if (hasMoved && _canGlowFade.IsAlive() && _currentTier < _tierCompletedMarkers.Length)
        {
            _canGlowFade.SceneObject.Active = true;
            _canGlowFade.SceneObject.SetParent(_tierCompletedMarkers[_currentTier].SceneObject);
            ((Rect)_canGlowFade.Transform).AnchoredPosition = Vector2.Zero;
            _canGlowFade.Play();
        }
        _currentTier = achievement.CurrentTier;
        UpdateBadge(achievement);
    }

    public virtual void UpdateInfo()
    {
        var achievement = Achievement!;
        UpdateSharedInfo();
        var goal = achievement.IsTimeBased ? achievement.Goal / 60 : achievement.Goal;
        var target = string.Format(CultureInfo.InvariantCulture, AchievementTargetFormat, ColorHelper.ConvertToHTMLColor(_achievementTargetColor), goal.ToFormattedNumber());
        _description.OrNull()?.SetText(() => string.Format(CultureInfo.InvariantCulture, LocalizationHelper.GetAchievementDescription(achievement.Definition.Type), target));
        ShowState();
    }

    [Authored]
    public void HandleOnCollectButtonClicked()
    {
        var achievement = Achievement!;
        AppManagers.InGameNotifications.RemoveNotification(achievement.NotificationPath, UINotificationType.Generic);
        OnAchievementCollected?.Invoke(achievement);
        _collectRewardButtonObject.Active = false;
    }

    protected void UpdateSharedInfo()
    {
        var (achievement, isComplete) = (Achievement!, Achievement!.IsTierCompleted);
        Show(_canGlowFade, false);
        Show(_currentTierSocialLock, false);
        Show(_connectToFacebookButtonObject, false);
        Show(_currentTierCheckmark, achievement.IsAchievementCompleted);
        _collectRewardButtonObject.Active = false;
        if (_iconAnimator.IsAlive()) _iconAnimator.Enabled = false;
        _title.SetText(() => LocalizationHelper.GetAchievementTitle(achievement.Definition.Type));
        if (_currentTierIcon.IsAlive())
        {
            _currentTierIcon.Sprite = _currentTierSprite[Math.Min(achievement.CurrentTier, _currentTierSprite.Length - 1)];
            _currentTierIcon.Transform.LocalRotation = Quaternion.Identity;
        }
        for (var tier = 0; tier < _tierMarkersBgGlow.Length; tier++)
        {
            _tierMarkersBgGlow[tier].SceneObject.Active = tier == achievement.CurrentTier;
            _tierCompletedMarkers[tier].SceneObject.Active = tier < achievement.CurrentTier;
        }
        Show(_sparkleAnimator, isComplete || achievement.IsLastTier);
        Show(_progressbarGrouping, !isComplete);
        if (achievement.RequiresFacebook && !isComplete && !AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook))
        {
            Show(_progressbarGrouping, false);
            Show(_currentTierSocialLock, true);
            Show(_connectToFacebookButtonObject, true);
            return;
        }
        if (isComplete || !_progressBar.IsAlive()) return;
        _progressBar.SetValueNormalized(achievement.ProgressRatio, updateImmediately: true);
        _progressBar.UpdateVisualsImmediate(); // the row showed another medal before
        _progressBarText.OrNull()?.Text = $"{achievement.Progress.ToFormattedNumber()}/{achievement.Goal.ToFormattedNumber()}";
        _keyReward.OrNull()?.SetData(achievement.NextReward);
    }

    /// <summary>How the row looks as a whole.</summary>
    protected void ShowState()
    {
        var achievement = Achievement!;
        _widgetBg.Color = achievement.IsAchievementCompleted ? _widgetColorGreen : achievement.IsTierCompleted ? _widgetColorLightBlue : _widgetColorFlatBlue;
        Show(_lootboxTargetGrouping, !achievement.IsAchievementCompleted);
        if (achievement.IsAchievementCompleted) _description.OrNull()?.SetText(() => AppManagers.Localization.GetString(CompleteTextId));
        else if (achievement.IsTierCompleted)
        {
            if (_iconAnimator.IsAlive()) _iconAnimator.Enabled = true;
            _collectRewardButtonObject.Active = true;
        }
    }

    protected static void Show(SceneObject? part, bool isShown)
    {
        if (part.IsAlive()) part.Active = isShown;
    }

    private static void Show(Component? part, bool isShown) => Show(part.OrNull()?.SceneObject, isShown);

    private void UpdateBadge(Achievement achievement)
    {
        if (!_notificationNode.IsAlive()) return;
        _notificationNode.SceneObject.Active = AppManagers.InGameNotifications.IsNotificationActive(achievement.NotificationPath, includeSeen: false);
    }
}
