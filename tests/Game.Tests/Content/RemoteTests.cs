/*
 * Checks how the game's own content ids become web addresses, and how the content version of each
 * build is kept in a file. The version tests go through a real FileStorage in a temporary folder,
 * which Dispose removes.
 */
using MAVRO.Base.Storage;
using MAVRO.Content.Remote;
using Convert = MAVRO.Base.Storage.Convert;

namespace MAVRO.Game.Tests.Content;

public sealed class RemoteTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("vantor-versions-");

    public void Dispose() => _folder.Delete(recursive: true);

    /// <summary>
    /// The kind, bundle or catalog, is put before the version. An id with no file behind its
    /// version, or without the mavro scheme, comes back unchanged. An expected value that starts
    /// with a slash gets the formatted base address in front.
    /// </summary>
    [Theory]
    [InlineData("mavro://game/android/1.2/folder/file.bin", false, "/game/android/bundle/1.2/folder/file.bin")]
    [InlineData("mavro://game/android/1.2/catalog.json", true, "/game/android/catalog/1.2/catalog.json")]
    [InlineData("mavro://game/android/1.2", false, "mavro://game/android/1.2")]
    [InlineData("pictures/coin", false, "pictures/coin")]
    public void OwnIdsBecomeAddresses(string id, bool isCatalog, string expected) =>
        Assert.Equal(expected[0] == '/' ? CDN.FormatBaseURI(CDN.DefaultBaseURI) + expected : expected, CDN.InternalIdTransformFunc(id, isCatalog));

    [Fact]
    public async Task EachBuildHasItsVersion_AndABrokenFileIsReplaced()
    {
        var storage = new FileStorage(_folder.FullName);
        Assert.Null(await Versions().GetBuildContentTag("a", default));
        await Versions().AddBuildContentTag("a", "1", default);
        await Versions().AddBuildContentTag("b", "2", default);
        Assert.Equal(("1", "2"), (await Versions().GetBuildContentTag("a", default), await Versions().GetBuildContentTag("b", default)));

        // JSON that breaks off in the middle counts as no version at all, and the next version
        // added replaces the file.
        storage.Write("content_versions.json", Convert.ToStream("{\"a\":"));
        Assert.Null(await Versions().GetBuildContentTag("a", default));
        await Versions().AddBuildContentTag("a", "3", default);
        Assert.Equal("3", await Versions().GetBuildContentTag("a", default));

        // A new service for each call, so the answers have to come from the file and not from the
        // memory of an earlier one.
        BuildContentVersionService Versions() => new(new BuildContentVersionReadWriter(storage, null));
    }
}
