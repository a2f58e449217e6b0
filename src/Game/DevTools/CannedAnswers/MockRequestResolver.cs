/*
 * Replaces a backend service with functions that build a response, kept by HTTP method and path
 * key. SendRequest overrides the sending of RequestResolver, looks the function up through Get,
 * waits as long as the settings say and returns the result. Subclasses register their answers in
 * the constructor, before the first request, as the mailbox does here.
 */
using System.Net;
using MAVRO.Backend.Services;
using MAVRO.Base.Configuration;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.LiveEvents.MailBox;

namespace MAVRO.DevTools.CannedAnswers;

/// <summary>Answers for one service of the backend in code, by method and the last part of the address. What nobody registered is not found.</summary>
public class MockRequestResolver(string serviceId, Log logger, HttpClient httpClient) : RequestResolver(logger, httpClient)
{
    private readonly Dictionary<HttpMethod, Dictionary<string, Func<RestResponse>>> _resolvers = [];

    public void RegisterResolver(HttpMethod method, string pathKey, Func<RestResponse> builder)
    {
        if (!_resolvers.TryGetValue(method, out var byPath)) _resolvers[method] = byPath = new(StringComparer.OrdinalIgnoreCase);
        // Add throws if the same key, in whatever case, is registered twice for one method.
        byPath.Add(pathKey, builder);
    }

    public Func<RestResponse>? Get(HttpMethod method, string pathKey) => _resolvers.GetValueOrDefault(method)?.GetValueOrDefault(pathKey);

    public override async Task<T> SendRequest<T>(string url, HttpMethod method, HttpContent? content, bool addAuthToken, Func<string, T>? transform)
    {
        // Fetched anew for each request, so that a changed delay counts without a restart.
        var settings = Settings.Fetch<AppServicesSettings>(fresh: true).Get(serviceId) ?? new();
        // The key is what follows the last slash, without an extension: ".../mailbox/mail" gives
        // "mail". A function whose response is not a T counts as missing, too, and ends in
        // NotFound.
        var answer = Get(method, Path.GetFileNameWithoutExtension(url))?.Invoke() as T ?? new T { StatusCode = HttpStatusCode.NotFound, RawResponse = "" };
        if (settings.DelayInMS > 0) await Task.Delay(settings.DelayInMS);
        // Even without a delay the rest runs asynchronously, so callers can't come to rely on an
        // immediate answer.
        await Task.Yield();
        return answer;
    }
}

/// <summary>One mail with a hundred coins, for ever.</summary>
public sealed class MockMailBoxServiceResolver : MockRequestResolver
{
    public MockMailBoxServiceResolver(string serviceId, HttpClient httpClient, Log logger) : base(serviceId, logger, httpClient)
    {
        // The function runs per request, so each caller gets a new response and mail of its own.
        RegisterResolver(HttpMethod.Get, "mail", static () => new MailResponse { IsSuccess = true, StatusCode = HttpStatusCode.OK, Mailbox = [MakeMail()] });
        RegisterResolver(HttpMethod.Post, "claim", static () => new MailClaimResponse { IsSuccess = true, StatusCode = HttpStatusCode.OK, Attachments = [MakeGift()] });
    }

    private static RewardItemData MakeGift() => new() { Type = RewardType.Currency, ID = "Coins", Value = 100 };

    private static Mail MakeMail() => new()
    {
        Header = "Test header",
        Body = "Test body",
        Sender = new() { Name = "Test Sender", UID = "Test UID" },
        Receiver = new() { Name = "Test Receiver", UID = "Test UID" },
        Attachments = [MakeGift()],
    };
}
