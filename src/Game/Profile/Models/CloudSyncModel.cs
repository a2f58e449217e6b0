using MAVRO.Base.Json;

namespace MAVRO.Profile.Models;

/// <summary>Tells whether the backend still holds what this device sent last.</summary>
public sealed class CloudSyncModel : ModelBase
{
    public const string StaticIdentifier = "cloudSync", FilePath = "cloud_sync.json";
    public const string DefaultValue = "default_cloud_sync_value";

    [SerializedAs("lastSync")] public string? LastSync = DefaultValue;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public void SetLastSync(string hash)
    {
        LastSync = hash;
        NotifyChanges();
    }
}
