/*
 * Keeps templates under their names. Code in the same assembly fills and empties it through the
 * underscore methods, which go straight to Entries, while ReasonAgainst supplies the text for an
 * operation by its exact name, with a general answer for names not listed.
 */
namespace MAVRO.Base.Pools;

/// <summary>Templates by name.</summary>
public sealed class TemplatesDict : PoolDictionary<Transform>
{
    protected override string NotFoundFormat => "A Template with the name '{0}' not found. \nTemplates={1}";

    internal void _Add(string name, Transform template) => Entries.Add(name, template);
    internal bool _Remove(string name) => Entries.Remove(name);
    internal void _Clear() => Entries.Clear();

    protected override string ReasonAgainst(string operation) => operation switch
    {
        "Add" => "Read-Only",
        "AddPair" or "RemovePair" => "Read-only",
        "Contains" => "Use Contains(string templateName) instead.",
        "CopyTo" => "Cannot be copied",
        "Clear" => "",
        _ => "Read-only."
    };
}
