/*
 * Turns a place on a JSON tape into an object of the wanted type. RecursiveReadValue is the hub:
 * it tries the custom serializers, then chooses by the kind of the type, and objects, lists and
 * maps come back to it for their parts. An object is constructed, its fields are set from the
 * members found, and only then does it enter the ObjectStore under its key. Fields held by key or
 * kept in a file of their own are just registered with the context, to be filled later. Numbers
 * that cannot be read become 0 with a log entry, while a text in place of an object or map throws
 * a FormatException.
 */
using System.Buffers;
using System.Globalization;
using System.Runtime.CompilerServices;
using MAVRO.Base.Logging;
using MAVRO.Base.Numbers;

namespace MAVRO.Base.Json;

internal static partial class JsonReflectionParser
{
    /// <summary>
    /// Values are returned as object, so these boxes are made once and shared instead of a new one
    /// for each flag read.
    /// </summary>
    private static readonly object _true = true, _false = false;
    /// <summary>
    /// Holds -1 to 1024, so a number stands at its value plus one: -1 at index 0, 1024 at index
    /// 1025. The range test in RecursiveReadValue has to change together with this one.
    /// </summary>
    private static readonly object[] _smallInts = [.. Enumerable.Range(-1, 1026).Select(number => (object)number)];

    /// <summary>Names of these letters are the same only if they are equal.</summary>
    private static readonly SearchValues<char> _withoutCase = SearchValues.Create(
        [.. Enumerable.Range(0, 128).Select(code => (char)code).Where(letter => !char.IsAsciiLetterUpper(letter))]);

    /// <summary>
    /// Lets ReadList and ReadMap serve two purposes: with RecursiveReadValue they read values, with
    /// ReadReference they look up objects by key.
    /// </summary>
    private delegate object? ReadFunc(AdvancedTypeInfo type, JsonPlace json, JsonContext context);

    /// <summary>
    /// A null in the document gives null for any type, even an int, so callers must deal with it:
    /// fields skip it, lists and maps refuse it where the element is never null.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static object? RecursiveReadValue(AdvancedTypeInfo type, JsonPlace json, JsonContext context)
    {
        if (json.Kind == JsonTokenKind.Null) return null;
        // Asked before the kind is looked at, so a custom serializer can replace the built-in form
        // of any type, but it is not called for null.
        if (context.CustomSerializers?.HasSerializer(type.DeclaredType) == true) return ReadCustom(type, json, context);
        switch (type.Kind)
        {
            // A case with a condition that fails drops to the default and throws. The number kinds
            // have no condition, because they turn whatever they get into a number or 0.
            case JsonKind.Object when json.Kind == JsonTokenKind.Dict: return RecursiveReadObject(type, json, context);
            case JsonKind.Int32:
                var whole = ReadInt(json);
                return whole is >= -1 and <= 1024 ? _smallInts[whole + 1] : whole;
            case JsonKind.Int64: return json.Kind == JsonTokenKind.Whole ? json.Whole : ConvertOrDefault<long>(json);
            case JsonKind.Float: return ReadFloat(json);
            case JsonKind.Double: return json.Kind == JsonTokenKind.Broken ? json.Broken : ConvertOrDefault<double>(json);
            case JsonKind.Int16: return ConvertOrDefault<short>(json);
            case JsonKind.Int8: return ConvertOrDefault<sbyte>(json);
            case JsonKind.UInt64: return ConvertOrDefault<ulong>(json);
            case JsonKind.UInt32: return ConvertOrDefault<uint>(json);
            case JsonKind.UInt16: return ConvertOrDefault<ushort>(json);
            case JsonKind.UInt8: return ConvertOrDefault<byte>(json);
            case JsonKind.Char: return ConvertOrDefault<char>(json);
            case JsonKind.SafeInt: return new SafeInt(ReadInt(json));
            case JsonKind.SafeLong: return new SafeLong(ConvertOrDefault<long>(json));
            case JsonKind.SafeFloat: return new SafeFloat(ReadFloat(json));
            case JsonKind.Bool when json.Kind is JsonTokenKind.True or JsonTokenKind.False: return json.Kind == JsonTokenKind.True ? _true : _false;
            // Other values become text in the invariant culture: the number 1.5 gives "1.5" and
            // true gives "True".
            case JsonKind.Text: return json.ToDocument() is var value && value is string ? value : TextOf(value);
            case JsonKind.DocumentList when json.Kind == JsonTokenKind.List: return json.ToDocument();
            case JsonKind.DocumentDict when json.Kind == JsonTokenKind.Dict: return json.ToDocument();
            case JsonKind.Enum: return ParseEnum(type, json);
            // Needs no check for a list, since ReadList also accepts a single value.
            case JsonKind.List: return ReadList(type, json, context, RecursiveReadValue);
            case JsonKind.Map when json.Kind == JsonTokenKind.Dict: return ReadMap(type, json, context, RecursiveReadValue);
            case JsonKind.Date when json.Kind == JsonTokenKind.Text: return ReadDate(json.Letters);
            case JsonKind.Guid when json.Kind == JsonTokenKind.Text: return Guid.Parse(json.Letters);
            default: throw Mismatch(json, type);
        }
    }

    /// <summary>Null for an abstract class.</summary>
    public static object? ReflectionDeserialize(Type type, JsonDict json, JsonContext context)
    {
        using var tape = JsonTape.Of(json);
        return ReflectionDeserialize(AdvancedTypeInfo.Of(type), tape.Root, context);
    }

    /// <summary>Sets the members that the document names, and leaves all others as they are.</summary>
    public static void DeserializeOnto<T>(T target, JsonDict json, JsonContext context) where T : class
    {
        using var tape = JsonTape.Of(json);
        // Goes by T and not by the real type of the target, which decides both the fields
        // considered and the type under which a key is stored.
        ReflectionDeserializeOnto(AdvancedTypeInfo.Of(typeof(T)), target, tape.Root, context);
    }

    private static object? ReflectionDeserialize(AdvancedTypeInfo type, JsonPlace json, JsonContext context)
    {
        var made = type.Class.Construct(context);
        if (made != null) ReflectionDeserializeOnto(type, made, json, context);
        return made;
    }

    private static void ReflectionDeserializeOnto(AdvancedTypeInfo type, object target, JsonPlace json, JsonContext context)
    {
        // Fields come before the key, because the key is read from the finished object. Objects
        // inside this one are therefore stored before it, and a second object with the same type
        // and key makes Set throw.
        DeserializeFieldsOnto(type.Class.Fields, target, json, context);
        if (context.IncludeStatics) DeserializeFieldsOnto(type.Class.StaticFields, target, json, context);
        if (type.Class.TypeHasKey && !context.IgnoreKeys && type.Class.GetKey(target) is { } key) context.ObjectStore.Set(type.Type, key, target);
    }

    private static object? RecursiveReadObject(AdvancedTypeInfo type, JsonPlace json, JsonContext context)
    {
        var value = ReflectionDeserialize(type, json, context);
        // Registered once the object is filled, so callbacks of inner objects are registered
        // before that of their owner. The root of ReflectionDeserialize does not pass through here
        // and gets none from this code.
        if (value is IAfterDeserializeCallback callback) context.RegisterSerializationCallBack(callback);
        return value;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void DeserializeFieldsOnto(JsonFieldMap map, object target, JsonPlace json, JsonContext context)
    {
        var fields = map.Fields;
        // One position for each field, in the same order as the fields. Up to 64 of them stay on
        // the stack, at most 256 bytes for each level of nesting; larger classes use the heap.
        var places = fields.Length <= 64 ? stackalloc int[fields.Length] : new int[fields.Length];
        map.Locate(json, places);
        for (var i = 0; i < fields.Length; i++)
        {
            var field = fields[i];
            if (context.ShouldFilterField?.Invoke(field) == true) continue;
            // Comes before the look at the places, because such a field is registered whether or
            // not the document names it.
            if (field.SerializedFileName != null)
            {
                CreateFileReference(target, field, context);
                continue;
            }
            // 0 means that the document does not name the field, which then keeps what the
            // constructor or the earlier content gave it. An explicit null two lines on has the
            // same effect: it does not clear the field.
            if (places[i] == 0) continue;
            var member = json.At(places[i]);
            if (member.Kind == JsonTokenKind.Null) continue;
            // The key may name an object that has not been read yet, so it is only registered, as
            // a document value that does not depend on the tape.
            if (field.SerializeByKey) context.RegisterDeserializeByKeyReference(target, field, member.ToDocument());
            else field.SetValue(target, RecursiveReadValue(field.Plan, member, context));
        }
    }

    private static object? ReadCustom(AdvancedTypeInfo type, JsonPlace json, JsonContext context)
    {
        context.BeginDeserialize();
        // A value of the wrong kind, such as a text where an object is expected, reaches the
        // custom serializer as null.
        var value = type.Kind == JsonKind.List
            ? context.CustomSerializers!.DeserializeList(type.DeclaredType, json.ToDocument() as JsonList, context)
            : context.CustomSerializers!.Deserialize(type.DeclaredType, json.ToDocument() as JsonDict, context);
        context.EndDeserialize();
        return value;
    }

    /// <summary>Where a single value or a text with commas stands in place of a list, it counts as one.</summary>
    private static object ReadList(AdvancedTypeInfo type, JsonPlace json, JsonContext context, ReadFunc read)
    {
        if (json.Kind != JsonTokenKind.List)
        {
            // "3, 4" becomes the list "3", "4", whose texts are then read as elements, and a lone
            // 7 becomes a list of one. The pieces always form a list, so the call below goes only
            // one level deeper.
            using var pieces = JsonTape.Of(SplitAtCommas(json.ToDocument()));
            return ReadList(type, pieces.Root, context, read);
        }

        // Checked before Make, so that an oversized count reserves no memory. A count equal to the
        // limit passes.
        if (json.Count > context.MostElements) throw new FormatException($"A list has {json.Count} elements.");
        var (collection, element) = (type.Collection, type.Element);
        var list = collection.Make(json.Count);
        var place = json.First;
        for (var i = 0; i < json.Count; i++, place = place.Next)
        {
            var value = read(element, place, context);
            // A field may skip null, but an element cannot be left out without moving the others,
            // so [1, null] for a list of int throws.
            if (value == null && element.IsNeverNull) throw Mismatch(place, element);
            collection.Add(list, i, value);
        }
        return list;
    }

    private static object ReadMap(AdvancedTypeInfo type, JsonPlace json, JsonContext context, ReadFunc read)
    {
        // The document form keeps one entry for names such as "a" and "A", so the merged tape has
        // no namesakes and the second call goes straight on. Enumeration keys need no merging, as
        // both spellings already give the same member.
        if (type.Key.Kind == JsonKind.Text && HasNamesakes(json))
        {
            using var merged = JsonTape.Of(json.ToDocument());
            return ReadMap(type, merged.Root, context, read);
        }

        if (json.Count > context.MostElements) throw new FormatException($"A map has {json.Count} members.");
        var (collection, element) = (type.Collection, type.Element);
        var map = collection.Make(json.Count);
        var member = json.First;
        for (var i = 0; i < json.Count; i++, member = member.Next)
        {
            // The key is resolved first, so the value of an unknown enumeration name is not even
            // read. A key naming an object that the store lacks throws instead.
            if (DictionaryResolveKey(member.Name, type.Key, context) is not { } key) continue;
            var value = read(element, member, context);
            if (value == null && element.IsNeverNull) throw Mismatch(member, element);
            collection.Put(map, key, value);
        }
        return map;
    }

    /// <summary>Whether two names differ only in case: documents take them for one.</summary>
    private static bool HasNamesakes(JsonPlace json)
    {
        // A cheap first pass that spares most of the work for documents written in small letters.
        if (!HasCapitals(json)) return false;
        // Up to 8 names are compared in pairs, 28 comparisons at most, without a set; more names
        // go into a set, to avoid quadratic time.
        var names = json.Count > 8 ? new HashSet<string>(json.Count, StringComparer.OrdinalIgnoreCase) : null;
        var member = json.First;
        for (var i = 0; i < json.Count; i++, member = member.Next)
        {
            if (names?.Add(member.Name) == false) return true;
            var other = json.First;
            for (var j = 0; j < i && names == null; j++, other = other.Next)
                if (other.Name.Equals(member.Name, StringComparison.OrdinalIgnoreCase)) return true;
        }
        return false;
    }

    /// <summary>
    /// Errs on the side of yes: a letter outside ASCII, such as "é", also counts, which costs only
    /// the full comparison.
    /// </summary>
    private static bool HasCapitals(JsonPlace json)
    {
        var member = json.First;
        for (var i = 0; i < json.Count; i++, member = member.Next)
            if (member.Name.AsSpan().ContainsAnyExcept(_withoutCase)) return true;
        return false;
    }

    /// <summary>Null for a name that the enumeration does not know: its entry is left out.</summary>
    private static object? DictionaryResolveKey(string name, AdvancedTypeInfo type, JsonContext context) => type.Kind switch
    {
        JsonKind.Text => name,
        JsonKind.Enum => ParseEnum(type, name),
        JsonKind.Object when type.HasKey => context.ObjectStore.Get(type.Type, name),
        _ => System.Convert.ChangeType(name, type.Type, CultureInfo.InvariantCulture),
    };

    /// <summary>Takes names and numbers; anything else is number 0.</summary>
    private static object ParseEnum(AdvancedTypeInfo type, JsonPlace json) => json.Kind switch
    {
        JsonTokenKind.Whole or JsonTokenKind.ShortWhole => Enum.ToObject(type.Type, (int)json.Whole),
        JsonTokenKind.Text => ParseEnum(type, json.Letters) ?? Enum.ToObject(type.Type, 0),
        _ => Enum.ToObject(type.Type, json.ToDocument() is int number ? number : 0),
    };

    /// <summary>Names in any case, several of them with commas between, or a number. Null where the text is none of these.</summary>
    private static object? ParseEnum(AdvancedTypeInfo type, ReadOnlySpan<char> text)
    {
        // Must stay first, as text[0] is read below.
        if (text.IsEmpty) return null;
        if (type.FindEnumMember(text) is { } member) return member;
        // "3" is accepted even if no member has that value, and "3x" gives null. A negative number
        // does not start with a digit and is left to Enum.TryParse.
        if (char.IsNumber(text[0]))
            return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? Enum.ToObject(type.Type, number) : null;
        return Enum.TryParse(type.Type, text, ignoreCase: true, out var combined) ? combined : null;
    }

    /// <summary>
    /// The range test keeps the cast from wrapping: 3000000000 goes to ConvertOrDefault, which
    /// reports an overflow and gives 0.
    /// </summary>
    private static int ReadInt(JsonPlace json) =>
        json.Kind == JsonTokenKind.Whole && json.Whole is >= int.MinValue and <= int.MaxValue and var whole ? (int)whole : ConvertOrDefault<int>(json);

    /// <summary>
    /// Casts the two usual kinds directly, without making a document value first. A number too
    /// large for a float becomes infinity and is not reported.
    /// </summary>
    private static float ReadFloat(JsonPlace json) => json.Kind switch
    {
        JsonTokenKind.Broken => (float)json.Broken,
        JsonTokenKind.Whole => json.Whole,
        _ => ConvertOrDefault<float>(json),
    };

    /// <summary>A number that makes no sense becomes 0, and somebody hears of it.</summary>
    private static T ConvertOrDefault<T>(JsonPlace json) where T : struct
    {
        // Not null here, because RecursiveReadValue has already returned for null.
        var value = json.ToDocument()!;
        if (JsonNumber.TryConvert<T>(value, out var number, out var failure)) return number;
        var message = $"Input JSON is invalid: failed to parse field of type {typeof(T).FullName} from data of type {value.GetType().FullName}. With value {TextOf(value)}";
        // A list or object has no number at all and gives a warning; a text such as "abc" or a
        // number out of range carries an exception and goes to the crash report.
        if (failure == null) AppLegacyLoggers.Instance.Json.Warning(message);
        else CrashReportWrapper.LogVantorException(message, failure);
        return default;
    }

    /// <summary>
    /// An unreadable date does not throw: the text and both accepted formats are logged, and the
    /// result is the value that stands for no date.
    /// </summary>
    private static DateTime ReadDate(ReadOnlySpan<char> text)
    {
        if (TryReadDate(text, out var time)) return time;
        EngineLog.Info(text.ToString());
        EngineLog.Info(DateTimeFormatString);
        EngineLog.Info(DateTimeFormatString2);
        return DateTime.MinValue;
    }

    /// <summary>
    /// Takes the text as universal time and gives local time: where the clock is two hours ahead,
    /// 10:00 is read as 12:00. Writing does the reverse.
    /// </summary>
    public static bool TryReadDate(ReadOnlySpan<char> text, out DateTime time)
    {
        const DateTimeStyles Universal = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        if (!DateTime.TryParseExact(text, [DateTimeFormatString, DateTimeFormatString2], CultureInfo.InvariantCulture, Universal, out time)) return false;
        if (time != DateTime.MinValue) time = time.ToLocalTime(); // the first moment of all means that there is no date
        return true;
    }

    /// <summary>
    /// Empty pieces are kept, so "a,,b" gives three elements and an empty text gives one.
    /// </summary>
    private static JsonList SplitAtCommas(object? json) => new(TextOf(json).Split(',', StringSplitOptions.TrimEntries));

    /// <summary>
    /// Fifteen digits hide the rounding noise of doubles: 0.1 + 0.2 gives "0.3". Keys are compared
    /// in this form.
    /// </summary>
    private static string TextOf(object? json) => json is double number
        ? number.ToString("G15", CultureInfo.InvariantCulture)
        : System.Convert.ToString(json, CultureInfo.InvariantCulture) ?? "";

    /// <summary>
    /// Only builds the exception; the caller has to throw it.
    /// </summary>
    private static FormatException Mismatch(JsonPlace json, AdvancedTypeInfo wanted)
    {
        var name = wanted.Kind switch
        {
            JsonKind.Bool => "bool",
            JsonKind.DocumentList => nameof(JsonList),
            JsonKind.DocumentDict => nameof(JsonDict),
            JsonKind.Map => "Dictionary",
            JsonKind.Date => nameof(DateTime),
            _ => wanted.Type.FullName,
        };
        return new($"Cannot translate value {TextOf(json.ToDocument() ?? "null")} to a {name}");
    }
}
