/*
 * Provides the checks that AnalyticsDataEventValidator runs on a single parameter value. Validate
 * returns true exactly when error is null, and the caller relies on that when it collects the
 * texts. PropertyNullValidator and PropertyTypeValidator look at the raw object; the classes
 * derived from the generic PropertyValidator get it converted first and decide in OnValidate.
 */
using System.Globalization;

namespace MAVRO.Analytics.Validation;

/// <summary>One demand on the value of a detail.</summary>
public abstract class PropertyValidator
{
    /// <param name="error">None if the value is as it should be.</param>
    public abstract bool Validate(string name, object? value, out string? error);

    protected static string DescribeWrongType(string name, object? value, Type expected) => value == null
        ? $"Invalid Type for key: {name} - it was expected {expected.Name}"
        : $"Invalid Type for key: {name} - {value.GetType().Name} but it was expected {expected.Name}";
}

public sealed class PropertyNullValidator : PropertyValidator
{
    public override bool Validate(string name, object? value, out string? error)
    {
        // An empty text counts as null; a text of spaces does not.
        error = value is null or "" ? "Null Value for key: " + name : null;
        return error == null;
    }
}

/// <summary>Looks at texts only; numbers come in many types.</summary>
public sealed class PropertyTypeValidator<T>(bool canBeNull) : PropertyValidator
{
    public override bool Validate(string name, object? value, out string? error)
    {
        // Passes whatever the value if T is not string. For string it passes a text, or null if
        // canBeNull, so the number 5 fails there.
        error = typeof(T) != typeof(string) || value is string || value == null && canBeNull ? null : DescribeWrongType(name, value, typeof(T));
        return error == null;
    }
}

/// <summary>Has the value converted before it looks at it.</summary>
public abstract class PropertyValidator<T> : PropertyValidator where T : struct
{
    public sealed override bool Validate(string name, object? value, out string? error)
    {
        try
        {
            // The invariant culture makes texts read alike whatever the device's language. With
            // int as T, "12" becomes 12, true becomes 1 and 2.6 is rounded to 3.
            return OnValidate(name, (T)System.Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture)!, out error);
        }
        catch (Exception e) when (e is InvalidCastException or FormatException or OverflowException)
        {
            // Null, "abc" and a number beyond the range of T end here. A converting validator
            // therefore reports null even where the rule allows it.
            error = DescribeWrongType(name, value, typeof(T));
            return false;
        }
    }

    protected abstract bool OnValidate(string name, T value, out string? error);
}

public sealed class PropertyValidatorAsIntBool : PropertyValidator<int>
{
    protected override bool OnValidate(string name, int value, out string? error)
    {
        error = value is 0 or 1 ? null : $"Invalid value - {name} needs to be 0 or 1 but it's {value}";
        return error == null;
    }
}

/// <summary>Both ends belong to it.</summary>
public sealed class PropertyValidatorBetween(int min, int max) : PropertyValidator<int>
{
    protected override bool OnValidate(string name, int value, out string? error)
    {
        error = value >= min && value <= max ? null : $"Invalid value - {name} needs to be between {min} & {max} but it's {value}";
        return error == null;
    }
}

/// <summary>The least value itself will do.</summary>
public sealed class PropertyValidatorGreaterThan(int min) : PropertyValidator<int>
{
    protected override bool OnValidate(string name, int value, out string? error)
    {
        // Compares the converted number: -0.4 has been rounded to 0 by then and passes a min of 0.
        error = value >= min ? null : $"Invalid value - {name} needs to be greater than {min} but it's {value}";
        return error == null;
    }
}
