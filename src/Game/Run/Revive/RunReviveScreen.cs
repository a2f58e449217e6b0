/*
 * Runs the choice after a crash: keys, an advert or letting the run end, against a countdown in
 * unscaled time. PrepareShow reads the offer from the navigation context and sets up the buttons,
 * then UpdateSlice counts until Dismiss. The screen ends once, through ReviveWithKeys, BeginRevive
 * or Dismiss, and _revived and _dismissed keep a second ending out. Going to the shop or to an
 * advert sets _countdownPaused; OnKeysBought and OfferAgain clear it. Derived classes decide how
 * the bonus looks, what a watched advert brings and what a tap outside means, and send the reports
 * that Record hands them.
 */
using System.Globalization;
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Clocks;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.Screens.Challenges;
using MAVRO.Screens.Films;
using MAVRO.UI.Controls;
using MAVRO.UI.Slices;
using MAVRO.UI.Widgets;

namespace MAVRO.Run.Revive;

/// <summary>Offers another chance for keys or an advert, for a few seconds. Each crash gets a new one.</summary>
public abstract class RunReviveScreen : Slice
{
    /// <summary>In seconds. Until then Back may still have been meant for the run.</summary>
    private const float TimeToSee = 0.3f;

    [Authored] private SceneObject[] _countdownObjects = [];
    [Authored] private Image _countdownFill;
    [Authored] private Label? _countdownText;
    [Authored] private MAVROButton _useKeysButton;
    [Authored] private Label _keyPriceText, _keyCountText;
    [Authored] private AdsButtonWidget _adsButton;
    [Authored] protected SceneObject? _defaultHeadline;

    /// <summary>Everything around the popup.</summary>
    [Authored] private MAVROButton _outside;
    [Authored] private BaseReviveHintDisplay? _hintDisplay;
    [Authored] protected SceneObject? _hintRoot;

    /// <summary>For a run away from home.</summary>
    [Authored] private ChallengeReviveHeaderWidget? _challengeHeader;
    [Authored] private UIAnimation[] _bonusAnimations = [];
    [Authored] private float _bonusAnimationDelay = 0.65f;

    /// <summary>Drops out of sight when the run goes on.</summary>
    [Authored] private Rect? _letter;
    [Authored] private float _letterY = -1300, _letterTime = 0.22f;
    /// <summary>
    /// Null if no such system is registered: with too few keys the countdown then simply goes on.
    /// </summary>
    private NotEnoughCurrencySystem? _shop;
    private ReviveSystem _reviveSystem = null!;
    private Routine? _bonusRoutine;
    /// <summary>
    /// _autoDismissTime counts up to _timeToAutoDismiss and stands still while the countdown is
    /// paused. _shownTime runs on regardless, and it is the one held against _delayForUserDismiss.
    /// </summary>
    private float _shownTime, _autoDismissTime, _timeToAutoDismiss, _delayForUserDismiss;
    /// <summary>
    /// _countdownPaused also locks the keys, as ReviveWithKeys returns while it is set. The two
    /// waiting flags lock Back and taps outside until the shop or the advert has answered.
    /// </summary>
    private bool _revived, _countdownPaused, _waitingForAdReward, _waitingForKeys, _isAdRunning, _dismissed;
    private ReviveChoiceInfo _choice = new();

    protected RunReviveStateInfo? Offer { get; private set; }
    protected BaseActiveReviveBonus? ActiveBonus => Offer?.Bonus;
    protected virtual AdPlacementOptionsId AdPlacement => AdPlacementOptionsId.ReviveWithAdsID;
    protected virtual VantorEvent GetDismissEvent() => EventProvider.State_PlayerQuitRun;
    protected abstract bool ShouldRaiseAdEvents { get; }
    protected abstract ReviveChoiceType GetBonusAdType();

    private ReviveChoiceType AdType => ActiveBonus is { HasBonus: true } ? GetBonusAdType() : ReviveChoiceType.Ad;

    /// <summary>
    /// The order matters: the normal times come first because SetUpAds may replace them with those
    /// of the bonus, the offer must be there before the buttons are set up, and the countdown is
    /// drawn last, with the times that hold.
    /// </summary>
    public override void PrepareShow()
    {
        base.PrepareShow();
        _reviveSystem = SystemProvider.Instance.GetSystem<ReviveSystem>() ?? new MainReviveSystem();
        _shop = SystemProvider.Instance.GetSystem<NotEnoughCurrencySystem>();
        ListenForBack(LetItBe);
        ListenWhileShown(_outside.OnClick, OnOutsideTapped);
        var times = GameDataManager.Instance.RunConfiguration?.ReviveTime ?? new() { ReviveTime = 5 };
        (_autoDismissTime, _timeToAutoDismiss, _delayForUserDismiss) = (0, times.ReviveTime, times.MinTimeToDismiss);
        Offer = NavigationContext!.TryGet<RunReviveStateInfo>(out var offer) ? offer : null;
        SetUpKeys();
        SetUpAds();
        ShowHint();
        ShowChallenge();
        // Stays unchanged from here on: Record adds the outcome to a copy, so several reports from
        // one screen share the same offer.
        _choice = new()
        {
            KeyReviveOffered = Offer is { ReviveForKeys: true },
            KeyCost = Offer is { ReviveForKeys: true } ? Offer.KeyCost : 0,
            AdReviveOffered = Offer is { ReviveForAds: true },
            BonusReviveOffered = ActiveBonus is { HasBonus: true }
        };
        ShowCountdown();
    }

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        _shownTime += VantorTime.unscaledDeltaTime;
        if (_countdownPaused || _revived || _dismissed) return;
        ShowCountdown();
        if (_autoDismissTime >= _timeToAutoDismiss) Dismiss();
        _autoDismissTime += VantorTime.unscaledDeltaTime;
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _bonusRoutine?.Stop();
        StopListeningToAds();
    }

    /// <summary>
    /// Pays with the keys there are now, not with the number the offer was made with. If the price
    /// is 8 and 3 are left, the shop is asked for the missing 5, and OnKeysBought calls this again
    /// after a purchase, so the balance is checked anew.
    /// </summary>
    [Authored]
    public void ReviveWithKeys()
    {
        if (_countdownPaused || _revived || _dismissed || Offer == null) return;
        _countdownPaused = true;
        if (AppManagers.CoreRunner.GetAvailableKeysForUse() >= Offer.KeyCost)
        {
            // Set before the keys are taken and the events go out: a listener that comes back to
            // this screen can't dismiss it or revive a second time.
            _revived = true;
            AppManagers.CoreRunner.ConsumeKeys(Offer.KeyCost);
            EventProvider.RevivedWithKeys.DispatchEvent(_reviveSystem.ReviveCost);
            _reviveSystem.OnRevivedWithCurrency();
            EventProvider.State_PlayerStartedRevive.DispatchEvent();
            Record(ReviveChoiceType.Key, revived: true);
            DropLetter();
        }
        else if (_shop == null) _countdownPaused = false;
        else
        {
            _waitingForKeys = true;
            _shop.Show(CurrencyType.Keys, Offer.KeyCost - AppManagers.CoreRunner.GetAvailableKeysForUse(), OnKeysBought, showRewardScreen: false);
        }
    }

    /// <summary>Presses the advert's button by code.</summary>
    public void StartWatchAd() => _adsButton.FakeClick();

    /// <summary>
    /// These hooks run within PrepareShow, to clear away what isn't offered. Without adverts
    /// SetNoActiveBonus comes before SetNoActiveAds; with adverts but no bonus it comes alone.
    /// SetNoKeyRevive is last.
    /// </summary>
    protected virtual void SetNoKeyRevive() { }
    protected virtual void SetNoActiveAds() { }
    protected virtual void SetNoActiveBonus() { }
    protected virtual void OnBonusAnimationPlay() { }
    protected abstract void SetupBonusInformation();
    protected abstract void OnAdWatchedSuccess();
    protected abstract void NotifyAnalytics(ReviveChoiceInfo choice);
    protected abstract void OnUserClickOutside();

    /// <summary>For good: the player has earned something, and takes all the time for the rest.</summary>
    protected void StopCountdown()
    {
        _countdownPaused = true;
        foreach (var part in _countdownObjects) part.Active = false;
    }

    protected void HideKeysButton() => _useKeysButton.SceneObject.Active = false;

    protected void BeginRevive()
    {
        if (_revived || _dismissed) return;
        _reviveSystem.OnRevivedWithAd();
        EventProvider.State_GameReviveAdWatchSuccess.DispatchEvent();
        _revived = true;
        Record(AdType, revived: true);
        DropLetter();
    }

    protected void Dismiss()
    {
        if (_dismissed || _revived) return;
        _dismissed = true;
        Record(ReviveChoiceType.None, revived: false);
        // A result that an advert still brings after this must not reach the screen, whose run is
        // being given up.
        StopListeningToAds();
        GetDismissEvent().DispatchEvent();
    }

    private void DropLetter()
    {
        if (_letter.IsAlive()) _letter.MoveAnchoredTo(_letter.AnchoredPosition with { Y = _letterY }, _letterTime).With(Ease.InQuad).Unscaled();
    }

    private void SetUpKeys()
    {
        _useKeysButton.SceneObject.Active = Offer is { ReviveForKeys: true };
        if (Offer == null) return;
        _keyPriceText.Text = Offer.KeyCost.ToString(CultureInfo.InvariantCulture);
        _keyCountText.Text = Offer.CurrentKeys.ToString(CultureInfo.InvariantCulture);
        ListenWhileShown(AppManagers.Profiles.Current.Wallet.OnCurrencyUpdated, OnWalletChanged);
    }

    private void SetUpAds()
    {
        // Matches only an offer that rules adverts out. With no offer at all Offer is null, so the
        // advert button is set up all the same, without a bonus.
        if (Offer is { ReviveForAds: false })
        {
            SetNoActiveBonus();
            SetNoActiveAds();
            _adsButton.Hide();
        }
        else
        {
            _adsButton.Initialize(AdPlacement);
            _adsButton.OnAdRequestedManually.Add(OnAdClicked);
            _adsButton.OnAdStarted.Add(OnAdStarted);
            _adsButton.OnWatchedAdSuccess.Add(OnAdWatched);
            _adsButton.OnWatchedAdFailure.Add(OnAdFailed);
            _adsButton.OnAdRequestFailure.Add(OnAdFailed);
            if (ActiveBonus is { HasBonus: true } bonus)
            {
                // Zero or less keeps the normal times. Otherwise both are replaced together: a
                // bonus with 8 and 1 gives eight seconds, and taps outside count after one.
                if (bonus.ReviveTimeoutOverride > 0)
                    (_timeToAutoDismiss, _delayForUserDismiss) = (bonus.ReviveTimeoutOverride, bonus.ReviveDelayBeforeInputOverride);
                SetupBonusInformation();
                _bonusRoutine = Run(PlayBonusAnimation());
            }
            else SetNoActiveBonus();
        }
        if (Offer is { ReviveForKeys: false }) SetNoKeyRevive();
    }

    private void StopListeningToAds()
    {
        _adsButton.OnAdRequestedManually.Remove(OnAdClicked);
        _adsButton.OnAdStarted.Remove(OnAdStarted);
        _adsButton.OnWatchedAdSuccess.Remove(OnAdWatched);
        _adsButton.OnWatchedAdFailure.Remove(OnAdFailed);
        _adsButton.OnAdRequestFailure.Remove(OnAdFailed);
    }

    private IEnumerator<Wait> PlayBonusAnimation()
    {
        // A milestone hint is seen alone first, but no longer than the offer lasts: a delay of
        // 0.65 seconds shrinks to 0.5 if that is the whole countdown. Without a hint the bonus
        // doesn't wait.
        yield return Wait.RealSeconds(_reviveSystem.HasMilestoneHint ? MathF.Min(_bonusAnimationDelay, _timeToAutoDismiss) : 0);
        OnBonusAnimationPlay();
        foreach (var animation in _bonusAnimations) animation.Play();
    }

    private void ShowHint()
    {
        if (!_hintDisplay.IsAlive()) return;
        var hasHint = _reviveSystem.HasMilestoneHint;
        _hintDisplay.SetActive(hasHint);
        _hintRoot.OrNull()?.Active = hasHint;
        _hintDisplay.SetData(_reviveSystem.CurrentMilestoneProvider);
    }

    private void ShowChallenge()
    {
        if (!_challengeHeader.IsAlive()) return;
        var challenge = AppManagers.Scenes.GetInfo<ChallengeInfo>().GetChallenge();
        _challengeHeader.SceneObject.Active = challenge is { Default: false };
        if (!_challengeHeader.SceneObject.Active) return;
        _challengeHeader.Initialize(challenge!);
        _challengeHeader.UpdateVisuals(showElements: true);
    }

    /// <summary>
    /// With 1.2 of 5 seconds gone the fill is 0.76, and the 3.8 left are rounded up to 4, so 0
    /// appears only when the time is up. A frame that overshoots gives a negative number, which is
    /// held at 0.
    /// </summary>
    private void ShowCountdown()
    {
        _countdownFill.FillAmount = 1 - _autoDismissTime / _timeToAutoDismiss;
        if (!_countdownText.IsAlive()) return;
        var seconds = (int)MathF.Ceiling(_timeToAutoDismiss - _autoDismissTime);
        // Written on the stack, as this runs in each frame of the countdown. Four characters hold
        // up to 9999.
        Span<char> text = stackalloc char[4];
        Math.Max(seconds, 0).TryFormat(text, out var length, provider: CultureInfo.InvariantCulture);
        _countdownText.SetText(text[..length]);
    }

    /// <summary>Whoever goes back or presses the button for it means it.</summary>
    [Authored]
    public void LetItBe() => LetItBe(MathF.Min(TimeToSee, _delayForUserDismiss));

    /// <summary>The last tap of a run is no answer.</summary>
    private void OnOutsideTapped() => LetItBe(_delayForUserDismiss);

    /// <summary>
    /// A paused countdown is no obstacle here: after a first reward it is stopped for good, and
    /// going back must still work. Dismiss and BeginRevive turn away a second ending themselves.
    /// </summary>
    private void LetItBe(float since)
    {
        if (!_waitingForAdReward && !_waitingForKeys && !_revived && _shownTime >= since) OnUserClickOutside();
    }

    /// <summary>
    /// The flags go first, since ReviveWithKeys does nothing while the countdown is paused. Without
    /// a purchase the countdown goes on from where it stood.
    /// </summary>
    private void OnKeysBought(bool bought)
    {
        _countdownPaused = _waitingForKeys = false;
        _shop!.Dismiss(unpause: true);
        if (bought) ReviveWithKeys();
    }

    private void OnWalletChanged(Currency _, int change, RewardOrigin origin) =>
        _keyCountText.Text = AppManagers.CoreRunner.GetAvailableKeysForUse().ToString(CultureInfo.InvariantCulture);

    private void OnAdClicked() => _countdownPaused = _waitingForAdReward = true;

    private void OnAdStarted()
    {
        if (!ShouldRaiseAdEvents) return;
        _isAdRunning = true;
        EventProvider.State_PlayerStartedReviveAd.DispatchEvent();
    }

    /// <summary>
    /// _countdownPaused stays set: the derived class either revives at once or stops the countdown
    /// for good.
    /// </summary>
    private void OnAdWatched()
    {
        _waitingForAdReward = false;
        OnAdWatchedSuccess();
    }

    /// <summary>The offer stands again. Who has earned something already keeps that, and all the time.</summary>
    private void OnAdFailed()
    {
        if (ActiveBonus is ActiveMultipleReviveBonus { UnlockedBonusDatas.Count: > 0 })
        {
            _waitingForAdReward = false;
            return;
        }
        if (_isAdRunning) EventProvider.State_GameReviveAdWatchFailure.DispatchEvent(); // nobody waits for the end of what never began
        _isAdRunning = false;
        // The screen stays open, so this report of a failed advert can be followed by others, for
        // a retry, the keys or a dismissal.
        if (ShouldRaiseAdEvents) Record(AdType, revived: false);
        Run(OfferAgain());
    }

    /// <summary>The run must have heard of the failure: an answer in the same frame would be settled with it, and nobody would ever act on it.</summary>
    private IEnumerator<Wait> OfferAgain()
    {
        yield return Wait.Frames(2);
        _waitingForAdReward = _countdownPaused = false;
    }

    private void Record(ReviveChoiceType choice, bool revived) => NotifyAnalytics(_choice with { Choice = choice, Revived = revived });
}
