using System.Reflection;
using System.Runtime.CompilerServices;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Base.Files;
using MAVRO.Base.Work;
using MAVRO.Game.Tests.Economy;

namespace MAVRO.Game.Tests;

/// <summary>Tests go the same way whoever runs them: away from that person's files, on a machine of any speed, at any date, and without chance.</summary>
internal static class Surroundings
{
    /// <summary>So much sliced work is done in a frame, however long it takes. Who sets another number puts this one back.</summary>
    public const int StepsPerFrame = 20;

#pragma warning disable CA2255 // nothing else runs before every test
    [ModuleInitializer]
#pragma warning restore CA2255
    public static void Use()
    {
        var folder = Directory.CreateTempSubdirectory("vantor-tests-").FullName;
        (AppFolders.Persistent, AppFolders.Temporary) = (Path.Combine(folder, "data"), Path.Combine(folder, "temporary"));
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
        FrameBudget.StepsPerFrame = StepsPerFrame;
        GameDataManager.Instance.SetDataObject(new(), "", isRemote: false); // a test fills the sections it needs
        if (Assembly.GetEntryAssembly() == typeof(Surroundings).Assembly) return; // started as a program: a game of today, unless its script says otherwise
        EngineRandomGen.Reseed(1);
        _ = new WallClock("2027-01-05 12:00"); // it stands still
    }
}
