using MAVRO.App.Bootstrap;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;

namespace MAVRO.App.StartUp;

public sealed class BootstrapPlayerProfile : LoggedBootstrapExecuteable
{
    public override string Name => "PlayerProfile";
    protected override Task DoExecute() => AppManagers.Profiles.LoadProfile();
}

/// <summary>Applies the game data and makes the loaded profile the current one. All of it on the main thread: managers look at both every frame.</summary>
public sealed class BootstrapFinishProfile : LoggedBootstrapExecuteable
{
    public override string Name => "FinishProfile";

    protected override async Task DoExecute()
    {
        AppManagers.Instance.Initialize();
        if (OstrelHelperAsync.Instance.DeserializedAndApplyFirstTimeData() == null) throw new InvalidOperationException("Missing game data object ");
        var profiles = AppManagers.Profiles;
        var profile = await profiles.ApplyMigration();
        var identity = profile.Identity;
        if (identity.GameVersion != AppCore.Version) identity.PreviousGameVersion = identity.GameVersion ?? "";
        (identity.GameVersion, identity.Device) = (AppCore.Version, AppCore.DeviceName);
        profile.DataConsent.Region = AppCore.Instance.Language.DeviceRegion;
        profiles.SetActiveProfile(profile);
        await profiles.MergeRemoteIfNeeded();
        if (identity.IsNewAccount) profiles.ConfigureAsNewProfile();
        profiles.ApplyPatches(profile);
    }
}

/// <summary>From here on everybody may work with the profile.</summary>
public sealed class BootstrapNotifyProfileLoaded : LoggedBootstrapExecuteable
{
    public override string Name => "NotifyProfileLoaded";

    protected override Task DoExecute()
    {
        AppManagers.Profiles.ExecuteLocalSavePoint();
        AppManagers.Profiles.NotifyProfileLoaded();
        AppManagers.Profiles.Current.ApplyOnRunWallet();
        return Task.CompletedTask;
    }
}
