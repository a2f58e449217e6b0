/*
 * Hands out the mails and promo codes of the content, and remembers for each user what became of
 * them. A mail moves through marks in the user's record: claiming sets one, reading after a claim
 * sets the one that closes it, and from then on a claim is refused. A code is remembered by the
 * time of its first use. The content itself is only read, and answers carry copies of it.
 */
using System.Net;
using System.Text.Json.Nodes;

namespace MAVRO.Platform.Backend.Meta;

/// <summary>Mails and promo codes, as its content has them.</summary>
internal sealed class MetaGifts(JsonObject content, TimeProvider clock) : IMetaService
{
    /// <summary>
    /// The marks count by being there, whatever their value; afterDays is a member of the content.
    /// </summary>
    private const string Read = "read", Claimed = "claimed", Received = "received", AfterDays = "afterDays";

    public JsonObject? Answer(string method, string[] path, JsonObject body, JsonObject user) => (method, path) switch
    {
        ("GET", ["v1.0", "mail"]) => ListMail(user),
        ("POST", ["v1.0", "mail", "read"]) => ReadMail(user, body["id"]!.GetValue<string>()),
        ("POST", ["v1.0", "mail", "claim"]) => ClaimMail(user, body["id"]!.GetValue<string>()),
        ("POST", ["v1.0", "promocode", "redeem"]) => Redeem(user, body["code"]!.GetValue<string>()),
        _ => null,
    };

    private JsonObject ListMail(JsonObject user) => new()
    {
        ["mail"] = new JsonArray([.. Mails.Where(mail => IsWaiting(user, mail)).Select(mail =>
        {
            // A copy, since the content serves all users and a node can hang under one parent
            // only.
            var copy = mail.DeepClone().AsObject();
            copy.Remove(AfterDays);
            (copy["sent"], copy["isRead"]) = (SentTo(user, mail), IsMarked(user, mail, Read));
            return copy;
        })]),
    };

    private JsonObject ReadMail(JsonObject user, string id)
    {
        var memory = MemoryOf(user, Find(id));
        memory[Read] = true;
        // The order matters: read and then claimed, a mail can still be claimed again; claimed and
        // then read, it is closed.
        if (memory.ContainsKey(Claimed)) memory[Received] = true;
        return [];
    }

    /// <summary>As often as it's asked, until the mail is marked as read after that: an answer may get lost.</summary>
    private JsonObject ClaimMail(JsonObject user, string id)
    {
        var mail = Find(id);
        if (IsMarked(user, mail, Received)) throw new Refusal(HttpStatusCode.Conflict, "The gifts of this mail were taken.");
        MemoryOf(user, mail)[Claimed] = true;
        return GiftsOf(mail);
    }

    /// <summary>For a day the same player gets the same answer: the first may have been lost with a game that ended. Each code is given once, the game sees to that.</summary>
    private JsonObject Redeem(JsonObject user, string code)
    {
        // Codes in the content must be in capitals to be found: " gift1 " is looked up as "GIFT1".
        code = code.Trim().ToUpperInvariant();
        if (content["promoCodes"]?[code] is not JsonObject offer) throw new Refusal(HttpStatusCode.NotFound, "There is no such code.");
        if (IsOver(offer["expires"])) throw new Refusal(HttpStatusCode.TooManyRequests, "The code has expired.");
        var (used, now) = (MetaMemory.In(user, "codes"), clock.GetUtcNow().UtcDateTime);
        // Counted from the first use: a code used on Monday at 10:00 answers again until Tuesday
        // at 10:00, unless it expires before, and is refused after that.
        if ((DateTime?)used[code] is { } first && now - first > TimeSpan.FromDays(1))
            throw new Refusal(HttpStatusCode.Conflict, "The player has used this code.");
        // Only the first use sets the time, so asking again does not prolong the day.
        used[code] ??= now;
        return GiftsOf(offer);
    }

    /// <summary>Everybody gets the same mails, one after the other.</summary>
    private static DateTime SentTo(JsonObject user, JsonObject mail) => ((DateTime?)user["created"] ?? default).AddDays((double?)mail[AfterDays] ?? 0);

    private static JsonObject GiftsOf(JsonObject offer) => new() { ["attachments"] = offer["attachments"]?.DeepClone() ?? new JsonArray() };
    private static JsonObject MemoryOf(JsonObject user, JsonObject mail) => MetaMemory.In(MetaMemory.In(user, "mail"), IdOf(mail));

    /// <summary>Read, and nothing is left in it.</summary>
    private static bool IsDone(JsonObject user, JsonObject mail) =>
        IsMarked(user, mail, Read) && (int?)mail["readStrategy"] is null or 0
        && (IsMarked(user, mail, Received) || mail["attachments"] is not JsonArray { Count: > 0 });

    /// <summary>
    /// Looks without making anything, unlike MemoryOf: a GET is not followed by a save, so listing
    /// must leave the record as it is.
    /// </summary>
    private static bool IsMarked(JsonObject user, JsonObject mail, string mark) => user["mail"]?[IdOf(mail)]?[mark] != null;
    private static string IdOf(JsonObject mail) => mail["id"]!.GetValue<string>();

    private IEnumerable<JsonObject> Mails => content["mail"]?.AsArray().Select(mail => mail!.AsObject()) ?? [];

    private JsonObject Find(string id) => Mails.FirstOrDefault(mail => IdOf(mail) == id) ?? throw new Refusal(HttpStatusCode.NotFound, "There is no such mail.");

    private bool IsWaiting(JsonObject user, JsonObject mail) =>
        SentTo(user, mail) <= clock.GetUtcNow().UtcDateTime && !IsOver(mail["expires"]) && !IsDone(user, mail);

    /// <summary>
    /// Without an end it stays open; the very moment of the end already counts as over.
    /// </summary>
    private bool IsOver(JsonNode? end) => end != null && end.GetValue<DateTime>() <= clock.GetUtcNow().UtcDateTime;
}
