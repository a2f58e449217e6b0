namespace MAVRO.Base.Http;

/// <summary>Sends requests. Any answer counts as success, whatever its status: the caller judges a 401 or a 500.</summary>
public interface IHttpRequester
{
    /// <summary>Fails with a <see cref="NetworkException"/> where no answer came.</summary>
    Task<HttpResponseMessage> Request(HttpRequestMessage request, CancellationToken ct);
}
