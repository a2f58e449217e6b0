using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace MAVRO.Engine.Authoring;

/// <summary>Turns the text of a field into a value. Any type with a static Parse(string, IFormatProvider) takes part.</summary>
internal static class ContentText
{
    private static readonly ConcurrentDictionary<Type, MethodInfo?> _parsers = new();

    public static object Parse(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text;
        if (type == typeof(Vector2)) return new Vector2(Numbers(text, 2));
        if (type == typeof(Vector3)) return new Vector3(Numbers(text, 3));
        if (type == typeof(Vector4)) return new Vector4(Numbers(text, 4));
        if (type == typeof(Quaternion)) return Rotation.FromAngles(new Vector3(Numbers(text, 3)));
        if (type.IsEnum)
        {
            var isKnown = Enum.TryParse(type, text.Replace(' ', ','), out var named) && !char.IsAsciiDigit(text[0]);
            return isKnown ? named! : throw new Mistake($"there is no {type.Name} '{text}'{Spelling.Hint(text, Enum.GetNames(type))}");
        }
        try
        {
            if (type.IsPrimitive) return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
            var parse = _parsers.GetOrAdd(type, static type => type.GetMethod("Parse", [typeof(string), typeof(IFormatProvider)])) ?? throw new Mistake($"a {type.Name} can't be written as text");
            return parse.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text, CultureInfo.InvariantCulture], null)!;
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            if (!type.IsPrimitive) throw new Mistake(e.Message);
            var wanted = type == typeof(bool) ? "answer: write true or false"
                : type == typeof(float) || type == typeof(double) ? "number: write 12 or 0.5"
                : "whole number: write 12";
            throw new Mistake($"'{text}' is no {wanted}");
        }
    }

    private static float[] Numbers(string text, int count)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[count];
        for (var i = 0; i < count; i++)
            if (parts.Length != count || !float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                throw new Mistake($"'{text}' should be {count} numbers with spaces between, like {(count == 2 ? "0 12" : count == 3 ? "0 12 4.5" : "0 0 1 1")}");
        return numbers;
    }
}
