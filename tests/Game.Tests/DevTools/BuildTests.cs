/*
 * Checks that the description of a build survives being written to the shipped folder and read
 * back, and how unknown setting names are handled. The shipped folder is a static path, pointed at
 * a temporary folder for each test and put back in Dispose. One more test runs the random
 * generator's own check.
 */
using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.DevTools.Builds;
using MAVRO.DevTools.Checks;

namespace MAVRO.Game.Tests.DevTools;

public sealed class BuildTests : IDisposable
{
    private readonly Stage _stage = new();
    /// <summary>
    /// The order matters: the old path is read first, and only then does the second field replace
    /// it with the new folder.
    /// </summary>
    private readonly string _shippedBefore = AppFolders.Shipped, _folder = AppFolders.Shipped = Directory.CreateTempSubdirectory("vantor-shipped-").FullName;

    [Fact]
    public void TheNoteOfABuildComesBackAsItWasWritten()
    {
        var client = new ClientEnvironment("tried", 5, "CLIENT_TRIED")
        {
            ShowDebugLabels = true,
            ScriptDebugging = true,
            Compression = CompressionType.LZ4HC,
            AdditionalScriptingDefines = ["A", "B"],
        };
        var build = BuildEnvironment.CreateStoreEnvironment(client);
        Directory.CreateDirectory(Path.Combine(_folder, EnvironmentConstants.Folder));
        File.WriteAllText(Path.Combine(_folder, EnvironmentConstants.BuildPath), JsonApi.Serialize(build));
        File.WriteAllText(Path.Combine(_folder, EnvironmentConstants.ClientPath), JsonApi.Serialize(client));
        var handler = new EnvironmentHandler(Log.Null, AssetReader.MakeScoped(""));
        ClientEnvironment? read = null;
        // Asked before anything is loaded, so the request has to wait and be answered once
        // LoadEnvironments has read the files.
        EnvironmentHandler.RequestClientEnvironment(environment => read = environment);

        handler.LoadEnvironments();
        Patience.Until(() => read != null, () => _stage.RunFrame(1 / 60f));

        // Compared as text, since what was read is another object; if nothing had come, null would
        // not equal the text.
        Assert.Equal(client.ToString(), read?.ToString());
        var found = EnvironmentHandler.CachedBuildEnvironment!;
        // The defines follow a fixed order: that of the store build, that of the client, then the
        // additional ones as they were given.
        Assert.Equal((build.ToString(), "BUILD_STORE,CLIENT_TRIED,A,B"), (found.ToString(), found.ScriptingDefineString));
        // The cached environment is static and would otherwise stay for tests that come later.
        handler.UnloadBuildEnvironment();
    }

    [Fact]
    public void UnknownWordsMeanTheUsual()
    {
        // Case doesn't matter, so "lz4hC" is found, while an unknown name gives the default. An
        // unknown number likewise gives None.
        Assert.Equal((CompressionType.LZ4HC, CompressionType.Default), (CompressionType.From("lz4hC"), CompressionType.From("zip")));
        Assert.Equal(AndroidMinificationType.None, AndroidMinificationType.From(5));
        Assert.Equal(1, AndroidSigning.Upload.Index);
    }

    [Fact]
    public void ChanceGoesOnWhereItStopped() => Assert.Equal("MTRandomGenTest.TestIncrement: SUCCESS", MTRandomGenTest.TestIncrement());

    public void Dispose()
    {
        AppFolders.Shipped = _shippedBefore;
        _stage.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
