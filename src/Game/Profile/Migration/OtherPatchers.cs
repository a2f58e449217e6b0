using MAVRO.Accounts.Identity;
using MAVRO.App;
using MAVRO.Economy.Upgrades;
using MAVRO.Missions.Sets;
using MAVRO.Notices.Badges;

namespace MAVRO.Profile.Migration;

/// <summary>Gives doubled coins their present id where they were stored under another.</summary>
public sealed class UpgradesModelPatcherV1 : ModelPatcher<UpgradesModel>
{
    protected override void ApplyPatchesInner(UpgradesModel model)
    {
        if (!model.ActiveModifiers.Remove("coin_doubler", out var entry)) return;
        entry.Value.Id = UpgradesModelMigratorV1.DoubleCoins;
        model.ActiveModifiers[UpgradesModelMigratorV1.DoubleCoins] = entry;
    }
}

/// <summary>Whoever is linked to Facebook has the name and the picture fetched anew.</summary>
public sealed class IdentityModelFacebookRefreshPatch : ModelPatcher<IdentityModel>
{
    protected override void ApplyPatchesInner(IdentityModel model) => model.NeedsToRefreshToken |= AppManagers.Auth.HasLinkToProvider("facebook");
}

/// <summary>Progress from before it was shown step by step counts as shown.</summary>
public sealed class MissionsModelClaimedProgressPatch : ModelPatcher<MissionsModel>
{
    protected override void ApplyPatchesInner(MissionsModel model)
    {
        foreach (var mission in model.ActiveMissions ?? []) mission.ClaimedProgress = mission.Progress;
    }
}

/// <summary>Removes badges whose paths mean nothing any more.</summary>
public sealed class InGameNotificationsModelCleaner : ModelPatcher<InGameNotificationsModel>
{
    protected override void ApplyPatchesInner(InGameNotificationsModel model) => model.CurrentNotifications.Clear();
}
