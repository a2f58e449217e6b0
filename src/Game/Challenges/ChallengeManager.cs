using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Wallet;
using MAVRO.Presentation.Characters;

namespace MAVRO.Challenges;

/// <summary>
/// Runs the challenges: makes them from the game data as their time comes, counts runs, pays. One that is over stays as long as something can be claimed.
/// The challenges belong to the profile, so look them up anew each time.
/// </summary>
public partial class ChallengeManager
{
    public const string ProgressProviderKey = "ChallengeManagerProvider", DailyChallengeId = "dailyChallenge", NotEnoughMultiplier = "ui.challengeCity.challengeLocked",
        MultiplierPack = "multiplier_pack", WelcomePack = "quorbi_welcomepack_03";

    private readonly Log _logger = new(LogChannels.Engine("DailyChallengeManager", LogLevel.All));

    public ListenerList<Action<ChallengeAnalyticsEvent>> OnChallengeRewardUnlocked { get; } = new();
    public ListenerList<Action<ChallengeAnalyticsEvent>> OnChallengeRewardCollected { get; } = new();
    public ListenerList<Action<EliteChallengeJoinedAnalyticsEvent>> OnEliteChallengeJoined { get; } = new();
    public ListenerList<Action<EliteChallengeClaimedAnalyticsEvent>> OnEliteChallengeRewardCollected { get; } = new();

    /// <summary>A reward of the challenge of this id is in another state.</summary>
    public ListenerList<Action<string, RewardState>> OnChallengeUpdated { get; } = new();

    /// <summary>A character or board needn't rest any longer, for this price.</summary>
    public ListenerList<Action<string, Currency?>> OnSkipCooldown { get; } = new();

    /// <summary>None: the challenge of this id is gone.</summary>
    public ListenerList<Action<string, ChallengeInstanceData?>> OnChallengeCreated { get; } = new();

    /// <summary>All was claimed: make room for the next one.</summary>
    public ListenerList<Action<ChallengeInstanceData>> OnClearChallenge { get; } = new();

    /// <summary>The next stage is open.</summary>
    public ListenerList<Action<ChallengeInstanceData>> OnChallengeGroupUpdated { get; } = new();
    public ListenerList<Action<ChallengeInstanceData>> OnChallengeStartedFirstTime { get; } = new();
    public ListenerList<Action> OnUpdateChallengeNotifications { get; } = new();

    public Dictionary<string, ChallengeInstanceData> ChallengeInstances => Model.ChallengeInstances;
    public ChallengeAccess Access { get; } = new();

    /// <summary>Of the last run that counted for a challenge.</summary>
    public ChallengeProgressSnapshot? LastChallengeProgressSnapshot { get; private set; }

    /// <summary>Only who has linked an account shares scores with others.</summary>
    public bool IsScoreShared => AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook);

    private static ChallengeModel Model => AppManagers.Profiles.Current.Challenge;
    private static DateTime Now => AppCore.Time.ClientLocalTime;

    /// <summary>What runs count for. A merged profile brings other instances than those the scene was loaded with.</summary>
    private ChallengeInfo? SceneChallenge
    {
        get
        {
            var info = AppManagers.Scenes.GetInfo<ChallengeInfo>();
            if (GetChallenge(info.GetChallengeId()) is { } current) info!.Challenge = current;
            return info;
        }
    }

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize()
    {
        AppManagers.Profiles.OnProfileLoaded.Add(_ =>
        {
            HandleProfileMerged();
            AddItemSources();
        });
        AppManagers.Profiles.OnProfileMerged.Add(_ => HandleProfileMerged());
        GameDataManager.Instance.OnGameDataProcessed.Add(HandleGameDataProcessed);
        ProgressTracker.RegisterProgressProvider(this);
    }

    public ChallengeInstanceData? GetChallenge(string? id) => string.IsNullOrEmpty(id) ? null : ChallengeInstances.GetValueOrDefault(id);
    public bool TryGetChallenge(string? id, out ChallengeInstanceData? challenge) => (challenge = GetChallenge(id)) != null;

    /// <summary>What ends during a run ends after it: whoever set out in time gets what the run promised.</summary>
    public bool IsRunning(ChallengeInstanceData challenge) => challenge.IsRunning(AppManagers.CoreRunner is { IsInActiveRun: true } run ? run.StartTime : Now);

    /// <summary>A line that ended while somebody is there: nothing counts any more. The everyday challenge follows upon itself.</summary>
    public bool IsOver(ChallengeInstanceData challenge) => !challenge.Default && !IsRunning(challenge);
    public bool HasPendingChallenge(string? id) => HasPendingChallenge(GetChallenge(id));

    /// <summary>It runs, or something in it can still be claimed: it stays, whatever the game data says by now.</summary>
    public bool HasPendingChallenge(ChallengeInstanceData? challenge)
    {
        if (challenge == null) return false;
        if (IsRunning(challenge)) return true;
        var elapsed = (Now - challenge.EndDate).TotalSeconds;
        if (elapsed < 0) return false; // not begun
        if (challenge.HasNonAdsUnclaimedReward() || challenge.HasUnclaimedEliteReward())
            return challenge.SunsetPeriodInSeconds == 0 || elapsed <= challenge.SunsetPeriodInSeconds;
        return GetChallenge(challenge.RelatedChallenge) is { } related && related.HasClaimableRewards();
    }

    /// <summary>Over, with a reward that waits.</summary>
    public bool NeedsToClaimPreviousChallenge(ChallengeInstanceData challenge) => !IsRunning(challenge)
        && (challenge.HasNonAdsUnclaimedReward() || GetChallenge(challenge.RelatedChallenge) is { } related && related != challenge && NeedsToClaimPreviousChallenge(related));

    public void AddChallenge(ChallengeInstanceData challenge)
    {
        AddIndividualChallenge(challenge.ChallengeID!, challenge);
        UpdateNewChallengeNotification([challenge]);
        Model.NotifyChanges();
        Observe(challenge);
    }

    /// <summary>All was claimed: what is over goes, and the next one comes.</summary>
    /// <param name="challenge">The next one may have come already.</param>
    public void RemoveIfNeeded(ChallengeInstanceData challenge)
    {
        if (GetChallenge(challenge.RelatedChallenge) is { } related && !IsRunning(related)) RemoveIndividualChallenge(related.ChallengeID!);
        if (GetChallenge(challenge.ChallengeID) is { } current && !IsRunning(current)) RemoveIndividualChallenge(challenge.ChallengeID!);
        BuildChallengeAndRelatedFromGameData(challenge.ChallengeID!);
        Model.NotifyChanges();
        OnUpdateChallengeNotifications.Raise();
        RemoveNewChallengeAccessNotification(challenge.ChallengeID!);
    }

    public void NotifyOnClearChallenge(ChallengeInstanceData challenge) => OnClearChallenge.Raise(challenge);

    /// <summary>Characters and boards that the challenge asked for have to rest now.</summary>
    public void SetCurrentChallengeFinish()
    {
        if (SceneChallenge?.Challenge is not { Requirements: { } requirements } challenge) return;
        var (character, board) = (RunLook.Current.Character, RunLook.Current.Board);
        if (requirements.HasRequiredCharacters() && !string.IsNullOrEmpty(character)) Model.PutItemOnCooldown(challenge, RequirementType.SelectedCharacter, character, Now);
        if (requirements.HasRequiredHoverboards() && !string.IsNullOrEmpty(board)) Model.PutItemOnCooldown(challenge, RequirementType.SelectedHoverboard, board, Now);
    }

    /// <summary>The player has arrived where it is played.</summary>
    public void MarkChallengeAsStarted(ChallengeInstanceData challenge)
    {
        if (Model.SetAccessed(challenge)) OnChallengeStartedFirstTime.Raise(challenge);
    }

    /// <summary>Pays for the next stage. Who calls it opens the stage.</summary>
    public void SkipStage(Currency price, Action<PurchaseEventData>? callback)
    {
        var wallet = AppManagers.Profiles.Current.Wallet;
        if (!price.IsAdCost && !wallet.CanAfford(price))
        {
            callback?.Invoke(new(PurchaseStatus.InsufficientFunds, null, PurchaseError.None, wallet.GetMissingCurrency(price)));
            return;
        }
        if (!price.IsAdCost) wallet.RemoveCurrency(price);
        callback?.Invoke(new(PurchaseStatus.Success, null, PurchaseError.None));
    }

    private void HandleProfileMerged()
    {
        foreach (var challenge in ChallengeInstances.Values) UpdateRewardStates(challenge, challenge.CurrentScore.Value); // two devices reach further than one
        CheckProfileChallenges();
        HandleGameData();
    }

    private void HandleGameDataProcessed()
    {
        if (AppManagers.Profiles.Current == null) return;
        HandleGameData();
        AddItemSources();
    }

    /// <summary>What the game data no longer has, or nobody needs any more, goes.</summary>
    private void CheckProfileChallenges()
    {
        foreach (var (id, challenge) in ChallengeInstances.ToArray())
        {
            var data = GameDataManager.Instance.Challenges?.GetById(id);
            var isWanted = data != null && HasPendingChallenge(challenge)
                && (challenge.HasNonAdsUnclaimedReward() || RequirementsFactory.Validate(data.VisibilityRequirement, defaultValue: true));
            if (!isWanted) RemoveIndividualChallenge(id);
        }
    }

    private void HandleGameData()
    {
        var built = BuildFromGameData();
        UpdateNewChallengeNotification(built);
        if (built.Count > 0) Model.NotifyChanges();
        foreach (var challenge in ChallengeInstances.Values) Observe(challenge);
    }

    /// <summary>So that its start and its end are noticed.</summary>
    private static void Observe(ChallengeInstanceData challenge)
    {
        if (challenge.EntryTimeSlot == null) challenge.BuildTimeSlot();
        var (id, now, profile) = (challenge.EntryTimeSlot!.ID, AppCore.Time.ClientTime, AppManagers.Profiles.Current);
        AppManagers.Scheduler.ObserveTimeSlot(id, now, challenge.StartDate, challenge.EndDate, profile, isGameDataTime: false); // on the player's clock already
    }

    private void AddIndividualChallenge(string id, ChallengeInstanceData challenge)
    {
        ChallengeInstances[id] = challenge;
        ToggleSources(challenge, add: true);
    }

    private void RemoveIndividualChallenge(string id)
    {
        if (!ChallengeInstances.Remove(id, out var challenge)) return;
        ToggleSources(challenge, add: false);
        if (challenge.HasBegun() && !HasPendingChallenge(Model.Before.GetValueOrDefault(id))) Model.Before[id] = challenge;
    }

    private void AddItemSources()
    {
        foreach (var challenge in ChallengeInstances.Values) ToggleSources(challenge, add: true);
    }

    private static void ToggleSources(ChallengeInstanceData challenge, bool add)
    {
        ToggleRewardsFrom(challenge, add);
        ToggleRequirementsFrom(challenge, add);
    }

    /// <summary>Whoever can be won is shown with the way to them.</summary>
    private static void ToggleRewardsFrom(ChallengeInstanceData challenge, bool add)
    {
        foreach (var reward in challenge.RewardTiers.SelectMany(tier => tier.Rewards).Select(AppManagers.Rewards.GetAvailableReward))
            if (reward.IsCharacter || reward.IsBoard) ToggleSource(reward.IsCharacter, reward.ID!, ItemSource.Challenge, challenge.ChallengeID!, add);
    }

    private static void ToggleRequirementsFrom(ChallengeInstanceData challenge, bool add)
    {
        if (challenge.Requirements is not { Participation: not null } requirements) return;
        foreach (var kind in (RequirementType[])[RequirementType.SelectedCharacter, RequirementType.SelectedHoverboard])
        {
            foreach (var item in requirements.GetMetaItems(kind))
            {
                var (source, relatedData) = item.Tryable ? (ItemSource.Challenge, challenge.ChallengeID!) : (ItemSource.ChallengePurchase, "");
                ToggleSource(kind == RequirementType.SelectedCharacter, item.ID, source, relatedData, add);
            }
        }
    }

    private static void ToggleSource(bool isCharacter, string id, ItemSource source, string relatedData, bool add)
    {
        switch (isCharacter, add)
        {
            case (true, true): AppManagers.Characters.AddSource(id, source, relatedData); break;
            case (true, false): AppManagers.Characters.RemoveSource(id, source); break;
            case (false, true): AppManagers.Boards.AddSource(id, source, relatedData); break;
            case (false, false): AppManagers.Boards.RemoveSource(id, source); break;
        }
    }
}
