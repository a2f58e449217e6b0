using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;

namespace MAVRO.Engine.Animation;

/// <summary>How a value gets from one key to the next.</summary>
public enum KeyPath { Smooth, Linear, Step }

/// <summary>Values of one to four numbers at times in seconds. In content: <c>0:1 0.3:1.2 0.5:1</c>, or <c>0: 0 -200 0, 0.3: 0 20 0</c>; true, false and colours are values too.</summary>
public sealed class KeyTable
{
    public KeyTable(float[] times, float[] values)
    {
        if (times.Length == 0 || values.Length % times.Length != 0) throw new ArgumentException("Every key needs as many numbers as the others.");
        (Times, Values, Width) = (times, values, values.Length / times.Length);
    }

    /// <summary>In seconds, rising.</summary>
    public float[] Times { get; }

    /// <summary>The numbers of the first key, then those of the second, and so on.</summary>
    public float[] Values { get; }

    /// <summary>How many numbers a key has: 1 for a number or a switch, 2 and 3 for vectors and angles, 4 for colours and rotations.</summary>
    public int Width { get; }

    public static KeyTable Of(float[] times, Vector3[] values) => new(times, MemoryMarshal.Cast<Vector3, float>(values).ToArray());

    public static KeyTable Of(float[] times, Quaternion[] values) => new(times, MemoryMarshal.Cast<Quaternion, float>(values).ToArray());

    public static KeyTable Parse(string text, IFormatProvider? format)
    {
        var keys = new List<(float Time, List<float> Values)>();
        foreach (var word in text.Replace(":", ": ").Split([' ', ',', '\n', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries))
        {
            if (word.EndsWith(':') && float.TryParse(word.AsSpan(0, word.Length - 1), NumberStyles.Float, format, out var time)) keys.Add((time, []));
            else if (keys.Count == 0 || !AddValue(word, format, keys[^1].Values)) throw NoKeys(text);
        }
        if (keys.Count == 0 || keys[0].Values.Count is 0 or > 4 || keys.Exists(key => key.Values.Count != keys[0].Values.Count)) throw NoKeys(text);
        var sorted = keys.OrderBy(key => key.Time).ToList();
        return new([.. sorted.Select(key => key.Time)], [.. sorted.SelectMany(key => key.Values)]);
    }

    private static FormatException NoKeys(string text) =>
        new($"'{text}' holds no keys: write times and values, like 0:1 0.3:1.2 or 0: 0 -200 0, 0.3: 0 20 0");

    private static bool AddValue(string word, IFormatProvider? format, List<float> into)
    {
        if (bool.TryParse(word, out var on)) into.Add(on ? 1 : 0);
        else if (word[0] == '#') { var c = Color.Parse(word, format); into.AddRange([c.R, c.G, c.B, c.A]); }
        else if (float.TryParse(word, NumberStyles.Float, format, out var number)) into.Add(number);
        else return false;
        return true;
    }
}
