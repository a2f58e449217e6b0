using System.Net;

namespace MAVRO.Platform.Backend.Meta;

/// <summary>The backend understood a request and will not do it.</summary>
internal sealed class Refusal(HttpStatusCode status, string reason) : Exception(reason)
{
    public HttpStatusCode Status { get; } = status;
}
