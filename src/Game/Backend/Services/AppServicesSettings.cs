/*
 * Keeps one AppServiceSettings for each service listed here and finds it by the id in the
 * attribute on its field. Get builds its table by reflection at the first call and answers from it
 * afterwards. To add a service, add a public field with the attribute; the lookup needs no other
 * change.
 */
using System.Net;
using System.Reflection;
using MAVRO.Base.Configuration;

namespace MAVRO.Backend.Services;

/// <summary>Lets developers replace the answers of single services. The real way of sending ignores all of it.</summary>
[Settings("app_services_settings")]
public sealed class AppServicesSettings
{
    /// <summary>
    /// The id has to equal the one that the service passes to AppServiceBase, as "mailbox" does in
    /// MailBoxService.
    /// </summary>
    [AppServiceSettingId("mailbox")] public AppServiceSettings MailBox = new();
    [AppServiceSettingId("iap_purchases")] public AppServiceSettings IAP = new();
    [AppServiceSettingId("profile")] public AppServiceSettings Profile = new();
    [AppServiceSettingId("promo_codes")] public AppServiceSettings PromoCodes = new();
    [AppServiceSettingId("top_run")] public AppServiceSettings TopRun = new();
    [AppServiceSettingId("friends")] public AppServiceSettings Friends = new();
    [AppServiceSettingId("challenge")] public AppServiceSettings Challenges = new();
    [AppServiceSettingId("data_protection")] public AppServiceSettings DataProtection = new();

    /// <summary>
    /// Holds the same objects as the fields, so changes within them are seen, but an object
    /// assigned to a field after the first Get is not.
    /// </summary>
    private Dictionary<string, AppServiceSettings>? _byId;

    /// <param name="id">Of the service, in any case.</param>
    public AppServiceSettings? Get(string id)
    {
        // GetFields gives public fields alone, which keeps _byId out. A public field without the
        // attribute would throw here, and so would two ids that differ just in case.
        _byId ??= GetType().GetFields().ToDictionary(
            field => field.GetCustomAttribute<AppServiceSettingIdAttribute>()!.Id,
            field => (AppServiceSettings)field.GetValue(this)!,
            StringComparer.OrdinalIgnoreCase);
        // Null for an id without a field, such as "game_data".
        return _byId.GetValueOrDefault(id);
    }
}

public enum AppServiceMockStrategy { None, HttpClient, Resolver }

public sealed class AppServiceSettings
{
    public AppServiceMockStrategy Mock;
    public bool EnforceStatusCode;
    public int DelayInMS;
    /// <summary>
    /// Set explicitly, because the zero value of HttpStatusCode is no HTTP status.
    /// </summary>
    public HttpStatusCode DefaultStatusCode = HttpStatusCode.OK;
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class AppServiceSettingIdAttribute(string id) : Attribute
{
    public string Id { get; } = id;
}
