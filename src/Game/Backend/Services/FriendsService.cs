/*
 * Fetches the player's friends and their metrics, and posts metrics of the player. The uids of
 * friends go through GenerateRequests, and each request it makes needs its own call of
 * GetFriendMetrics. The two list responses clean their arrays in AfterDeserialize, so that readers
 * meet no null entries.
 */
using MAVRO.Accounts.Friends;
using MAVRO.Base.Json;

namespace MAVRO.Backend.Services;

/// <summary>Knows who is friends with whom, and how they do.</summary>
public sealed class FriendsService() : AppServiceBase("friends")
{
    public Task<GetFriendsResponse> GetFriends() => CallAsync("friends", "/v2.0", url => Get<GetFriendsResponse>(url));
    public Task<BaseResponse> PostMetrics(PostMetricsRequest request) => CallAsync("metrics", url => Post<BaseResponse>(url, request));
    public Task<GetFriendMetricsResponse> GetFriendMetrics(GetFriendMetricsRequest request) => CallAsync("metrics/friends", url => Post<GetFriendMetricsResponse>(url, request));
}

public sealed class GetFriendsResponse : BaseResponse, IAfterDeserializeCallback
{
    /// <summary>
    /// Still null where no body was read, as after a 5xx answer, because AfterDeserialize has not
    /// run then.
    /// </summary>
    public FriendMetaPlayer[]? friends;
    /// <summary>
    /// Not lowered when null friends are dropped, so it can differ from the length of the array.
    /// </summary>
    public int total;

    /// <summary>
    /// A missing list becomes an empty one, and of three entries with a null among them two remain.
    /// </summary>
    void IAfterDeserializeCallback.AfterDeserialize() => friends = [.. (friends ?? []).Where(friend => friend != null)];
}

public sealed class PostMetricsRequest
{
    public Dictionary<Metric, MetricData> metrics = [];

    /// <summary>
    /// A second value for the same metric replaces the first; the values are not added up.
    /// </summary>
    public void AddMetric(Metric metric, long value) => metrics[metric] = new() { id = metric, value = value };
}

/// <summary>
/// With a maximum of 100, GenerateRequests cuts 250 uids into requests of 100, 100 and 50. No uids
/// give no requests, and a maximum below 1 throws.
/// </summary>
public sealed class GetFriendMetricsRequest
{
    /// <summary>The friends whose metrics are wanted.</summary>
    public List<string> uids = [];

    /// <summary>Splits a long list, because the backend takes only so many at once.</summary>
    public static List<GetFriendMetricsRequest> GenerateRequests(IEnumerable<string> uids, int maximumSize) =>
        [.. uids.Chunk(maximumSize).Select(part => new GetFriendMetricsRequest { uids = [.. part] })];
}

/// <summary>Names an account elsewhere: the number of its provider.</summary>
public class SocialProviderRequest
{
    public int provider;
}

public sealed class SocialIDRequest : SocialProviderRequest
{
    public string? id;
}

/// <summary>
/// One provider holds for all the ids, so ids from two providers need two requests.
/// </summary>
public sealed class BefriendPlayersRequest
{
    public List<string> ids = [];
    public int provider;
}

public sealed class GetFriendMetricsResponse : BaseResponse, IAfterDeserializeCallback
{
    public FriendMetrics[]? metrics;

    void IAfterDeserializeCallback.AfterDeserialize() => metrics = [.. (metrics ?? []).Where(friend => friend != null)];
}

public sealed class FriendMetrics
{
    public string? uid;
    /// <summary>
    /// A missing dictionary, a missing metric and a null entry all read as 0 in TryGetMetric, which
    /// therefore cannot be told from a real 0.
    /// </summary>
    public Dictionary<Metric, MetricData>? entries;

    /// <summary>0 where nothing is known.</summary>
    public long TryGetMetric(Metric metric) => entries?.GetValueOrDefault(metric)?.value ?? 0;
}
