/*
 * Gives a settings type the id that its file name is built from, and the starting object that
 * values from files are laid over.
 */
using System.Reflection;
using MAVRO.Base.Reflection;

namespace MAVRO.Base.Configuration;

/// <summary>What a settings class is called, and how it starts.</summary>
public static class SettingsHelper
{
    /// <summary>
    /// An empty id counts as none, so the class name is used.
    /// </summary>
    public static string MakeID(Type type) => type.GetCustomAttribute<SettingsBaseAttribute>()?.ID is { Length: > 0 } id ? id : type.Name;

    public static T MakeDefault<T>() => (T)MakeDefault(typeof(T));

    public static object MakeDefault(Type type) => ReflectionWrapper.GetConstructor(type) != null ? Activator.CreateInstance(type)! : ReflectionWrapper.GetUninitializedObject(type);
}
