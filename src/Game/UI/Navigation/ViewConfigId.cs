/*
 * Wraps a view's id text in a value whose equality and hash agree, so it can key a dictionary or
 * set.
 */
namespace MAVRO.UI.Navigation;

/// <summary>The name of a view. Upper and lower case are the same.</summary>
public readonly struct ViewConfigId(string? id) : IEquatable<ViewConfigId>
{
    public readonly string? value = id;

    public ViewConfigId(ViewConfig view) : this(view.Name) { }

    public static ViewConfigId Parse(string text, IFormatProvider? _) => new(text);

    public bool Equals(ViewConfigId other) => string.Equals(value, other.value, StringComparison.OrdinalIgnoreCase);
    public override bool Equals(object? other) => other is ViewConfigId id && Equals(id);
    /// <summary>
    /// Ignores case as Equals does, else "Shop" and "shop" would be equal yet hash apart; a default
    /// id holds null, on which the comparer throws.
    /// </summary>
    public override int GetHashCode() => value == null ? 0 : StringComparer.OrdinalIgnoreCase.GetHashCode(value);
    public override string ToString() => value ?? "";
}
