using System.Text;
using MAVRO.Engine.Authoring;

namespace MAVRO.Base.Components;

public readonly record struct TextFileContent(string Filename, string Text);

/// <summary>Texts that ship with the game.</summary>
public interface IResources
{
    /// <summary>Two empty texts if there is no such file.</summary>
    TextFileContent ReadAllText(string path);
    TextFileContent[] ReadAllTextForAllTextAssets(string folder);
    void UnloadUnusedAssets();
}

/// <summary>Reads the texts from the content folder.</summary>
public sealed class ResourcesWrapper(ContentLibrary content) : IResources
{
    private static readonly string[] _endings = [".txt", ".json", ".csv"];

    public TextFileContent ReadAllText(string path)
    {
        var id = content.Has(path) ? path : _endings.Select(ending => path + ending).FirstOrDefault(content.Has);
        return id == null ? new("", "") : Read(id);
    }

    public TextFileContent[] ReadAllTextForAllTextAssets(string folder) =>
        [.. content.FileIds
            .Where(id => id.StartsWith(folder.TrimEnd('/') + "/", StringComparison.OrdinalIgnoreCase) && _endings.Contains(Path.GetExtension(id)))
            .Order(StringComparer.Ordinal)
            .Select(Read)];

    /// <summary>Content stays loaded; what code has dropped is freed.</summary>
    public void UnloadUnusedAssets() => GC.Collect();

    private TextFileContent Read(string id) => new(Path.GetFileNameWithoutExtension(id), Encoding.UTF8.GetString(content.GetBytes(id)).TrimStart('\uFEFF'));
}
