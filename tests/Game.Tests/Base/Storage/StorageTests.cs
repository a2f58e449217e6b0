/*
 * Checks file storage, plain and encrypted, along with the paths and the stream it rests on. The
 * first test puts both kinds through the same life of writing, reading, pruning and deleting, and
 * others break a write halfway or try to climb out of the root. The encrypted stream is then
 * tested alone, first by appending in pieces and then against a published example. Files live in a
 * temporary folder that goes with the test.
 */
using MAVRO.Base.Files;
using MAVRO.Base.Storage;
using Convert = MAVRO.Base.Storage.Convert;

namespace MAVRO.Game.Tests.Base.Storage;

public sealed class StorageTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-storage-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task BlobsComeBackByTheirKeys(bool encrypted)
    {
        IStorage storage = encrypted ? new EncryptedFileStorageFactory(null, _folder).Create("a", "b") : new FileStorageFactory(null, _folder).Create("a", "b");
        await storage.Clear(default); // nothing there yet

        await storage.Write("x/y", Convert.ToStream("first"), default);
        await storage.WriteTransactional("x/y", Convert.ToStream("second é"), default);
        await storage.Write("empty", new MemoryStream(), default);
        var half = Convert.ToStream("12345");
        // Writing starts at the stream's position and not at its beginning, so 45 is what gets
        // stored.
        half.Position = 3;
        await storage.Write("half", half, default);

        Assert.Equal("second é", Convert.ToString(storage.ReadStream("x/y"), leaveOpen: false));
        Assert.Equal("", Convert.ToString(await storage.ReadStream("empty", default), leaveOpen: false));
        Assert.Equal("45", Convert.ToString(storage.ReadStream("half"), leaveOpen: false));
        // The slash in the key became an underscore, and the transactional write left no helper
        // file behind.
        Assert.Equal(["empty", "half", "x_y"], Directory.GetFiles(Path.Combine(_folder, "a", "b")).Select(Path.GetFileName).Order());

        File.WriteAllText(Path.Combine(_folder, "a", "b", "k3j2h1g4.abc"), "left behind by a crash");
        // Prune takes keys, not file names, and removes whatever they don't cover: empty, half and
        // the stray file.
        await storage.Prune(["x/y"], default);
        Assert.Equal((true, false), (storage.Exists("x/y"), storage.Exists("half")));
        Assert.Single(Directory.GetFiles(Path.Combine(_folder, "a", "b")));

        await storage.Delete("x/y", default);
        // Deleting what has already gone is no error.
        await storage.Delete("x/y", default);
        var failure = await Assert.ThrowsAsync<FileNotFoundException>(async () => await storage.ReadStream("x/y", default));
        Assert.Equal($"File not found: {_folder}/a/b/x_y", failure.Message);
    }

    [Fact]
    public async Task AFailedWriteLeavesTheOldBlobAndNothingElse()
    {
        var storage = new FileStorage(_folder);
        storage.WriteTransactional("profile", Convert.ToStream("old"));
        await Assert.ThrowsAsync<IOException>(() => storage.WriteTransactional("profile", new BrokenStream(), default));
        Assert.Throws<IOException>(() => storage.WriteTransactional("profile", new BrokenStream()));
        Assert.Equal("old", File.ReadAllText(Assert.Single(Directory.GetFiles(_folder))));
    }

    /// <summary>
    /// A double slash in an expected path is folded before comparing. The first part is kept as the
    /// root, with its backslash, space and question mark; in later parts a backslash turns into a
    /// slash, a question mark into an underscore, and a slash at the end is dropped.
    /// </summary>
    [Theory]
    [InlineData("/root//sub/file", "/root/", "/sub", "file")]
    [InlineData("/root/client/manifest", "/root", "client\\manifest/")]
    [InlineData("/media/Who\\am I?/saves_", "/media/Who\\am I?/", "saves?")]
    public void PathsHaveOneSlashBetweenTheirParts(string expected, params string[] parts) => Assert.Equal(expected.Replace("//", "/"), Paths.Join(parts));

    /// <summary>
    /// The middle case starts out harmless but climbs two levels after going down one. Factory,
    /// storage and asset reader must all refuse with the same exception.
    /// </summary>
    [Theory]
    [InlineData("..")]
    [InlineData("a/../../b")]
    [InlineData("\\..\\b")]
    public void NoPathLeadsOutOfItsRoot(string part)
    {
        Assert.Throws<ArgumentException>(() => new FileStorageFactory(null, _folder).Create(part));
        Assert.Throws<ArgumentException>(() => new FileStorage(_folder).Exists(".."));
        Assert.Throws<ArgumentException>(() => AssetReader.MakeScoped("settings").ScopeTo("deeper").FileExists(part));
    }

    /// <summary>
    /// Opening a file in a missing folder normally gives a DirectoryNotFoundException; callers get
    /// to see one type for both cases.
    /// </summary>
    [Fact]
    public void AMissingShippedFileIsOneErrorWhetherItsFolderIsThereOrNot() =>
        Assert.Throws<FileNotFoundException>(() => AssetReader.MakeScoped("nowhere").ReadString("a.json"));

    [Fact]
    public void EncryptedDataGrowsPieceByPiece()
    {
        var blob = new byte[10_000];
        new Random(1).NextBytes(blob);
        var whole = new MemoryStream();
        // The pieces are 1, 3, 9 and so on up to 6561, then the remaining 159. The position must
        // move on before the size is worked out, since the new size is limited by what is left.
        for (var (at, size) = (0, 1); at < blob.Length; at += size, size = Math.Min(size * 3, blob.Length - at))
        {
            // WriteStream has to find the head at the start and then go to the end by itself.
            whole.Position = 0;
            var stream = EncryptedCTRStream.WriteStream(whole); // each time anew, at the end of what is there
            stream.Write(blob, at, size / 2);
            stream.Write(blob, at + size / 2, size - size / 2);
        }
        // The 32 bytes of head are there once, although the stream was opened ten times.
        Assert.Equal(32 + blob.Length, whole.Length);

        whole.Position = 0;
        using var reader = EncryptedCTRStream.ReadStream(whole);
        Assert.Equal((blob.Length, 0), (reader.Length, reader.Position));
        Assert.Equal(blob, Convert.ToBytes(reader, leaveOpen: true));
        // One byte less than a head can't be opened.
        Assert.Throws<InvalidDataException>(() => EncryptedCTRStream.ReadStream(new MemoryStream(new byte[31])));
    }

    [Fact]
    public void TheKeyStreamIsThatOfAesInCounterMode()
    {
        // F.5.1 of NIST SP 800-38A.
        var head = System.Convert.FromHexString("f0f1f2f3f4f5f6f7f8f9fafbfcfdfeff2b7e151628aed2a6abf7158809cf4f3c");
        // Two blocks, so the step of the counter is covered as well: its last byte goes from ff to
        // 00 and carries into the one before.
        var data = System.Convert.FromHexString("874d6191b620e3261bef6864990db6ce9806f66b7970fdff8617187bb9fffdff");
        var plain = Convert.ToBytes(EncryptedCTRStream.ReadStream(new MemoryStream([.. head, .. data])), leaveOpen: false);
        Assert.Equal("6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e51", System.Convert.ToHexStringLower(plain));
    }

    private sealed class BrokenStream : MemoryStream
    {
        public BrokenStream() : base(new byte[100_000]) { }
        /// <summary>
        /// Reads at 0 and at 30,000 succeed and the third, at 60,000, throws, so a writer that
        /// copies this way has already stored part of the data.
        /// </summary>
        public override int Read(byte[] buffer, int offset, int count) => Position > 50_000 ? throw new IOException("gone") : base.Read(buffer, offset, Math.Min(count, 30_000));
        public override int Read(Span<byte> buffer) => throw new IOException("gone");
        public override Task CopyToAsync(Stream destination, int bufferSize, CancellationToken cancellation) => throw new IOException("gone");
        public override void CopyTo(Stream destination, int bufferSize)
        {
            destination.Write(new byte[50_000]);
            throw new IOException("gone");
        }
    }
}
