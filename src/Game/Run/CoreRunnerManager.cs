using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Events;
using MAVRO.Profile;
using MAVRO.Run.Scoring;
using MAVRO.Run.TimeLimits;
using MAVRO.Track.Mutators;

namespace MAVRO.Run;

/// <summary>Counts the run that is being played, keeps what it has earned safe, and brings it home at the end.</summary>
public class CoreRunnerManager
{
    /// <summary>The last moment for what the run before has left undone.</summary>
    public ListenerList<Action> OnStarting { get; } = new();

    /// <summary>One record for all runs: it is emptied, never replaced, so references to it hold.</summary>
    public RunSessionData RunSessionData { get; } = new();
    public CoreRunMultiplier RunMultiplier { get; } = new();
    public bool IsInActiveRun { get; private set; }

    /// <summary>A run counts for what was on when it began: on the player's clock.</summary>
    public DateTime StartTime { get; private set; }

    /// <summary>The end screen has counted up the result of this run, and won't do it again.</summary>
    public bool HasSeenEndScreen { get; set; }

    private static ProfileModel Profile => AppManagers.Profiles.Current;

    public CoreRunnerManager() => MutatorFactory.Add(MutatorKind.TimeLimited, () => new TimeLimitedRunMutator());

    public void StartRun()
    {
        OnStarting.Raise();
        (IsInActiveRun, HasSeenEndScreen, StartTime) = (true, false, AppCore.Time.ClientLocalTime);
        RunPerformanceTracker.Instance.Start();
        RunSessionData.Reset();
        Profile.WalletOnRun.Begin();
        AppManagers.Profiles.EnableRemoteSave(false);
        EventProvider.RunStarted.DispatchEvent();
    }

    /// <summary>Also saves what the run has earned, in case it never goes on.</summary>
    public void Pause()
    {
        RunSessionData.PausedRunOnce = true;
        KeepEarnings();
        AppManagers.Profiles.ExecuteRemoteSavePoint();
    }

    /// <summary>Counts the run as it stands, and pays it out.</summary>
    public void BringHome(RunController features)
    {
        features.RunEnded();
        AppManagers.Achievements.SaveState();
        FinishRun();
        TransferRunWallet();
    }

    public void FinishRun()
    {
        RunPerformanceTracker.Instance.Stop();
        AppManagers.Profiles.EnableRemoteSave(true);
        ConsumeExpirables();
        if (Profile.Tutorial.RunTutorialCompleted) Profile.Stats.AddTotalRuns(1);
        IsInActiveRun = RunSessionData.PausedRunOnce = false;
    }

    public void TransferRunWallet()
    {
        Profile.WalletOnRun.Reset();
        Profile.Wallet.TransferFrom(RunSessionData);
    }

    /// <summary>For a run that was left before it began.</summary>
    public void CancelRun()
    {
        ConsumeExpirables();
        RunPerformanceTracker.Instance.Stop();
    }

    /// <summary>Those found in this run, and those at home.</summary>
    public int GetAvailableKeysForUse() => RunSessionData.AvailableKeysForUse + Profile.Wallet.GetCurrency(CurrencyType.Keys);

    /// <summary>Those found in this run go first.</summary>
    public void ConsumeKeys(int keys)
    {
        var remaining = RunSessionData.ConsumeKeysAndGetRemaining(keys);
        KeepEarnings(); // or a player who leaves now would get the spent keys back
        if (remaining > 0) Profile.Wallet.RemoveCurrency(CurrencyType.Keys, remaining, RewardOrigin.Run);
    }

    private static void ConsumeExpirables()
    {
        AppManagers.Characters.ConsumeExpirable();
        AppManagers.Boards.ConsumeExpirable();
    }

    /// <summary>Puts them where the next start finds them, in case the run never comes to its end.</summary>
    public void KeepEarnings()
    {
        if (!IsInActiveRun) return;
        Profile.WalletOnRun.SetCoins(RunSessionData.TotalCoins);
        Profile.WalletOnRun.SetKeys(RunSessionData.AvailableKeysForUse);
    }
}
