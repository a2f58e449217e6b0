/*
 * Turns game events into progress on the Achievement objects that AchievementsManager owns. Setup
 * subscribes the handlers, which go through Add or Set to UpdateAchievementProgress, where a newly
 * reached tier is announced. The save option decides when the manager writes to the profile: at
 * once, only on reaching a tier, or later by the caller. Counts of a single run live in
 * SingleRunProgress, are cleared when a run starts, and feed the best result in Progress. Rebuild
 * must follow each renewal of the manager's list, or the counts would go to objects that are no
 * longer saved.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Base.Clocks;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Missions.Sets;
using MAVRO.Notices.Badges;
using MAVRO.Profile;
using MAVRO.Runner.Powers;
using static MAVRO.Missions.Achievements.AchievementSaveOption;

namespace MAVRO.Missions.Achievements;

/// <summary>Counts what happens in the game towards achievements, and announces the tiers that are reached.</summary>
public sealed class SharedAchievementSystem : BaseThemeSystem<AchievementSystem>
{
    private const string TopRunChampionAchievementBracket = "champion", TopRunRank0AchievementBracket = "diamond";
    private const string TopRunRank1AchievementBracket = "gold", TopRunRankNoMedalAchievementBracket = "none";

    /// <summary>
    /// Holds the same objects as the manager's list, so SaveState sees what is counted here. Case
    /// is ignored, as it is when the manager looks up a trophy set.
    /// </summary>
    private readonly Dictionary<string, Achievement> _achievements = new(StringComparer.OrdinalIgnoreCase);
    private readonly GlobalBool _isInPlayState = VariableProvider.Instance.GetBool(BoolVariableId.IsInPlayState)!;

    /// <summary>When the shoes were put on. -1 while they are off.</summary>
    private float _springShoeTimer = -1;

    private static AchievementsManager Manager => AppManagers.Achievements;
    private static ProfileModel Profile => AppManagers.Profiles.Current;

    public override void Setup()
    {
        // The trophies belong to a profile, so without one there is nothing to listen to.
        if (Profile is { } profile) Listen(profile.Trophies.OnChanged, HandleTrophiesChanged);
        Listen(AppManagers.Missions.OnMissionCompleted, HandleMissionCompleted);
        Listen(AppManagers.WordHunt.OnWordHuntCompleted, HandleWordHuntCompleted);
        Listen(AppManagers.CharacterHunt.OnCharacterHuntCompleted, HandleCharacterHuntCompleted);
        Listen(AppManagers.AdPlacements.OnDailyVideoWatched, () => Add(AchievementDefinition.WatchAdForKeys, 1, AlwaysSave));
        Listen(AppManagers.TopRun.OnCollectTopRunReward, HandleTopRunReward);
        Listen(Manager.AchievementsUpdated, Rebuild);
        // What is owned is counted afresh and set, not added, so an event that comes twice does no
        // harm to the number.
        Listen(AppManagers.Boards.OnBoardAdded, (_, _) => Set(AchievementDefinition.OwnBoards, Profile.Boards.NumberOfOwnedBoards(), AlwaysSave));
        Listen(AppManagers.Characters.OnCharacterAdded, (_, _) => Set(AchievementDefinition.OwnCharacters, Profile.Characters.NumberOfOwnedCharacter(), AlwaysSave));
        Listen(AppManagers.Characters.OnOutfitAdded, (_, _) => Set(AchievementDefinition.OwnOutfits, Profile.Characters.NumberOfOwnedOutfits(), AlwaysSave));
        Listen(AppManagers.Leaderboards.CollectedCoinsFromFriend, coins => Add(AchievementDefinition.CoinsFromFriends, coins, AlwaysSave));
        Listen(AppManagers.Rewards.MysteryBoxOpened, () => Add(AchievementDefinition.OpenMysteryBoxes, 1, AlwaysSave));
        Listen(AppManagers.Rewards.SuperMysteryBoxOpened, () => Add(AchievementDefinition.OpenSuperMysteryBoxes, 1, AlwaysSave));
        Listen(AppManagers.Rewards.JackpotAquired, () => Add(AchievementDefinition.Jackpots, 1, AlwaysSave));
        Listen(EventProvider.State_GameStartedRun, HandleRunStarted);
        Listen(EventProvider.Powerup_StateChanged, HandlePowerupChanged);
        Listen(EventProvider.State_GameEndedRun, HandleRunEnded);
        Listen(MissionTargetHelper.Instance.TargetUpdate, HandleTargetUpdate);
        Listen(MissionTargetHelper.Instance.TargetReset, HandleTargetReset);
        // The manager may have filled its list before this system was listening, so the first
        // lookup is built by hand.
        Rebuild();
    }

    private void Rebuild()
    {
        _achievements.Clear();
        foreach (var achievement in Manager.AllAchievements) _achievements[achievement.Definition.Type] = achievement;
        if (Profile is not { } profile) return;
        // These three are counted from the profile at each rebuild, so nothing is lost by not
        // saving them here.
        Set(AchievementDefinition.OwnCharacters, profile.Characters.OwnedCharacters.Count, SkipSave);
        Set(AchievementDefinition.OwnOutfits, profile.Characters.NumberOfOwnedOutfits(), SkipSave);
        Set(AchievementDefinition.OwnBoards, profile.Boards.OwnedBoards.Count, SkipSave);
        // The count for a single event starts over while the hunt stands at its first word.
        if (profile.CharacterHunt.CurrentWordIndex == 0) ResetAchievementProgress(AchievementDefinition.LetterHuntsCompleteSingleEvent.StringId);
    }

    private void Add(AchievementDefinition type, int amount, AchievementSaveOption saveOption) =>
        UpdateAchievementProgress(type.StringId, amount, setProgress: false, saveOption);

    private void Set(AchievementDefinition type, int amount, AchievementSaveOption saveOption) =>
        UpdateAchievementProgress(type.StringId, amount, setProgress: true, saveOption);

    private void UpdateAchievementProgress(string achievementType, int amount, bool setProgress, AchievementSaveOption saveOption)
    {
        // Types that the game data lacks, or that were left out for this player, are ignored, as
        // are completed ones. Then nothing is saved either, even with AlwaysSave.
        if (!_achievements.TryGetValue(achievementType, out var achievement) || achievement.IsAchievementCompleted) return;
        if (achievement.IsSingleRun)
        {
            // With a best of 500, a run at 300 leaves Progress at 500, and one at 700 raises it to
            // 700. An exact goal leaves Progress alone until HandleRunEnded, since the run may
            // still go past it.
            achievement.SingleRunProgress = setProgress ? amount : achievement.SingleRunProgress + amount;
            if (!achievement.IsTrackedExactly) achievement.Progress = Math.Max(achievement.Progress, achievement.SingleRunProgress);
        }
        else achievement.Progress = setProgress ? amount : achievement.Progress + amount;
        if (IsNewlyReached(achievement)) Announce(achievement, saveOption);
        if (saveOption == AlwaysSave) Manager.SaveState();
    }

    /// <summary>A goal that is passed over, not met, is told by its badge only.</summary>
    private static bool IsNewlyReached(Achievement achievement) =>
        achievement.Progress >= achievement.Goal && !achievement.IsTrackedExactly
        && achievement.HasJustCompletedTier() && achievement.NotifiedTier < achievement.GetCurrentActiveTier() - 1;

    private static void Announce(Achievement achievement, AchievementSaveOption saveOption)
    {
        // Set before the event goes out, so that a listener that causes more counting can't have
        // the same tier announced twice.
        achievement.NotifiedTier = achievement.GetCurrentActiveTier() - 1;
        EventProvider.Ui_AchievementComplete.DispatchEvent(achievement);
        // With AlwaysSave the caller saves right after this, so only SaveIfComplete needs it here.
        if (saveOption == SaveIfComplete) Manager.SaveState();
        var tomorrow = AppCore.Time.ClientToday.AddDays(1);
        AppManagers.InGameNotifications.AddOrUpdateNotification(achievement.NotificationPath, UINotificationType.Generic, tomorrow, canBeSeen: true);
    }

    private void ResetAchievementProgress(string achievementType)
    {
        if (!_achievements.TryGetValue(achievementType, out var achievement)) return;
        // For a single run only the current count is lost. The best result in Progress stays.
        if (achievement.IsSingleRun) achievement.SingleRunProgress = 0;
        else achievement.Progress = 0;
    }

    private void HandleRunStarted()
    {
        // Shoes still on when the last run ended must not add their time to this one.
        _springShoeTimer = -1;
        foreach (var achievement in _achievements.Values)
            if (achievement.IsSingleRun) achievement.SingleRunProgress = 0;
    }

    private void HandleRunEnded()
    {
        // Only now is the count final. With a goal of 100, a run that ends at 100 counts, and one
        // that ends at 99 or 101 does not.
        foreach (var achievement in _achievements.Values)
            if (achievement.IsTrackedExactly && achievement.SingleRunProgress == achievement.Goal) achievement.Progress = achievement.SingleRunProgress;
        // Also stores what was counted during the run with SaveIfComplete and did not reach a
        // goal.
        Manager.SaveState();
    }

    private void HandlePowerupChanged(PowerupStateData power)
    {
        if (power.Type != PowerType.SpringShoes) return;
        if (power.Enabled)
        {
            // A second pair picked up while the first is on keeps the old start, so the whole
            // stretch is measured as one.
            if (_springShoeTimer < 0) _springShoeTimer = VantorTime.time;
            return;
        }
        // Part seconds are dropped each time, and the stretches of one run add up: 12.9 and 8.2
        // seconds give 12 + 8 = 20. Being switched off without having been on adds nothing.
        if (_springShoeTimer >= 0) Add(AchievementDefinition.SpringShoesActive, (int)(VantorTime.time - _springShoeTimer), SaveIfComplete);
        _springShoeTimer = -1;
    }

    private void HandleTrophiesChanged(ModelBase _)
    {
        // Each set gives 0 or 1 to the achievement of the same id. A set that is no longer
        // complete falls back to 0 in memory. One save after the loop serves them all.
        foreach (var set in Manager.GetTrophySets())
            UpdateAchievementProgress(set.Id, Manager.GetTrophyAchievementProgress(set.Id), setProgress: true, SkipSave);
        Manager.SaveState();
    }

    private void HandleMissionCompleted(MissionEntry _)
    {
        Add(AchievementDefinition.CompleteMissions, 1, _isInPlayState.Value ? SaveIfComplete : AlwaysSave); // a run saves at its end
        // Missions completed outside a run don't count for a single run.
        if (_isInPlayState.Value) Add(AchievementDefinition.MissionsSingleRun, 1, SaveIfComplete);
    }

    /// <summary>
    /// The streak can shrink, and Progress in memory with it. SaveState keeps the larger number for
    /// this type: after a stored 3, a new streak of 1 leaves 3 in the profile.
    /// </summary>
    private void HandleWordHuntCompleted() => Set(AchievementDefinition.CompleteDailyInRow, Profile.WordHunt.CurrentStreak, AlwaysSave);

    private void HandleCharacterHuntCompleted()
    {
        Add(AchievementDefinition.LetterHuntsComplete, 1, SkipSave);
        Add(AchievementDefinition.LetterHuntsCompleteSingleEvent, 1, SkipSave);
        Manager.SaveState();
    }

    private void HandleTopRunReward(string bracket)
    {
        // A better bracket counts for the lesser ones too. "champion" adds to all four, "diamond"
        // to the medal, rank 0 and rank 1, and "gold" to the medal and rank 1. "none" adds
        // nothing.
        if (bracket != TopRunRankNoMedalAchievementBracket) Add(AchievementDefinition.TopRunMedal, 1, SkipSave);
        if (bracket == TopRunChampionAchievementBracket) Add(AchievementDefinition.TopRunChampion, 1, SkipSave);
        if (bracket is TopRunChampionAchievementBracket or TopRunRank0AchievementBracket) Add(AchievementDefinition.TopRunRank0, 1, SkipSave);
        if (bracket is TopRunChampionAchievementBracket or TopRunRank0AchievementBracket or TopRunRank1AchievementBracket) Add(AchievementDefinition.TopRunRank1, 1, SkipSave);
        Manager.SaveState();
    }

    private void HandleTargetUpdate(MissionTarget target, int amount)
    {
        switch (target)
        {
            // The same score feeds three achievements, and each loses its run count by its own
            // mistake: a coin, a dodge or leaving the lane. After 4000 points, a coin and 1500
            // more, the count without coins is 1500, while the best stays at least 4000.
            case MissionTarget.CollectScore:
                Add(AchievementDefinition.ScoreNoCoinsSingleRun, amount, SaveIfComplete);
                Add(AchievementDefinition.ScoreNoDodgeSingleRun, amount, SaveIfComplete);
                Add(AchievementDefinition.ScoreSingleLane, amount, SaveIfComplete);
                break;
            case MissionTarget.DodgeBarriers: ResetAchievementProgress(AchievementDefinition.ScoreNoDodgeSingleRun.StringId); break;
            case MissionTarget.PickupCoins:
                Add(AchievementDefinition.PickupCoinsSingleRun, amount, SaveIfComplete);
                ResetAchievementProgress(AchievementDefinition.ScoreNoCoinsSingleRun.StringId);
                break;
            case MissionTarget.PickupKeys: Add(AchievementDefinition.PickupKeys, amount, SaveIfComplete); break;
            case MissionTarget.PickupPowerups: Add(AchievementDefinition.PickupPowerups, amount, SaveIfComplete); break;
            // The daily challenges have no AchievementDefinition, so they are counted by name, and
            // only if the game data lists them.
            case MissionTarget.DailyChallengeClaim: UpdateAchievementProgress(AchievementData.DailyChallengeClaim, amount, setProgress: false, AlwaysSave); break;
            case MissionTarget.DailyChallengeComplete: UpdateAchievementProgress(AchievementData.DailyChallengeComplete, amount, setProgress: false, AlwaysSave); break;
        }
    }

    private void HandleTargetReset(MissionTarget target)
    {
        if (target == MissionTarget.StayInLane) ResetAchievementProgress(AchievementDefinition.ScoreSingleLane.StringId);
    }
}
