/*
 * Checks one offer and yields a sentence for each thing in it that would leave players without a
 * screen, a picture or a film. FindMistakes reads the offer in two ways: as a typed entry for its
 * placements and its screen, and by member name for films and addresses. FindFault looks a film up
 * in the content library and tries to read it. As an iterator it does nothing until the caller
 * enumerates it.
 */
using MAVRO.Ads.CrossPromotion;
using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Content;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Device;
using MAVRO.Engine.Video;
using MAVRO.Notices.Popups;
using MAVRO.Platform.Backend.Data;

namespace MAVRO.DevTools.Checks;

/// <summary>What offers show of other games. Players would only see that there is nothing to see.</summary>
internal static class OfferFilms
{
    /// <summary>The member with the name of a film in content.</summary>
    public const string Key = "addressableVideoKey";

    private const string Shipped = "internalVideoURL";
    private static readonly string[] _addresses = ["externalVideoURL", "externalImageURL", "videoPreviewImageURL"];
    /// <summary>
    /// None is left out, so an offer that names it as a placement is reported like an unknown one.
    /// </summary>
    private static readonly string[] _placements = [.. Enum.GetNames<PopupPlacement>().Except([nameof(PopupPlacement.None)])];

    public static IEnumerable<string> FindMistakes(JsonDict offer)
    {
        var entry = JsonApi.ReflectionDeserializeDom<CrossPromotionPopupEntry>(offer)!;
        foreach (var unknown in entry.Placements.Except(_placements)) yield return $"placements: there is no '{unknown}'{Spelling.Hint(unknown, _placements)}";
        var hasScreen = !entry.IsMainMenuButton; // a sign at home opens that of another
        if (hasScreen && string.IsNullOrEmpty(entry.ViewConfig)) yield return "viewConfig is missing: nothing would open";
        if (hasScreen && !entry.IsVideo && !entry.IsImage) yield return "addressableImageKey is missing: there is neither a picture nor a film";
        // FindFault returns null for a playable film, so the pattern binds a name only when there
        // is something to report.
        if (offer.GetString(Shipped) is { Length: > 0 } name && FindFault($"videos/{name}.film") is { } missing) yield return $"{Shipped}: {missing}";
        if (offer.GetString(Key) is { Length: > 0 } key && FindFault(key + ".film") is { } fault) yield return $"{Key}: {fault}";
        var metadata = JsonApi.Deserialize<Dictionary<string, string>>(AssetReader.MakeScoped("").ReadString(GameDataPackage.MetadataFile));
        // Without metadata or without the entry the list is empty, and then each well-formed
        // address is reported. The parts aren't trimmed, and must match the host exactly.
        var hosts = metadata?.GetValueOrDefault("pictureHosts")?.Split(',') ?? [];
        foreach (var member in _addresses)
        {
            if (offer.GetString(member) is not { Length: > 0 } address) continue;
            if (WebLinks.MakeSafe(address) is not { } safe)
                yield return $"{member}: '{address}' is no address of the web";
            else if (!hosts.Contains(new Uri(safe).Host))
                yield return $"{member}: {new Uri(safe).Host} isn't among the pictureHosts of data/{GameDataPackage.MetadataFile}";
        }
    }

    private static string? FindFault(string id)
    {
        var content = GameContent.Library;
        // The slash keeps matches to whole names: "intro.film" finds "videos/intro.film" but not
        // "videos/bigintro.film".
        var found = content.FileIds.FirstOrDefault(known =>
            known.Equals(id, StringComparison.OrdinalIgnoreCase) || known.EndsWith("/" + id, StringComparison.OrdinalIgnoreCase));
        if (found == null) return $"there is no content/{id}{Spelling.Hint(id, content.FileIds.Where(known => known.EndsWith(".film", StringComparison.Ordinal)))}";
        try
        {
            // The clip itself is dropped; reading it is the test. Exceptions other than
            // InvalidDataException go on to the caller.
            VideoClip.Read(found, content.GetBytes(found));
            return null;
        }
        catch (InvalidDataException e) { return $"it can't be played: {e.Message}"; }
    }
}
