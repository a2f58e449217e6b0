using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Events;

namespace MAVRO.Missions.Sets;

/// <summary>
/// Missions come in sets; a finished set raises the player's multiplier. They are completed while one runs,
/// but only the missions screen makes them count, by claiming: see <see cref="TryClaimSetProgress"/> and <see cref="TryUpdateMissionSet"/>.
/// </summary>
public partial class MissionsManager
{
    private const string SkipMission = "skipMission";
    private readonly Log _logger = new(new LogChannelEngine("MissionsManager", LogLevel.Error | LogLevel.Info));

    public MissionsManager()
    {
        RequirementsFactory.Add<RequirementUnclaimedMissionSet>(RequirementType.UnclaimedMissionSet);
        AdPlacementsManager.Deeds[SkipMission] = mission => SetMissionAsCompletedByAds(int.TryParse(mission, out var index) ? index : -1);
    }

    public ListenerList<Action> OnProgressUpdated { get; } = new();

    /// <summary>Other missions, or the same with other goals.</summary>
    public ListenerList<Action> OnActiveMissionSetUpdated { get; } = new();

    /// <summary>Also told again whenever the game data or the profile comes in anew.</summary>
    public ListenerList<Action<MissionSetData>> OnMissionSetCompleted { get; } = new();

    /// <summary>All missions of the set are done: its reward waits.</summary>
    public ListenerList<Action> OnMissionSetClaimable { get; } = new();
    public ListenerList<Action<MissionEntry>> OnMissionPurchased { get; } = new();
    public ListenerList<Action<MissionEntry>> OnMissionCompleted { get; } = new();
    public ListenerList<Action<MissionEntry, SharedFeaturePlacementType>> OnMissionCompletedClaimed { get; } = new();

    public int CurrentMissionSetIndex => Model.CurrentMissionSet;
    public RewardItemData? CurrentReward => GetMissionSet(CurrentMissionSetIndex)?.Reward;
    public bool IsActiveSetCompleted => Model.IsActiveSetCompleted();
    public bool IsActiveSetCompletedAndClaimed => Model.IsActiveSetCompletedAndClaimed();

    /// <summary>Every mission is done, and the player hasn't been shown yet.</summary>
    public bool IsActiveSetClaimable => IsActiveSetCompleted && !IsActiveSetCompletedAndClaimed;

    private static MissionsModel Model => AppManagers.Profiles.Current.Missions;

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize()
    {
        AppManagers.Profiles.OnProfileLoaded.Add(_ =>
        {
            InitializeMissions();
            ForgetLastRun(); // it was left by closing the game
        });
        AppManagers.Profiles.OnProfileMerged.Add(_ => InitializeMissions());
        GameDataManager.Instance.OnGameDataProcessed.Add(InitializeMissions);
        AppManagers.Shop.PurchaseComplete.Add(OnPurchaseComplete);
        EventProvider.RunStarted.AddListener(ClearMissionsBeforeRun);
        EventProvider.State_PlayerQuitRun.AddListener(CalculateMissionsStateAfterRun);
        EventProvider.State_TLR_RunEndedDueToTime.AddListener(CalculateMissionsStateAfterRun);
        EventProvider.State_CharacterDied.AddListener(OnPlayerDied);
        MissionTargetHelper.Instance.TargetUpdate.Add(OnTargetUpdate);
        MissionTargetHelper.Instance.TargetReset.Add(OnTargetReset);
        MissionConditionHelper.Instance.ConditionReset.Add(OnConditionReset);
        MissionTargetHelper.Instance.Setup();
        MissionConditionHelper.Instance.Setup();
    }

    public void InitializeMissions()
    {
        if (AppManagers.Profiles.Current == null || GameDataManager.Instance.Missions == null) return; // either may come first
        ActivateMissionSet();
        RefreshAdsPlacements();
        NotifyIfSetStateUpdated();
    }

    /// <summary>The story first, then those that repeat, for ever.</summary>
    public MissionSetData? GetMissionSet(int index)
    {
        var (story, repeatable) = (GameDataManager.Instance.Missions?.StorySets ?? [], GameDataManager.Instance.Missions?.RepeatableSets ?? []);
        if (index < story.Length) return story[index];
        if (repeatable.Length > 0) return repeatable[(index - story.Length) % repeatable.Length];
        _logger.Error("There are no repeatable mission sets available.");
        return null;
    }

    /// <summary>Progress stays where the set is the same as before.</summary>
    public void ActivateMissionSet()
    {
        if (GetMissionSet(CurrentMissionSetIndex) is not { } set) return;
        var active = Model.ActiveMissions;
        for (var i = 0; i < set.Missions.Length; i++)
        {
            if (active.Count <= i) active.Add(new());
            var mission = set.Missions[i];
            active[i].Target = mission.Target;
            active[i].Condition = mission.Condition;
            active[i].Goal = mission.Goal;
            active[i].Index = i;
            active[i].Completed |= mission.Condition == MissionCondition.Exactly ? active[i].Progress == mission.Goal : active[i].Progress >= mission.Goal;
        }
        OnActiveMissionSetUpdated.Raise();
    }

    public ActiveMissionsSnapshot GetStateSnapshot() => new(Model.ActiveMissions.Select(mission => mission.Clone()), CurrentMissionSetIndex, CurrentReward);
    public int UnclaimedCompletedMissions() => Model.ActiveMissions.Count(mission => mission is { Completed: true, Claimed: false });
    public static bool IsSetCompleted(IReadOnlyList<MissionEntry> missions) => missions.All(mission => mission.Completed);
    public static bool IsSetCompletedAndClaimable(IReadOnlyList<MissionEntry> missions) => IsSetCompleted(missions) && missions.Any(mission => !mission.Claimed);

    /// <summary>What it costs to have a mission done: more from set to set.</summary>
    public Currency GetMissionSkipCost()
    {
        var data = GameDataManager.Instance.Missions!;
        var price = data.SkipPriceMin + (long)CurrentMissionSetIndex * data.SkipInflation;
        return new() { CurrencyType = CurrencyType.Coins, Value = (int)Math.Min(price, data.SkipPriceMax) };
    }

    /// <summary>An advert may complete this one.</summary>
    public bool IsValidWithAds(int index) => !AppManagers.AdPlacements.IsAdPlacementCapped(SkipMission) && Model.CurrentSkipWithAdsMission == index;

    /// <summary>Shows the player how far the mission has come. Tells whether there was anything new.</summary>
    public bool TryClaimProgress(MissionEntry mission, SharedFeaturePlacementType placement)
    {
        if (mission.Claimed) return false;
        mission.ClaimedProgress = mission.Progress;
        OnProgressUpdated.Raise();
        if (mission.Completed) OnMissionCompletedClaimed.Raise(mission, placement);
        Model.NotifyChanges();
        return true;
    }

    /// <inheritdoc cref="TryClaimProgress"/>
    public bool TryClaimSetProgress(SharedFeaturePlacementType placement)
    {
        var hasClaimed = false;
        foreach (var mission in Model.ActiveMissions) hasClaimed |= TryClaimProgress(mission, placement);
        return hasClaimed;
    }

    /// <summary>Pays the reward of a set that is done and claimed, and begins the next one.</summary>
    public bool TryUpdateMissionSet()
    {
        var isDone = Model.ActiveMissions.Count > 0 && IsActiveSetCompletedAndClaimed && GetMissionSet(CurrentMissionSetIndex) != null;
        if (isDone)
        {
            AppManagers.Rewards.AddRewardToWallet(CurrentReward, RewardOrigin.Mission, forceQueue: false);
            Model.CompleteSet();
            ActivateMissionSet();
        }
        RefreshAdsPlacements();
        return isDone;
    }

    /// <summary>For developers: as if the player had got this far.</summary>
    public void SetMissionProgress(MissionEntry mission, int progress)
    {
        mission.Progress = progress;
        Model.MarkAsDirty();
    }

    /// <summary>For developers: as if the player had been shown.</summary>
    public void ClaimMissionProgress(MissionEntry mission)
    {
        mission.ClaimedProgress = mission.Progress;
        NotifyIfSetStateUpdated();
        Model.NotifyChanges();
        OnProgressUpdated.Raise();
    }

    /// <summary>For developers: on to the next set, without the reward.</summary>
    public void SkipMissionSet()
    {
        Model.CompleteSet();
        ActivateMissionSet();
        RefreshAdsPlacements();
        OnProgressUpdated.Raise();
        OnActiveMissionSetUpdated.Raise();
    }

    /// <summary>Chooses the mission that an advert may complete, now and then another.</summary>
    private void RefreshAdsPlacements()
    {
        var model = Model;
        if (model.IsActiveSetCompleted())
        {
            model.CurrentSkipWithAdsMission = -1;
            return;
        }
        var interval = TimeSpan.FromHours(GameDataManager.Instance.Missions?.CompletedMissionsAdsHoursInterval ?? 0);
        if (model.CurrentSkipWithAdsMission >= 0 || !IsCooldownReached(model.MissionSetLastAdsCheckUpdateTime, interval)) return;
        if (AppManagers.AdPlacements.IsAdPlacementCapped(SkipMission)) return;
        var open = model.ActiveMissions.FindAll(mission => !mission.Completed);
        (model.CurrentSkipWithAdsMission, model.MissionSetLastAdsCheckUpdateTime) = (open[EngineRandomGen.Range(0, open.Count)].Index, AppCore.Time.ClientTime);
    }

    private static bool IsCooldownReached(DateTime source, TimeSpan cooldown) => AppCore.Time.ClientTime - source >= cooldown;

    private void NotifyIfSetStateUpdated()
    {
        if (!IsActiveSetCompleted || GetMissionSet(CurrentMissionSetIndex) is not { } set) return;
        OnMissionSetCompleted.Raise(set);
        if (IsActiveSetClaimable) OnMissionSetClaimable.Raise();
    }

    private void OnPurchaseComplete(ProductData product)
    {
        if (product.ProductType != ProductType.LootBox || product.IsFree) return;
        foreach (var item in product.Items)
        {
            if (item.ID is RewardsManager.MysteryBoxId or RewardsManager.SuperMysteryBoxId or RewardsManager.MiniMysteryBoxId)
                OnTargetUpdate(MissionTarget.BuyMysteryBox, item.Value);
        }
    }
}
