using System.Buffers;
using System.Runtime.CompilerServices;

namespace MAVRO.Base.Json;

internal enum JsonTokenKind : byte { Null, False, True, Whole, ShortWhole, Broken, Text, List, Dict, Other }

/// <summary>One value of a read text. What a list or an object holds stands right behind it.</summary>
internal struct JsonToken
{
    public JsonTokenKind Kind;

    /// <summary>Of a text the letters, of a list or an object what it holds directly.</summary>
    public int Count;

    /// <summary>Of a number its bits, of a text where it begins, of a list or an object where the first value outside of it stands.</summary>
    public long Bits;

    /// <summary>Of a member its name.</summary>
    public string? Name;

    /// <summary>The value as an object, where there was one already.</summary>
    public object? Value;
}

/// <summary>
/// All values of a document in a row. Typed objects are read from here, so that the document itself need not be made.
/// The room is borrowed: dispose of it.
/// </summary>
internal sealed class JsonTape(string text) : IDisposable
{
    /// <summary>Documents made by code have no other limit. More than this is a container that holds itself.</summary>
    private const int DeepestNesting = 512;

    /// <summary>Ten times as many as all data of the game together. A short text can hold far more, and would fill the memory with them.</summary>
    private const int MostValues = 2_000_000;

    private static readonly object _true = true, _false = false;
    private static readonly object[] _smallNumbers = [.. Enumerable.Range(-1, 1026).Select(number => (object)(long)number)];

    private JsonToken[] _tokens = ArrayPool<JsonToken>.Shared.Rent(text.Length / 12 + 16);
    private int _count;

    public JsonPlace Root => new(this, 0);

    /// <summary>The tape of a document that exists already.</summary>
    public static JsonTape Of(object? document)
    {
        var tape = new JsonTape("");
        tape.Lay(document, null);
        return tape;
    }

    public ref JsonToken this[int at] => ref _tokens[at];

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public ref JsonToken Add(JsonTokenKind kind, string? name)
    {
        if (_count == _tokens.Length) Grow();
        ref var token = ref _tokens[_count++];
        token.Kind = kind;
        token.Name = name;
        return ref token;
    }

    /// <summary>Begins a list or an object.</summary>
    public int Open(JsonTokenKind kind, string? name)
    {
        Add(kind, name);
        return _count - 1;
    }

    /// <summary>Closes it: everything added since is in it.</summary>
    public void Close(int at, int count)
    {
        _tokens[at].Count = count;
        _tokens[at].Bits = _count;
    }

    /// <summary>Takes off everything from a place on.</summary>
    public void Cut(int at)
    {
        Array.Clear(_tokens, at, _count - at);
        _count = at;
    }

    /// <summary>Adds a value of a document and everything in it.</summary>
    public void Lay(object? value, string? name) => Lay(value, name, 0);

    public int Count => _count;

    public ReadOnlySpan<char> LettersOf(in JsonToken token) => token.Value is string whole ? whole : text.AsSpan((int)token.Bits, token.Count);

    /// <summary>The value at a place and everything in it, as a document.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public object? ToDocument(int at)
    {
        ref var token = ref _tokens[at];
        if (token.Value != null) return token.Value;
        switch (token.Kind)
        {
            case JsonTokenKind.False: return _false;
            case JsonTokenKind.True: return _true;
            case JsonTokenKind.Whole: return token.Bits is >= -1 and <= 1024 ? _smallNumbers[token.Bits + 1] : token.Bits;
            case JsonTokenKind.ShortWhole: return (int)token.Bits;
            case JsonTokenKind.Broken: return BitConverter.Int64BitsToDouble(token.Bits);
            case JsonTokenKind.Text: return text.Substring((int)token.Bits, token.Count);
            case JsonTokenKind.List:
                var list = new JsonList(token.Count);
                for (var place = at + 1; place < token.Bits; place = After(place)) list.Add(ToDocument(place));
                return list;
            case JsonTokenKind.Dict:
                var dict = new JsonDict(token.Count);
                for (var place = at + 1; place < token.Bits; place = After(place)) dict[_tokens[place].Name!] = ToDocument(place);
                return dict;
            default: return null;
        }
    }

    /// <summary>The place behind a value and all that is in it.</summary>
    public int After(int at) => _tokens[at].Kind is JsonTokenKind.List or JsonTokenKind.Dict ? (int)_tokens[at].Bits : at + 1;

    public void Dispose()
    {
        Array.Clear(_tokens, 0, _count);
        ArrayPool<JsonToken>.Shared.Return(_tokens);
        _tokens = [];
    }

    private void Grow()
    {
        if (_count >= MostValues) throw new OverflowException($"A document has at most {MostValues} values.");
        var larger = ArrayPool<JsonToken>.Shared.Rent(_count * 2);
        _tokens.CopyTo(larger, 0);
        Array.Clear(_tokens);
        ArrayPool<JsonToken>.Shared.Return(_tokens);
        _tokens = larger;
    }

    private void Lay(object? value, string? name, int depth)
    {
        if (depth > DeepestNesting) throw new JsonSerializationException("Nesting depth must be less than " + DeepestNesting);
        var at = _count;
        Add(value switch
        {
            null => JsonTokenKind.Null,
            true => JsonTokenKind.True,
            false => JsonTokenKind.False,
            long => JsonTokenKind.Whole,
            double => JsonTokenKind.Broken,
            string => JsonTokenKind.Text,
            JsonList => JsonTokenKind.List,
            JsonDict => JsonTokenKind.Dict,
            _ => JsonTokenKind.Other,
        }, name).Value = value;
        switch (value)
        {
            case long whole: _tokens[at].Bits = whole; break;
            case double broken: _tokens[at].Bits = BitConverter.DoubleToInt64Bits(broken); break;
            case JsonList list:
                foreach (var element in list) Lay(element, null, depth + 1);
                Close(at, list.Count);
                break;
            case JsonDict dict:
                foreach (var (key, member) in dict) Lay(member, key, depth + 1);
                Close(at, dict.Count);
                break;
        }
    }
}

/// <summary>A value on a tape.</summary>
internal readonly struct JsonPlace(JsonTape tape, int at)
{
    public JsonTokenKind Kind => tape[at].Kind;
    public int Count => tape[at].Count;
    public long Whole => tape[at].Bits;
    public double Broken => BitConverter.Int64BitsToDouble(tape[at].Bits);
    public string Name => tape[at].Name!;
    public int Index => at;

    /// <summary>The first value inside.</summary>
    public JsonPlace First => new(tape, at + 1);

    /// <summary>The value behind this one and all that is in it.</summary>
    public JsonPlace Next => new(tape, tape.After(at));

    public ReadOnlySpan<char> Letters => tape.LettersOf(tape[at]);

    public JsonPlace At(int index) => new(tape, index);
    public object? Value => tape[at].Value;
    public object? ToDocument() => tape.ToDocument(at);
}
