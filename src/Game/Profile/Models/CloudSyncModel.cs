using MAVRO.Base.Json;

namespace MAVRO.Profile.Models;

/// <summary>Tells whether the backend still holds what this device sent last.</summary>
public sealed class CloudSyncModel : ModelBase
{
    public const string StaticIdentifier = "cloudSync", FilePath = "cloud_sync.json";
    public const string DefaultValue = "default_cloud_sync_value";

    [SerializedAs("lastSync")] public string? LastSync = DefaultValue;

    /// <summary>Of the copy that was sent last. It may have arrived though no answer came back.</summary>
    [SerializedAs("sentSync"), IgnoreIfDefault] public string? SentSync;

    /// <summary>What in that copy was new from runs, by part. None once it is known to have arrived.</summary>
    [SerializedAs("sentFromRuns"), IgnoreIfDefault] public Dictionary<string, Dictionary<string, long>>? SentFromRuns;

    /// <summary>The last copies of other devices that are in this profile. By them their senders see what has arrived.</summary>
    [SerializedAs("merged"), IgnoreIfDefault] public List<string>? Merged;

    /// <summary>When the backend last said that it has a copy.</summary>
    [SerializedAs("lastUpload"), IgnoreIfDefault] public DateTime LastUpload;

    /// <summary>The account that a copy was sent for. Only copies have it, and not the oldest.</summary>
    [SerializedAs("owner"), IgnoreIfDefault] public string? Owner;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    /// <summary>Whether a copy at the backend comes from here: then there is nothing new in it.</summary>
    public bool Recognize(string? hash)
    {
        if (string.IsNullOrEmpty(hash) || (hash != LastSync && hash != SentSync)) return false;
        if (hash != LastSync) SetLastSync(hash);
        return true;
    }

    /// <summary>Whether the copy that was sent last is this one, or in it.</summary>
    public bool HasArrivedIn(CloudSyncModel copy) => SentSync != null && (copy.LastSync == SentSync || copy.Merged?.Contains(SentSync) == true);

    /// <summary>Before it goes out.</summary>
    public void SetSentSync(string hash, Dictionary<string, Dictionary<string, long>> fromRuns)
    {
        (SentSync, SentFromRuns) = (hash, fromRuns);
        NotifyChanges();
    }

    public void SetLastSync(string hash)
    {
        (LastSync, LastUpload) = (hash, DateTime.UtcNow);
        NotifyChanges();
    }
}
