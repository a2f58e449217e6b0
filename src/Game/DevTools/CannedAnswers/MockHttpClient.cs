using System.Net;
using MAVRO.Backend.Services;
using MAVRO.Base.Configuration;
using MAVRO.Base.Files;
using MAVRO.Base.Storage;
using Convert = MAVRO.Base.Storage.Convert;

namespace MAVRO.DevTools.CannedAnswers;

/// <summary>
/// Answers for one service of the backend from files: a GET of <c>/mail</c> from the mailbox gives <c>Test/ServicesMockData/mailbox/mail/get/response.json</c>.
/// Its settings may add a delay, and a status that counts in any case.
/// </summary>
public abstract class MockHttpClient(string serviceId) : HttpClient
{
    private const string Folder = "Test/ServicesMockData/", File = "response.json";

    public sealed override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var response = new HttpResponseMessage();
        var settings = Settings.Fetch<AppServicesSettings>(fresh: true).Get(serviceId) ?? new();
        if (request.Method == HttpMethod.Get || request.Method == HttpMethod.Post)
        {
            var folder = $"{Folder}{serviceId}{request.RequestUri!.AbsolutePath}/{request.Method.Method.ToLowerInvariant()}";
            try { response.Content = new StringContent(await Read(folder, File, cancellationToken)); }
            catch (Exception e) when (e is not OperationCanceledException) { response.StatusCode = HttpStatusCode.NotFound; }
        }
        if (settings.EnforceStatusCode) response.StatusCode = settings.DefaultStatusCode;
        if (settings.DelayInMS > 0) await Task.Delay(settings.DelayInMS, cancellationToken);
        await Task.Yield();
        return response;
    }

    protected abstract Task<string> Read(string folder, string file, CancellationToken cancellation);
}

/// <summary>Takes the answers from the player's own folder.</summary>
public sealed class MockHttpClientEditor(string serviceId) : MockHttpClient(serviceId)
{
    protected override async Task<string> Read(string folder, string file, CancellationToken cancellation) =>
        Convert.ToString(await new FileStorage(Path.Combine(AppFolders.Persistent, folder)).ReadStream(file, cancellation), leaveOpen: false);
}

/// <summary>Takes the answers from the files that are shipped.</summary>
public sealed class MockHttpClientStreamingAssets(string serviceId) : MockHttpClient(serviceId)
{
    protected override Task<string> Read(string folder, string file, CancellationToken cancellation) => Task.FromResult(AssetReader.MakeScoped(folder).ReadString(file));
}
