using System.Net;
using System.Net.Http.Headers;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace MAVRO.Platform.Backend.Meta;

/// <summary>
/// The game's backend, inside the program: accounts, saved progress, friends and rivals, mail, codes, receipts.
/// It speaks as one elsewhere would, and shares no record with the game, so that a misnamed member shows at once.
/// </summary>
public sealed class MetaBackend
{
    private readonly Lock _gate = new();
    private readonly MetaMemory _memory;
    private MetaAccounts _accounts;
    private readonly IMetaService[] _services;
    private readonly TimeProvider _clock;

    /// <param name="file">Where it keeps what it knows.</param>
    /// <param name="content">Its mails, codes, friends and the rules of its competitions.</param>
    /// <param name="chance">Decides who the rivals are.</param>
    public MetaBackend(string file, JsonObject content, TimeProvider? clock = null, Random? chance = null)
    {
        (_memory, _clock) = (new(file), clock ?? TimeProvider.System);
        _accounts = new(_memory.Root, _clock);
        _services = [new MetaFriends(content, _clock), new MetaRaces(content, _clock, chance ?? Random.Shared, () => Contests), new MetaGifts(content, _clock)];
    }

    /// <summary>Whether a product was really bought, by its id and the number of the order. Any thread may ask.</summary>
    public Func<string, string, bool> IsPaid { get; set; } = static (_, _) => false;

    /// <summary>The challenges that are on, by their ids.</summary>
    public IReadOnlyDictionary<string, Contest> Contests { get; set; } = new Dictionary<string, Contest>();

    public Task<HttpResponseMessage> Answer(HttpRequestMessage request, CancellationToken cancellation) => Task.Run(async () =>
    {
        try
        {
            var text = request.Content == null ? "" : await request.Content.ReadAsStringAsync(cancellation).ConfigureAwait(false);
            var path = request.RequestUri!.AbsolutePath.Split('/', StringSplitOptions.RemoveEmptyEntries).Select(Uri.UnescapeDataString).ToArray();
            var body = text.Length == 0 ? null : JsonNode.Parse(text) as JsonObject;
            lock (_gate) return Respond(HttpStatusCode.OK, request.Method == HttpMethod.Get ? Handle() : Remember(Handle));

            JsonObject Handle() => this.Handle(request.Method.Method, path, body ?? [], request.Headers.Authorization);
        }
        catch (Refusal e)
        {
            return Fail(e.Status, e.Message);
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidOperationException or NullReferenceException)
        {
            return Fail(HttpStatusCode.BadRequest, "The request misses something, or has it in another form.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return Fail(HttpStatusCode.InternalServerError, "The memory could not be written.");
        }
    }, cancellation);

    /// <summary>What isn't safely on the disk has not happened, or a gift would count as taken that nobody got.</summary>
    private JsonObject Remember(Func<JsonObject> handle)
    {
        var before = _memory.Root.DeepClone().AsObject();
        try
        {
            var answer = handle();
            _memory.Save();
            return answer;
        }
        catch
        {
            _memory.Root = before;
            _accounts = new(before, _clock);
            throw;
        }
    }

    private HttpResponseMessage Fail(HttpStatusCode status, string reason)
    {
        var response = Respond(status, new() { ["error"] = reason });
        response.ReasonPhrase = reason;
        return response;
    }

    private HttpResponseMessage Respond(HttpStatusCode status, JsonObject answer)
    {
        answer["ts"] = _clock.GetUtcNow().UtcDateTime;
        return new(status) { Content = new StringContent(answer.ToJsonString(), Encoding.UTF8, "application/json") };
    }

    private JsonObject Handle(string method, string[] path, JsonObject body, AuthenticationHeaderValue? proof) => (method, path) switch
    {
        ("POST", ["v2.0", "auth", "register"]) => _accounts.Register(),
        ("POST", ["v2.0", "auth", "refresh"]) => _accounts.Refresh(Text(body, "refreshToken")),
        ("POST", ["v2.0", "auth", var provider, "login"]) => _accounts.Login(provider, body),
        _ => Handle(method, path, body, _accounts.Identify(proof)),
    };

    private JsonObject Handle(string method, string[] path, JsonObject body, JsonObject user) => (method, path) switch
    {
        ("POST", ["v2.0", "auth", "whoami"]) => MetaAccounts.WhoIs(user),
        ("POST", ["v2.0", "auth", var provider, "connect"]) => _accounts.Connect(user, provider, body),
        ("POST", ["v2.0", "auth", var provider, "disconnect"]) => _accounts.Disconnect(user, provider),
        ("GET", ["v1.0", "profile"]) => user["profile"]?.DeepClone().AsObject() ?? [],
        ("POST", ["v1.0", "profile"]) => TakeProfile(user, Text(body, "profile"), (int)body["version"]!),
        ("POST", ["v1.0", "shop", "purchase"]) => CheckPurchase(Text(body, "productId"), Text(body, "receipt")),
        ("POST", ["v1.0", "gdpr", "assemble"]) => Assemble(user),
        ("POST", ["v1.0", "gdpr", "delete"]) => Erase(user),
        ("GET", ["v1.0", "gdpr", "status"]) => new() { ["job"] = user["job"]?.DeepClone() },
        _ => _services.Select(service => service.Answer(method, path, body, user)).FirstOrDefault(answer => answer != null)
            ?? throw new Refusal(HttpStatusCode.NotFound, "There is no such service."),
    };

    private static string Text(JsonObject body, string member) => body[member]!.GetValue<string>();

    private JsonObject TakeProfile(JsonObject user, string profile, int version)
    {
        user["profile"] = new JsonObject
        {
            ["updated"] = _clock.GetUtcNow().UtcDateTime,
            ["hash"] = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(profile))),
            ["profile"] = profile,
            ["version"] = version,
        };
        return [];
    }

    private JsonObject CheckPurchase(string product, string receipt)
    {
        var order = (string?)JsonNode.Parse(receipt)!["orderId"] ?? "";
        return IsPaid(product, order) ? new() { ["productId"] = product } : throw new Refusal(HttpStatusCode.BadRequest, "The store knows no such purchase.");
    }

    /// <summary>Who has asked for it opens this address, and gets what is on this device.</summary>
    private JsonObject Assemble(JsonObject user)
    {
        const int Assembled = 0, Done = 1;
        var now = _clock.GetUtcNow().UtcDateTime;
        user["job"] = new JsonObject
        {
            ["kind"] = Assembled,
            ["state"] = Done,
            ["url"] = LocalBackend.AddressOf("meta") + "/my-data",
            ["CreatedAt"] = now,
            ["EndedAt"] = now,
        };
        return new() { ["job"] = user["job"]!.DeepClone() };
    }

    /// <summary>Done at once. The game asks for the end again where it was closed before it could follow.</summary>
    private JsonObject Erase(JsonObject user)
    {
        const int Delete = 1, Done = 1;
        var now = _clock.GetUtcNow().UtcDateTime;
        var job = new JsonObject { ["kind"] = Delete, ["state"] = Done, ["CreatedAt"] = now, ["EndedAt"] = now };
        MetaAccounts.Erase(user, job);
        return new() { ["job"] = job.DeepClone() };
    }
}
