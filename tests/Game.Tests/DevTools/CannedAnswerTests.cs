/*
 * Exercises two substitutes for the backend: one answers HTTP requests from response files on
 * disk, the other from functions registered in code. The first test lays out a folder of answers
 * and then asks for them through the client; the second calls the resolver directly. Both send
 * through a local helper that builds the address, and Dispose removes the folder.
 */
using System.Net;
using MAVRO.Backend.Services;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.DevTools.CannedAnswers;

namespace MAVRO.Game.Tests.DevTools;

public sealed class CannedAnswerTests : IDisposable
{
    private readonly string _folder = Path.Combine(AppFolders.Persistent, "Test");

    public void Dispose()
    {
        // The second test writes no files, and deleting a missing folder would throw.
        if (Directory.Exists(_folder)) Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task FilesAnswerByServicePathAndMethod()
    {
        // Service, path and lower-case method each make one folder level.
        var folder = Directory.CreateDirectory(Path.Combine(_folder, "ServicesMockData", "mailbox", "mail", "get")).FullName;
        File.WriteAllText(Path.Combine(folder, "response.json"), "{\"mail\":[]}");
        using var client = new MockHttpClientEditor("mailbox");
        var known = await Send(HttpMethod.Get, "mail");
        Assert.Equal((HttpStatusCode.OK, "{\"mail\":[]}"), (known.StatusCode, await known.Content.ReadAsStringAsync()));
        Assert.Equal(HttpStatusCode.NotFound, (await Send(HttpMethod.Post, "mail")).StatusCode);
        Assert.Equal(HttpStatusCode.NotFound, (await Send(HttpMethod.Get, "letters")).StatusCode);
        // No file exists for PUT, yet it succeeds, unlike POST above.
        Assert.Equal(HttpStatusCode.OK, (await Send(HttpMethod.Put, "mail")).StatusCode);

        Task<HttpResponseMessage> Send(HttpMethod method, string path) => client.SendAsync(new(method, "https://meta.test/" + path), CancellationToken.None);
    }

    [Fact]
    public async Task CodeAnswersByMethodAndTheLastPartOfTheAddress()
    {
        using var client = new HttpClient();
        var resolver = new MockMailBoxServiceResolver("mailbox", client, Log.Null);
        var (first, second) = (await Send<MailResponse>(HttpMethod.Get, "MAIL"), await Send<MailResponse>(HttpMethod.Get, "mail"));
        Assert.Equal("Test header", first.Mailbox![0].Header);
        // Each request builds its own answer, so changing one cannot alter the next.
        Assert.NotSame(first.Mailbox[0], second.Mailbox![0]);
        Assert.Equal(100, (await Send<MailClaimResponse>(HttpMethod.Post, "mail/claim")).Attachments![0].Value);
        var other = await Send<BaseResponse>(HttpMethod.Post, "mail/read");
        Assert.Equal((false, HttpStatusCode.NotFound), (other.IsSuccess, other.StatusCode));
        // Differs from the existing entry in case alone, so it counts as a duplicate.
        Assert.Throws<ArgumentException>(() => resolver.RegisterResolver(HttpMethod.Get, "Mail", static () => new()));

        Task<T> Send<T>(HttpMethod method, string path) where T : RestResponse, new() => resolver.SendRequest<T>("https://meta.test/v1.0/" + path, method, null, false, null);
    }
}
