/*
 * Proves that a transactional write survives the death of its process. The assembly plays two
 * parts: as a test it starts itself as a child program, and as that child it overwrites one file
 * without end until it is killed. Each blob carries its own hash, so the parent can tell a whole
 * file from a torn one without knowing which version it found.
 */
using System.Diagnostics;
using System.Security.Cryptography;
using MAVRO.Base.Storage;
using MAVRO.Game.Tests.Lives;
using MAVRO.Game.Tests.Track;

namespace MAVRO.Game.Tests.Base.Storage;

public sealed class KillTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-kill-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>This assembly run as a program: it stores, or plays, perhaps until somebody kills it.</summary>
    private static void Main(string[] arguments)
    {
        if (arguments is ["sitting", .. var sitting]) Biography.Sit(sitting);
        if (arguments is ["life", var whose, var person, var days, var seed]) LifeTests.Tell(whose, person, int.Parse(days), int.Parse(seed));
        if (arguments is ["humans", var skill, var first, var count, .. var where])
            HumanTests.Tell(skill, int.Parse(first), int.Parse(count), where.ElementAtOrDefault(0) ?? "galewick", where.ElementAtOrDefault(1));
        // The first word picks the task and the other tasks end here; just "store" goes on into
        // the endless loop.
        if (arguments is not ["store", var folder]) return;
        var storage = new FileStorage(folder);
        for (var version = 0; ; version++)
        {
            var blob = new byte[Random.Shared.Next(32, 2_000_000)];
            Random.Shared.NextBytes(blob);
            // The first 32 bytes become the SHA-256 of all that follows. With the smallest length,
            // 32, that is the hash of nothing.
            SHA256.HashData(blob.AsSpan(32)).CopyTo(blob, 0);
            storage.WriteTransactional("profile", new MemoryStream(blob));
            // Printed after the first write is complete, so the parent never kills before there is
            // an old file to fall back on.
            if (version == 0) Console.WriteLine("stored");
        }
    }

    [Fact, Trait("Length", "Long")]
    public void AProcessKilledWhileItStoresLeavesTheOldFileOrTheNewOne()
    {
        var random = new Random(5);
        var storage = new FileStorage(_folder);
        var leftovers = 0;
        for (var round = 0; round < 60; round++)
        {
            using var child = Process.Start(new ProcessStartInfo("dotnet", [typeof(KillTests).Assembly.Location, "store", _folder]) { RedirectStandardOutput = true })!;
            Assert.Equal("stored", child.StandardOutput.ReadLine());
            // Waits 0 to 59 milliseconds, so the kills fall at different points of a write.
            Thread.Sleep(random.Next(60));
            child.Kill();
            child.WaitForExit();

            using var file = storage.ReadStream("profile");
            var blob = MAVRO.Base.Storage.Convert.ToBytes(file, leaveOpen: true);
            Assert.Equal(SHA256.HashData(blob.AsSpan(32)), blob[..32]);

            // A second file is a write that was cut off. It has to be counted before Prune clears
            // it away, and pruning lets the next round start with one file.
            if (Directory.GetFiles(_folder).Length > 1) leftovers++;
            storage.Prune(["profile"]);
            Assert.Equal("profile", Path.GetFileName(Assert.Single(Directory.GetFiles(_folder))));
        }
        Assert.True(leftovers > 0, "No kill hit a write: the test proves nothing.");
    }
}
