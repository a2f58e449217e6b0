using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Rewards;
using MAVRO.Track.Pickups;

namespace MAVRO.Backend.GameData;

/// <summary>The section of the game data for what belongs to no feature.</summary>
public sealed class GeneralData
{
    public const int EndRunGroupPreInterstitial = 1, EndRunGroupReRunInterstitial = 2, EndRunGroupContinue = 3;
    private const float UsualVolume = 0.7f;

    /// <summary>What the player gets for things that cannot be given, by the name of the kind of reward.</summary>
    public Dictionary<string, GlobalFallbackEntry>? GlobalFallbackRewards;

    /// <summary>What every player begins with.</summary>
    public RewardItemData[]? NewProfileRewards;

    /// <summary>What this group of players gets after a run: 0 as usual, a film first, a film before the next run, or one way on only.</summary>
    public int EndRunGroup;
    public bool TrackScreenShownEvent;

    /// <summary>The clock of the daily film comes when it has this many hours left, or fewer.</summary>
    public float DailyVideoPopupTimerThreshold = 2;

    /// <summary>In hours. Only <see cref="InterstitialGracePeriodInMinutes"/> is asked.</summary>
    public int InterstitialGracePeriod = 24;

    /// <summary>How long a new player sees no adverts between the runs.</summary>
    public int InterstitialGracePeriodInMinutes = 60;
    public bool ForceTutorialHoverboardInteraction;
    public bool EnableNotEnoughKeysAds = true;

    /// <summary>Send the warnings of the event bus to crash reporting too.</summary>
    public bool LogDuplicatedEventListeners;
    public PickupDecorationEntry[] PickupDecorations = [];
    public MusicEntry[]? AvailableMusic;
    public string? AvailableMusicRelease;
    public bool TrackAssetLoadingEvents;

    /// <summary>Codes of regions in lower case, the best paying first.</summary>
    public string[][]? RegionTiers;
    public int HoursUntilSessionReset = 24;
    public bool DataProtectionIOSSupport = true;
    public bool DataProtectionAndroidSupport;
    public bool DataFetchIOSSupport;
    public bool DataFetchAndroidSupport;

    public bool IsDataProtectionSupported => DataProtectionAndroidSupport;
    public bool IsDataFetchSupported => DataFetchAndroidSupport;

    /// <summary>From 1 up; -1 for a region in no tier.</summary>
    public int GetRegionTier(string? region)
    {
        if (string.IsNullOrEmpty(region)) return -1;
        var tier = Array.FindIndex(RegionTiers ?? [], codes => codes.Contains(region.ToLowerInvariant()));
        return tier < 0 ? -1 : tier + 1;
    }

    public string? GetMusicName(string? key) => FindMusic(key)?.Name;
    public float GetMusicVolume(string? key) => FindMusic(key)?.Volume ?? UsualVolume;
    public bool HasMusicEntry(string? key) => FindMusic(key) != null;

    private MusicEntry? FindMusic(string? key) =>
        string.IsNullOrEmpty(key) ? null : Array.Find(AvailableMusic ?? [], music => key.Equals(music.Key, StringComparison.OrdinalIgnoreCase));
}

/// <summary>A piece that the player can choose.</summary>
public sealed class MusicEntry
{
    public string? Key, Name;
    public bool Active;
    public float Volume = 0.7f;
}

public sealed class GlobalFallbackEntry
{
    [SerializedAs("default"), Required] public GlobalFallbackReward? Default;

    /// <summary>What is given in place of single things, by their id.</summary>
    [SerializedAs("customIds")] public Dictionary<string, GlobalFallbackReward> CustomIds = [];
}

public enum GlobalFallbackRewardType { Flat, Ratio }

public sealed class GlobalFallbackReward
{
    [SerializedAs("type"), EnumAsString, Required] public GlobalFallbackRewardType Type;

    /// <summary>How much, or how much for each one that cannot be given.</summary>
    [SerializedAs("amount"), Required] public float Amount;
    [SerializedAs("reward"), Required] public RewardItemData? Reward;
}
