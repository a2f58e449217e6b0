/*
 * Loads a picture or text from the session's storage, or else downloads it and stores it there.
 * The base class calls LoadAsset once a slot is free, and turns a null or an exception into a
 * failed request. Download accepts only https addresses of known hosts, and bounds both time and
 * size.
 */
using System.Net.Http.Headers;
using MAVRO.Base.Storage;
using MAVRO.Engine.Drawing;
using Convert = MAVRO.Base.Storage.Convert;

namespace MAVRO.Content.Assets;

/// <summary>A picture or a text from the web. Its file is kept for the session, so that no screen fetches it twice.</summary>
public sealed class ExternalAssetRequest<T>(
    string assetId, string url, Func<HttpClient?> client, IStorage tempStorage, AssetLoading loading, Func<string, bool> isKnownHost)
    : AssetRequest(assetId, loading) where T : EngineObject
{
    private const int MostBytes = 8 * 1024 * 1024, MostPixels = 1024 * 1024;
    private static readonly TimeSpan _longestDownload = TimeSpan.FromSeconds(15);

    private CancellationTokenSource _cancellationToken = new();

    public override Type GetAssetType() => typeof(T);
    public override float GetProgress() => 1;

    /// <summary>
    /// Cuts off the query, so messages show "a.png" for "a.png?size=2".
    /// </summary>
    protected override string GetIdentifier() => url.Split('?')[0];

    protected override async Task<EngineObject?> LoadAsset()
    {
        var cancellation = _cancellationToken.Token;
        await Task.Yield();
        byte[] bytes;
        // Files are found by id, not by address.
        if (tempStorage.Exists(AssetId))
        {
            bytes = Convert.ToBytes(await tempStorage.ReadStream(AssetId, cancellation), leaveOpen: false);
        }
        else
        {
            bytes = await Download(cancellation);
            await tempStorage.WriteTransactional(AssetId, Convert.ToStream(bytes), cancellation);
        }
        cancellation.ThrowIfCancellationRequested();
        // Null makes the request fail without a warning in the log.
        if (bytes.Length == 0) return null;
        if (typeof(T) == typeof(TextAsset)) return new TextAsset(AssetId, bytes);
        if (!typeof(Texture).IsAssignableFrom(typeof(T))) return null;
        // Decoding runs on the thread pool, so it doesn't hold up the caller's thread.
        var texture = await Task.Run(() => PictureFile.Read(AssetId, bytes, MostPixels), cancellation);
        // One small side is enough: 2 by 50 is refused, 3 by 3 is shown.
        if (texture.Width <= 2 || texture.Height <= 2) return null; // what servers send when there is no picture
        return typeof(T) == typeof(Sprite) ? new Sprite(texture) : texture;
    }

    protected override void OnUnload()
    {
        _cancellationToken.Cancel();
        // A cancelled source stays cancelled, so the next load needs a new one.
        _cancellationToken = new();
    }

    private async Task<byte[]> Download(CancellationToken cancellation)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme != "https" || !isKnownHost(address.Host))
            throw new NotSupportedException("Only https addresses of hosts that the game knows can be loaded.");
        // Ends on an unload or on the time limit, whichever comes first.
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        limit.CancelAfter(_longestDownload); // for the whole: a slow one would keep all others waiting
        cancellation = limit.Token;
        using var request = new HttpRequestMessage(HttpMethod.Get, address);
        request.Headers.CacheControl = new CacheControlHeaderValue { NoCache = true };
        var sender = client() ?? throw new InvalidOperationException("The asset manager is not initialised.");
        // Returns once the headers are in; otherwise the whole body would be buffered before the
        // loop below could count it.
        using var response = await sender.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancellation);
        response.EnsureSuccessStatusCode();

        await using var body = await response.Content.ReadAsStreamAsync(cancellation);
        var bytes = new MemoryStream();
        var chunk = new byte[81920];
        for (int count; (count = await body.ReadAsync(chunk, cancellation)) > 0;)
        {
            // Checked before writing: exactly 8388608 bytes still pass, one more throws.
            if (bytes.Length + count > MostBytes) throw new InvalidDataException($"It is larger than {MostBytes} bytes.");
            bytes.Write(chunk, 0, count);
        }
        return bytes.ToArray();
    }
}
