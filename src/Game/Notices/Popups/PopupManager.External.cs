/*
 * Keeps what links have asked for until an opening takes it. OnAttributionReceived stores a
 * request by its key and then tells the listeners; TryOpenRequested later tries the external types
 * one by one. AddExternal has to register a type first, or TryOpenRequested doesn't try it.
 */
using MAVRO.App.Core;

namespace MAVRO.Notices.Popups;

// A link into the game may ask for a popup: "external_popup_request=calendar_view:welcome".
public partial class PopupManager
{
    public const string ExternalPopupRequestAttributionKey = "external_popup_request";

    /// <summary>
    /// In the order of registration, which is also the order in which TryOpenRequested tries them.
    /// It stops at the first that opens.
    /// </summary>
    private readonly List<PopupType> _externalTypes = [];

    /// <summary>What they are about, if they say so.</summary>
    private readonly Dictionary<string, string?> _externalPopupRequests = new(StringComparer.OrdinalIgnoreCase);

    public ListenerList<Action> OnExternalPopupRequest { get; } = new();

    public bool HasAnyExternalPopupRequests => _externalPopupRequests.Count > 0;

    public void AddOrReplaceExternalPopupRequest(string key, string? value) => _externalPopupRequests[key] = value;
    public bool HasExternalPopupRequest(string key) => _externalPopupRequests.ContainsKey(key);
    /// <summary>
    /// Null can mean no request or one without a value; HasExternalPopupRequest tells them apart.
    /// </summary>
    public string? GetExternalPopupRequest(string key) => _externalPopupRequests.GetValueOrDefault(key);
    public void RemoveExternalPopupRequest(string key) => _externalPopupRequests.Remove(key);

    public string? TakeExternalPopupRequest(string key) => _externalPopupRequests.Remove(key, out var value) ? value : null;

    /// <summary>At once, however many popups there were lately: the player has asked for it.</summary>
    public bool TryOpenRequested() => HasAnyExternalPopupRequests && _externalTypes.Exists(type => TryShowSpecific(type, PopupPlacement.Pre));

    private void AddExternal(PopupType type, string key, PopupOpening opening)
    {
        Add(type, new CustomPopupRequirementExternalPopupRequest(key), opening);
        _externalTypes.Add(type);
    }

    private void OnAttributionReceived()
    {
        var attribution = AppCore.Instance.UserAttribution;
        if (!attribution.TryGetAttribution(ExternalPopupRequestAttributionKey, out var request)) return;
        // Cleared before it is read, so that the same link isn't handled twice.
        attribution.ClearAttribution(ExternalPopupRequestAttributionKey);
        var parts = request!.Split(':');
        // "calendar_view:welcome" gives the key "calendar_view" and the value "welcome".
        // "offers_view" alone gives a null value, and anything after a second colon is dropped.
        AddOrReplaceExternalPopupRequest(parts[0], parts.ElementAtOrDefault(1));
        OnExternalPopupRequest.Raise();
    }
}
