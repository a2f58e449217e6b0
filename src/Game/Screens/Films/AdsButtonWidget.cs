using MAVRO.Ads.Placements;
using MAVRO.Analytics.Navigation;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Ads;
using MAVRO.Base.Ads.Requests;
using MAVRO.Base.Logging;
using MAVRO.Content;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Screens.Banners;
using MAVRO.UI.Controls;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Films;

/// <summary>How a button for films stands.</summary>
public enum AdVisualState
{
    Active,

    /// <summary>It was pressed, and the film is still on its way.</summary>
    Inactive,

    /// <summary>No connection, or no film. Another press tries again.</summary>
    Failure,

    /// <summary>None may be shown here now.</summary>
    Hidden
}

/// <summary>
/// Gives something for a film. It has one fetched as soon as it is bound, plays it when it is pressed, and then has the next one fetched.
/// Hidden, it switches off its own object: put it on the row that goes with the button.
/// </summary>
public sealed class AdsButtonWidget : Component, IRewardedAdListener
{
    /// <summary>In real seconds: nothing may hold the player's hands longer.</summary>
    private const float DelayDismissInteractionBlockerTime = 1;

    [Authored] private MAVROButton _button;

    /// <summary>All of its children go before one of the three looks comes. Without looks of its own the button changes its sign: this one, or the film on it.</summary>
    [Authored] private SceneObject? _visualsRoot;
    [Authored] private SceneObject? _enabledState, _disabledState, _failureState;
    [Authored] private Image? _sign;
    [Authored] private AdsButtonAnalyticsType _analyticsType;

    private AdPlacementData? _adPlacement;
    private RequestType _requestType;
    private string _screenName = "";
    private CancellationTokenSource _tokenSource = new();
    private AdResponse? _lastAdResponse;
    private Sprite? _usualSign;
    private Routine? _unblockLater;
    private bool _hasRequested, _hasRequestedToWatch, _hasTrackExistence, _isReady, _hasBeenDestroyed;

    /// <summary>Counts who has bound or hidden it: what an owner decides on hearing the news outweighs what the button would do by itself.</summary>
    private int _turns;

    public ListenerList<Action> OnWatchedAdSuccess { get; } = new(1);
    public ListenerList<Action> OnWatchedAdFailure { get; } = new(1);
    public ListenerList<Action> OnAdStarted { get; } = new(1);
    public ListenerList<Action> OnAdAvailable { get; } = new(1);
    public ListenerList<Action> OnAdRequestFailure { get; } = new(1);
    public ListenerList<Action> OnAdRequestedManually { get; } = new(1);
    public ListenerList<Action<AdVisualState>> OnStateChanged { get; } = new(1);

    /// <summary>What its owner gives for a film, should the game end before it can. None: what the placement says.</summary>
    public Func<IEnumerable<RewardItemData?>>? Gifts { get; set; }

    /// <summary>For a film that does something instead: for which of several. See <see cref="AdPlacementsManager.Deeds"/>.</summary>
    public Func<string>? Note { get; set; }

    /// <summary>There is a film to show at once.</summary>
    public bool IsReadyToPlay => _lastAdResponse is { Status: ResponseStatus.Success };

    private static AdPlacementsManager Placements => AppManagers.AdPlacements;

    public void Initialize(AdPlacementOptionsId id, RequestType type = RequestType.Single) => Initialize(Placements.GetAdPlacementData(id), type);

    public void Initialize(string? id, RequestType type = RequestType.Single) => Initialize(Placements.GetAdPlacementData(id), type);

    /// <param name="placement">None: there is no such place, and no button.</param>
    public void Initialize(AdPlacementData? placement, RequestType type = RequestType.Single)
    {
        Dismiss();
        _turns++;
        (_screenName, _adPlacement, _requestType) = (UIManager.Instance?.NavigationManager.CurrentViewId ?? "", placement, type);
        if (placement == null || Placements.IsAdPlacementCapped(placement)) SetState(AdVisualState.Hidden);
        else if (!AppCore.Network.IsAvailable) SetState(AdVisualState.Failure);
        else
        {
            SetState(AdVisualState.Active);
            if (_isReady && !_hasRequested) RequestAd(); // being switched on has asked already
        }
    }

    public void Hide()
    {
        _turns++;
        SetState(AdVisualState.Hidden);
    }

    /// <summary>Presses it by code.</summary>
    public void FakeClick() => _button.FakeClick();

    /// <summary>Takes back what was asked for. Who is asked for a film that nobody wants any more stays silent.</summary>
    public void Dismiss()
    {
        _tokenSource.Cancel();
        _tokenSource = new();
        (_lastAdResponse, _hasRequested, _hasRequestedToWatch) = (null, false, false);
        Unblock();
    }

    public void OnRewardedAdEarned()
    {
        if (_adPlacement == null) return;
        Placements.NoteEarned(_adPlacement, [.. (Gifts?.Invoke() ?? [_adPlacement.Reward]).OfType<RewardItemData>()], Note?.Invoke() ?? "");
    }

    public void OnRewardedAdClosed(RewardedAdStatus status, Placement? placement)
    {
        if (_hasBeenDestroyed)
        {
            Placements.SettleEarned(isPaid: false);
            return;
        }
        Unblock();
        (_lastAdResponse, _hasRequestedToWatch, _hasTrackExistence) = (null, false, false);
        var (bound, turns) = (_adPlacement!, _turns);
        if (status is RewardedAdStatus.Success or RewardedAdStatus.Failure)
            AdsButtonWidgetAnalytics.LogServedAs(_analyticsType, bound.AdPlacementID, status == RewardedAdStatus.Success, _screenName);
        if (status == RewardedAdStatus.Success && !OnWatchedAdSuccess.HasListeners) Placements.SettleEarned(isPaid: false); // its owner has closed meanwhile
        else if (status == RewardedAdStatus.Success)
        {
            Placements.NotifyRewardedAdShown(bound);
            OnWatchedAdSuccess.Raise();
            Placements.SettleEarned(isPaid: true);
        }
        else if (status == RewardedAdStatus.Failure) OnWatchedAdFailure.Raise();
        if (turns == _turns && !_hasBeenDestroyed && SceneObject.Active) Initialize(bound, _requestType);
    }

    public void OnRewardedAdWatchFailure()
    {
        if (_hasBeenDestroyed) return;
        AppLegacyLoggers.Instance.Ads.Error($"Error encountered when trying to watch rewarded ad for placement {_adPlacement?.AdPlacementID}.");
        Unblock();
        (_hasRequestedToWatch, _hasRequested, _lastAdResponse) = (false, false, null);
        SetState(AdVisualState.Failure);
        OnWatchedAdFailure.Raise();
    }

    protected override void OnCreated()
    {
        _isReady = true;
        _button.OnClick.Add(Clicked);
    }

    protected override void OnEnabled()
    {
        Listen(AppCore.Network.OnChanged, OnNetworkChanged);
        if (_adPlacement != null) Initialize(_adPlacement, _requestType);
    }

    protected override void OnDisabled() => Dismiss();

    protected override void OnDestroyed()
    {
        Dismiss();
        _hasBeenDestroyed = true;
    }

    private void OnNetworkChanged(bool isAvailable)
    {
        if (_adPlacement != null && !AdManager.Instance.IsAdPlaying) Initialize(_adPlacement, _requestType);
    }

    private void Clicked()
    {
        if (_adPlacement == null) return;
        if (!AppCore.Network.IsAvailable)
        {
            Dismiss();
            SetState(AdVisualState.Failure);
            UserWarningDropdown.TellOffline();
            return;
        }
        if (_hasRequestedToWatch) return;
        _hasRequestedToWatch = true;
        OnAdRequestedManually.Raise();
        AdsButtonWidgetAnalytics.LogClickedAs(_analyticsType, _adPlacement.AdPlacementID, IsReadyToPlay, _screenName);
        Block();
        if (IsReadyToPlay) PlayAd();
        else
        {
            if (_lastAdResponse != null) Dismiss();
            _hasRequestedToWatch = true;
            SetState(AdVisualState.Inactive);
            if (!_hasRequested) RequestAd();
        }
    }

    private void RequestAd()
    {
        _hasRequested = true;
        var notify = !_hasTrackExistence;
        _hasTrackExistence = true;
        Placements.RequestRewardedVideo(_adPlacement!.AdPlacementID, _requestType, _tokenSource, OnAdResponse, notify);
    }

    private void OnAdResponse(AdResponse response)
    {
        if (_hasBeenDestroyed) return;
        _lastAdResponse = response;
        if (response.Status != ResponseStatus.Success)
        {
            Unblock();
            _hasRequestedToWatch = false;
            SetState(AdVisualState.Failure);
            OnAdRequestFailure.Raise();
            return;
        }
        SetState(AdVisualState.Active);
        OnAdAvailable.Raise();
        if (_hasRequestedToWatch) PlayAd();
    }

    private void PlayAd()
    {
        Block();
        OnAdStarted.Raise();
        if (AdManager.Instance.CreateRewardedAd(_adPlacement!.AdPlacementID, this) is { } film && AdManager.Instance.Play(film)) return;
        OnRewardedAdWatchFailure();
    }

    private void Block()
    {
        if (UIManager.Instance == null) return;
        InteractionBlocker.IsBlocking = true;
        _unblockLater?.Stop();
        _unblockLater = Run(UnblockLater());
    }

    private IEnumerator<Wait> UnblockLater()
    {
        yield return Wait.RealSeconds(DelayDismissInteractionBlockerTime);
        _unblockLater = null;
        InteractionBlocker.IsBlocking = false;
    }

    /// <summary>Only what this one has blocked.</summary>
    private void Unblock()
    {
        if (_unblockLater == null) return;
        _unblockLater.Stop();
        _unblockLater = null;
        InteractionBlocker.IsBlocking = false;
    }

    private void SetState(AdVisualState state)
    {
        SceneObject.Active = state != AdVisualState.Hidden;
        if (_visualsRoot.IsAlive())
            foreach (var look in _visualsRoot.Children) look.Active = false;
        _enabledState.OrNull()?.Active = state == AdVisualState.Active;
        _disabledState.OrNull()?.Active = state == AdVisualState.Inactive;
        _failureState.OrNull()?.Active = state == AdVisualState.Failure;
        if (!_enabledState.IsAlive()) ShowSign(state);
        OnStateChanged.Raise(state);
    }

    /// <summary>The film on the button gives way to a clock while one waits, and to a cloud where there is none.</summary>
    private void ShowSign(AdVisualState state)
    {
        if (state == AdVisualState.Hidden) return;
        _sign ??= _button.SceneObject.GetAllBelow<Image>(inactive: true).Find(static image => image.Sprite == GetSign("film"));
        if (!_sign.IsAlive()) return;
        _usualSign ??= _sign.Sprite;
        _sign.Sprite = state switch { AdVisualState.Inactive => GetSign("clock"), AdVisualState.Failure => GetSign("cloud"), _ => _usualSign };
    }

    private static Sprite GetSign(string name) => GameContent.Library.Get<Sprite>($"pictures/ui/signs/{name}.png");
}
