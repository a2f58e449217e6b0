using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;
using MAVRO.Economy.Shop;
using MAVRO.LiveEvents.CharacterHunt;
using MAVRO.Run.Scoring;
using MAVRO.Track.Mutators;

namespace MAVRO.LiveEvents;

/// <summary>The events that come and go.</summary>
public sealed class LiveEventDataCollection
{
    public DefaultEventsConfigurationData DefaultEvents = new();

    /// <summary>By id. Where two are on, the first one counts.</summary>
    public Dictionary<string, LiveEventData> Events = [];

    public LiveEventData? GetLiveEventData(string? id) => string.IsNullOrEmpty(id) ? null : Events.GetValueOrDefault(id);
}

/// <summary>Which of them take turns as the event of the day.</summary>
public sealed class DefaultEventsConfigurationData
{
    public string DailyEventsGroupId = "";
    public string CharacterDayEventId = "";
}

/// <summary>A change of the game for some hours.</summary>
public sealed class LiveEventData
{
    public const int MegaJackpotOverrideIndex = 0, SuperMegaJackpotOverrideIndex = 1;

    [TypedKeyReference(typeof(TimeSlotData))] public string TimeSlotId = "";
    public string EventGroupId = "";

    // Keys of texts.
    public string? NotificationText, DisplayNameKey, DescriptionKey;
    public LootTableOverride[] LootTableOverrides = [];

    /// <summary>One for each time that the event comes, then from the first again.</summary>
    public RecurringLiveEventData[]? RecurringData;
    public MutatorData[] Mutators = [];

    public TimeSlotData? TimeSlot => KeyReference<TimeSlotData>.Get(TimeSlotId);

    public RecurringLiveEventData? GetRecurringData(int occurrence) => RecurringData is { Length: > 0 } all && occurrence >= 0 ? all[occurrence % all.Length] : null;
}

/// <summary>What is special about one occurrence.</summary>
public sealed class RecurringLiveEventData
{
    [SerializedAs("addProductToGroup")] public AddProductToGroupData[]? ProductToGroups;
    public TemporaryMultiplierData[]? Multipliers;
    public CharacterSetSelectionData? CharacterSetSelection;

    public TemporaryMultiplierData? FindMultiplier(TemporaryMultiplierType type, string id) => Array.Find(Multipliers ?? [], multiplier => multiplier.Type == type && multiplier.Id == id);
    public bool IsAddingProduct(string productId) => Array.Exists(ProductToGroups ?? [], entry => entry.Product?.Id == productId);
}
