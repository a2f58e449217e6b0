/*
 * Lets the player pay for head starts and score boosters during a run, and keeps count of both. A
 * press comes in through a TryToUse method, which pays from the wallet or opens the shop; the
 * activation events go straight to the Use methods without paying. The counters belong to the
 * authored ActivePowerups, so Setup has to fetch them before the tiers can be read. Quitting a run
 * or running out of time sets them back to zero.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Runner.Character;

namespace MAVRO.Run.Boosters;

/// <summary>Sells boosters in the run and counts them. The flight of the head start has its own file.</summary>
public sealed partial class MainBoosterSystem : DataThemeSystem<MainBoosterSystemData, BoosterSystem>, BoosterSystem
{
    /// <summary>
    /// HeadstartTiers needs an entry for each number up to this, because the count picks the entry.
    /// The warning below spells the number out itself.
    /// </summary>
    private const int MaxBoosterTier = 3;

    private GlobalInt _headstartTier = null!, _scoreBoosterTier = null!;
    private MainCharacterSystem? _characters;

    public float HeadstartViewTimer { get; private set; }
    public float ScoreBoosterViewTimer { get; private set; }
    public bool HeadstartActive => _headstartTier.Value > 0;
    public bool ScoreBoosterActive => _scoreBoosterTier.Value > 0;
    public bool HeadstartMaxed => _headstartTier.Value >= MaxBoosterTier;
    public bool ScoreBoosterMaxed => _scoreBoosterTier.Value >= MaxBoosterTier;
    public int ScoreBoosterTier => _scoreBoosterTier.Value;

    private static WalletModel Wallet => AppManagers.Profiles.Current.Wallet;
    private CharacterInfo Character => _characters!.MainCharacter!;

    public override void Setup()
    {
        (_headstartTier, _scoreBoosterTier) = (_data!.ActivePowerups.HeadstartTier, _data.ActivePowerups.ScoreBoosterTier);
        _characters = SystemProvider.Instance.GetSystem<MainCharacterSystem>();
        AppManagers.CoreRunner.RunMultiplier.AssignScoreBoosterMultipliers(_data.BoosterTierMultiplier);
        // The counters belong to the data and not to this system, so they may still hold values
        // from before.
        ResetBoosters();
        Listen(EventProvider.Powerup_HeadstartActivated, UseHeadstart);
        Listen(EventProvider.Powerup_ScoreBoosterActivated, UseScoreBooster);
        Listen(EventProvider.State_PlayerQuitRun, CleanUp);
        Listen(EventProvider.State_TLR_RunEndedDueToTime, CleanUp);
        // The motor reports its shifts to ShiftFlight, which moves the start of the flight;
        // WorldReposition moves only the drop.
        if (_characters?.MainCharacter.OrNull()?.Motor is { } motor) motor.OnWorldRepositioned.Add(ShiftFlight);
    }

    public override void Destroy()
    {
        if (_data == null) return;
        // Both are added in mid-flight with AddListener, not with Listen as in Setup, and a flight
        // may still be going on.
        EventProvider.Motor_FlightFinished.RemoveListener(OnFlightFinished);
        EventProvider.Route_LandingPlaced.RemoveListener(OnLandingPlaced);
    }

    public void StartHeadstartTimer()
    {
        if (CanUse(CurrencyType.HeadStarts)) HeadstartViewTimer = _data!.BoosterViewWindow;
    }

    /// <summary>
    /// Closes the offer when there is nothing to offer, where StartHeadstartTimer leaves the time
    /// as it was.
    /// </summary>
    public void StartScoreBoosterTimer() => ScoreBoosterViewTimer = CanUse(CurrencyType.ScoreBoosters) && !ScoreBoosterMaxed ? _data!.BoosterViewWindow : 0;
    public void HideHeadstart() => HeadstartViewTimer = 0;

    /// <summary>
    /// While HeadstartAllowed is false a press does nothing and costs nothing.
    /// </summary>
    public void TryToUseHeadstart()
    {
        if (HeadstartMaxed) WarnOfTooMany("headstart");
        else if (Character.Stumble.HeadstartAllowed) PayAndUse(CurrencyType.HeadStarts, UseHeadstart, () => HeadstartViewTimer = _data!.BoosterViewWindow);
    }

    public void TryToUseScoreBooster()
    {
        if (ScoreBoosterMaxed) WarnOfTooMany("score booster");
        else PayAndUse(CurrencyType.ScoreBoosters, UseScoreBooster, () => ScoreBoosterViewTimer = _data!.BoosterViewWindow);
    }

    public void UpdateBoosterSystem()
    {
        // Nothing stops these at zero: 7 seconds after a window of 5 was opened the timer stands
        // at -2, so test for above zero.
        HeadstartViewTimer -= VantorTime.deltaTime;
        ScoreBoosterViewTimer -= VantorTime.deltaTime;
        UpdateFlight();
    }

    /// <summary>Who has used one before is offered more even without having any.</summary>
    private static bool CanUse(CurrencyType booster) => Wallet.HasCurrency(booster) || Wallet.CurrencyAllowedInRun.GetValueOrDefault(booster);
    private static void WarnOfTooMany(string booster) => EngineLog.Warning($"Attempting to increase the {booster} tier higher than 3! This should never happen");

    /// <summary>A purchase only opens the offer again: the player presses once more.</summary>
    private static void PayAndUse(CurrencyType booster, Action use, Action offerAgain)
    {
        if (Wallet.HasCurrency(booster))
        {
            // Once the last one is spent the wallet has none; this mark is what lets CanUse go on
            // offering.
            Wallet.MarkCurrencyAsAllowedInRun(booster);
            Wallet.RemoveCurrency(booster, 1, RewardOrigin.Run);
            use();
        }
        else if (SystemProvider.Instance.GetSystem<NotEnoughCurrencySystem>() is { } shop)
        {
            shop.Show(booster, 1, bought =>
            {
                shop.Dismiss(unpause: true);
                if (bought) offerAgain();
            }, showRewardScreen: true);
        }
    }

    private void UseScoreBooster()
    {
        // Checked again here, since the activation event gets in without TryToUseScoreBooster.
        if (ScoreBoosterMaxed)
        {
            WarnOfTooMany("score booster");
            return;
        }
        ScoreBoosterViewTimer = _data!.BoosterViewWindow;
        _scoreBoosterTier.Value++;
        EventProvider.Powerup_ScoreBoosterAdded.DispatchEvent();
        // Sent on the step from 2 to 3; the check above stops a fourth from sending it again.
        if (ScoreBoosterMaxed) EventProvider.Powerup_ScoreBoosterMaxed.DispatchEvent();
    }

    private void CleanUp()
    {
        DespawnDrop();
        ResetBoosters();
    }

    /// <summary>
    /// Clears only counts and timers. Invincibility, listeners and flying state are left to
    /// OnFlightFinished, which can run with the count already at zero.
    /// </summary>
    private void ResetBoosters()
    {
        (_headstartTier.Value, _scoreBoosterTier.Value, _headstartRemaining.Value) = (0, 0, 0);
        (HeadstartViewTimer, ScoreBoosterViewTimer) = (0, 0);
    }
}
