/*
 * Walks the parsed JSON alongside the type information of the data classes and collects every
 * mismatch as a line of text, without stopping at the first. FindMistakes starts at the root type;
 * Read picks the rule for a value by its kind, and ReadObject goes through the fields of a class,
 * each calling the other for nested data. On the way, keys and references are only gathered. They
 * are compared after the whole walk, because a reference may come before the entry it names.
 */
using System.Collections;
using System.Reflection;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Authoring;

namespace MAVRO.Backend.GameData;

/// <summary>
/// Reads game data as its sections will, and says what is wrong with it by file and member: <c>shop.groups[0].products[3]: there is no ProductData 'tray'</c>.
/// Downloaded data has to pass before it is used, ours before it is shipped.
/// </summary>
public sealed class GameDataCheck
{
    /// <summary>Follows the name of what nobody reads.</summary>
    public const string UnknownMember = ": this is no member";

    private readonly bool _isOurs;
    private readonly List<string> _mistakes = [];
    /// <summary>
    /// Pairs of data class and key, from all sections together. The same key may thus exist for two
    /// classes without one answering for the other.
    /// </summary>
    private readonly HashSet<(Type, string)> _keys = [];
    private readonly Dictionary<FieldInfo, Rules> _rules = [];
    /// <summary>
    /// What refers to a key, with the place to name in the message, until all keys are known.
    /// </summary>
    private readonly List<(string Place, Type Type, string Key)> _references = [];

    private GameDataCheck(bool isOurs) => _isOurs = isOurs;

    /// <param name="documents">A file for each section, by name.</param>
    /// <param name="isOurs">Names that nobody reads count as mistakes too. From elsewhere they may belong to a newer version.</param>
    public static IReadOnlyList<string> FindMistakes(JsonDict documents, bool isOurs)
    {
        var check = new GameDataCheck(isOurs);
        foreach (var (name, document) in documents)
            if (document == null) check._mistakes.Add($"{name} can't be read");
        check.ReadObject("", documents, AdvancedTypeInfo.Of(typeof(VantorGameData)));
        foreach (var (place, type, key) in check._references)
        {
            // The type has to be the very one that the key was recorded for, as the pair is
            // compared as a whole.
            if (check._keys.Contains((type, key))) continue;
            var known = check._keys.Where(entry => entry.Item1 == type).Select(entry => entry.Item2);
            check._mistakes.Add($"{place}: there is no {type.Name} '{key}'{Spelling.Hint(key, known)}");
        }
        return check._mistakes;
    }

    /// <summary>
    /// Checks one value against the kind its field expects. A case returns once the value has the
    /// right shape, even if its content gave a mistake; whatever falls out of the switch has the
    /// wrong shape and is reported at the end.
    /// </summary>
    private void Read(string place, object? json, AdvancedTypeInfo type)
    {
        // Null is left to the callers: ReadObject treats it as an absent member, and a list
        // reports it as a gap.
        if (json == null) return;
        switch (type.Kind)
        {
            case JsonKind.DocumentDict or JsonKind.DocumentList: return;
            case JsonKind.Object when json is JsonDict members: ReadObject(place, members, type); return;
            case JsonKind.Map when json is JsonDict members:
                // Objects without a key field of their own are known by their name in the map, so
                // that name is recorded as their key. Where the class has a key field, ReadObject
                // records its value instead.
                var isNamedByMap = type.Element.Kind == JsonKind.Object && !type.Element.Class.CachedSerializedFields.Any(static field => field.IsKeyField);
                foreach (var (name, member) in members)
                {
                    // The names of such a map are enum values and go through the same check as any
                    // other enum.
                    if (type.Key.Kind == JsonKind.Enum) Read(place, name, type.Key);
                    if (isNamedByMap) _keys.Add((type.Element.Type, name));
                    Read($"{place}.{name}", member, type.Element);
                }
                return;
            case JsonKind.List when json is JsonList elements:
                for (var i = 0; i < elements.Count; i++)
                {
                    if (elements[i] == null) _mistakes.Add($"{place}[{i}]: nothing is there");
                    Read($"{place}[{i}]", elements[i], type.Element);
                }
                return;
            case JsonKind.List when json is string listed:
                // A list may also be written as one string: "a, b" is read as the elements "a" and
                // "b", each without its spaces.
                foreach (var piece in listed.Split(',', StringSplitOptions.TrimEntries)) Read(place, piece, type.Element);
                return;
            case JsonKind.Enum when json is string names:
                // An empty string passes. So does a string of digits that fits the enum's
                // underlying type, because TryParse takes numbers as well as names.
                if (names.Length > 0 && !Enum.TryParse(type.Type, names, ignoreCase: true, out _))
                    _mistakes.Add($"{place}: {type.Type.Name} has no '{names}'{Spelling.Hint(names, Enum.GetNames(type.Type))}");
                return;
            case JsonKind.Text when json is not (JsonDict or JsonList): return;
            case JsonKind.Bool when json is bool: return;
            case JsonKind.Guid when json is string: return;
            case JsonKind.Date when json is string date:
                if (!JsonApi.IsDate(date)) _mistakes.Add($"{place}: '{date}' is no date: write 2027-01-04T00:00:00Z");
                return;
            // These kinds were not met by a shape above, so they go straight to the message. The
            // kinds left over for the next case have to convert to a number, which also lets an
            // enum be given as one.
            case JsonKind.Object or JsonKind.Map or JsonKind.List or JsonKind.Text or JsonKind.Bool or JsonKind.Date or JsonKind.Guid: break;
            case var _ when JsonNumber.TryConvert<double>(json, out _, out _): return;
        }
        _mistakes.Add($"{place}: {Show(json)} is no {(type.Kind is JsonKind.Object ? type.Type.Name : type.Kind.ToString().ToLowerInvariant())}");
    }

    /// <summary>
    /// Checks the fields of a class one by one, then the rules that span several members, and
    /// finally the names that match no field.
    /// </summary>
    private void ReadObject(string place, JsonDict members, AdvancedTypeInfo type)
    {
        // The root has no name, so its members stand without a leading dot: "shop", and below it
        // "shop.groups".
        var before = place.Length == 0 ? "" : place + ".";
        foreach (var field in type.Class.CachedSerializedFields)
        {
            var rules = FindRules(field.Field);
            if (!members.TryGetValue(field.SerializedName, out var member) || member == null)
            {
                // An explicit null counts as missing too. The condition of a RequiredIf is looked
                // at only when the member is absent.
                if (rules.IsRequired || rules.RequiredIf is { } condition && Holds(condition, members, type))
                    _mistakes.Add($"{before}{field.SerializedName} is missing");
                continue;
            }
            // Descends first, so mistakes inside a member are listed before those about its count
            // or range.
            Read(before + field.SerializedName, member, field.Plan);
            if (field.IsKeyField && member is string key) _keys.Add((type.Type, key));
            if (rules.Referenced != null) Refer(before + field.SerializedName, member, rules.Referenced);
            // An absent collection never gets here; being there with too few entries is a mistake
            // of its own. With a minimum of 2, an empty list reads "it is empty", and one entry
            // "there are 1".
            if (member is JsonDict or JsonList && ((ICollection)member).Count is var count && count < rules.Fewest)
                _mistakes.Add($"{before}{field.SerializedName}: {(count == 0 ? "it is empty" : $"there are {count}")}, but it needs {rules.Fewest} or more");
            if (double.IsInfinity(rules.Least) && double.IsInfinity(rules.Most)) continue; // only numbers have a range: converting anything else may throw
            if (!JsonNumber.TryConvert<double>(member, out var number, out _)) continue;
            // Both limits are inclusive: with a least value of 1, a 1 passes and a 0 is reported.
            if (number < rules.Least) _mistakes.Add($"{before}{field.SerializedName}: {number} is less than {rules.Least}");
            if (number > rules.Most) _mistakes.Add($"{before}{field.SerializedName}: {number} is more than {rules.Most}");
        }
        ReadRanges(before, members, type);
        if (type.Type == typeof(RewardItemData)) ReadThing(before, members, isReward: true);
        if (type.Type == typeof(LootTableEntryData)) ReadThing(before, members, isReward: false);
        if (type.Type == typeof(RequirementData))
        {
            var mistake = RequirementsFactory.FindMistake(JsonApi.ReflectionDeserializeDom<RequirementData>(members)!);
            if (mistake != null) _mistakes.Add($"{before}value: {mistake}");
        }
        // Everything above holds for any data; only the search for unknown names is limited to
        // ours.
        if (!_isOurs) return;
        var known = type.Class.CachedSerializedFields.Select(field => field.SerializedName).ToArray();
        foreach (var name in members.Keys)
            if (!known.Contains(name, StringComparer.OrdinalIgnoreCase))
                _mistakes.Add($"{before}{name}{UnknownMember} of {type.Type.Name}{Spelling.Hint(name, known)}");
    }

    /// <summary>Looking up attributes is slow.</summary>
    private Rules FindRules(FieldInfo field)
    {
        // Kept for the length of one check, as the same class comes up again for each element of a
        // list or map.
        if (!_rules.TryGetValue(field, out var rules)) _rules[field] = rules = new(field);
        return rules;
    }

    private static bool Holds(RequiredIfAttribute condition, JsonDict members, AdvancedTypeInfo type)
    {
        // The condition names the field as declared in code, not as written in JSON. First throws
        // if the class has no such field.
        var field = type.Class.CachedSerializedFields.First(field => field.Field.Name == condition.ConditionFieldPath);
        // If the file leaves the deciding member out, the value that a new instance starts with
        // decides.
        var value = members.GetValueOrDefault(field.SerializedName) ?? field.Field.GetValue(Activator.CreateInstance(type.Type));
        // Compared as text without regard to case, so a JSON "true" matches the True that a bool
        // turns into.
        return string.Equals(value?.ToString(), condition.ReferenceValue?.ToString(), StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>What has a "min" in its name is no more than the same with a "max".</summary>
    private void ReadRanges(string before, JsonDict members, AdvancedTypeInfo type)
    {
        foreach (var field in type.Class.CachedSerializedFields)
        {
            // Finds the partner by name alone: "minPrice" looks for "maxPrice", "priceMin" for
            // "priceMax". A name that merely contains "min" does no harm as long as no field has
            // the changed name.
            var most = field.SerializedName.Replace("min", "max").Replace("Min", "Max");
            if (most == field.SerializedName) continue;
            var limit = type.Class.CachedSerializedFields.FirstOrDefault(other => other.SerializedName == most);
            // A comparison with null is false, so a side that is no number raises no mistake.
            if (limit != null && NumberOf(field) > NumberOf(limit)) _mistakes.Add($"{before}{field.SerializedName} is more than {most}");
        }

        // Takes the default of a new instance for an absent member. A file that sets only the
        // minimum is thus measured against the default maximum.
        double? NumberOf(JsonFieldInfo field)
        {
            var value = members.GetValueOrDefault(field.SerializedName) ?? field.Field.GetValue(Activator.CreateInstance(type.Type));
            return value != null && JsonNumber.TryConvert<double>(value, out var number, out _) ? number : null;
        }
    }

    /// <summary>What the id of a reward, a price or a draw names, by its type.</summary>
    private void ReadThing(string before, JsonDict members, bool isReward)
    {
        if (members.GetValueOrDefault("type") is not string kind) return;
        if (!Enum.TryParse<RewardType>(kind, ignoreCase: true, out var reward))
        {
            // For a loot table entry an unknown type is no mistake, and its id is then left
            // unchecked.
            if (isReward) _mistakes.Add($"{before}type: {nameof(RewardType)} has no '{kind}'{Spelling.Hint(kind, Enum.GetNames<RewardType>())}");
            return;
        }
        // Ids that are absent or empty, and reward types that name nothing, need no check.
        if (members.GetValueOrDefault("id") is not string { Length: > 0 } id || RewardKind.Of(reward).Named is not { } type) return;
        // Ids of data classes wait for the collected keys, while enum names can be settled at
        // once. Unlike the type above, the enum name has to match in case.
        if (!type.IsEnum) Refer(before + "id", id, type);
        else if (!Enum.IsDefined(type, id)) _mistakes.Add($"{before}id: {type.Name} has no '{id}'{Spelling.Hint(id, Enum.GetNames(type))}");
    }

    /// <summary>What stands behind a dot is an outfit or an upgrade.</summary>
    private void Refer(string place, object? json, Type type)
    {
        // A list is taken apart so that each element is reported with its own index; empty strings
        // and other values refer to nothing. Only the part before the first dot is looked up:
        // "tray.gold" needs the key "tray".
        if (json is JsonList list)
            for (var i = 0; i < list.Count; i++) Refer($"{place}[{i}]", list[i], type);
        else if (json is string { Length: > 0 } key) _references.Add((place, type, key.Split('.')[0]));
    }

    private static string Show(object json) => json switch
    {
        JsonDict => "an object",
        JsonList => "a list",
        _ => $"'{json}'",
    };

    /// <summary>What a data class declares for one of its members.</summary>
    private sealed class Rules(FieldInfo field)
    {
        public bool IsRequired { get; } = field.IsDefined(typeof(RequiredAttribute));
        public RequiredIfAttribute? RequiredIf { get; } = field.GetCustomAttribute<RequiredIfAttribute>();
        public Type? Referenced { get; } = field.GetCustomAttribute<TypedKeyReferenceAttribute>()?.ReferencedType;
        /// <summary>
        /// Without an attribute the limits are infinite, which is how ReadObject knows that there
        /// is no range to check.
        /// </summary>
        public double Least { get; } = field.GetCustomAttribute<MinimumValueAttribute>()?.Value ?? double.NegativeInfinity;
        public double Most { get; } = field.GetCustomAttribute<MaximumValueAttribute>()?.Value ?? double.PositiveInfinity;
        /// <summary>
        /// Lists and maps share this one number; 0 stands for no minimum, since no count is below
        /// it.
        /// </summary>
        public int Fewest { get; } =
            field.GetCustomAttribute<ArrayMinItemsAttribute>()?.Count ?? field.GetCustomAttribute<DictionaryMinItemsAttribute>()?.Count ?? 0;
    }
}
