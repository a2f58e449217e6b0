/*
 * Gives the test process a temporary folder of its own before other code of this assembly runs,
 * and deletes it when the process ends.
 */
using System.Runtime.CompilerServices;
using MAVRO.Base.Files;

namespace MAVRO.Game.Tests;

/// <summary>Keeps tests away from the files of whoever runs them.</summary>
internal static class TestFolders
{
#pragma warning disable CA2255 // nothing else runs before every test
    [ModuleInitializer]
#pragma warning restore CA2255
    public static void Use()
    {
        var folder = Directory.CreateTempSubdirectory("vantor-tests-").FullName;
        (AppFolders.Persistent, AppFolders.Temporary) = (Path.Combine(folder, "data"), Path.Combine(folder, "temporary"));
        // The path is kept in a local, so a test may set AppFolders anew.
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
    }
}
