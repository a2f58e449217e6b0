using System.Text;
using MAVRO.Base.Json;
using MAVRO.Content.Assets;
using MAVRO.Engine.Authoring;

namespace MAVRO.Content.Localization;

/// <summary>
/// Makes the table of a language from the files in <c>texts/</c>, where all languages stand side by side: a column each, tabs between,
/// the keys in the first. A text that is not translated yet is English.
/// </summary>
public sealed class LanguageTables(ContentLibrary content)
{
    public const string Prefix = "localization_data_", Master = "en";

    private const string Folder = "texts/";

    /// <summary>None for other assets, and for a language that no file has a column for.</summary>
    public TextAsset? Make(string assetId)
    {
        if (!assetId.StartsWith(Prefix, StringComparison.OrdinalIgnoreCase)) return null;
        var texts = Read(assetId[Prefix.Length..]);
        return texts == null ? null : new(assetId, Encoding.UTF8.GetBytes(JsonApi.Serialize(texts)!));
    }

    /// <param name="language">The name of its column: "pt-br".</param>
    public Dictionary<string, string>? Read(string language)
    {
        var texts = new Dictionary<string, string>();
        var isKnown = false;
        foreach (var id in content.FileIds.Where(IsTable))
        {
            var lines = Encoding.UTF8.GetString(content.GetBytes(id)).TrimStart('\uFEFF').ReplaceLineEndings("\n").Split('\n', StringSplitOptions.RemoveEmptyEntries);
            var columns = lines[0].Split('\t');
            var own = Array.FindIndex(columns, name => name.Equals(language, StringComparison.OrdinalIgnoreCase));
            var master = Array.IndexOf(columns, Master);
            isKnown |= own >= 0;
            for (var i = 1; i < lines.Length; i++)
            {
                var cells = lines[i].Split('\t');
                var text = own >= 0 && own < cells.Length && cells[own].Length > 0 ? cells[own] : cells.ElementAtOrDefault(master) ?? "";
                if (!texts.TryAdd(cells[0], text)) throw new FormatException($"{id}:{i + 1}: the key '{cells[0]}' is there twice");
            }
        }
        return isKnown ? texts : null;
    }

    private static bool IsTable(string id) =>
        id.StartsWith(Folder, StringComparison.OrdinalIgnoreCase) && id.EndsWith(".tsv", StringComparison.OrdinalIgnoreCase);
}
