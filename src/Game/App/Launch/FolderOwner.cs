using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

namespace MAVRO.App.Launch;

/// <summary>Whoever plays with the rights of root on somebody's progress plays as that somebody: or its owner could open nothing of it afterwards.</summary>
internal static class FolderOwner
{
    private const uint Root = 0;

    /// <param name="folder">Perhaps there is none yet: then the one that it will lie in tells.</param>
    public static void Become(string folder)
    {
        if (OperatingSystem.IsWindows() || !Environment.IsPrivilegedProcess) return;
        while (!Directory.Exists(folder) && Path.GetDirectoryName(folder) is { } above) folder = above;
        if (Ask("stat", OperatingSystem.IsMacOS() ? "-f" : "-c", "%u %g", folder) is not [var owner, var group] || owner == Root) return;
        uint[] groups = Ask("id", "-G", owner.ToString(CultureInfo.InvariantCulture)) is { Length: > 0 } known ? known : [group]; // some open the graphics card
        _ = SetGroups(groups.Length, groups);
        _ = SetGroup(group);
        _ = SetUser(owner);
        if (CanPlay()) return;
        _ = SetUser(Root);
        _ = SetGroup(Root);
    }

    /// <summary>The program may lie where only root can read it.</summary>
    private static bool CanPlay()
    {
        try
        {
            foreach (var place in (string[])[AppContext.BaseDirectory, RuntimeEnvironment.GetRuntimeDirectory()])
                File.OpenHandle(Directory.EnumerateFiles(place).First()).Dispose();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; }
    }

    /// <summary>The numbers that a command answers with. None where it fails.</summary>
    private static uint[] Ask(string command, params string[] arguments)
    {
        try
        {
            using var asked = Process.Start(new ProcessStartInfo(command, arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
            var answer = asked.StandardOutput.ReadToEnd();
            asked.WaitForExit();
            if (asked.ExitCode != 0) return [];
            var words = answer.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            return Array.ConvertAll(words, word => uint.Parse(word, CultureInfo.InvariantCulture));
        }
        catch (Win32Exception) { return []; } // there is no such command
    }

    [DllImport("libc", EntryPoint = "setgroups")]
    private static extern int SetGroups(nint count, uint[] groups);

    [DllImport("libc", EntryPoint = "setegid")]
    private static extern int SetGroup(uint group);

    [DllImport("libc", EntryPoint = "seteuid")]
    private static extern int SetUser(uint user);
}
