using MAVRO.App.Core;
using MAVRO.Economy.Wallet;
using MAVRO.Screens.Collection;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Crew;

/// <summary>Pays for the end of a rest.</summary>
/// <param name="useAlternativeCost">With the other price, mostly an advert.</param>
public delegate void CooldownPurchaseDelegate(bool useAlternativeCost);

/// <summary>That everybody rests after a run here; and for how long yet whoever does, with what ends it.</summary>
public sealed class CooldownWidget : Component
{
    private const string CooldownTextKey = "ui.challenge.cooldown";

    [Authored] private SceneObject _cooldownElement, _totalTimeCooldownElement, _resting;
    [Authored] private UITimeUpdater _cooldownTimerUpdater;
    [Authored] private PurchaseButton _skipCooldownButton;
    [Authored] private PurchaseButton? _skipCooldownWithAdsButton;

    private Action? _finishedCallback;

    /// <param name="seconds">How long a whole rest is.</param>
    public void UpdateCooldownTime(bool isRunning, int seconds)
    {
        _cooldownElement.Active = seconds >= 1;
        (_resting.Active, _totalTimeCooldownElement.Active) = (isRunning, !isRunning);
    }

    /// <param name="alternativeSkipCost">None, like the other: it can't be paid for that way.</param>
    public void ShowCooldownButton(Currency? skipCost, Currency? alternativeSkipCost, DateTime endTime, Action? finished, CooldownPurchaseDelegate purchased)
    {
        Forget();
        _finishedCallback = finished;
        _cooldownTimerUpdater.OnTimeExpired.Add(finished);
        _cooldownTimerUpdater.Init(endTime, showBackground: true, CooldownTextKey, updateTimer: true, usesLocalTime: true);
        SetUp(_skipCooldownButton, skipCost, purchased);
        if (_skipCooldownWithAdsButton.IsAlive()) SetUp(_skipCooldownWithAdsButton, alternativeSkipCost, purchased);
    }

    protected override void OnDisabled() => Forget();

    private static void SetUp(PurchaseButton button, Currency? cost, CooldownPurchaseDelegate purchased)
    {
        button.SceneObject.Active = cost is not (null or { CurrencyType: CurrencyType.None, IsAdCost: false });
        if (button.SceneObject.Active) button.SetData(cost!, result =>
        {
            var isByFilm = result == PurchaseButton.PurchaseButtonResult.SuccessByAd;
            if (isByFilm || result == PurchaseButton.PurchaseButtonResult.RequestedByCurrency) purchased(isByFilm);
        });
    }

    private void Forget()
    {
        _cooldownTimerUpdater.OnTimeExpired.Remove(_finishedCallback);
        _finishedCallback = null;
    }
}

/// <summary>On the stamp of somebody who rests: how long yet.</summary>
public sealed class CrewRestWidget : Component
{
    [Authored] private SkinnableItemGridCell _cell;
    [Authored] private UITimeIndicator _timer;

    /// <summary>Stands in the same place.</summary>
    [Authored] private SceneObject _guest;

    private SelectCrewSlice? _screen;

    protected override void OnUpdate()
    {
        _screen ??= SceneObject.GetAbove<SelectCrewSlice>(); // not there yet when it is made
        var (requirements, now) = (_screen?.Requirements, AppCore.Time.ClientLocalTime);
        var isResting = _cell.Item is { } item && requirements?.IsInCooldown(item.ID, now) == true;
        _timer.SceneObject.Active = isResting;
        _guest.Active = !isResting && _cell.Item is { IsOwned: false };
        if (isResting) _timer.SetTargetTime(requirements!.GetCoolDownEndTime(_cell.Item!.ID, now));
    }
}
