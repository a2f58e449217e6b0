using MAVRO.Backend.GameData;
using MAVRO.Backend.Ostrel;

namespace MAVRO.App.Core;

/// <summary>The pages around the game. Whoever runs its service names them in the client manifest. Empty: the game's own page is shown.</summary>
public sealed class AppNativeStoreManager
{
    private readonly AbstractStoreImplementation _implementation = new GoogleStoreImplementation();

    /// <summary>Somebody has named the page with the newest version.</summary>
    public bool HasStore => _implementation.StoreUrl.Length > 0;

    public void OpenStore() => _implementation.OpenStore();
    public void OpenForReview() => _implementation.OpenForReview();
    public string GetTermsAndConditionsUrl() => Get("terms_url");
    public string GetPrivacyPolicyUrl() => Get("privacy_policy_url");
    public string GetSupportUrl() => Get("support_url");

    internal static string Get(string key) => OstrelHelperAsync.Instance.Manifest.GetMetadata(key, "") ?? "";
}
