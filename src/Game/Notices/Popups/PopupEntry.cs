using MAVRO.Base.Json;
using MAVRO.Economy.Conditions;

namespace MAVRO.Notices.Popups;

/// <summary>One of them. Caps of 0 don't limit, negative ones forbid.</summary>
public class PopupEntry
{
    [SerializedAs("type"), EnumAsString] public PopupType Type;
    [SerializedAs("viewConfig")] public string? ViewConfig;

    /// <summary>It may come again at once, as long as there is a reason.</summary>
    [SerializedAs("runtimeGroup")] public bool RuntimeGroup;
    [SerializedAs("popupIntervalMinutes")] public float PopupIntervalMinutes;
    [SerializedAs("sessionCap")] public int SessionCap;
    [SerializedAs("dailyCap")] public int DailyCap;
    [SerializedAs("totalCap")] public int TotalCap;
    [SerializedAs("requirements")] public RequirementsCollection? Requirements;

    /// <summary>Where it came up last.</summary>
    [NotSerialized] public PopupPlacement Placement;
}
