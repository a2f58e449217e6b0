using MAVRO.Core.Json;

namespace MAVRO.Profile.Remote;

/// <summary>The backend's place for one profile per account.</summary>
public interface IProfileService
{
    Task<GetProfileResponse> GetProfile();

    /// <summary>Throws with the answer where it wasn't taken.</summary>
    Task StoreProfile(StoreProfileRequest request);
}

public sealed class StoreProfileRequest
{
    [SerializedAs("profile")] public string? Profile;
    [SerializedAs("version")] public int Version;
}

public sealed class GetProfileResponse
{
    /// <summary>An account that has stored nothing yet answers with success and no profile.</summary>
    [NotSerialized] public bool IsSuccess;
    [SerializedAs("profile")] public string? Profile;
    [SerializedAs("version")] public int Version;
}
