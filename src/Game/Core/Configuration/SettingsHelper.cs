using System.Reflection;
using MAVRO.Core.Reflection;
using MAVRO.Core.Storage;

namespace MAVRO.Core.Configuration;

/// <summary>What a settings class is called, and how it starts.</summary>
public static class SettingsHelper
{
    public static string MakeID(Type type) => type.GetCustomAttribute<SettingsBaseAttribute>()?.ID is { Length: > 0 } id ? id : type.Name;

    /// <summary>The name of the file in every place where settings are kept.</summary>
    public static string GetFileName<T>() => Paths.Filename(MakeID(typeof(T)) + ".json");

    public static T MakeDefault<T>() => (T)MakeDefault(typeof(T));

    public static object MakeDefault(Type type) => ReflectionWrapper.GetConstructor(type) != null ? Activator.CreateInstance(type)! : ReflectionWrapper.GetUninitializedObject(type);
}
