using MAVRO.Content;
using MAVRO.Engine.Authoring;

namespace MAVRO.UI.Navigation;

/// <summary>The name of a view. Upper and lower case are the same.</summary>
public readonly struct ViewConfigId(string? id) : IEquatable<ViewConfigId>
{
    private const string Folder = "views/";

    public readonly string? value = id;

    public ViewConfigId(ViewConfig view) : this(view.Name) { }

    /// <summary>As content names it.</summary>
    /// <exception cref="FormatException">There is no such view.</exception>
    public static ViewConfigId Parse(string text, IFormatProvider? _) =>
        GameContent.Library.Has(Folder + text) ? new(text) : throw new FormatException($"there is no view '{text}'{Spelling.Hint(text, GameContent.Library.Ids.Where(id => id.StartsWith(Folder, StringComparison.Ordinal)).Select(id => id[Folder.Length..]))}");

    public bool Equals(ViewConfigId other) => string.Equals(value, other.value, StringComparison.OrdinalIgnoreCase);
    public override bool Equals(object? other) => other is ViewConfigId id && Equals(id);
    public override int GetHashCode() => value == null ? 0 : StringComparer.OrdinalIgnoreCase.GetHashCode(value);
    public override string ToString() => value ?? "";
}
