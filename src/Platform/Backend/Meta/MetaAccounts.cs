/*
 * Registers players, links them to accounts elsewhere and issues the signed tokens by which later
 * requests are recognised. Players and the signing key live in the JSON memory passed in, so
 * changes to a user object change that memory directly. Register, Refresh and Login each end in
 * MakeSession; Identify turns an identity token back into the user object that Connect and
 * Disconnect expect. Failures are thrown as Refusal with an HTTP status.
 */
using System.Globalization;
using System.Net;
using System.Net.Http.Headers;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace MAVRO.Platform.Backend.Meta;

/// <summary>Knows players by their tokens and by the accounts elsewhere that they linked.</summary>
internal sealed class MetaAccounts(JsonObject memory, TimeProvider clock)
{
    /// <summary>
    /// The kind is part of what is signed, so a refresh token doesn't pass as an identity token,
    /// nor the other way round.
    /// </summary>
    private const string IdentityToken = "identity", RefreshToken = "refresh";
    private static readonly TimeSpan _lifetime = TimeSpan.FromHours(1);

    private readonly byte[] _key = ReadKey(memory);
    private readonly JsonObject _users = MetaMemory.In(memory, "users");

    public JsonObject Register()
    {
        // The links array must exist even when empty, because the searches read it without a check
        // for null. The id has no dots, which keeps tokens splittable.
        var user = new JsonObject { ["id"] = Guid.NewGuid().ToString("N"), ["created"] = clock.GetUtcNow().UtcDateTime, ["links"] = new JsonArray() };
        _users[IdOf(user)] = user;
        return MakeSession(user);
    }

    public JsonObject Refresh(string token)
    {
        var id = Read(token, RefreshToken) ?? throw new Refusal(HttpStatusCode.BadRequest, "This is no refresh token.");
        return MakeSession(Find(id) ?? throw new Refusal(HttpStatusCode.NotFound, "There is no such player any more."));
    }

    public JsonObject Login(string provider, JsonObject credentials) =>
        MakeSession(FindByLink(provider, ReadAccount(credentials)) ?? throw new Refusal(HttpStatusCode.NotFound, "No player has linked this account."));

    /// <summary>The player who sent a request.</summary>
    public JsonObject Identify(AuthenticationHeaderValue? proof)
    {
        var id = proof is { Scheme: "Bearer", Parameter: { } token } ? Read(token, IdentityToken) : null;
        if (id == null) throw new Refusal(HttpStatusCode.Unauthorized, "The identity token is missing, wrong or too old.");
        return Find(id) ?? throw new Refusal(HttpStatusCode.NotFound, "There is no such player any more.");
    }

    public static JsonObject WhoIs(JsonObject user) => new()
    {
        ["user"] = new JsonObject { ["id"] = IdOf(user), ["name"] = null, ["picture"] = null, ["links"] = user["links"]!.DeepClone() },
    };

    public JsonObject Connect(JsonObject user, string provider, JsonObject credentials)
    {
        var account = ReadAccount(credentials);
        // An account already linked to this same player passes here and is refused by the next
        // check, which allows one account for each provider.
        if (FindByLink(provider, account) is { } owner && owner != user) throw new Refusal(HttpStatusCode.Conflict, "The account belongs to another player.");
        if (FindLink(user, provider) != null) throw new Refusal(HttpStatusCode.PreconditionFailed, "The player has linked an account of this kind.");
        user["links"]!.AsArray().Add(new JsonObject { ["type"] = provider, ["id"] = account });
        return AddIdentityToken(WhoIs(user), user);
    }

    public JsonObject Disconnect(JsonObject user, string provider)
    {
        var link = FindLink(user, provider) ?? throw new Refusal(HttpStatusCode.BadRequest, "The player has linked no account of this kind.");
        user["links"]!.AsArray().Remove(link);
        return AddIdentityToken(WhoIs(user), user);
    }

    /// <summary>Leaves nothing but the id and the fact.</summary>
    public static void Erase(JsonObject user, JsonObject job)
    {
        // Read before Clear removes it. The empty links put back afterwards keep FindByLink
        // working, as it visits every user, and free the accounts for other players. The job must
        // not have a parent yet.
        var id = IdOf(user);
        user.Clear();
        (user["id"], user["links"], user["job"]) = (id, new JsonArray(), job);
    }

    private static string IdOf(JsonObject user) => user["id"]!.GetValue<string>();

    private static byte[] ReadKey(JsonObject memory)
    {
        var made = new byte[32];
        var stored = memory["key"] is JsonValue known && known.TryGetValue<string>(out var text) ? text : "";
        // Decoding fails for text that isn't Base64 or is longer than 32 bytes; the length check
        // catches shorter keys. In each case a new key is made and stored, and tokens signed with
        // another key stop being valid.
        if (Convert.TryFromBase64String(stored, made, out var length) && length == made.Length) return made;
        RandomNumberGenerator.Fill(made);
        memory["key"] = Convert.ToBase64String(made);
        return made;
    }

    /// <summary>The local sign-in proves an account with its name, a dot and something fresh.</summary>
    private static string ReadAccount(JsonObject credentials)
    {
        var proof = (credentials["token"] ?? credentials["authcode"])?.GetValue<string>().Split('.');
        // Exactly two parts, neither empty: "anna.x1" gives "anna", while "anna", "anna." and
        // "a.b.c" are refused, as are missing credentials.
        return proof is [{ Length: > 0 } account, { Length: > 0 }] ? account : throw new Refusal(HttpStatusCode.BadRequest, "These credentials are not valid here.");
    }

    private static JsonNode? FindLink(JsonObject user, string provider) => user["links"]!.AsArray().FirstOrDefault(link => (string?)link!["type"] == provider);

    private JsonObject? Find(string id) => _users[id] as JsonObject;

    /// <summary>
    /// A user without such a link yields null, which never equals an account name.
    /// </summary>
    private JsonObject? FindByLink(string provider, string account) =>
        _users.Select(entry => entry.Value!.AsObject()).FirstOrDefault(user => (string?)FindLink(user, provider)?["id"] == account);

    private JsonObject MakeSession(JsonObject user)
    {
        var session = AddIdentityToken(WhoIs(user), user);
        // The latest possible date means that a refresh token doesn't run out in practice.
        session["refreshToken"] = MakeToken(RefreshToken, IdOf(user), DateTimeOffset.MaxValue);
        return session;
    }

    private JsonObject AddIdentityToken(JsonObject answer, JsonObject user)
    {
        answer["idToken"] = MakeToken(IdentityToken, IdOf(user), clock.GetUtcNow() + _lifetime);
        answer["idTokenTtl"] = (int)_lifetime.TotalSeconds;
        return answer;
    }

    private string MakeToken(string kind, string id, DateTimeOffset end)
    {
        // A token is the id, its end in Unix seconds and the signature, joined by dots. Read
        // relies on these three parts.
        var claim = string.Create(CultureInfo.InvariantCulture, $"{id}.{end.ToUnixTimeSeconds()}");
        return $"{claim}.{Sign(kind, claim)}";
    }

    /// <summary>Whose token it is. Nobody's, where it is forged, too old or of another kind.</summary>
    private string? Read(string token, string kind)
    {
        if (token.Split('.') is not [var id, var end, var signature]) return null;
        // Signs the received id and end again and compares. The time taken doesn't show how much
        // of a signature of the right length matched.
        var isReal = CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(signature), Encoding.UTF8.GetBytes(Sign(kind, $"{id}.{end}")));
        // The end is parsed only once the signature has matched, so it is a number written by
        // MakeToken. A token whose end is the current second is already too old.
        return isReal && long.Parse(end, CultureInfo.InvariantCulture) > clock.GetUtcNow().ToUnixTimeSeconds() ? id : null;
    }

    private string Sign(string kind, string claim) => Convert.ToHexStringLower(HMACSHA256.HashData(_key, Encoding.UTF8.GetBytes($"{kind}.{claim}")));
}
