using System.Globalization;
using System.Numerics;

namespace MAVRO.Engine.Animation;

/// <summary>How a value gets from one key to the next.</summary>
public enum KeyPath { Smooth, Linear, Step }

/// <summary>Values of one to four numbers at times in seconds. In content: <c>0:1 0.3:1.2 0.5:1</c>, or <c>0: 0 -200 0, 0.3: 0 20 0</c>; true, false and colours are values too.</summary>
public sealed class KeyTable
{
    private readonly float[] _times;
    private readonly Vector4[] _values;

    /// <param name="times">In seconds, rising.</param>
    /// <param name="values">One for each time; the first <paramref name="width"/> numbers count.</param>
    /// <param name="width">1 for a number or a switch, 2 and 3 for vectors and angles, 4 for colours and rotations.</param>
    public KeyTable(float[] times, Vector4[] values, int width)
    {
        if (times.Length == 0 || values.Length != times.Length) throw new ArgumentException("Every key needs a time and a value.");
        (_times, _values, Width) = (times, values, width);
    }

    public int Width { get; }

    /// <summary>The time of the last key.</summary>
    public float End => _times[^1];

    public static KeyTable Of(float[] times, Vector3[] values) => new(times, Array.ConvertAll(values, v => new Vector4(v, 0)), 3);

    public static KeyTable Of(float[] times, Quaternion[] values)
    {
        var turns = Array.ConvertAll(values, q => new Vector4(q.X, q.Y, q.Z, q.W));
        for (var i = 1; i < turns.Length; i++)
            if (Vector4.Dot(turns[i - 1], turns[i]) < 0) turns[i] = -turns[i]; // the short way round
        return new(times, turns, 4);
    }

    /// <summary>Before the first key and after the last, their values hold.</summary>
    public Vector4 At(float time, KeyPath path)
    {
        var next = Array.BinarySearch(_times, time);
        if (next < 0) next = ~next;
        else while (next < _times.Length && _times[next] <= time) next++; // two keys at one time are a jump: the later one counts
        if (next == 0) return _values[0];
        if (next == _times.Length || path == KeyPath.Step) return _values[next - 1];

        var (from, to, length) = (_values[next - 1], _values[next], _times[next] - _times[next - 1]);
        var t = (time - _times[next - 1]) / length;
        if (path == KeyPath.Linear) return from + (to - from) * t;
        var (start, end) = (Slope(next - 1) * length, Slope(next) * length);
        return from + t * (start + t * (3 * (to - from) - 2 * start - end + t * (start + end - 2 * (to - from))));
    }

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
        return new([.. sorted.Select(key => key.Time)], [.. sorted.Select(key => Pack(key.Values))], sorted[0].Values.Count);
    }

    private static Vector4 Pack(List<float> numbers)
    {
        var value = new Vector4();
        for (var i = 0; i < numbers.Count; i++) value[i] = numbers[i];
        return value;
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

    /// <summary>As in <see cref="KeyCurve"/>, so that a line looks the same wherever it is written.</summary>
    private Vector4 Slope(int key)
    {
        var (before, after) = (Math.Max(key - 1, 0), Math.Min(key + 1, _times.Length - 1));
        var length = _times[after] - _times[before];
        return length > 0 ? (_values[after] - _values[before]) / length : Vector4.Zero;
    }
}
