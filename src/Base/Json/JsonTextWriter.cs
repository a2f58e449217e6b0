/*
 * Builds JSON text in a borrowed array that grows as needed. Write(JsonPlace) walks the lists and
 * objects of a tape, and Write(object) handles single values and other collections; they call each
 * other for nested content. All output goes through Room, which makes space, after which the
 * caller moves the count on. Successive writes append to the same text, so take it with ToString
 * before Dispose. A result of false or an exception leaves a torn text with brackets still open,
 * and the writer is then of no further use.
 */
using System.Buffers;
using System.Collections;
using System.Globalization;

namespace MAVRO.Base.Json;

/// <summary>Writes a document, or what stands on a tape, as text in pure ASCII. Its room is borrowed: dispose of it.</summary>
internal sealed class JsonTextWriter(bool isCompact) : IDisposable
{
    /// <summary>Documents come from our own objects, whose nesting is limited. More than this is a container that holds itself.</summary>
    private const int DeepestNesting = 512;

    /// <summary>No number takes more letters.</summary>
    private const int LongestNumber = 32;

    /// <summary>
    /// A double holds any decimal number of up to so many digits well enough to give the same
    /// digits back.
    /// </summary>
    private const int MostDigits = 15;

    /// <summary>
    /// The codes 32 to 126 without the quotation mark and the backslash. Everything else is
    /// escaped, which keeps the output ASCII.
    /// </summary>
    private static readonly SearchValues<char> _plainLetters =
        SearchValues.Create([.. Enumerable.Range(32, 95).Select(code => (char)code).Except(['"', '\\'])]);

    private char[] _text = ArrayPool<char>.Shared.Rent(JsonApi.BuilderCapacity);
    private int _count, _depth;

    public override string ToString() => new(_text, 0, _count);

    /// <summary>
    /// Leaves an empty array behind, so a second call does not return the borrowed one twice.
    /// </summary>
    public void Dispose()
    {
        ArrayPool<char>.Shared.Return(_text);
        (_text, _count) = ([], 0);
    }

    /// <summary>False where the value, or something in it, has no form in JSON.</summary>
    public bool Write(JsonPlace place)
    {
        if (place.Kind is not (JsonTokenKind.Dict or JsonTokenKind.List)) return Write(place.Value);
        var isDict = place.Kind == JsonTokenKind.Dict;
        Open(isDict ? '{' : '[');
        var inner = place.First;
        // Next jumps over all that a nested list or object holds, so the loop meets direct
        // children only, as many as Count says.
        for (var i = 0; i < place.Count; i++, inner = inner.Next)
        {
            StartElement(isFirst: i == 0);
            if (isDict) WriteName(inner.Name);
            if (!Write(inner)) return false;
        }
        Close(isDict ? '}' : ']', isEmpty: place.Count == 0);
        return true;
    }

    /// <inheritdoc cref="Write(JsonPlace)"/>
    public bool Write(object? value)
    {
        switch (value)
        {
            case null: Append("null"); return true;
            case string text: WriteLetters(text); return true;
            case char letter: WriteLetters([letter]); return true;
            // Quoted, so that all its digits survive; read again, it is a text and not a number.
            case decimal number: WriteLetters(number.ToString(CultureInfo.InvariantCulture)); return true;
            case bool flag: Append(flag ? "true" : "false"); return true;
            case int number: WriteWhole(number); return true;
            case long number: WriteWhole(number); return true;
            case short or sbyte or byte: WriteWhole(System.Convert.ToInt64(value, CultureInfo.InvariantCulture)); return true;
            case double number: WriteNumber(number); return true;
            case float number: WriteNumber(number); return true;
            case JsonDict or JsonList:
                // The tape is given back once its content is written. Each tape counts its nesting
                // from 0, whereas the depth here runs on through collections within collections.
                using (var tape = JsonTape.Of(value)) return Write(tape.Root);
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
        // Keys that are no strings are turned into text independent of the culture. Nothing
        // compares the results, so the keys 1 and "1" would both be written.
        foreach (DictionaryEntry entry in map)
        {
            StartElement(isFirst);
            isFirst = false;
            WriteName(entry.Key as string ?? System.Convert.ToString(entry.Key, CultureInfo.InvariantCulture) ?? "");
            if (!Write(entry.Value)) return false;
        }
        // Still true only if there was no entry, so it also tells that the map is empty.
        Close('}', isFirst);
        return true;
    }

    private bool WriteList(IList list)
    {
        Open('[');
        for (var i = 0; i < list.Count; i++)
        {
            StartElement(isFirst: i == 0);
            if (!Write(list[i])) return false;
        }
        Close(']', list.Count == 0);
        return true;
    }

    private void Open(char bracket)
    {
        Append(bracket);
        // The 512th level is still written, the 513th throws. This also ends the recursion for a
        // collection that contains itself.
        if (++_depth > DeepestNesting) throw new JsonSerializationException("Nesting depth must be less than " + DeepestNesting);
    }

    private void StartElement(bool isFirst)
    {
        if (!isFirst) Append(',');
        StartLine();
    }

    private void WriteName(string name)
    {
        WriteLetters(name);
        Append(':');
    }

    /// <summary>An empty list stays on its line, an empty object does not.</summary>
    private void Close(char bracket, bool isEmpty)
    {
        // Lowered before the new line starts, so that the closing bracket is indented like the
        // line that opened it.
        _depth--;
        if (bracket == '}' || !isEmpty) StartLine();
        Append(bracket);
    }

    private void StartLine()
    {
        if (isCompact) return;
        // Fills the line break's place with a tab too and then overwrites it: at depth 2 that
        // makes three characters, a break and two tabs. Room comes first because it may replace
        // the array.
        Room(_depth + 1)[..(_depth + 1)].Fill('\t');
        _text[_count] = '\n';
        _count += _depth + 1;
    }

    private void WriteLetters(ReadOnlySpan<char> letters)
    {
        var odd = letters.IndexOfAnyExcept(_plainLetters);
        if (odd < 0) // as nearly always: in one go
        {
            var room = Room(letters.Length + 2);
            room[0] = room[letters.Length + 1] = '"';
            letters.CopyTo(room[1..]);
            _count += letters.Length + 2;
            return;
        }
        Append('"');
        // Each round writes the plain run, then one escape, and goes on behind it: a"b becomes a,
        // \" and, after the loop, b.
        for (; odd >= 0; odd = letters.IndexOfAnyExcept(_plainLetters))
        {
            Append(letters[..odd]);
            WriteEscape(letters[odd]);
            letters = letters[(odd + 1)..];
        }
        Append(letters);
        Append('"');
    }

    private void WriteEscape(char letter)
    {
        Append('\\');
        switch (letter)
        {
            case '"' or '\\': Append(letter); break;
            case '\b': Append('b'); break;
            case '\t': Append('t'); break;
            case '\n': Append('n'); break;
            case '\f': Append('f'); break;
            case '\r': Append('r'); break;
            default:
                Append('u');
                ((int)letter).TryFormat(Room(4), out var length, "x4", CultureInfo.InvariantCulture);
                _count += length;
                break;
        }
    }

    private void WriteWhole(long number)
    {
        number.TryFormat(Room(LongestNumber), out var length, default, CultureInfo.InvariantCulture);
        _count += length;
    }

    /// <summary>With 15 digits where they are enough to read the same number again, else with 17: the platform's own form would differ from what is stored.</summary>
    private void WriteNumber(double number)
    {
        // These have no form in JSON, and unlike an unsupported type they throw instead of giving
        // false.
        if (double.IsInfinity(number)) throw new JsonSerializationException("Cannot serialize infinity to JSON.");
        if (double.IsNaN(number)) throw new JsonSerializationException("Cannot serialize NaN to JSON.");

        var digits = Room(LongestNumber);
        number.TryFormat(digits, out var length, default, CultureInfo.InvariantCulture);
        // The length counts sign and point as well, so a text no longer than this has at most 15
        // digits and stays, such as 0.1. One third is longer; its 15 digits read back as another
        // number, so it becomes 0.33333333333333331.
        if (length > MostDigits)
        {
            // Every attempt overwrites the one before, as the count moves only at the end.
            number.TryFormat(digits, out length, "G15", CultureInfo.InvariantCulture);
            var isSame = double.Parse(digits[..length], NumberStyles.Float, CultureInfo.InvariantCulture) == number;
            if (!isSame) number.TryFormat(digits, out length, "G17", CultureInfo.InvariantCulture);
        }
        _count += length;
    }

    private void Append(char letter)
    {
        Room(1)[0] = letter;
        _count++;
    }

    private void Append(ReadOnlySpan<char> letters)
    {
        letters.CopyTo(Room(letters.Length));
        _count += letters.Length;
    }

    /// <summary>What is free behind the text, for at least so many letters.</summary>
    private Span<char> Room(int letters)
    {
        // The span is good only until the next call, which may swap the array. The count stays as
        // it is; moving it is up to the caller.
        if (_text.Length - _count < letters) Grow(letters);
        return _text.AsSpan(_count);
    }

    private void Grow(int letters)
    {
        // Doubling keeps copying rare in a long text; the second value covers a single piece
        // larger than that.
        var larger = ArrayPool<char>.Shared.Rent(Math.Max(_text.Length * 2, _count + letters));
        _text.AsSpan(0, _count).CopyTo(larger);
        ArrayPool<char>.Shared.Return(_text);
        _text = larger;
    }
}
