/*
 * Builds the list of achievements from the game data and the profile, and writes progress back.
 * Prepare replaces the Achievement objects whenever a profile is loaded or merged or game data is
 * processed, so a reference held across such an event goes stale. SharedAchievementSystem changes
 * the progress on these same objects, and SaveState copies it into the AchievementsModel of the
 * profile. CollectAchievement pays for a tier, moves on to the next and saves. The list stays
 * empty until Initialize has run and both profile and game data are there.
 */
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;

namespace MAVRO.Missions.Achievements;

/// <summary>Keeps the achievements as they stand, and pays for the tiers that were reached. <see cref="SharedAchievementSystem"/> counts them.</summary>
public class AchievementsManager
{
    /// <summary>All achievements were made anew.</summary>
    public ListenerList<Action> AchievementsUpdated { get; } = new();

    /// <summary>
    /// Teaches the reward code to hand out trophies: one that is given goes straight into the
    /// current profile.
    /// </summary>
    public AchievementsManager() =>
        RewardKind.Add(RewardType.Trophy, new() { Give = (reward, _) => AppManagers.Profiles.Current.Trophies.AddTrophy(reward.ID ?? "") });

    /// <summary>The profile has learned of more progress.</summary>
    public ListenerList<Action> AchievementsStateSaved { get; } = new();

    /// <summary>In the order of the game data.</summary>
    public List<Achievement> AllAchievements { get; } = [];

    private static AchievementData[] Known => GameDataManager.Instance.Achievements?.Achievements ?? [];
    private static TrophyData[] Sets => GameDataManager.Instance.TrophySets?.Sets ?? [];

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize()
    {
        // The profile and the game data may come in either order. Prepare returns early without a
        // profile and finds nothing in Known without data, so the later of the two fills the list.
        AppManagers.Profiles.OnProfileLoaded.Add(_ => Prepare());
        AppManagers.Profiles.OnProfileMerged.Add(_ => Prepare());
        GameDataManager.Instance.OnGameDataProcessed.Add(Prepare);
    }

    /// <summary>
    /// Case matters here, unlike in GetTrophySet. Null also for a Facebook achievement that Prepare
    /// left out.
    /// </summary>
    public Achievement? GetAchievement(string type) => AllAchievements.Find(achievement => achievement.Definition.Type == type);

    /// <summary>Pays for the current tier, and goes on to the next one.</summary>
    /// <param name="shown">All may have been made anew since then.</param>
    public void CollectAchievement(Achievement? shown)
    {
        // An object from before a rebuild still has its old tier. If the tier has moved on since,
        // nothing is paid, so an old screen can't collect the next reward.
        if (shown == null || GetAchievement(shown.Definition.Type) is not { } achievement || achievement.CurrentTier != shown.CurrentTier) return;
        if (achievement is not { IsAchievementCompleted: false, NextReward: { } reward }) return;
        AppManagers.Rewards.AddRewardToWallet(reward, RewardOrigin.Achievement, forceQueue: false);
        AppManagers.Analytics.LogEvent(new AchievementCollectedEvent().Configure(achievement.Definition.Type, achievement.Goal, achievement.CurrentTier, reward.Value));
        // The reward and the event above need the goal and number of the paid tier, so the tier
        // may rise only after them.
        achievement.CurrentTier++;
        achievement.NotifiedTier = achievement.GetCurrentActiveTier() - 1;
        if (!achievement.IsAchievementCompleted)
        {
            achievement.TakeTier();
            if (!achievement.KeepsProgressBetweenTiers) achievement.Progress = 0;
            // The trophies are used up only if another tier follows. After the last tier the
            // player keeps them.
            if (achievement.IsTrophy && GetTrophySet(achievement.Definition.Type) is { } set)
                AppManagers.Profiles.Current.Trophies.RemoveTrophySet(set.Targets);
        }
        SaveState();
    }

    /// <summary>Puts the progress into the profile, which never falls back within a tier.</summary>
    public void SaveState()
    {
        var (model, hasChanged) = (AppManagers.Profiles.Current.Achievements, false);
        foreach (var data in Known)
        {
            if (GetAchievement(data.Type) is not { } achievement) continue;
            if (model.GetByType(data.Type) is not { } state)
            {
                model.Achievements.Add(state = new() { Type = data.Type });
                hasChanged = true;
            }
            // A lower tier in memory must not overwrite what the profile has.
            if (achievement.CurrentTier < state.Tier) continue; // another device was further, and the news is still on its way
            var progress = achievement.KeepsProgressBetweenTiers ? Math.Max(achievement.Progress, state.Progress) : achievement.Progress;
            // Less progress is stored only with a higher tier. With 10 stored for tier 0, a fresh
            // 0 in tier 1 is written, but a 4 still in tier 0 is not.
            if (progress <= state.Progress && achievement.CurrentTier <= state.Tier) continue;
            (state.Progress, state.Tier) = (progress, achievement.CurrentTier);
            hasChanged = true;
        }
        if (!hasChanged) return;
        model.NotifyChanges();
        AchievementsStateSaved.Raise();
    }

    public List<TrophyData> GetTrophySets() => [.. Sets];
    public List<string> GetAllTrophyTargets() => [.. Sets.SelectMany(set => set.Targets)];
    public TrophyData? GetTrophySet(string setId) => Array.Find(Sets, set => set.Id.Equals(setId, StringComparison.OrdinalIgnoreCase));

    /// <summary>1 when the set is complete.</summary>
    public int GetTrophyAchievementProgress(string setId)
    {
        // An unknown set ends in the catch and gives 0. A set without targets counts as complete,
        // as TrueForAll holds for an empty list.
        try { return AppManagers.Profiles.Current.Trophies.IsSetComplete(GetTrophySet(setId)!.Targets) ? 1 : 0; }
        catch (Exception e)
        {
            var message = $"Error while trying to fetch progress for trophy achievement {setId}.";
            EngineLog.Error(message);
            CrashReportWrapper.LogException(new VantorException(message, e));
            return 0;
        }
    }

    public void RefreshProgressRatios()
    {
        foreach (var achievement in AllAchievements) achievement.ProgressRatio = GetProgressRatio(achievement);
    }

    public float GetProgressRatio(Achievement achievement)
    {
        // A trophy achievement has only 0 or 1 as progress, so its bar counts the trophies owned
        // instead: 2 of 4 give 0.5.
        if (!achievement.IsTrophy) return Ratio(achievement.Progress, achievement.Goal);
        if (GetTrophySet(achievement.Definition.Type) is not { } set) return 0;
        return Ratio(AppManagers.Profiles.Current.Trophies.CountEarnedTrophies(set.Targets), set.Targets.Count);

        static float Ratio(int done, int all) => all == 0 ? 0 : Math.Clamp(done / (float)all, 0, 1);
    }

    private void Prepare()
    {
        if (AppManagers.Profiles.Current is not { } profile) return;
        // Kept so that the counts of the current run can be carried over below.
        Achievement[] former = [.. AllAchievements];
        AllAchievements.Clear();
        foreach (var data in Known)
        {
            if (data.RequiresFacebook() && !profile.AllowsSocialRewards) continue;
            var state = profile.Achievements.GetByType(data.Type);
            // The trophies themselves decide, not the stored number. This writes into the
            // profile's own entry, without notifying anyone.
            if (state != null && data.IsTrophy()) state.Progress = GetTrophyAchievementProgress(data.Type);
            var achievement = new Achievement { Definition = data, CurrentTier = state?.Tier ?? 0, TierGoals = [.. data.Tiers.Select(tier => tier.Goal)] };
            if (!achievement.IsAchievementCompleted) achievement.Progress = state?.Progress ?? 0;
            // The result of a run may still be on its way.
            achievement.SingleRunProgress = Array.Find(former, known => known.Definition.Type == data.Type)?.SingleRunProgress ?? 0;
            achievement.TakeTier();
            // Marks the tiers below the active one as announced, so that loading a profile doesn't
            // announce them again.
            achievement.NotifiedTier = achievement.GetCurrentActiveTier() - 1;
            AllAchievements.Add(achievement);
        }
        AchievementsUpdated.Raise();
    }
}
