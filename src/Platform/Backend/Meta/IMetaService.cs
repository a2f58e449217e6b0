using System.Text.Json.Nodes;

namespace MAVRO.Platform.Backend.Meta;

/// <summary>One area of the backend. A new one is a class of its own and a place in the list of <see cref="MetaBackend"/>.</summary>
internal interface IMetaService
{
    /// <summary>None for a request that is another's.</summary>
    JsonObject? Answer(string method, string[] path, JsonObject body, JsonObject user);
}
