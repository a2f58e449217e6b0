using System.Globalization;

namespace MAVRO.Base.Enums;

/// <summary>What there is to choose from in an enumeration of flags.</summary>
public static class EnumUtility
{
    /// <summary>In the order of their numbers.</summary>
    public static List<T> GetEnumValues<T>() where T : struct
    {
        Check<T>();
        return [.. Enum.GetValues(typeof(T)).Cast<T>()];
    }

    public static List<string> GetEnumNames<T>() where T : struct
    {
        Check<T>();
        return [.. Enum.GetNames(typeof(T))];
    }

    /// <summary>-1 for a combination that has no name.</summary>
    public static int GetEnumIndex<T>(T value) where T : struct => GetEnumValues<T>().IndexOf(value);

    /// <summary>By name, with its letter case, or by number.</summary>
    public static T Parse<T>(string value, T defaultValue) where T : struct
    {
        Check<T>();
        var isKnown = Enum.GetNames(typeof(T)).Contains(value)
            || int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) && Enum.IsDefined(typeof(T), number);
        return isKnown ? (T)Enum.Parse(typeof(T), value) : defaultValue;
    }

    /// <summary>Only enumerations that are marked as flags are for combining.</summary>
    internal static void CheckFlags<T>()
    {
        if (!typeof(T).IsDefined(typeof(FlagsAttribute), false))
            throw new VantorException($"Instance of type {typeof(T).FullName} must have attribute of type {typeof(FlagsAttribute).FullName}.");
    }

    private static void Check<T>()
    {
        CheckFlags<T>();
        if (!typeof(T).IsEnum) throw new ArgumentException("Type T must be an Enum");
    }
}
