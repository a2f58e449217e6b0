using System.Net.Http.Headers;
using System.Text;

namespace MAVRO.Base.Http;

public static class HttpRequestMessageExtensions
{
    public static void Bearer(this HttpRequestMessage message, string token) => message.Headers.Authorization = new AuthenticationHeaderValue("Bearer", token);

    /// <summary>Refuses methods that carry no body.</summary>
    public static void WriteJson<T>(this HttpRequestMessage message, IHttpRequesterSerializer serializer, T value)
    {
        if (message.Method == HttpMethod.Get || message.Method == HttpMethod.Head || message.Method == HttpMethod.Options || message.Method == HttpMethod.Trace)
            throw new InvalidOperationException($"Method {message.Method} does not allow content body");
        message.Content = new StringContent(serializer.Serialize(value), Encoding.UTF8, "application/json");
    }
}

public static class HttpResponseMessageExtensions
{
    /// <summary>Looks at the body alone: check the status first.</summary>
    public static async Task<T?> ReadJson<T>(this HttpResponseMessage message, IHttpRequesterDeserializer deserializer) =>
        deserializer.Deserialize<T>(await message.Content.ReadAsStringAsync().ConfigureAwait(false));
}

public static class UriExtensions
{
    /// <summary>A path that begins with a slash replaces the whole path of the base; another one only its last step.</summary>
    public static Uri RelativeFromPath(this Uri baseURI, string path) => new(baseURI, new Uri(path, UriKind.Relative));
}
