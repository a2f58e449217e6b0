/*
 * Links a provider to the account, merges the remote progress into the profile, and then refreshes
 * what depends on the account. The steps run in order: progress is submitted and the remote save
 * made only after the merge, so both work with the merged state.
 */
using MAVRO.Accounts.Auth;
using MAVRO.Accounts.Identity;
using MAVRO.App;
using MAVRO.Challenges;

namespace MAVRO.Accounts.SignIn;

/// <summary>What a button that connects an account calls.</summary>
public static class SocialProviderConnectionHelper
{
    /// <summary>Links the account, and brings in what the player has reached elsewhere.</summary>
    public static async Task<bool> ConnectToSocialProvider(AuthProvider provider)
    {
        // Only Failed stops here, before the profile is touched; any other result goes on to the
        // merge.
        if (await AppManagers.Auth.ConnectSocialProvider(provider, CancellationToken.None) == AuthConnectionResult.Failed) return false;
        var profiles = AppManagers.Profiles;
        var isMerged = await profiles.LoadRemoteMigrateAndMerge();
        profiles.Current.Identity.NeedsToRefreshToken = true;
        profiles.Current.Identity.NotifyChanges();
        await Task.WhenAll(
            AppManagers.Auth.FetchWhoAmIInfo(forceRefresh: true),
            AppManagers.Friends.FetchAndCacheFriendsAsync(),
            AppManagers.TopRun.FetchAndSetTournamentAsync(forceUpdate: true));
        await ProgressTracker.SubmitAllProgress();
        if (isMerged) profiles.NotifyProfileMerged();
        profiles.ExecuteRemoteSavePoint();
        return true;
    }
}
