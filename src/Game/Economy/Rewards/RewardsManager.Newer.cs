using MAVRO.App;
using MAVRO.Base.Logging;

namespace MAVRO.Economy.Rewards;

/// <summary>Rewards that only a newer version of the game knows. They wait in the profile until it comes.</summary>
public partial class RewardsManager
{
    /// <summary>Of the text that tells the player so.</summary>
    public const string TooNewKey = "ui.mail.tooNew";

    /// <summary>For what comes from elsewhere: one mistake there must not freeze the game, or make somebody rich.</summary>
    /// <returns>False, and a line in the log, if there is too much of something.</returns>
    public static bool IsPlausible(IReadOnlyCollection<RewardItemData?>? rewards, string sender)
    {
        if (rewards == null || rewards.Count <= MostAtOnce && rewards.All(HasPlausibleValue)) return true;
        CrashReportWrapper.LogVantorException($"[RewardsManager]::Refused {rewards.Count} rewards from {sender}");
        return false;

        static bool HasPlausibleValue(RewardItemData? reward) => reward == null || reward.Value >= 0 && reward.Value <= RewardKind.Of(reward.Type).Most;
    }

    /// <summary>Gives what has waited and is known by now.</summary>
    /// <returns>What the player got, to be shown.</returns>
    public List<RewardItemData> GiveKept()
    {
        var given = new List<RewardItemData>();
        foreach (var kept in AppManagers.Profiles.Current.Wallet.TakeKept(kept => kept.Reward!.IsKnown))
        {
            AddReward(kept.Reward!, kept.Origin);
            given.Add(kept.Reward!);
        }
        return given;
    }

    private static bool KeepIfUnknown(RewardItemData reward, RewardOrigin origin)
    {
        if (reward.IsKnown) return false;
        EngineLog.Warning($"{reward.TypeName} {reward.ID} waits for a version of the game that knows it.");
        AppManagers.Profiles.Current.Wallet.Keep(reward, origin);
        return true;
    }
}
