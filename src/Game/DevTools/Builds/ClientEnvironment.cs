/*
 * Holds the switches that decide how the game inside a build is compiled, debugged and packed. The
 * factories give the three built-in kinds, which differ from the defaults in little more than id,
 * priority, symbol and minification. Alternatively EnvironmentHandler makes an empty one and
 * writes JSON onto it. BuildEnvironment then refers to it by Id and appends its
 * AllScriptingDefines to its own symbol.
 */
using System.Globalization;
using System.Text;
using MAVRO.Base.Json;

namespace MAVRO.DevTools.Builds;

/// <summary>
/// None is the zero value of the enum, but a new ClientEnvironment starts with Universal through
/// its initializer.
/// </summary>
public enum iOSArchitectureEnum { None, ARM64, Universal }

/// <summary>What kind of game a build holds: for those who make it, for those who try it, or for everybody.</summary>
public sealed class ClientEnvironment(string id, int priority, string define, bool isBuiltIn = false) : BaseEnvironment(id, priority, define, isBuiltIn)
{
    public const string DevelopmentId = "development", PreReleaseId = "prerelease", ReleaseId = "release", DefaultId = DevelopmentId;

    /// <summary>
    /// Holds just the extra symbols. The environment's own symbol is kept apart in
    /// EnvironmentScriptingDefine and joined to them in AllScriptingDefines.
    /// </summary>
    [ForceSerialized, SerializedAs("additionalScriptingDefines")] private readonly List<string> _additionalScriptingDefines = [];

    /// <summary>
    /// Required by the new() constraint of CreateDummyEnvironment; the empty id and symbol are
    /// there to be overwritten by the JSON.
    /// </summary>
    public ClientEnvironment() : this("", 0, "") { }

    [field: ForceSerialized, SerializedAs("iOSArchitecture")] public iOSArchitectureEnum IOSArchitecture { get; init; } = iOSArchitectureEnum.Universal;
    [field: ForceSerialized, SerializedAs("scriptingImplementation")] public ScriptingImplementationType ScriptingImplementation { get; init; } = ScriptingImplementationType.Default;
    [field: ForceSerialized, SerializedAs("showDebugMenu")] public bool ShowDebugMenu { get; init; }
    [field: ForceSerialized, SerializedAs("showDebugLabels")] public bool ShowDebugLabels { get; init; }
    [field: ForceSerialized, SerializedAs("scriptDebugging")] public bool ScriptDebugging { get; init; }
    [field: ForceSerialized, SerializedAs("waitForManagedDebugger")] public bool WaitForManagedDebugger { get; init; }
    [field: ForceSerialized, SerializedAs("developmentModeEnabled")] public bool DevelopmentModeEnabled { get; init; }
    [field: ForceSerialized, SerializedAs("deepProfilingModeEnabled")] public bool DeepProfilingModeEnabled { get; init; }
    [field: ForceSerialized, SerializedAs("compression")] public CompressionType Compression { get; init; } = CompressionType.Default;
    [field: ForceSerialized, SerializedAs("androidMinification")] public AndroidMinificationType AndroidMinification { get; init; } = AndroidMinificationType.None;

    /// <summary>
    /// The initializer copies what it is given, so later changes to the caller's collection don't
    /// reach this object. The getter hands out the list itself, as a read-only view.
    /// </summary>
    public IReadOnlyList<string> AdditionalScriptingDefines { get => _additionalScriptingDefines; init => _additionalScriptingDefines = [.. value]; }

    /// <summary>First the one that names the environment itself.</summary>
    public List<string> AllScriptingDefines => [EnvironmentScriptingDefine, .. _additionalScriptingDefines];

    /// <summary>
    /// Stays with the defaults throughout: Universal, ahead-of-time code, no minification, and the
    /// debugging switches off. Whoever wants the debug menu in a development build has to set it.
    /// </summary>
    public static ClientEnvironment CreateDevelopmentEnvironment() => new(DevelopmentId, 10, "CLIENT_DEVELOPMENT", isBuiltIn: true);
    /// <summary>
    /// Minifies with ProGuard just as the release does, so that both go through the same step.
    /// </summary>
    public static ClientEnvironment CreatePreReleaseEnvironment() => new(PreReleaseId, 20, "CLIENT_PRERELEASE", isBuiltIn: true) { AndroidMinification = AndroidMinificationType.ProGuard };
    public static ClientEnvironment CreateReleaseEnvironment() => new(ReleaseId, 30, "CLIENT_RELEASE", isBuiltIn: true) { AndroidMinification = AndroidMinificationType.ProGuard };

    public override string ToString()
    {
        var text = new StringBuilder();
        // Taking an IFormattable makes the compiler pass the interpolated string unformatted, so
        // numbers are written with the invariant culture.
        void Line(IFormattable line) => text.Append(line.ToString(null, CultureInfo.InvariantCulture)).AppendLine();
        Line($"Id: {Id}");
        Line($"Environment Scripting Define: {EnvironmentScriptingDefine}");
        Line($"Priority: {Priority}");
        Line($"iOS Architecture: {IOSArchitecture}");
        Line($"Scripting Implementation: {ScriptingImplementation}");
        Line($"Show Debug Menu: {ShowDebugMenu}");
        Line($"Show Debug Labels: {ShowDebugLabels}");
        Line($"Script Debugging: {ScriptDebugging}");
        // Waiting for a debugger is told only where script debugging is on.
        if (ScriptDebugging) Line($"Wait For Managed Debugger: {WaitForManagedDebugger}");
        Line($"Compression: {Compression}");
        Line($"Development Mode Enabled: {DevelopmentModeEnabled}");
        Line($"Deep Profiling Mode Enabled: {DeepProfilingModeEnabled}");
        Line($"Android Minification: {AndroidMinification}");
        // The heading appears even when no symbols follow it.
        text.AppendLine("Additional Scripting Defines:");
        foreach (var define in _additionalScriptingDefines) text.Append('\t').AppendLine(define);
        return text.ToString();
    }
}
