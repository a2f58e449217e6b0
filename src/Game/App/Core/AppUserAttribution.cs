using System.Net;
using MAVRO.Base.Json;

namespace MAVRO.App.Core;

/// <summary>What came with the links that opened the game, for whoever knows what to do with it: codes, popups. Lives until the program ends.</summary>
public sealed class AppUserAttribution
{
    /// <summary>Holds more of the same.</summary>
    private const string AttributionSdkPassThroughKey = "_p";

    private Dictionary<string, string>? _attributionData;

    public event Action? OnAttributionReceived;

    /// <summary>Hears at once if something has come already.</summary>
    public void RegisterToAttributionReceived(Action callback)
    {
        OnAttributionReceived += callback;
        if (_attributionData != null) callback();
    }

    public bool HasAttribution(string key) => _attributionData?.ContainsKey(key) == true;

    public bool TryGetAttribution(string key, out string? value)
    {
        value = _attributionData?.GetValueOrDefault(key);
        return value != null;
    }

    /// <summary>It has been seen to.</summary>
    public void ClearAttribution(string key) => _attributionData?.Remove(key);
    public void ClearAttributionData() => _attributionData = [];

    /// <summary>As if a link had brought nothing but this.</summary>
    public void FakeTrigger(IReadOnlyDictionary<string, string> data)
    {
        ClearAttributionData();
        OnUserAttributionDataReceived(data);
    }

    public void OnUserAttributionDataReceived(IReadOnlyDictionary<string, string> data)
    {
        _attributionData ??= [];
        foreach (var (key, value) in data) _attributionData[key] = value;
        if (TryGetAttribution(AttributionSdkPassThroughKey, out var more) && JsonApi.Deserialize<Dictionary<string, string>>(WebUtility.UrlDecode(more)!) is { } unpacked)
        {
            ClearAttribution(AttributionSdkPassThroughKey);
            foreach (var (key, value) in unpacked) _attributionData.TryAdd(key, value);
        }
        OnAttributionReceived.Raise();
    }
}
