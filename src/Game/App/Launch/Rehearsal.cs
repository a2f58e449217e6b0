using System.Runtime;
using MAVRO.Base.Files;

namespace MAVRO.App.Launch;

/// <summary>
/// The runtime notes which methods had to be compiled until the first run was over, and compiles them on a thread of its own
/// at the next start: the main thread, for which all wait, has a quarter less to do.
/// </summary>
public static class Rehearsal
{
    private const string Notes = "start.methods";

    public static void Begin()
    {
        try { Directory.CreateDirectory(AppFolders.Temporary); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return; } // no notes, then
        ProfileOptimization.SetProfileRoot(AppFolders.Temporary);
        ProfileOptimization.StartProfile(Notes);
    }

    /// <summary>Writes them down. After the first call there is nothing to do.</summary>
    public static void End() => ProfileOptimization.StartProfile(null!);
}
