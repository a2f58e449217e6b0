/*
 * Downloads a newer version of the content and checks it before it is used. FindNewer compares the
 * host's hash with what DownloadedContent knows and returns a checked catalog; Take then needs
 * that catalog and hash, fetches the bundles with files that the shipped folder lacks, and hands
 * each unpacked file to DownloadedContent. The version is recorded in the last step, so an
 * exception before it leaves the version unrecorded. Catalogs calls both in this order and logs
 * what they throw.
 */
using System.IO.Compression;
using System.Text;
using MAVRO.App.Core;
using MAVRO.Base.Files;
using MAVRO.Base.Http;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;

namespace MAVRO.Content.Remote;

/// <summary>Asks the content host. What it sends is used only if it is exactly what the catalog promised; a version comes whole or not at all.</summary>
public sealed class ContentHost(DownloadedContent content, string shipped, Log? log)
{
    private const string Catalog = "catalog.json", CatalogHash = "catalog.hash";

    /// <summary>Also of a single file.</summary>
    private const int LargestBundle = 32 * 1024 * 1024;
    /// <summary>
    /// Counts the unpacked sizes of the files that weren't shipped, not the zip files.
    /// </summary>
    private const long LargestVersion = 256 * 1024 * 1024;

    private readonly HttpRequester _requester = new(log, MakeClient(), new() { Timeout = TimeSpan.FromMinutes(2) });

    /// <summary>
    /// Lower case matters: the results are compared letter by letter with the catalog's hashes, for
    /// which IsSound demands lower case as well.
    /// </summary>
    public static string HashOf(byte[] bytes) => System.Convert.ToHexStringLower(Checksum.ComputeSHA256(bytes));

    /// <summary>The catalog that the host has now, and its hash; none where it is known already.</summary>
    public async Task<(ContentCatalog Catalog, string Hash)?> FindNewer(CancellationToken cancellation)
    {
        // Trimmed, because a line break at the end of the hash file would make each comparison
        // fail.
        var hash = Encoding.UTF8.GetString(await Fetch(CatalogHash, isCatalog: true, cancellation)).Trim();
        if (content.Knows(hash))
        {
            content.GoBackTo(hash);
            return null;
        }
        var bytes = await Fetch(Catalog, isCatalog: true, cancellation);
        // The hash is taken of the bytes as they came, before anything is parsed.
        if (HashOf(bytes) != hash) throw new InvalidDataException("The catalog isn't the one that its hash tells of.");
        var catalog = JsonApi.Deserialize<ContentCatalog>(Encoding.UTF8.GetString(bytes));
        // Missing bundles or a single unsound one refuse the whole catalog. An empty list passes,
        // and Take then records a version without files.
        return catalog?.Bundles?.All(IsSound) == true ? (catalog, hash) : throw new InvalidDataException("The catalog can't be used.");
    }

    /// <summary>Fetches what the program doesn't have yet.</summary>
    public async Task Take(ContentCatalog catalog, string hash, string tag, CancellationToken cancellation)
    {
        var parts = catalog.Bundles.Select(bundle => (Bundle: bundle, Files: bundle.Files.Where(file => !IsShipped(file)).ToList()));
        // The list fixes the result: IsShipped reads and hashes files, and going through the query
        // again would repeat that.
        var wanted = parts.Where(part => part.Files.Count > 0).ToList();
        // Eight new files of 32 MiB just fit into the 256 MiB; one byte more is refused before any
        // bundle is fetched.
        if (wanted.Sum(part => part.Files.Sum(file => file.Size)) > LargestVersion) throw new InvalidDataException($"More than {LargestVersion} bytes are new.");
        foreach (var (bundle, files) in wanted)
        {
            // If a single file is missing, the whole bundle is fetched and all its wanted files
            // are kept anew.
            if (files.TrueForAll(content.Has)) continue;
            var bytes = await Fetch(bundle.Name, isCatalog: false, cancellation);
            if (bytes.Length != bundle.Size || HashOf(bytes) != bundle.Hash) throw new InvalidDataException($"{bundle.Name} isn't what the catalog tells of.");
            using var zip = new ZipArchive(new MemoryStream(bytes));
            foreach (var file in files) content.Keep(file, Unpack(zip, file));
        }
        // Changes the same objects that go into the addition below, and replaces any "over" that
        // the catalog itself carried.
        foreach (var file in wanted.SelectMany(part => part.Files)) file.Over = content.TimeOfShipped(file.Path);
        content.Take(new() { Program = AppCore.Version, Tag = tag, Catalog = hash, Files = [.. wanted.SelectMany(part => part.Files)] });
    }

    /// <summary>A zip file may claim any size and hold far more.</summary>
    private static byte[] Unpack(ZipArchive zip, ContentFile file)
    {
        using var packed = (zip.GetEntry(file.Path) ?? throw new InvalidDataException($"{file.Path} is missing in its bundle.")).Open();
        var bytes = new byte[file.Size];
        // The buffer is as long as the catalog says, and one more read has to find the end. With a
        // size of 100, an entry of 99 bytes fails the first test and one of 101 the second.
        var isWhole = packed.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false) == bytes.Length && packed.ReadByte() < 0;
        return isWhole && HashOf(bytes) == file.Hash ? bytes : throw new InvalidDataException($"{file.Path} isn't what the catalog tells of.");
    }

    /// <summary>Hashes become names of files here, and paths are looked up among the shipped ones.</summary>
    private static bool IsSound(ContentBundle? bundle) => bundle?.Files != null && IsPath(bundle.Name) && bundle.Files.All(static file =>
        file != null && IsPath(file.Path) && file.Size is >= 0 and <= LargestBundle && file.Hash is { Length: 64 } && file.Hash.All(char.IsAsciiHexDigitLower));

    /// <summary>
    /// Refuses "/a", "a//b", "a/" and "../a", and by its letters also backslashes and colons.
    /// Path.Combine in IsShipped would drop the shipped folder for a rooted path, and bundle names
    /// become part of an address.
    /// </summary>
    private static bool IsPath(string? path)
    {
        if (string.IsNullOrEmpty(path) || path.Split('/').Any(step => step is "" or "." or "..")) return false;
        return path.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '/' or '.' or '_' or '-');
    }

    private static HttpClient MakeClient()
    {
        // HttpClient lets these properties be set only before its first request, so the client
        // must not have sent one yet.
        var client = HttpProxySupport.GetHttpClient();
        client.MaxResponseContentBufferSize = LargestBundle;
        client.Timeout = Timeout.InfiniteTimeSpan; // the requester has one
        return client;
    }

    private bool IsShipped(ContentFile file)
    {
        var known = new FileInfo(Path.Combine(shipped, file.Path));
        // The length is compared first, so only files of equal size are read and hashed.
        return known.Exists && known.Length == file.Size && HashOf(File.ReadAllBytes(known.FullName)) == file.Hash;
    }

    /// <summary>Unless the client manifest names a version, each release of the program has its own.</summary>
    private async Task<byte[]> Fetch(string name, bool isCatalog, CancellationToken cancellation)
    {
        // CDN turns this id into ".../content/catalog/version/catalog.json", or "bundle" in place
        // of "catalog" for a bundle; a forced tag takes the place of the version.
        using var request = new HttpRequestMessage(HttpMethod.Get, CDN.InternalIdTransformFunc($"mavro://vantor/content/{AppCore.Version}/{name}", isCatalog));
        using var response = await _requester.Request(request, cancellation);
        if (response.IsSuccessStatusCode) return await response.Content.ReadAsByteArrayAsync(cancellation);
        // Catalogs.Follow logs this type as a warning, but the InvalidDataException of the checks
        // above as an error.
        throw new NetworkException($"{HttpRequester.AddressToShow(request)}: {(int)response.StatusCode}");
    }
}
