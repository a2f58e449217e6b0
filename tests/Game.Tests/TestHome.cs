/*
 * Points the persistent folder at a new temporary one as soon as the test assembly is used, and
 * deletes it at process exit.
 */
using System.Runtime.CompilerServices;
using MAVRO.Core.Files;

namespace MAVRO.Game.Tests;

/// <summary>Tests keep away from the player's own files.</summary>
internal static class TestHome
{
    [ModuleInitializer]
    internal static void Move()
    {
        AppFolders.Persistent = Directory.CreateTempSubdirectory("vantor-tests").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(AppFolders.Persistent, recursive: true);
    }
}
