using System.Reflection;
using System.Runtime.CompilerServices;
using MAVRO.Base.Logging;
using MAVRO.Content;

namespace MAVRO.App.StartUp;

/// <summary>
/// The runtime compiles a method when it is first called, which costs a frame of a run some milliseconds.
/// What runs are made of is compiled ahead, beside the home screen.
/// </summary>
public static class FirstCalls
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly string[] _areas =
    [
        "MAVRO.Run", "MAVRO.Runner", "MAVRO.Track", "MAVRO.Events", "MAVRO.Base",
        "MAVRO.Presentation", "MAVRO.Missions", "MAVRO.App.State", "MAVRO.Engine"
    ];

    private static int _hasBegun;

    /// <summary>Once in the life of the program.</summary>
    public static void Prepare()
    {
        if (Interlocked.Exchange(ref _hasBegun, 1) != 0) return;
        new Thread(CompileAll) { IsBackground = true, Priority = ThreadPriority.Lowest, Name = "First calls" }.Start();
    }

    private static void CompileAll()
    {
        CompileTurns();
        foreach (var type in GameContent.Code.Append(typeof(Stage).Assembly).SelectMany(code => code.GetTypes()))
        {
            if (type.ContainsGenericParameters || type.IsInterface || type.IsSubclassOf(typeof(Delegate)) || !IsOfRuns(type.Namespace)) continue;
            foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own & ~BindingFlags.Static)))
            {
                var isImported = method.Attributes.HasFlag(MethodAttributes.PinvokeImpl); // perhaps from another system
                if (!method.IsAbstract && !method.ContainsGenericParameters && !isImported) Compile(method);
            }
        }
    }

    /// <summary>Making a quaternion from angles is compiled anew when it has been called often. It then needs this, which would take 5 ms in the midst of a run.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization | MethodImplOptions.NoInlining)] // for this very processor, as the runtime does it then
    private static void CompileTurns() => _ = Vector3.SinCos(Vector3.One);

    /// <summary>What can't be compiled now is when it is called, as ever.</summary>
    private static void Compile(MethodBase method)
    {
        try { RuntimeHelpers.PrepareMethod(method.MethodHandle); }
        catch (Exception e) { EngineLog.Warning($"{method.DeclaringType}.{method.Name} was not compiled ahead: {e.Message}"); }
    }

    private static bool IsOfRuns(string? area) => area != null && Array.Exists(_areas, own => IsWithin(area, own));

    private static bool IsWithin(string area, string own) =>
        area.StartsWith(own, StringComparison.Ordinal) && (area.Length == own.Length || area[own.Length] == '.');
}
