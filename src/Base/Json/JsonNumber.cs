using System.Globalization;
using System.Runtime.CompilerServices;

namespace MAVRO.Base.Json;

/// <summary>Turns what a document holds into the number that was asked for, the same way in every country.</summary>
public static class JsonNumber
{
    /// <summary>Null counts as 0; what is no number gives the default.</summary>
    public static T Read<T>(object? value, T @default) where T : struct =>
        value is null ? default : TryConvert<T>(value, out var number, out _) ? number : @default;

    /// <summary>Rounds halves to the even neighbour and refuses what does not fit.</summary>
    /// <param name="failure">Why not, where the value could have been a number; null where its kind has no number at all.</param>
    public static bool TryConvert<T>(object value, out T number, out Exception? failure) where T : struct
    {
        failure = null;
        switch (value)
        {
            case T same:
                number = same;
                return true;
            case long whole when typeof(T) == typeof(int):
                number = As<int, T>((int)whole);
                if ((int)whole == whole) return true;
                break;
            case long whole when typeof(T) == typeof(float):
                number = As<float, T>(whole);
                return true;
            case long whole when typeof(T) == typeof(double):
                number = As<double, T>(whole);
                return true;
            case double broken when typeof(T) == typeof(float):
                number = As<float, T>((float)broken);
                return true;
            case string text when typeof(T) == typeof(int):
                if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var parsed))
                {
                    number = As<int, T>(parsed);
                    return true;
                }
                break;
        }

        number = default;
        try
        {
            number = (T)System.Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
            return true;
        }
        catch (InvalidCastException)
        {
            return false;
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            failure = e;
            return false;
        }
    }

    private static TTo As<TFrom, TTo>(TFrom value) => Unsafe.As<TFrom, TTo>(ref value);
}
