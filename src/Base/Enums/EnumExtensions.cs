/*
 * Tests, sets, clears and lists flags by turning enumeration values into ints and working on their
 * bits. Number does the conversion for all of them. The methods that change a value go through
 * Combine, which checks for the Flags attribute and turns the result back into T.
 */
namespace MAVRO.Base.Enums;

/// <summary>Flags in a value. Only for enumerations that stand on an int.</summary>
public static class EnumExtensions
{
    /// <param name="ignoreZeroValueEnum">Otherwise "none" is contained in everything.</param>
    public static bool HasEnumFlag<T>(this Enum value, T entry, bool ignoreZeroValueEnum) where T : struct, Enum
    {
        var flag = Number(entry);
        // All bits of the entry must be present: 7 contains 3 because 7 & 3 is 3, but 5 does not
        // because 5 & 3 is 1.
        return (flag != 0 || !ignoreZeroValueEnum) && (Number(value) & flag) == flag;
    }

    /// <summary>Exactly these and no others.</summary>
    public static bool HasMatchingEnumFlags<T>(this Enum value, T enumFlag) where T : struct, Enum
    {
        // Stands outside the try, so a missing Flags attribute throws, while an enumeration not
        // based on int just gives false.
        EnumUtility.CheckFlags<T>();
        try { return Number(value) == Number(enumFlag); }
        catch (InvalidCastException) { return false; }
    }

    public static T SetEnumFlag<T>(this Enum target, T enumFlag, bool value) where T : struct, Enum =>
        value ? target.AddEnumFlag(enumFlag) : target.RemoveEnumFlag(enumFlag);

    public static T AddEnumFlag<T>(this Enum value, T enumFlag) where T : struct, Enum =>
        Combine<T>(() => Number(value) | Number(enumFlag), $"Could not append flag value {enumFlag} to enum {typeof(T).Name}");

    /// <summary>
    /// Clears only the bits of the flag: 7 without 2 is 7 &amp; ~2, which is 5.
    /// </summary>
    public static T RemoveEnumFlag<T>(this Enum value, T enumFlag) where T : struct, Enum =>
        Combine<T>(() => Number(value) & ~Number(enumFlag), $"Could not remove flag value {enumFlag} from enum {typeof(T).Name}");

    /// <summary>
    /// Named combinations are listed beside their parts: with members 1, 2 and 3, the value 3 gives
    /// all three. A member of zero is left out.
    /// </summary>
    public static List<T> ListEnumFlags<T>(this Enum value) where T : struct, Enum =>
        EnumUtility.GetEnumValues<T>().FindAll(flag => value.HasEnumFlag(flag, ignoreZeroValueEnum: true));

    public static bool HasAnyEnumFlag<T>(this Enum value, IEnumerable<T> entries) where T : struct, Enum =>
        entries.Any(entry => value.HasEnumFlag(entry, ignoreZeroValueEnum: true));

    public static bool HasFlagsAttribute<T>(this T value) where T : struct, Enum => typeof(T).IsDefined(typeof(FlagsAttribute), false);

    /// <summary>
    /// The calculation comes as a function so that its casts run inside the try and a failed one is
    /// reported with the caller's message.
    /// </summary>
    private static T Combine<T>(Func<int> flags, string failure) where T : struct, Enum
    {
        EnumUtility.CheckFlags<T>();
        try { return (T)Enum.ToObject(typeof(T), flags()); }
        catch (InvalidCastException e) { throw new ArgumentException(failure, e); }
    }

    /// <summary>
    /// Unboxing needs the exact underlying type, so an enumeration based on byte or long throws
    /// InvalidCastException here.
    /// </summary>
    private static int Number(Enum value) => (int)(object)value;
}
