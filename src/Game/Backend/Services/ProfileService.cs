using MAVRO.Base.Json;

namespace MAVRO.Backend.Services;

/// <summary>Keeps the player's progress.</summary>
public sealed class ProfileService() : AppServiceBase("profile")
{
    public Task<GetProfileResponse> GetProfile() => CallAsync("profile", url => Get<GetProfileResponse>(url));
    public Task<RestResponse> StoreProfile(StoreProfileRequest request) => CallAsync("profile", url => Post<RestResponse>(url, request));
}

public sealed class StoreProfileRequest
{
    /// <summary>In whatever form the profile chooses.</summary>
    [SerializedAs("profile")] public string? Profile;

    /// <summary>The version of the form that <see cref="Profile"/> has.</summary>
    [SerializedAs("version")] public int Version;
}

public sealed class GetProfileResponse : BaseResponse
{
    [SerializedAs("updated")] public DateTime Updated;
    [SerializedAs("hash")] public string? Hash;
    [SerializedAs("profile")] public string? Profile;
    [SerializedAs("version")] public int Version = 1;
}
