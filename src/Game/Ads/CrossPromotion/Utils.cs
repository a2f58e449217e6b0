using MAVRO.Base.Json;

namespace MAVRO.Ads.CrossPromotion;

/// <summary>
/// Links between games. The parameter "_p" of a link holds a JSON map of texts, which several features share.
/// Ours stands there under <see cref="PopupKey"/>, once more as JSON.
/// </summary>
public static class Utils
{
    public const string PassThroughKey = "_p", PopupKey = "mavro_xp_popup";

    /// <summary>The parameters in their order; none without a question mark.</summary>
    public static (string? Base, Dictionary<string, string>? Parameters) GetQueryParameters(string? url)
    {
        if (string.IsNullOrEmpty(url)) return (null, null);
        if (url.Split('?') is not [var start, var query, ..]) return (url, null);
        var parameters = new Dictionary<string, string>();
        foreach (var pair in query.Split('&'))
        {
            var parts = pair.Split('=');
            parameters[Uri.UnescapeDataString(parts[0])] = parts.Length > 1 ? Uri.UnescapeDataString(parts[1]) : "";
        }
        return (start, parameters);
    }

    public static string ConstructUrl(string? start, Dictionary<string, string>? parameters)
    {
        if (parameters is not { Count: > 0 }) return start ?? "";
        var written = parameters.Select(known => $"{Uri.EscapeDataString(known.Key)}={Uri.EscapeDataString(known.Value)}");
        return $"{start}?{string.Join('&', written)}";
    }

    /// <summary>All else that the link says stays. A shared parameter that is no map becomes a key of one.</summary>
    public static string EmbedDeeplinkData(string url, DeepLinkData? data)
    {
        var (start, parameters) = GetQueryParameters(url);
        parameters ??= [];
        var text = parameters.GetValueOrDefault(PassThroughKey, "");
        var shared = ReadMap(text) ?? [];
        if (text.Length > 0 && shared.Count == 0) shared[text] = "";
        shared[PopupKey] = JsonApi.Serialize(data) ?? "null";
        parameters[PassThroughKey] = JsonApi.Serialize(shared)!;
        return ConstructUrl(start, parameters);
    }

    /// <summary>None in links that don't come from an offer, however broken they are.</summary>
    public static DeepLinkData? TryGetXPDataFromDeepLinkUrl(string? url)
    {
        if (GetQueryParameters(url).Parameters?.GetValueOrDefault(PassThroughKey) is not { } text) return null;
        return ReadMap(text)?.GetValueOrDefault(PopupKey) is { } data ? JsonApi.Deserialize<DeepLinkData>(data) : null;
    }

    private static Dictionary<string, string>? ReadMap(string text) => text.StartsWith('{') ? JsonApi.Deserialize<Dictionary<string, string>>(text) : null;
}
