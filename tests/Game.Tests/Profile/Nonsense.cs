/*
 * Turns the sound JSON of a profile part into JSON of the same shape whose values make no sense.
 * Each entry of All has a function, Say, that gives the nonsense for a type, or null where the
 * sort has nothing to say. Spoil walks the type and the text side by side, goes down through
 * lists, maps and objects, and asks Say at the single values. It builds new containers on the way,
 * so the text given to it is not changed.
 */
using MAVRO.Base.Json;
using MAVRO.Profile;

namespace MAVRO.Game.Tests.Profile;

/// <summary>Sound files that tell of things that can't be. Each sort touches one kind of value, and leaves what stands around it as it was.</summary>
public sealed record Nonsense(string Name, Func<AdvancedTypeInfo, object?> Say, bool HasHoles = false)
{
    /// <summary>
    /// Ends the walk in types that contain themselves: the entry added to each list would otherwise
    /// hold a list with an added entry, and so on without end.
    /// </summary>
    private const int Deepest = 9;

    /// <summary>
    /// Null from Say means that the value stays. Holes say nothing at all and work through
    /// HasHoles, which puts nulls into lists and maps instead.
    /// </summary>
    public static readonly Nonsense[] All =
    [
        new("holes", _ => null, HasHoles: true),
        new("negative", type => IsNumber(type) ? type.Kind == JsonKind.Int64 ? long.MinValue : type.Kind is JsonKind.UInt32 ? 0 : -2_000_000_000 : null),
        new("minus one", type => IsNumber(type) && type.Kind != JsonKind.UInt32 ? -1 : null),
        new("enormous", type => type.Kind switch
        {
            JsonKind.Int64 or JsonKind.SafeLong => long.MaxValue,
            JsonKind.Float or JsonKind.SafeFloat or JsonKind.Double => 1e300,
            _ => IsNumber(type) ? int.MaxValue : null
        }),
        new("unknown kinds", type => type.Kind == JsonKind.Enum ? 77 : null),
        new("empty texts", type => type.Kind == JsonKind.Text ? "" : null),
        new("unknown texts", type => type.Kind == JsonKind.Text ? "nonsense" : null),
        new("endless texts", type => type.Kind == JsonKind.Text ? new string('W', 30_000) : null),
        new("never", type => type.Kind == JsonKind.Date ? "0001-01-01T00:00:00Z" : null),
        new("for ever", type => type.Kind == JsonKind.Date ? "9999-12-31T23:59:59Z" : null),
    ];

    public override string ToString() => Name;

    /// <summary>The part of a rich player, with nonsense in place of all values of that kind, and one more entry in each list.</summary>
    public JsonDict Spoil(Type part, JsonDict text) => (JsonDict)Spoil(AdvancedTypeInfo.Of(part), text, 0)!;

    /// <summary>
    /// Enum is not among these, so numbers that name no member are a sort of their own.
    /// </summary>
    private static bool IsNumber(AdvancedTypeInfo type) => type.Kind is
        JsonKind.Int32 or JsonKind.Int64 or JsonKind.UInt32 or JsonKind.Float or JsonKind.Double or
        JsonKind.SafeInt or JsonKind.SafeLong or JsonKind.SafeFloat;

    /// <summary>
    /// The type leads and the text follows: text may be null or of another shape, and then counts
    /// as empty, so entries can be made where the player had none.
    /// </summary>
    private object? Spoil(AdvancedTypeInfo type, object? text, int depth)
    {
        if (depth > Deepest) return text;
        switch (type.Kind)
        {
            case JsonKind.DocumentDict: return text;
            case JsonKind.List:
                // The entry added at the end is made from null, so an empty list is spoiled too.
                // With minus one, a list of the Int32 values 5 and 7 becomes -1, -1, -1.
                var list = new JsonList((text as JsonList ?? []).Select(element => Spoil(type.Element, element, depth + 1)).Append(Spoil(type.Element, null, depth + 1)));
                // Only where the element type allows null, since the file has to stay sound.
                if (HasHoles && !type.Element.IsNeverNull) list.Insert(0, null);
                return list;
            case JsonKind.Map:
                var map = new JsonDict();
                foreach (var (key, value) in text as JsonDict ?? []) map[key] = Spoil(type.Element, value, depth + 1);
                // The added key has to be readable as the key's type: any text will do for a text,
                // the others get a number.
                map[type.Key.Kind == JsonKind.Text ? "nonsense" : "77"] = HasHoles && !type.Element.IsNeverNull ? null : Spoil(type.Element, null, depth + 1);
                return map;
            case JsonKind.Object:
                var made = new JsonDict();
                foreach (var field in type.Class.CachedSerializedFields)
                {
                    var known = (text as JsonDict)?.GetValueOrDefault(field.SerializedName);
                    var isOwn = field.Field.DeclaringType == typeof(ModelBase);
                    // What ModelBase itself declares keeps its value, so only the part's own
                    // content is spoiled. Members that come out as null are left out, not written
                    // as null.
                    if ((isOwn ? known : Spoil(field.Plan, known, depth + 1)) is { } value) made[field.SerializedName] = value;
                }
                return made;
            // Nonsense goes first, then what was there. Plain steps in only for a missing value
            // that can't be null: with holes, a missing Int32 becomes 1.
            default: return Say(type) ?? text ?? (type.IsNeverNull ? Plain(type) : null);
        }
    }

    /// <summary>In the new entries.</summary>
    private static object Plain(AdvancedTypeInfo type) => type.Kind switch { JsonKind.Bool => true, JsonKind.Date => "2026-05-07T00:00:00Z", _ => 1 };
}
