using MAVRO.Backend.Services;
using MAVRO.Base.Configuration;
using MAVRO.Base.Logging;

namespace MAVRO.DevTools.CannedAnswers;

/// <summary>Puts canned answers in the place of the backend where the settings file <c>app_services_settings.json</c> says so, service by service.</summary>
public static class ServiceDoubles
{
    /// <summary>None for a service that is not replaced.</summary>
    public static RequestResolver? Find(string serviceId, Log logger, HttpClient httpClient, Func<HttpClient, RequestResolver> makeReal) =>
        Settings.Fetch<AppServicesSettings>().Get(serviceId)?.Mock switch
        {
            AppServiceMockStrategy.HttpClient => makeReal(new MockHttpClientEditor(serviceId)),
            AppServiceMockStrategy.Resolver when serviceId == "mailbox" => new MockMailBoxServiceResolver(serviceId, httpClient, logger),
            AppServiceMockStrategy.Resolver => new MockRequestResolver(serviceId, logger, httpClient),
            _ => null,
        };
}
