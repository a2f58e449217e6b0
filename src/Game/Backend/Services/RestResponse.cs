using System.Net;
using System.Net.Http.Headers;
using MAVRO.Base.Json;

namespace MAVRO.Backend.Services;

/// <summary>An answer of the backend, or the fact that none came. Ask <see cref="IsSuccess"/> first: a failed answer holds defaults.</summary>
public class RestResponse
{
    public bool IsSuccess { get; internal set; }

    /// <summary>503 where nobody is signed in, 502 where the request did not get through.</summary>
    public HttpStatusCode StatusCode { get; internal set; }
    public HttpResponseHeaders? Headers { get; internal set; }

    /// <summary>The body as it came.</summary>
    public string? RawResponse { get; internal set; }

    /// <summary>How long the backend took, in milliseconds.</summary>
    public long Duration { get; internal set; }

    public string? TryGetHeader(string name, string? fallback) => Headers?.TryGetValues(name, out var values) == true ? values.First() : fallback;
}

/// <summary>What most answers hold besides.</summary>
public class BaseResponse : RestResponse
{
    /// <summary>The time of the server.</summary>
    [SerializedAs("ts")] public DateTime ts;
    [SerializedAs("error")] public string? error;
    [SerializedAs("kind")] public int kind;
}
