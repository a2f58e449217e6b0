using MAVRO.App.Core;

namespace MAVRO.Notices.Popups;

// A link into the game may ask for a popup: "external_popup_request=calendar_view:welcome".
public partial class PopupManager
{
    public const string ExternalPopupRequestAttributionKey = "external_popup_request";

    /// <summary>What they are about, if they say so.</summary>
    private readonly Dictionary<string, string?> _externalPopupRequests = new(StringComparer.OrdinalIgnoreCase);

    public ListenerList<Action> OnExternalPopupRequest { get; } = new();

    public bool HasAnyExternalPopupRequests => _externalPopupRequests.Count > 0;

    public void AddOrReplaceExternalPopupRequest(string key, string? value) => _externalPopupRequests[key] = value;
    public bool HasExternalPopupRequest(string key) => _externalPopupRequests.ContainsKey(key);
    public string? GetExternalPopupRequest(string key) => _externalPopupRequests.GetValueOrDefault(key);
    public void RemoveExternalPopupRequest(string key) => _externalPopupRequests.Remove(key);

    /// <summary>Each request is taken once, whether it leads anywhere or not.</summary>
    private void AddExternal(PopupType type, string key, Action<string?> open) => Add(type, _ => HasExternalPopupRequest(key), _ =>
    {
        var value = GetExternalPopupRequest(key);
        RemoveExternalPopupRequest(key);
        open(value);
    });

    private void OnAttributionReceived()
    {
        var attribution = AppCore.Instance.UserAttribution;
        if (!attribution.TryGetAttribution(ExternalPopupRequestAttributionKey, out var request)) return;
        attribution.ClearAttribution(ExternalPopupRequestAttributionKey);
        var parts = request!.Split(':');
        AddOrReplaceExternalPopupRequest(parts[0], parts.ElementAtOrDefault(1));
        OnExternalPopupRequest.Raise();
    }
}
