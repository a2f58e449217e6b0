/*
 * Renders a tree of maps, lists and plain values as JSON text, compact or with one tab per level.
 * Write chooses by the runtime type and calls WriteMap or WriteList, which call it again for their
 * contents. All of them append to one StringBuilder that is not emptied, so an instance serves one
 * document: call Write once, then ToString. If Write returns false or throws, the text so far is
 * incomplete.
 */
using System.Buffers;
using System.Collections;
using System.Globalization;
using System.Text;

namespace MAVRO.Core.Json;

/// <summary>Writes a document as text, in pure ASCII.</summary>
internal sealed class JsonTextWriter(bool isCompact)
{
    /// <summary>Documents come from our own objects, whose nesting is limited. More than this is a container that holds itself.</summary>
    private const int DeepestNesting = 512;

    /// <summary>
    /// The codes 32 to 126 without the quotation mark and the backslash. All others are escaped,
    /// which keeps the output ASCII.
    /// </summary>
    private static readonly SearchValues<char> _plainLetters =
        SearchValues.Create([.. Enumerable.Range(32, 95).Select(code => (char)code).Except(['"', '\\'])]);

    private readonly StringBuilder _text = new(JsonApi.BuilderCapacity);
    private int _depth;

    public override string ToString() => _text.ToString();

    /// <summary>False where the value, or something in it, has no form in JSON.</summary>
    public bool Write(object? value)
    {
        switch (value)
        {
            case null: _text.Append("null"); return true;
            case string text: WriteLetters(text); return true;
            case char letter: WriteLetters([letter]); return true;
            // Written as a string, in quotation marks, so that it keeps its digits: 1.10 becomes
            // "1.10" and does not pass through a double.
            case decimal number: WriteLetters(number.ToString(CultureInfo.InvariantCulture)); return true;
            case bool flag: _text.Append(flag ? "true" : "false"); return true;
            case long number: _text.Append(CultureInfo.InvariantCulture, $"{number}"); return true;
            case int number: _text.Append(CultureInfo.InvariantCulture, $"{number}"); return true;
            case short or sbyte or byte: _text.Append(System.Convert.ToInt32(value, CultureInfo.InvariantCulture)); return true;
            case double number: WriteNumber(number); return true;
            // Widened to double first, so 0.1f appears as 0.10000000149011612.
            case float number: WriteNumber(number); return true;
            case IDictionary map: return WriteMap(map);
            case IList list: return WriteList(list);
            case ushort or uint or ulong: WriteNumber(System.Convert.ToDouble(value, CultureInfo.InvariantCulture)); return true;
            default: return false;
        }
    }

    private bool WriteMap(IDictionary map)
    {
        Open('{');
        var isFirst = true;
        // A JsonDict has string names already. Keys of other maps are turned into text independent
        // of the culture.
        if (map is JsonDict dict)
        {
            foreach (var (name, value) in dict)
                if (!WriteMember(name, value, ref isFirst)) return false;
        }
        else
        {
            foreach (DictionaryEntry entry in map)
                if (!WriteMember(System.Convert.ToString(entry.Key, CultureInfo.InvariantCulture) ?? "", entry.Value, ref isFirst)) return false;
        }
        // Lowered before the new line, so that the closing bracket lines up with the line that
        // opened the map.
        _depth--;
        StartLine();
        _text.Append('}');
        return true;
    }

    /// <summary>
    /// A map has no index to tell the first member, so the flag is handed from call to call and
    /// cleared here.
    /// </summary>
    private bool WriteMember(string name, object? value, ref bool isFirst)
    {
        if (!isFirst) _text.Append(',');
        isFirst = false;
        StartLine();
        WriteLetters(name);
        _text.Append(':');
        return Write(value);
    }

    private bool WriteList(IList list)
    {
        Open('[');
        for (var i = 0; i < list.Count; i++)
        {
            if (i > 0) _text.Append(',');
            StartLine();
            if (!Write(list[i])) return false;
        }
        _depth--;
        // An empty list stays on one line as [], while an empty map in the indented form gets a
        // line break between its brackets.
        if (list.Count > 0) StartLine();
        _text.Append(']');
        return true;
    }

    private void Open(char bracket)
    {
        _text.Append(bracket);
        // 512 open containers pass and the next one throws. Without this a container that holds
        // itself would recurse until the stack is exhausted.
        if (++_depth > DeepestNesting) throw new JsonSerializationException("Nesting depth must be less than " + DeepestNesting);
    }

    private void StartLine()
    {
        // Needs the depth to be set already: Open raises it before the first element asks for its
        // line.
        if (!isCompact) _text.Append('\n').Append('\t', _depth);
    }

    private void WriteLetters(ReadOnlySpan<char> letters)
    {
        _text.Append('"');
        while (true)
        {
            // Plain runs are appended in one piece, and only the odd letters between them one by
            // one: ab"c is written as ab, \" and c.
            var odd = letters.IndexOfAnyExcept(_plainLetters);
            _text.Append(odd < 0 ? letters : letters[..odd]);
            if (odd < 0) break;
            WriteEscape(letters[odd]);
            letters = letters[(odd + 1)..];
        }
        _text.Append('"');
    }

    private void WriteEscape(char letter)
    {
        _text.Append('\\');
        switch (letter)
        {
            case '"' or '\\': _text.Append(letter); break;
            case '\b': _text.Append('b'); break;
            case '\t': _text.Append('t'); break;
            case '\n': _text.Append('n'); break;
            case '\f': _text.Append('f'); break;
            case '\r': _text.Append('r'); break;
            default: _text.Append(CultureInfo.InvariantCulture, $"u{(int)letter:x4}"); break;
        }
    }

    /// <summary>15 digits where they read back to the same number, else 17. The shorter form of the platform would differ from what is stored.</summary>
    private void WriteNumber(double number)
    {
        // These throw instead of returning false, as JSON has no notation for them.
        if (double.IsInfinity(number)) throw new JsonSerializationException("Cannot serialize infinity to JSON.");
        if (double.IsNaN(number)) throw new JsonSerializationException("Cannot serialize NaN to JSON.");

        // Enough for 17 digits with sign, point and exponent, at most 24 characters, so the result
        // of TryFormat needs no check.
        Span<char> digits = stackalloc char[32];
        number.TryFormat(digits, out var length, "G15", CultureInfo.InvariantCulture);
        // 0.1 reads back from "0.1" and stays short. 0.1 + 0.2 gives "0.3", which is another
        // number, so it becomes 0.30000000000000004. A double without a fraction, such as 5.0, is
        // written as 5, which JsonTextReader reads as a long.
        if (double.Parse(digits[..length], CultureInfo.InvariantCulture) != number)
            number.TryFormat(digits, out length, "G17", CultureInfo.InvariantCulture);
        _text.Append(digits[..length]);
    }
}
