using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Banners;

/// <summary>A short notice that comes down over whatever is shown, stays for as long as its animation lasts, and goes.</summary>
public abstract class Dropdown : Component
{
    private const string DropDownAnim = "DropDown_Anim_01";

    /// <summary>Out of sight, and in how many seconds it gets there when it has to make room.</summary>
    private const float Away = 240, TimeToLeave = 0.12f;

    public enum SoundType { Normal, Special }

    /// <summary>There is one banner for each.</summary>
    public enum DropdownType
    {
        WordHuntProgressDropdown, WordHuntCompleteRewardDropdown, MissionCompleteDropdown, MissionSetCompleteDropdown, CurrencyDropdown, UserWarningDropdown,
        AchievementCompleteDropdown, SeasonHuntRewardDropdown, GenericDropdown, FirstPaidCharacterUnlockDropdown, ChallengeDropdown, AdMeterDropdown,
    }

    [Authored] private SoundType _soundType;
    [Authored] private DropdownType _dropdownType = DropdownType.GenericDropdown;
    [Authored] private List<ViewConfigId> _exclusionsIds = [], _exclusiveShowIds = [];
    [Authored] private UIAnimation _animation;

    private Action? _onHideFunction;
    private Tween? _leaving;

    public SoundType Sound => _soundType;

    /// <summary>A solo of its own replaces that of its type.</summary>
    [Authored] public AudioClipInfo? OwnSound { get; private set; }
    public DropdownType DropDownType => _dropdownType;

    /// <summary>Views that it stays away from.</summary>
    public List<ViewConfigId> Exclusions => _exclusionsIds;

    /// <summary>If there are any, it comes over these views only.</summary>
    public List<ViewConfigId> ExclusiveShow => _exclusiveShowIds;

    public bool ShouldShow
    {
        get
        {
            if (UIManager.Instance?.NavigationManager is not { HasCurrentView: true } navigation) return true;
            var current = new ViewConfigId(navigation.CurrentViewId);
            return _exclusiveShowIds.Count > 0 ? _exclusiveShowIds.Contains(current) : !_exclusionsIds.Contains(current);
        }
    }

    public void Configure(Action onHide) => _onHideFunction = onHide;

    /// <summary>Called once, as soon as banners may come: <c>Listen(AppManagers.Missions.OnMissionCompleted, mission => panel.QueueDropdown(DropDownType, …))</c>.</summary>
    protected internal virtual void ListenForNotices(DropdownPanel panel) { }

    public virtual void Show()
    {
        SceneObject.Active = true;
        _animation.Play(DropDownAnim, OnDropdownHidden);
    }

    /// <summary>Makes room at once.</summary>
    public void Leave()
    {
        if (_leaving != null) return;
        _animation.Stop();
        var place = (Rect)Transform;
        _leaving = place.MoveAnchoredTo(place.AnchoredPosition with { Y = Away }, TimeToLeave).With(Ease.InQuad).Unscaled().OnComplete(OnDropdownHidden);
    }

    private void OnDropdownHidden()
    {
        _leaving = null;
        SceneObject.Active = false;
        _onHideFunction?.Invoke();
    }
}
