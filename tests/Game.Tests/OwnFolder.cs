using System.Runtime.CompilerServices;
using MAVRO.Core.Files;

namespace MAVRO.Game.Tests;

internal static class OwnFolder
{
    /// <summary>Whoever runs the tests may play the game too: nothing of theirs is touched.</summary>
    [ModuleInitializer]
    internal static void Choose() => AppFolders.Persistent = Path.Combine(Path.GetTempPath(), "vantor-tests");
}
