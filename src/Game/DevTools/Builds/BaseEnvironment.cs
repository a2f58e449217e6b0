using MAVRO.Base.Json;

namespace MAVRO.DevTools.Builds;

/// <summary>What build environments and client environments have in common.</summary>
public abstract class BaseEnvironment(string id, int priority, string define, bool isBuiltIn)
{
    [field: ForceSerialized, SerializedAs("id")] public string Id { get; } = id;

    /// <summary>The order among environments of one kind.</summary>
    [field: ForceSerialized, SerializedAs("priority")] public int Priority { get; } = priority;

    /// <summary>Made by the program itself, not by whoever builds it.</summary>
    [field: ForceSerialized, SerializedAs("builtInEnvironment")] public bool BuiltInEnvironment { get; } = isBuiltIn;

    /// <summary>The symbol that marks it for the compiler.</summary>
    [field: ForceSerialized, SerializedAs("environmentScriptingDefine")] public string EnvironmentScriptingDefine { get; } = define;

    public static T CreateDummyEnvironment<T>() where T : BaseEnvironment, new() => new();
}
