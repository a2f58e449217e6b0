using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;
using MAVRO.Events;
using MAVRO.UI.Controls;
using MAVRO.UI.Tooltips;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Challenges;

/// <summary>Above the prizes of the day: a second line for those who have done well on the first, and the way to join it.</summary>
public sealed class EliteChallengeHeaderWidget : Component
{
    private const string ConnectionErrorKey = "ui.dropdown.connectionError", CheckSettingsKey = "ui.dropdown.checkSettings", RequirementsKey = "ui.dailyChallenge.percentiles_requirements";

    /// <summary>One for each status, the later two with and without a connection.</summary>
    [Authored] private SceneObject _ineligibleGroup, _eligibleGroup, _joinedGroup, _eligibleHasNetwork, _eligibleNoNetwork, _joinedHasNetwork, _joinedNoNetwork;
    [Authored] private MAVROButton _enterButton;
    [Authored] private RichTextLocalized _ineligibleText;

    private ChallengeInstanceData _challenge = null!;
    private Action? _enterCallback;

    private static ChallengeManager Manager => AppManagers.Challenges;

    public void Initialize(ChallengeInstanceData challenge, Action onEntered)
    {
        (_challenge, _enterCallback) = (challenge, onEntered);
        ShowStatus(Manager.GetEliteChallengeStatus(challenge));
        _ineligibleText.SetText(GetIneligibleText);
        OnNetworkChanged(AppCore.Network.IsAvailable);
    }

    protected override void OnCreated()
    {
        _enterButton.OnClick.Add(OnEnteredClicked);
        Listen(AppCore.Network.OnChanged, OnNetworkChanged);
    }

    private void ShowStatus(EliteChallengeStatus status)
    {
        _ineligibleGroup.Active = status == EliteChallengeStatus.Ineligible;
        _eligibleGroup.Active = status == EliteChallengeStatus.Eligible;
        _joinedGroup.Active = status == EliteChallengeStatus.Joined;
    }

    private string GetIneligibleText() => AppManagers.Localization.FormatString(RequirementsKey, Manager.GetRequiredEliteScore(_challenge).ToFormattedNumber());

    private void OnNetworkChanged(bool hasNetwork)
    {
        _eligibleHasNetwork.Active = _joinedHasNetwork.Active = hasNetwork;
        _eligibleNoNetwork.Active = _joinedNoNetwork.Active = !hasNetwork;
    }

    private void OnEnteredClicked()
    {
        if (!AppCore.Network.IsAvailable)
        {
            EventProvider.Ui_UserWarning.DispatchEvent(new(AppManagers.Localization.GetString(ConnectionErrorKey), AppManagers.Localization.GetString(CheckSettingsKey)));
            return;
        }
        if (_challenge.HasJoinedEliteChallenge()) return;
        Manager.JoinEliteChallenges(_challenge);
        _enterButton.IsDisabled = true;
        _enterCallback.Raise();
        ShowStatus(EliteChallengeStatus.Joined);
    }
}

/// <summary>Makes room for the elite prizes while the list stands still.</summary>
public sealed class EliteChallengeExpander : Component
{
    [Authored] private LayoutElement _layout;
    [Authored] private SceneObject _content;

    /// <summary>Only until there is room: the corners of the list are round.</summary>
    [Authored] private RectMask _mask;
    [Authored] private float _expandTime = 0.4f, _widgetSize = 204, _descriptionSize = 92;
    [Authored] private KeyCurve? _animation;

    private ScrollListSnapping _scrollRect = null!;
    private int _tierCount;

    public SceneObject Root => _content;

    public void Setup(int tierCount, ScrollListSnapping scrollRect) => (_tierCount, _scrollRect) = (tierCount, scrollRect);

    public void Expand()
    {
        var place = _scrollRect.GetNormalizedPos();
        Tween.To(this, static _ => 0f, (_, part) =>
        {
            _layout.MinHeight = part * (_descriptionSize + _widgetSize * _tierCount);
            _scrollRect.SetScrollPos(place);
        }, 1, _expandTime).With(_animation).Unscaled().OnComplete(_mask.Destroy);
    }
}

/// <summary>Tells whoever has scrolled past it that there is something to join at the top.</summary>
public sealed class EliteChallengeJoinReminder : Component
{
    private const float NearTop = 0.8f, WaitAtFirst = 0.5f, ScrollTime = 0.85f;
    private const int None = -1;

    private ChallengeInstanceData? _challengeInstance;
    private ScrollListSnapping _scrollSnapping = null!;
    private Transform _anchorPoint = null!, _tooltipContainer = null!;
    private float _tooltipScrollWait;
    private int _eliteTooltipId = None;

    public void Setup(ChallengeInstanceData challenge, ScrollListSnapping scrollSnapping, Transform anchorPoint, Transform tooltipContainer)
    {
        _challengeInstance = challenge;
        _scrollSnapping = scrollSnapping;
        _anchorPoint = anchorPoint;
        _tooltipContainer = tooltipContainer;
        _tooltipScrollWait = WaitAtFirst;
    }

    protected override void OnUpdate()
    {
        _tooltipScrollWait -= Stage.Current.Clock.Delta;
        if (_tooltipScrollWait >= 0 || _challengeInstance == null) return;
        var place = _scrollSnapping.GetNormalizedPos();
        if (place >= NearTop) HideTooltip();
        else if (place > 0 && _eliteTooltipId == None) AddTooltip();
    }

    protected override void OnDestroyed() => HideTooltip();

    private void AddTooltip()
    {
        if (AppManagers.Challenges.GetEliteChallengeStatus(_challengeInstance!) == EliteChallengeStatus.Eligible)
            _eliteTooltipId = AppManagers.Tooltips.ForceShowTooltip(TooltipIdentifier.EliteChallenge, _anchorPoint, _tooltipContainer, GenericCallbackTooltip.CreateData(OnClickTooltip));
        else _challengeInstance = null; // joined: for good
    }

    private void HideTooltip()
    {
        if (_eliteTooltipId != None) AppManagers.Tooltips.HideTooltip(_eliteTooltipId);
        _eliteTooltipId = None;
    }

    private void OnClickTooltip()
    {
        _tooltipScrollWait = ScrollTime;
        _scrollSnapping.TweenScroll(1, ScrollTime);
        HideTooltip();
    }
}
