/*
 * Holds one rule per parameter name and checks an event's parameters against them. Add and
 * AddMandatoryNonNull fill the rules and return the validator, so that calls can be chained.
 * Validate gathers the errors of length and number, those from each parameter's rule, and the
 * mandatory parameters that are absent, without stopping at the first.
 * NullAnalyticsDataEventValidator puts one fixed complaint in place of the rules.
 */
namespace MAVRO.Analytics.Validation;

/// <summary>Describes the details of an event, so that tools can find what is wrong with one. Nothing is held back because of it.</summary>
public class AnalyticsDataEventValidator
{
    private const int LongestName = 40, MostParameters = 25, LongestValue = 100;

    private readonly Dictionary<string, Rule> _rules = new(StringComparer.OrdinalIgnoreCase);

    public AnalyticsDataEventValidator Add<T>(string parameter, bool isMandatory, bool mayBeNull, params PropertyValidator[] validators)
    {
        PropertyValidator[] notNull = mayBeNull ? [] : [new PropertyNullValidator()];
        // The type is checked first, then null, then the caller's own demands. A second Add for
        // the same name, in whatever case, replaces the rule. Where a string may not be null, null
        // fails both of the first checks and gives two errors, an empty text only one.
        _rules[parameter] = new(isMandatory, [new PropertyTypeValidator<T>(mayBeNull), .. notNull, .. validators]);
        return this;
    }

    public AnalyticsDataEventValidator AddMandatoryNonNull<T>(string parameter, params PropertyValidator[] validators) =>
        Add<T>(parameter, isMandatory: true, mayBeNull: false, validators);

    /// <summary>What is wrong; none if nothing is.</summary>
    public virtual List<string>? Validate(string eventName, IReadOnlyDictionary<string, object?> parameters)
    {
        var errors = DefaultFirebaseRelatedValidation(eventName, parameters) ?? [];
        foreach (var (name, value) in parameters)
        {
            if (!_rules.TryGetValue(name, out var rule))
            {
                errors.Add(name + " is missing in the definition of the validator");
                continue;
            }
            foreach (var validator in rule.Validators)
                if (!validator.Validate(name, value, out var error)) errors.Add(error!);
        }
        // Only absence is left to check here; an optional parameter may be left out.
        foreach (var (name, rule) in _rules)
            if (rule.IsMandatory && !parameters.ContainsKey(name)) errors.Add("Missing Field " + name);
        return errors.Count > 0 ? errors : null;
    }

    /// <summary>Beyond these limits the service drops or cuts.</summary>
    public static List<string>? DefaultFirebaseRelatedValidation(string eventName, IReadOnlyDictionary<string, object?>? parameters)
    {
        // The limits themselves are allowed: a name of 40 characters passes, one of 41 is
        // reported. Without parameters only the event name is checked.
        List<string> errors = [];
        if (eventName.Length > LongestName) errors.Add($"[Firebase] - Event Name Max characters ({LongestName}) reached => {eventName.Length}");
        if (parameters?.Count > MostParameters) errors.Add($"[Firebase] - Max parameters ({MostParameters}) reached => {parameters.Count}");
        foreach (var (name, value) in parameters ?? new Dictionary<string, object?>())
        {
            if (name.Length > LongestName) errors.Add($"[Firebase] - Parameter Name Max characters ({LongestName}) reached => {name}::{name.Length}");
            // Numbers and other objects are measured by their ToString text; null has none and
            // passes.
            if (value?.ToString() is { Length: > LongestValue } text) errors.Add($"FIREBASE: Parameter Value Max characters ({LongestValue}) reached => {name}::{text.Length}");
        }
        return errors.Count > 0 ? errors : null;
    }

    private readonly record struct Rule(bool IsMandatory, PropertyValidator[] Validators);
}

/// <summary>Stands in for an event that describes nothing.</summary>
public sealed class NullAnalyticsDataEventValidator : AnalyticsDataEventValidator
{
    /// <summary>
    /// Never returns null: the last entry is there even if all limits are kept.
    /// </summary>
    public override List<string> Validate(string eventName, IReadOnlyDictionary<string, object?> parameters) =>
        [.. DefaultFirebaseRelatedValidation(eventName, parameters) ?? [], eventName + " is missing its Validator"];
}
