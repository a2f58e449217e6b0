using System.Collections;
using System.Globalization;
using MAVRO.Base.Json.Validation;
using MAVRO.Base.Numbers;

namespace MAVRO.Base.Json;

/// <summary>
/// Puts right what was read from a sound text and can't be all the same: gaps in lists, less than nothing, numbers that the next one makes run over, dates that none can follow.
/// So nobody has to ask for these later. Entries of lists that make no sense go, single members get the value that a new object has. Names that nobody knows stay: they may belong to a newer version.
/// </summary>
/// <remarks>What else can't be, fields say by their <see cref="RequiredAttribute"/>, <see cref="MinimumValueAttribute"/> and <see cref="MaximumValueAttribute"/>.</remarks>
public static class CommonSense
{
    /// <summary>Nobody has more of anything, and a lifetime of additions doesn't run over.</summary>
    public const int Most = 1_000_000_000;

    /// <summary>No name or note is longer.</summary>
    public const int MostLetters = 10_000;

    /// <summary>In Unix milliseconds, some centuries before the calendar ends.</summary>
    private const long LastMoment = 220_000_000_000_000;

    private static readonly DateTime _lastDate = new(8900, 1, 1);

    /// <returns>Whether the object is worth something.</returns>
    public static bool PutRight(object target)
    {
        var type = AdvancedTypeInfo.Of(target.GetType()).Class;
        foreach (var field in type.CachedSerializedFields)
        {
            var said = field.GetValue(target);
            var value = PutRight(field.Plan, said, field.GetValue(type.Fresh), field);
            if (value == null && field.IsRequired) return false;
            if (!Equals(value, said)) field.SetValue(target, value);
        }
        (target as IMembersFit)?.FitMembers();
        return true;
    }

    /// <param name="usual">In its place. None: nothing could be.</param>
    private static object? PutRight(AdvancedTypeInfo type, object? said, object? usual, JsonFieldInfo field) => (type.Kind, said) switch
    {
        (_, null) => null,
        (JsonKind.Object, _) => PutRight(said) ? said : null,
        (JsonKind.List, Array list) => PutRight(type, list, field),
        (JsonKind.List, IList list) => PutRight(type, list, field),
        (JsonKind.Map, IDictionary map) => PutRight(type, map, field),
        (JsonKind.Text, string text) => text.Length > MostLetters ? usual : text,
        (JsonKind.Date, DateTime date) => date > _lastDate ? DateTime.SpecifyKind(_lastDate, date.Kind) : date,
        (JsonKind.Int32 or JsonKind.Int64 or JsonKind.SafeInt or JsonKind.SafeLong or JsonKind.Float or JsonKind.Double or JsonKind.SafeFloat, _) => PutNumberRight(type.Kind, said, usual, field),
        _ => said
    };

    /// <summary>Who has too much of something keeps as much as there can be.</summary>
    private static object? PutNumberRight(JsonKind kind, object said, object? usual, JsonFieldInfo field)
    {
        var (number, least) = (ToDouble(said), Math.Max(field.Least, Math.Min(0, ToDouble(usual)))); // some begin below nothing, to say that there is none
        var most = Math.Min(field.Most, kind is JsonKind.Int32 or JsonKind.SafeInt ? Most : LastMoment);
        if (number >= least && number <= most) return said;
        return number < least ? usual : kind switch
        {
            JsonKind.Int32 => (int)most,
            JsonKind.SafeInt => new SafeInt((int)most),
            JsonKind.Int64 => (long)most,
            JsonKind.SafeLong => new SafeLong((long)most),
            _ => usual
        };
    }

    private static double ToDouble(object? number) => number switch
    {
        null => 0,
        SafeInt masked => masked.Value,
        SafeLong masked => masked.Value,
        SafeFloat masked => masked.Value,
        _ => System.Convert.ToDouble(number, CultureInfo.InvariantCulture)
    };

    private static object PutRight(AdvancedTypeInfo type, Array list, JsonFieldInfo field)
    {
        var kept = new ArrayList(list.Length);
        foreach (var element in list)
            if (PutRight(type.Element, element, null, field) is { } value) kept.Add(value);
        return kept.Count == list.Length ? list : kept.ToArray(type.Element.Type);
    }

    private static object PutRight(AdvancedTypeInfo type, IList list, JsonFieldInfo field)
    {
        for (var i = list.Count - 1; i >= 0; i--)
        {
            if (PutRight(type.Element, list[i], null, field) is not { } value) list.RemoveAt(i);
            else if (!Equals(value, list[i])) list[i] = value;
        }
        return list;
    }

    private static object PutRight(AdvancedTypeInfo type, IDictionary map, JsonFieldInfo field)
    {
        foreach (var key in new ArrayList(map.Keys))
        {
            if (key is string { Length: > MostLetters } || PutRight(type.Element, map[key], null, field) is not { } value) map.Remove(key);
            else if (!Equals(value, map[key])) map[key] = value;
        }
        return map;
    }
}

/// <summary>Has members that must fit each other, each of which makes sense by itself.</summary>
public interface IMembersFit
{
    void FitMembers();
}
