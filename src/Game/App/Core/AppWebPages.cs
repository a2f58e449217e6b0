using MAVRO.Backend.GameData;
using MAVRO.Backend.Ostrel;

namespace MAVRO.App.Core;

/// <summary>The pages that belong to the game. Whoever runs its service names them in the client manifest; empty: there is none.</summary>
public static class AppWebPages
{
    public static string TermsAndConditionsUrl => Get("terms_url");
    public static string PrivacyPolicyUrl => Get("privacy_policy_url");
    public static string SupportUrl => Get("support_url");

    /// <summary>Where the newest version is to be had.</summary>
    public static string UpdateAppUrl => Get("google_update_app_url");

    private static string Get(string key) => OstrelHelperAsync.Instance.Manifest.GetMetadata(key, "") ?? "";
}
