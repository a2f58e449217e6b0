using MAVRO.App.Core;
using MAVRO.Base.Json;
using MAVRO.Profile;

namespace MAVRO.Accounts.Identity;

/// <summary>Who plays on this device.</summary>
public sealed class IdentityModel : ModelBase
{
    public const string StaticIdentifier = "identity", FilePath = "identity.json";

    /// <summary>Made since the program started: it still needs what every new player gets. Never stored, or each start would give it again.</summary>
    [NotSerialized] public bool IsNewAccount;

    /// <inheritdoc cref="IsNewAccount"/>
    [NotSerialized] public bool HasBeenMigratedFromDrakko;

    [SerializedAs("profileID")] public string? ProfileID;

    /// <summary>As the backend knows it from a linked account.</summary>
    [SerializedAs("name")] public string? Name;
    [SerializedAs("profilePictureUrl")] public string? ProfilePictureUrl;
    [SerializedAs("creationDate")] public DateTime CreationDate = AppCore.Time.ClientTime;
    [SerializedAs("device")] public string Device = "";
    [SerializedAs("gameVersion")] public string? GameVersion;
    [SerializedAs("needsToRefreshToken")] public bool NeedsToRefreshToken;
    [SerializedAs("previousGameVersion")] public string PreviousGameVersion = "";

    /// <summary>An older program left progress that this one couldn't take over yet. Each start tries again.</summary>
    [SerializedAs("olderSaveWaits"), IgnoreIfDefault] public bool OlderSaveWaits;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    /// <summary>An empty name and an absent address change nothing.</summary>
    public void SetNameAndProfilePicture(string? name, string? profilePictureUrl)
    {
        if (!string.IsNullOrEmpty(name)) Name = name;
        if (profilePictureUrl != null) ProfilePictureUrl = profilePictureUrl;
        NotifyChanges();
    }

    public void ClearNameAndProfilePicture()
    {
        (Name, ProfilePictureUrl) = (null, null);
        NotifyChanges();
    }

    public bool HasNameAndProfile() => !string.IsNullOrEmpty(Name) && ProfilePictureUrl != null;

    public void RemoveTokenRefreshRequest()
    {
        NeedsToRefreshToken = false;
        NotifyChanges();
    }
}
