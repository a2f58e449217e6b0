/*
 * Runs the bar with currencies, multiplier, settings and event coins. Show subscribes and fills it
 * when it was hidden, then Refresh switches the groups by the flags of the current view; Hide
 * undoes this in turn. A gained multiplier comes either by event or, after the last reward, from
 * the temporary bonus, and both ways end in PlayFlyToAnimation. That hands the flight to the
 * MultiplierIcon, and EndCelebration closes it with a pop, the new number and the waiting
 * callback. The fields _isCelebrating and _celebrated hold the one flight under way.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Content;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;
using MAVRO.Events;
using MAVRO.Profile;
using MAVRO.Run.Scoring;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;
using MAVRO.UI.Tooltips;

namespace MAVRO.Screens.TopBar;

/// <summary>What the player owns, above the screens that want it, and the way to the settings. The views say which parts of it they want.</summary>
public sealed class TopMenuBar : AbstractTopBar
{
    private const string PopTrigger = "Pop";

    [Authored] private List<Camera> _cameras = [];
    [Authored] private SceneObject _currenciesGroup, _multiplierGroup, _settingGroup;
    [Authored] private Label _multiplierText;
    [Authored] private Animator? _multiplierAnimator;
    [Authored] private MultiplierIcon? _multiplierIcon;

    [Authored] private EventCoinsMiniBar? _eventCoinsMiniBar;

    /// <summary>They lead to where coins and keys are sold, once there is such a place.</summary>
    [Authored] private SceneObject[] _waysToMore = [];

    /// <summary>What the tooltip of the multiplier lies in.</summary>
    [Authored] private Transform? _tooltipRoot;

    /// <summary>
    /// Holds the listeners that last from Show to Hide. The reward system's event is a plain C#
    /// event and is removed by hand next to it.
    /// </summary>
    private readonly Listening _whileShown = new();
    private TopBarElementsVisibility _currentElements;
    private RewardViewSystem? _rewardViewSystem;
    private Action? _celebrated;
    private bool _isCelebrating, _subscribed, _temporaryShowEventCoins;
    private int _tip;

    private static ScoreMultiplierManager Multiplier => AppManagers.ScoreMultiplier;

    /// <summary>
    /// Every bit of the value must be set: flags 101 contain 100 but not 110. A value without bits
    /// counts as visible.
    /// </summary>
    public static bool IsVisible(TopBarElementsVisibility elementsVisibility, TopBarElementsVisibility value) => (elementsVisibility & value) == value;

    public override void Show(TopBarElementsVisibility elementsVisibility)
    {
        // Only the step from hidden to shown subscribes, so a second Show with other flags just
        // refreshes and adds no handler twice.
        if (!SceneObject.Active)
        {
            SceneObject.Active = true;
            Subscribe();
            RefreshMultiplier();
            _eventCoinsMiniBar.OrNull()?.Init();
            foreach (var way in _waysToMore) way.Active = GameContent.Library.Has("views/" + ViewConfigIds.UiMiniStoreView);
        }
        Refresh(elementsVisibility);
    }

    public override void Hide()
    {
        if (!SceneObject.Active) return;
        Unsubscribe();
        // Comes after Unsubscribe, so that an event raised by the waiting callback no longer
        // reaches a bar that is closing.
        EndCelebration();
        AppManagers.Tooltips.HideTooltip(_tip);
        SceneObject.Active = false;
    }

    public void Refresh(TopBarElementsVisibility elementsVisibility)
    {
        // Kept for ShowEventCoinsTemporary, which refreshes with the same flags, and for
        // OnLastRewardShown, which asks whether the multiplier is seen.
        _currentElements = elementsVisibility;
        _currenciesGroup.Active = IsVisible(elementsVisibility, TopBarElementsVisibility.ShowCurrencies);
        _multiplierGroup.Active = IsVisible(elementsVisibility, TopBarElementsVisibility.ShowMultiplier);
        _settingGroup.Active = IsVisible(elementsVisibility, TopBarElementsVisibility.ShowSettings);
        if (!_eventCoinsMiniBar.IsAlive()) return;
        var showsCoins = _temporaryShowEventCoins || IsVisible(elementsVisibility, TopBarElementsVisibility.ShowEventCoins);
        // Outside a season the coins stay hidden, whatever the flags or the temporary request say.
        if (showsCoins && AppManagers.SeasonHunt.IsWithinActiveSeason) _eventCoinsMiniBar.ShowImmediate();
        else _eventCoinsMiniBar.Hide();
    }

    /// <summary>For a screen on which only some things cost coins of the season.</summary>
    /// <param name="immediate">Without a movement, and until told otherwise.</param>
    public void ShowEventCoinsTemporary(bool show, bool immediate)
    {
        // The immediate way stores the wish, which then outlasts later calls of Show and Refresh.
        // The animated way stores nothing, so the next Refresh decides by the flags again.
        if (immediate)
        {
            _temporaryShowEventCoins = show;
            // While the bar is hidden the stored wish is enough, as Show ends in Refresh.
            if (SceneObject.Active) Refresh(_currentElements);
        }
        else if (_eventCoinsMiniBar.IsAlive() && AppManagers.SeasonHunt.IsWithinActiveSeason) _eventCoinsMiniBar.UpdateVisibility(show);
    }

    /// <summary>Offers more boards to spend.</summary>
    [Authored]
    public void ShowCurrencyView() =>
        SystemProvider.Instance.GetSystem<NotEnoughCurrencySystem>()?.Show(CurrencyType.Hoverboards, onDone: null, showRewardScreen: true);

    /// <summary>Leads to more coins and keys.</summary>
    [Authored] public void ShowMiniStore() => UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiMiniStoreView, null);

    /// <summary>
    /// The cameras take depths in a row and their count is returned: from 10 on, three cameras get
    /// 10, 11 and 12, and the result is 3. Their order in the list is their order in depth.
    /// </summary>
    public override int SetRenderingDepth(int depth)
    {
        foreach (var camera in _cameras) camera.Depth = depth++;
        return _cameras.Count;
    }

    /// <summary>Tells where the multiplier comes from.</summary>
    [Authored]
    public void ShowMultiplierTip()
    {
        // The earlier tip goes first, so that repeated touches don't leave several open and _tip
        // keeps the id of the latest.
        AppManagers.Tooltips.HideTooltip(_tip);
        if (!_multiplierIcon.IsAlive() || !_tooltipRoot.IsAlive()) return;
        _tip = AppManagers.Tooltips.ForceShowTooltip(TooltipIdentifier.ScoreMultiplier, _multiplierIcon.Transform, _tooltipRoot, new TooltipData());
    }

    protected override void OnDestroyed()
    {
        // Covers a bar destroyed while shown. After Hide the flag is off and there is nothing left
        // to remove.
        if (_subscribed) Unsubscribe();
    }

    private void Subscribe()
    {
        _subscribed = true;
        _whileShown.To(EventProvider.Pop_Multiplier, Pop);
        _whileShown.To(Multiplier.OnScoreMultiplierIncreased, PlayFlyToAnimation);
        _whileShown.To(AppManagers.CoreRunner.RunMultiplier.OnReset, RefreshMultiplier);
        _whileShown.To(AppManagers.Profiles.OnProfileMerged, OnProfileMerged);
        _whileShown.To(AppManagers.Characters.OnSelectedCharacterChanged, OnCharacterChanged);
        _whileShown.To(AppManagers.Boards.OnSelectedBoardChanged, OnBoardChanged);
        // Kept in a field so that Unsubscribe takes the handler from the same object it was added
        // to.
        _rewardViewSystem = SystemProvider.Instance.GetSystem<RewardViewSystem>();
        if (_rewardViewSystem != null) _rewardViewSystem.OnLastRewardShown += OnLastRewardShown;
    }

    private void Unsubscribe()
    {
        _subscribed = false;
        _whileShown.End();
        if (_rewardViewSystem != null) _rewardViewSystem.OnLastRewardShown -= OnLastRewardShown;
    }

    private void OnProfileMerged(ProfileModel profile) => RefreshMultiplier();
    private void OnCharacterChanged(CharacterOutfitIdentifier character) => RefreshMultiplier();
    private void OnBoardChanged(AvailableBoard? board) => RefreshMultiplier();

    /// <summary>In a run, what was won there counts too.</summary>
    private void RefreshMultiplier()
    {
        var runner = AppManagers.CoreRunner;
        var multiplier = runner.IsInActiveRun ? runner.RunMultiplier.TotalValue : Multiplier.BaseMultiplierSum;
        _multiplierText.Text = string.Create(CultureInfo.InvariantCulture, $"x{multiplier}");
    }

    private void Pop() => _multiplierAnimator.OrNull()?.SetTrigger(PopTrigger);

    /// <summary>What was gained while no bar was there to show it.</summary>
    private void OnLastRewardShown()
    {
        // The temporary bonus isn't fetched here, so a bar that can't show it doesn't use it up.
        // Only the number is brought up to date.
        if (!IsVisible(_currentElements, TopBarElementsVisibility.ShowMultiplier))
        {
            RefreshMultiplier();
            return;
        }
        var (amount, type) = Multiplier.GetAndResetTemporaryBonus();
        if (amount > 0) Run(CelebrateLater(type, amount));
    }

    /// <summary>
    /// The bonus has already been taken from the manager, so type and amount travel as arguments.
    /// Nobody waits for this flight, hence no callback.
    /// </summary>
    private IEnumerator<Wait> CelebrateLater(ScoreMultiplierType type, int amount)
    {
        yield return Wait.EndOfFrame;
        PlayFlyToAnimation(type, amount, null);
    }

    /// <summary>Whoever waits is called in any case, at the latest when the bar goes.</summary>
    private void PlayFlyToAnimation(ScoreMultiplierType type, int amount, Action? callback)
    {
        // An earlier flight is closed before the new one starts. Its callback is called now, and
        // the handler on the icon is never there twice.
        EndCelebration();
        if (amount <= 0 || !_multiplierIcon.IsAlive())
        {
            callback?.Invoke();
            return;
        }
        (_isCelebrating, _celebrated) = (true, callback);
        // State and handler must be in place before the trigger, because the icon may raise
        // OnAnimationDone inside that call. EndCelebration has then already run when it returns.
        _multiplierIcon.OnAnimationDone += EndCelebration;
        _multiplierIcon.TriggerFlyToAnimation(amount, type);
    }

    private void EndCelebration()
    {
        // The icon's event, Hide and the next flight can each end a celebration. The flag lets the
        // first one through and makes the others do nothing.
        if (!_isCelebrating) return;
        _isCelebrating = false;
        _multiplierIcon!.OnAnimationDone -= EndCelebration;
        Pop();
        // The number changes only now, together with the pop, so it grows as the gain lands.
        RefreshMultiplier();
        var celebrated = _celebrated;
        // Cleared before the call, because the callback may start another flight that stores its
        // own. Clearing afterwards would lose that one.
        _celebrated = null;
        celebrated?.Invoke();
    }
}
