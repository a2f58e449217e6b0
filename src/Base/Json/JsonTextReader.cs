/*
 * Parses JSON text straight into tokens on a tape, in the order in which they stand, without
 * making document objects. ReadValue looks at the next character and hands over to the method for
 * that kind; objects and lists call it again for what they hold, and set their own token's count
 * and end once their bracket closes. Position is the cursor that they share. A failure travels
 * back up as false, or as an exception from a number, a hex digit or the tape, and leaves the tape
 * unfinished, with containers not closed.
 */
using System.Buffers;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace MAVRO.Base.Json;

/// <summary>
/// Reads one value from the start of a text. Forgiving: commas may be missing or repeated, what follows the value does not matter,
/// and numbers may be hexadecimal. The methods that see every letter are optimised at once: much is read while the program starts.
/// </summary>
internal ref struct JsonTextReader(ReadOnlySpan<char> text, JsonTape tape, JsonTextReader.Workshop workshop)
{
    /// <summary>No sound document is nested this deep, and the stack holds many times as much.</summary>
    public const int DeepestNesting = 256;

    /// <summary>
    /// The longest run of these is taken as one odd number. As hex letters are among them, 1a goes
    /// to the parser whole and is refused there, instead of being read as 1.
    /// </summary>
    private static readonly SearchValues<char> _numberLetters = SearchValues.Create("0123456789+-.abcdefABCDEFxX");

    /// <summary>Powers of ten that a double holds exactly.</summary>
    private static readonly double[] _tens = [1, 1e1, 1e2, 1e3, 1e4, 1e5, 1e6, 1e7, 1e8, 1e9, 1e10, 1e11, 1e12, 1e13, 1e14, 1e15, 1e16, 1e17, 1e18];

    /// <summary>
    /// Texts without escapes go onto the tape as offsets into this text, so the tape must have been
    /// made with the same one.
    /// </summary>
    private readonly ReadOnlySpan<char> _text = text;
    /// <summary>
    /// Brackets open at Position. A failed read does not count them back.
    /// </summary>
    private int _depth;

    /// <summary>What one thread reuses from text to text.</summary>
    public sealed class Workshop
    {
        public readonly StringCache Names = new();
        /// <summary>
        /// Holds letters whose escapes are resolved. It grows with the longest such text and is
        /// overwritten by the next, so whoever keeps the letters must copy them first.
        /// </summary>
        public char[] Letters = new char[1024];
    }

    /// <summary>After a failure: where it was noticed.</summary>
    public int Position { get; private set; }

    /// <summary>Why, where the text itself doesn't tell.</summary>
    public Exception? Refusal { get; private set; }

    /// <summary>
    /// On success Position ends right behind the value. TakeWord moves only when it finds the whole
    /// word, so a guard that fails leaves Position where it was.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public bool ReadValue(string? name)
    {
        switch (Peek())
        {
            case '{': return ReadObject(name);
            case '[': return ReadList(name);
            case '"': return ReadText(name);
            case '-' or (>= '0' and <= '9'):
                // A malformed number throws; it never comes back as false.
                ReadNumber(name);
                return true;
            case 't' when TakeWord("true"):
                tape.Add(JsonTokenKind.True, name);
                return true;
            case 'f' when TakeWord("false"):
                tape.Add(JsonTokenKind.False, name);
                return true;
            case 'n' when TakeWord("null"):
                tape.Add(JsonTokenKind.Null, name);
                return true;
            // The end of the text lands here too, since Peek gives 0 there. That is what stops a
            // list that is never closed.
            default: return false;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool ReadObject(string? ownName)
    {
        if (!Enter()) return false;
        // An index is kept and no reference, because the tape may move to a larger array while
        // members are added. A name that comes twice is laid and counted twice.
        var (at, count, place) = (tape.Count, 0, 0);
        tape.Add(JsonTokenKind.Dict, ownName);
        while (true)
        {
            var next = Peek();
            if (next == '}') break;
            if (next == ',')
            {
                Take();
                continue;
            }
            // Also stops an object that is cut short: at the end Peek gives 0, and ReadName would
            // slice beyond the text.
            if (!IsToken(next)) return false;

            if (ReadName(ref place) is not { } name) return false;
            next = Peek();
            // Without a colon the read fails in any case; this only decides where Position ends.
            // In {"a" true} it stands behind the whole word, in {"a" 5} behind the one character
            // that Take passes.
            if (next != ':' && (TakeWord("true") || TakeWord("false") || TakeWord("null"))) return false;
            Take();
            if (next != ':' || !ReadValue(name)) return false;
            count++;
        }
        Leave();
        tape.Close(at, count);
        return true;
    }

    private string? ReadName(ref int place)
    {
        SkipSpace();
        var before = place;
        var rest = _text[(Position + 1)..];
        // The cache's guess saves the search for the closing mark. It counts only if a quotation
        // mark follows directly: the guess id fits "id" but not "idx".
        if (workshop.Names.Expect(ref place) is { } expected && rest.StartsWith(expected) && expected.Length < rest.Length && rest[expected.Length] == '"')
        {
            Position += expected.Length + 2;
            return expected;
        }
        if (!ReadLetters(out var letters, out var isInPlace)) return null;
        // After a wrong guess the cache gets the place from before it. An escaped name lies in the
        // workshop's buffer and must be copied out, so it goes round the cache.
        return isInPlace ? workshop.Names.Get(letters, before, out place) : letters.ToString();
    }

    /// <summary>
    /// Commas are merely skipped: [1,,2] and [1 2] both hold two elements, [,] holds none.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool ReadList(string? ownName)
    {
        if (!Enter()) return false;
        var (at, count) = (tape.Count, 0);
        tape.Add(JsonTokenKind.List, ownName);
        while (true)
        {
            var next = Peek();
            if (next == ']') break;
            if (next == ',')
            {
                Take();
                continue;
            }
            if (!ReadValue(null)) return false;
            count++;
        }
        Leave();
        tape.Close(at, count);
        return true;
    }

    private bool ReadText(string? name)
    {
        if (!ReadLetters(out var letters, out var isInPlace)) return false;
        ref var token = ref tape.Add(JsonTokenKind.Text, name);
        // Position is already behind the closing mark. For "ab" at the start of the text it is 4,
        // so the letters begin at 4 - 1 - 2 = 1.
        if (isInPlace) (token.Bits, token.Count) = (Position - 1 - letters.Length, letters.Length);
        else token.Value = letters.ToString();
        return true;
    }

    /// <summary>What stands between the quotation marks, with all escapes resolved. Good until the next call.</summary>
    /// <param name="isInPlace">The letters stand in the text just as they are.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool ReadLetters(out ReadOnlySpan<char> letters, out bool isInPlace)
    {
        SkipSpace();
        var rest = _text[(Position + 1)..];
        var end = rest.IndexOfAny('"', '\\');
        if (end >= 0 && rest[end] == '"')
        {
            letters = rest[..end];
            Position += end + 2;
            return isInPlace = true;
        }
        isInPlace = false;
        return ReadEscapedLetters(rest, end, out letters);
    }

    /// <summary>
    /// Copies plain runs and resolved escapes in turn into the workshop's buffer, until a bare
    /// quotation mark. The rest is always a tail of the text, so Position follows from its length.
    /// </summary>
    private bool ReadEscapedLetters(ReadOnlySpan<char> rest, int stop, out ReadOnlySpan<char> letters)
    {
        letters = default;
        var count = 0;
        while (true)
        {
            var plain = stop < 0 ? rest.Length : stop;
            // One more than the plain run, for the letter that an escape may add behind it.
            if (workshop.Letters.Length < count + plain + 1)
                Array.Resize(ref workshop.Letters, Math.Max(count + plain + 1, workshop.Letters.Length * 2));
            rest[..plain].CopyTo(workshop.Letters.AsSpan(count));
            count += plain;

            var isEscape = stop >= 0 && rest[stop] == '\\';
            // No closing mark is left, or the text ends on a backslash with nothing to escape.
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
                // ReadHexLetter counts Position on digit by digit, so it must be right before the
                // call for a bad digit to be located.
                Position = _text.Length - rest.Length;
                if (rest.Length < 4) return false;
                // One escape gives one UTF-16 unit; a surrogate pair is simply two escapes in a
                // row.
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
            // The low three bits of a to f, in either case, are 1 to 6, so adding 9 gives 10 to
            // 15.
            code = code << 4 | (digit <= '9' ? digit - '0' : (digit & 7) + 9);
        }
        return (char)code;
    }

    /// <summary>
    /// Reads digits and one point as a single whole number and divides by the power of ten
    /// afterwards: -12.34 gives 1234, two digits behind the point, and so -(1234 / 100).
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void ReadNumber(string? name)
    {
        SkipSpace();
        var rest = _text[Position..];
        var isNegative = rest[0] == '-';
        var at = isNegative ? 1 : 0;
        var (whole, point) = (0L, -1);
        // So many digits always fit. What has more of them, an exponent or other letters takes the long way.
        for (; at < rest.Length && at < 18; at++)
        {
            var digit = rest[at] - '0';
            if ((uint)digit <= 9) whole = whole * 10 + digit;
            else if (rest[at] == '.' && point < 0) point = at;
            else break;
        }
        // Stopping before 18 characters shows that the number has ended. A lone minus or a
        // trailing point fails the digit test, and 1e5 fails because e may belong to a number.
        var isPlain = at < 18 && char.IsAsciiDigit(rest[at - 1]) && (at == rest.Length || !_numberLetters.Contains(rest[at]));
        // Above 2^53 a double no longer holds each whole number, and the quotient could be off.
        if (!isPlain || (point >= 0 && whole > 1L << 53))
        {
            ReadOddNumber(rest, name);
            return;
        }

        Position += at;
        if (point < 0) tape.Add(JsonTokenKind.Whole, name).Bits = isNegative ? -whole : whole;
        // Both numbers are exact, so their quotient is the double nearest to the text.
        else AddBroken(whole / _tens[at - point - 1] * (isNegative ? -1.0 : 1.0), name);
    }

    private void ReadOddNumber(ReadOnlySpan<char> rest, string? name)
    {
        var end = rest.IndexOfAnyExcept(_numberLetters);
        var number = end < 0 ? rest : rest[..end];
        Position += number.Length;

        // Must come before the search for an exponent, as 0x1E contains an E.
        if (number.Length >= 3 && number[0] == '0' && number[1] is 'x' or 'X')
        {
            var digits = number[2..];
            if (digits.Length > 16) throw new OverflowException("A hexadecimal number has at most 16 digits.");
            // The count of digits, leading zeros included, chooses the type: 0xFFFFFFFF is the int
            // -1, 0x0FFFFFFFF the long 4294967295.
            if (digits.Length > 8) tape.Add(JsonTokenKind.Whole, name).Bits = long.Parse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
            else tape.Add(JsonTokenKind.ShortWhole, name).Bits = int.Parse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
            return;
        }
        if (!number.ContainsAny('.', 'e', 'E'))
        {
            // A whole number beyond the range of long throws here; it does not turn into a double.
            tape.Add(JsonTokenKind.Whole, name).Bits = long.Parse(number, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
            return;
        }

        var value = double.Parse(number, NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent, CultureInfo.InvariantCulture);
        // Parsing 1e999 gives infinity without an exception, so it has to be caught here.
        if (!double.IsFinite(value)) throw new OverflowException($"The number {number[..Math.Min(number.Length, 40)]} is too large.");
        AddBroken(value, name);
    }

    private readonly void AddBroken(double value, string? name) => tape.Add(JsonTokenKind.Broken, name).Bits = BitConverter.DoubleToInt64Bits(value);

    private bool Enter()
    {
        Take();
        if (++_depth <= DeepestNesting) return true;
        Refusal = new FormatException($"Nested deeper than {DeepestNesting} levels."); // thrown, it would name each of them
        return false;
    }

    private void Leave()
    {
        Take();
        _depth--;
    }

    /// <summary>The next character that is no space, without moving to it; 0 at the end.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private readonly char Peek()
    {
        // Peek, IsNext and SkipSpace must pass over the same four characters, or the character
        // seen would not be the one taken.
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

    private readonly bool IsNext(string word) => _text[Position..].TrimStart(" \n\r\t").StartsWith(word);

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
