/*
 * Collects named values through AddMember and joins them in ToString, in the order they were
 * added. Each value becomes text when it is added, so later changes to it do not show.
 */
using System.Collections;

namespace MAVRO.Base.Reflection;

/// <summary>Lists named values in one text, for logs and debug screens. Empty values stand out in red.</summary>
public sealed class ToStringObject(object obj, bool isOneLine = true)
{
    private readonly string _objectTypeName = (obj as Type ?? obj.GetType()).Name;
    private readonly OrderedDictionary<string, string> _members = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Text is matched first because a string is also a sequence: "ab" would come out as "a,b".
    /// Null becomes empty text, and a name that differs only in case from an earlier one makes Add
    /// throw.
    /// </summary>
    public void AddMember(string name, object? value) => _members.Add(name, value switch
    {
        string text => text,
        IEnumerable elements => string.Join(',', elements.Cast<object?>()),
        _ => $"{value}",
    });

    public override string ToString()
    {
        var members = _members.Select(member => member.Value.Length > 0 ? $"{member.Key}={member.Value}" : $"<color=red>{member.Key}={member.Value}</color>");
        return isOneLine
            ? $"[{_objectTypeName} ({string.Join(", ", members)})]"
            : $"[{_objectTypeName}...\n(\n{string.Join(", " + Environment.NewLine, members)}{Environment.NewLine})]{Environment.NewLine}";
    }
}
