using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;

namespace MAVRO.Screens.TopBar;

public enum CurrencyCounterState { Unlocked, Locked }

/// <summary>A balance. Locked, it doesn't follow the wallet but counts up while what was won comes flying.</summary>
public sealed class CurrencyCounter : Component
{
    private const int Million = 1_000_000;

    [Authored] private CurrencyType _currencyType;
    [Authored] private NumberLocalized _valueText;
    [Authored] private Image? _currencyIcon;
    [Authored] private CurrencyCounterState _defaultState;

    /// <summary>How long the number counts up, and how long the icon bounces there and back, in seconds.</summary>
    [Authored] private float _countUpTime = 0.5f, _bounceUpTime = 0.1f, _bounceDownTime = 0.1f;
    [Authored] private float _bounceTargetSize = 1.1f;

    private CurrencyCounterState _currentState;
    private int _targetAmount, _currentAmount;
    private Tween? _countupSequence, _bounceSequence;

    private int Balance => AppManagers.Profiles.Current?.Wallet.GetCurrency(_currencyType) ?? 0;

    public void SetState(CurrencyCounterState state)
    {
        _currentState = state;
        if (state == CurrencyCounterState.Unlocked) SetDirectly();
    }

    public void SetDefaultState(CurrencyCounterState state) => _defaultState = state;
    public void ResetToDefaultState() => SetState(_defaultState);
    public void Unlock() => SetState(CurrencyCounterState.Unlocked);

    public void SetDirectly()
    {
        _countupSequence?.Kill();
        _targetAmount = _currentAmount = Balance;
        SetText();
    }

    /// <summary>Something has landed. Each landing counts anew from what is shown, never past the balance.</summary>
    public void IncreaseTarget(int increase)
    {
        _currentState = CurrencyCounterState.Locked;
        _targetAmount = Math.Min(_targetAmount + increase, Balance);
        StartLerp();
    }

    private void StartLerp()
    {
        _countupSequence?.Kill();
        _countupSequence = Tween.To(this, static counter => counter._currentAmount, static (counter, amount) => counter._currentAmount = amount, _targetAmount, _countUpTime)
            .Unscaled().OnStep(SetText).OnComplete(ResetToDefaultState);
    }

    public void BounceIcon()
    {
        if (!_currencyIcon.IsAlive() || _bounceSequence is { IsPlaying: true }) return;
        var icon = _currencyIcon.Transform;
        _bounceSequence = new Sequence().Append(icon.ScaleTo(_bounceTargetSize, _bounceUpTime)).Append(icon.ScaleTo(1, _bounceDownTime)).Unscaled();
    }

    /// <summary>From a million on the purse has no room for every coin: 9.9M, never more than there is.</summary>
    public void SetText()
    {
        var tenth = _currentAmount % Million / (Million / 10);
        if (_currentAmount < Million) _valueText.SetValue(_currentAmount);
        else _valueText.SetValue(_currentAmount / Million, tenth > 0 ? $"{{0}}.{tenth}M" : "{0}M");
    }

    protected override void OnEnabled()
    {
        Listen(AppManagers.Profiles.OnProfileMerged, _ => SetDirectly());
        if (AppManagers.Profiles.Current is { } profile) Listen(profile.Wallet.OnCurrencyUpdated, OnCurrencyUpdated);
        ResetToDefaultState();
    }

    private void OnCurrencyUpdated(Currency currency, int change, RewardOrigin origin)
    {
        if (currency.CurrencyType != _currencyType || _currentState == CurrencyCounterState.Locked) return;
        SetDirectly();
        if (change < 0) BounceIcon(); // something was paid from it
    }
}
