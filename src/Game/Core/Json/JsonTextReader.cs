/*
 * Parses JSON text into JsonDict, JsonList, strings, booleans and numbers by recursive descent.
 * ReadValue looks at the next character and calls ReadObject, ReadList, ReadLetters or ReadNumber;
 * the first two call it again for what they contain. Position is the shared cursor: Peek looks
 * ahead without moving it, Take and the readers advance it. Containers collect their contents on
 * the stack in the Workshop, which also lends the buffer for escaped text. Failure shows in two
 * ways: false for broken structure, and an exception for bad numbers, bad hex digits or too deep
 * nesting.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace MAVRO.Core.Json;

/// <summary>
/// Reads one value from the start of a text. Forgiving: commas may be missing or repeated, what follows the value does not matter,
/// and numbers may be hexadecimal.
/// </summary>
internal ref struct JsonTextReader(ReadOnlySpan<char> text, JsonTextReader.Workshop workshop)
{
    /// <summary>No sound document is nested this deep, and the stack holds many times as much.</summary>
    public const int DeepestNesting = 256;

    /// <summary>
    /// Decides where a number ends. In 12abc all five characters belong to it, so it fails as a
    /// whole instead of being read as 12.
    /// </summary>
    private const string NumberLetters = "0123456789+-.abcdefABCDEFxX";

    private static readonly System.Buffers.SearchValues<char> _numberLetters = System.Buffers.SearchValues.Create(NumberLetters);
    /// <summary>
    /// Boxed once and shared, so that reading a boolean allocates nothing.
    /// </summary>
    private static readonly object _true = true, _false = false;
    /// <summary>
    /// Boxed longs from -1 to 1024; the number n stands at index n + 1.
    /// </summary>
    private static readonly object[] _smallNumbers = [.. Enumerable.Range(-1, 1026).Select(number => (object)(long)number)];

    /// <summary>Powers of ten that a double holds exactly.</summary>
    private static readonly double[] _tens = [.. Enumerable.Range(0, 19).Select(power => (double)(long)Math.Pow(10, power))];

    private readonly ReadOnlySpan<char> _text = text;
    private int _depth;

    /// <summary>What one thread reuses from text to text.</summary>
    public sealed class Workshop
    {
        public readonly StringCache Names = new();

        /// <summary>Members and elements of the containers under way, so that each container is made once, in its final size.</summary>
        public object?[] Pending = new object?[256];
        /// <summary>
        /// How many entries of Pending are in use. Containers share the array as a stack, each
        /// owning the part above the count it found at its start.
        /// </summary>
        public int PendingCount;

        /// <summary>
        /// Holds texts whose escapes had to be resolved. The next such text overwrites it.
        /// </summary>
        public char[] Letters = new char[1024];

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public void Push(object? value)
        {
            if (PendingCount == Pending.Length) Array.Resize(ref Pending, PendingCount * 2);
            Pending[PendingCount++] = value;
        }

        /// <summary>
        /// Clears the dropped entries as well, since the array outlives the text and would
        /// otherwise keep the values alive. The count must not be above PendingCount.
        /// </summary>
        public void DropDownTo(int count)
        {
            Array.Clear(Pending, count, PendingCount - count);
            PendingCount = count;
        }

        /// <summary>Between two texts: keeps the usual room, gives back what a giant needed.</summary>
        public void CleanUp()
        {
            // A failed read returns without dropping its entries, so they are removed here.
            DropDownTo(0);
            if (Pending.Length > 1 << 16) Pending = new object?[256];
            if (Letters.Length > 1 << 16) Letters = new char[1024];
        }
    }

    /// <summary>After a failure: where it was noticed.</summary>
    public int Position { get; private set; }

    /// <summary>
    /// On true, a null value means that the text says null; on false it means nothing was read. An
    /// empty text gives false, because Peek returns 0 there.
    /// </summary>
    public bool ReadValue(out object? value)
    {
        value = null;
        switch (Peek())
        {
            case '{': return ReadObject(out value);
            case '[': return ReadList(out value);
            case '"':
                if (!ReadLetters(out var letters)) return false;
                // Copied at once, because the span may point into the shared buffer.
                value = letters.ToString();
                return true;
            case '-' or (>= '0' and <= '9'):
                value = ReadNumber();
                return true;
            case 't' when TakeWord("true"):
                value = _true;
                return true;
            case 'f' when TakeWord("false"):
                value = _false;
                return true;
            case 'n' when TakeWord("null"): return true;
            default: return false;
        }
    }

    private bool ReadObject(out object? value)
    {
        value = null;
        Enter();
        // In {"a":1,"b":[2,3]} the object starts at 0 and pushes "a", 1 and "b". The list then
        // starts at 3, pushes 2 and 3, drops back to 3, and is itself pushed as the fourth entry.
        var start = workshop.PendingCount;
        while (true)
        {
            var next = Peek();
            if (next == '}') break;
            if (next == ',')
            {
                Take();
                continue;
            }
            if (!IsToken(next)) return false;

            if (!ReadLetters(out var name)) return false;
            // Must come before the value is read, which may overwrite the letters. The cache also
            // spares a new string for each repeated name.
            workshop.Push(workshop.Names.Get(name));
            next = Peek();
            // Without a colon the object fails either way. The difference is Position, which ends
            // behind the whole word or behind one character.
            if (next != ':' && (TakeWord("true") || TakeWord("false") || TakeWord("null"))) return false;
            Take();
            if (next != ':') return false;
            if (!ReadValue(out var member)) return false;
            workshop.Push(member);
        }
        Leave();

        // Taken only after the last Push, because a Push may replace the array and a span taken
        // earlier would show the old one.
        var members = workshop.Pending.AsSpan(start, workshop.PendingCount - start);
        var dict = new JsonDict(members.Length / 2);
        // Names and values alternate, so four entries make two members.
        for (var i = 0; i < members.Length; i += 2) dict[(string)members[i]!] = members[i + 1];
        workshop.DropDownTo(start);
        value = dict;
        return true;
    }

    private bool ReadList(out object? value)
    {
        value = null;
        Enter();
        var start = workshop.PendingCount;
        while (true)
        {
            var next = Peek();
            if (next == ']') break;
            if (next == ',')
            {
                Take();
                continue;
            }
            // Also ends a list that is never closed: at the end of the text ReadValue returns
            // false.
            if (!ReadValue(out var element)) return false;
            workshop.Push(element);
        }
        Leave();

        var elements = workshop.Pending.AsSpan(start, workshop.PendingCount - start);
        var list = new JsonList(elements.Length);
        // The elements are copied out before DropDownTo clears their places.
        list.AddRange((ReadOnlySpan<object?>)elements);
        workshop.DropDownTo(start);
        value = list;
        return true;
    }

    /// <summary>What stands between the quotation marks, with all escapes resolved. Good until the next call.</summary>
    private bool ReadLetters(out ReadOnlySpan<char> letters)
    {
        SkipSpace();
        // Position is at the opening mark. Without escapes the result is a slice of the text
        // itself and nothing is copied: for "ab" the end is 2, and Position moves by 4, past both
        // marks.
        var rest = _text[(Position + 1)..];
        var end = rest.IndexOfAny('"', '\\');
        if (end >= 0 && rest[end] == '"')
        {
            letters = rest[..end];
            Position += end + 2;
            return true;
        }
        return ReadEscapedLetters(rest, end, out letters);
    }

    /// <summary>
    /// Copies plain runs and resolved escapes in turn into the shared buffer. At each round stop is
    /// the index in rest of the next quotation mark or backslash, or -1 if there is none.
    /// </summary>
    private bool ReadEscapedLetters(ReadOnlySpan<char> rest, int stop, out ReadOnlySpan<char> letters)
    {
        letters = default;
        var count = 0;
        while (true)
        {
            var plain = stop < 0 ? rest.Length : stop;
            // One place more than the run needs, for the letter that an escape may add after it.
            if (workshop.Letters.Length < count + plain + 1)
                Array.Resize(ref workshop.Letters, Math.Max(count + plain + 1, workshop.Letters.Length * 2));
            rest[..plain].CopyTo(workshop.Letters.AsSpan(count));
            count += plain;

            var isEscape = stop >= 0 && rest[stop] == '\\';
            // The text ends inside the string or right after a backslash. This check also ensures
            // that rest[0] below exists.
            if (stop < 0 || (isEscape && stop + 1 == rest.Length))
            {
                Position = _text.Length;
                return false;
            }
            rest = rest[(stop + 1)..];
            if (!isEscape) break;

            var kind = rest[0];
            rest = rest[1..];
            if (kind == 'u')
            {
                // Brought up to date here because ReadHexLetter counts on from it, so that a bad
                // digit can be located.
                Position = _text.Length - rest.Length;
                if (rest.Length < 4) return false;
                workshop.Letters[count++] = ReadHexLetter(rest[..4]);
                rest = rest[4..];
            }
            else if (Unescape(kind) is var letter and not '\0')
            {
                workshop.Letters[count++] = letter;
            }
            stop = rest.IndexOfAny('"', '\\');
        }
        Position = _text.Length - rest.Length;
        letters = workshop.Letters.AsSpan(0, count);
        return true;
    }

    /// <summary>
    /// Zero marks an unknown kind. The caller then drops the backslash and the letter, so a\qb
    /// reads as ab.
    /// </summary>
    private static char Unescape(char kind) => kind switch
    {
        '"' or '\\' or '/' => kind,
        'b' => '\b',
        'f' => '\f',
        'n' => '\n',
        'r' => '\r',
        't' => '\t',
        _ => '\0',
    };

    private char ReadHexLetter(ReadOnlySpan<char> digits)
    {
        var code = 0;
        foreach (var digit in digits)
        {
            Position++;
            if (!char.IsAsciiHexDigit(digit)) throw new FormatException($"Invalid Hex char {digit} ({(int)digit})");
            // The low three bits of a letter are 1 for a or A up to 6 for f or F, so adding 9
            // gives 10 to 15. The digits 0041 give 65, the letter A.
            code = code << 4 | (digit <= '9' ? digit - '0' : (digit & 7) + 9);
        }
        return (char)code;
    }

    /// <summary>
    /// The short way for common numbers, which parses without the library. The caller has seen a
    /// minus or a digit, so rest is not empty.
    /// </summary>
    private object ReadNumber()
    {
        SkipSpace();
        var rest = _text[Position..];
        var isNegative = rest[0] == '-';
        var at = isNegative ? 1 : 0;
        var (whole, point) = (0L, -1);
        // So many digits always fit. What has more of them, an exponent or other letters takes the long way.
        for (; at < rest.Length && at < 18; at++)
        {
            // Characters below '0' turn negative and become huge as uint, so one comparison covers
            // both sides.
            var digit = rest[at] - '0';
            if ((uint)digit <= 9) whole = whole * 10 + digit;
            else if (rest[at] == '.' && point < 0) point = at;
            else break;
        }
        // The last character must be a digit, which sends a lone minus or "1." the long way, and
        // no further number letter may follow.
        var isPlain = at < 18 && char.IsAsciiDigit(rest[at - 1]) && (at == rest.Length || !_numberLetters.Contains(rest[at]));
        // Above 2^53 a long may have no exact double, and the division below would then round
        // twice.
        if (!isPlain || (point >= 0 && whole > 1L << 53)) return ReadOddNumber(rest);

        Position += at;
        if (isNegative) whole = -whole;
        if (point < 0) return whole is >= -1 and <= 1024 ? _smallNumbers[whole + 1] : whole;
        // Both numbers are exact, so their quotient is the double nearest to the text.
        return whole == 0 && isNegative ? -0.0 : whole / _tens[at - point - 1];
    }

    private object ReadOddNumber(ReadOnlySpan<char> rest)
    {
        var end = rest.IndexOfAnyExcept(_numberLetters);
        var number = end < 0 ? rest : rest[..end];
        // Moved before parsing, so when that throws, Position is behind the number.
        Position += number.Length;

        if (number.Length >= 3 && number[0] == '0' && number[1] is 'x' or 'X')
        {
            var digits = number[2..];
            // The count of digits decides the type, and the top bit is the sign: 0xFF is the int
            // 255, 0xFFFFFFFF the int -1.
            if (digits.Length <= 8) return int.Parse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
            if (digits.Length <= 16) return long.Parse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
            throw new OverflowException("A hexadecimal number has at most 16 digits.");
        }
        // Whole numbers stay long, and one beyond its range throws instead of losing digits as a
        // double.
        if (!number.ContainsAny('.', 'e', 'E')) return long.Parse(number, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);

        var value = double.Parse(number, NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent, CultureInfo.InvariantCulture);
        return double.IsFinite(value) ? value : throw new OverflowException($"The number {number[..Math.Min(number.Length, 40)]} is too large.");
    }

    private void Enter()
    {
        Take();
        // The 257th open container throws. Each level is a recursive call, so this keeps hostile
        // depth from exhausting the stack.
        if (++_depth > DeepestNesting) throw new FormatException($"Nested deeper than {DeepestNesting} levels.");
    }

    private void Leave()
    {
        Take();
        _depth--;
    }

    /// <summary>The next character that is no space, without moving to it; 0 at the end.</summary>
    private readonly char Peek()
    {
        var at = Position;
        while (at < _text.Length && _text[at] is ' ' or '\n' or '\r' or '\t') at++;
        return at < _text.Length ? _text[at] : '\0';
    }

    private readonly bool IsToken(char next) => next switch
    {
        '{' or '}' or '[' or ']' or ':' or ',' or '"' or '-' or (>= '0' and <= '9') => true,
        't' => IsNext("true"),
        'f' => IsNext("false"),
        'n' => IsNext("null"),
        _ => false,
    };

    /// <summary>
    /// Compares the beginning only, so "nullable" counts as null and the rest stays unread.
    /// </summary>
    private readonly bool IsNext(string word) => _text[Position..].TrimStart(" \n\r\t").StartsWith(word);

    /// <summary>
    /// Moves only on a match, so a failed test in a case guard leaves Position as it was.
    /// </summary>
    private bool TakeWord(string word)
    {
        if (!IsNext(word)) return false;
        SkipSpace();
        Position += word.Length;
        return true;
    }

    /// <summary>Past the next character that is no space, or to the end.</summary>
    private void Take()
    {
        SkipSpace();
        if (Position < _text.Length) Position++;
    }

    private void SkipSpace()
    {
        while (Position < _text.Length && _text[Position] is ' ' or '\n' or '\r' or '\t') Position++;
    }
}
