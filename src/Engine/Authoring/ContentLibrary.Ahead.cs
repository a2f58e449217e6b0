using System.Collections.Concurrent;

namespace MAVRO.Engine.Authoring;

/// <summary>Most of loading is unpacking pictures, models and sounds, and getting to know classes. Pool threads do that while the main thread builds the trees that name them.</summary>
public sealed partial class ContentLibrary
{
    /// <summary>What may stand around an id in a content file.</summary>
    private static readonly char[] _aroundIds = ['"', '#', ',', ' ', '(', ')', '<', '>', '\r', '\n'];

    private readonly ConcurrentDictionary<string, bool> _seen = new(StringComparer.OrdinalIgnoreCase);
    private readonly ConcurrentDictionary<string, Lazy<DataAsset>?> _imports = new(StringComparer.OrdinalIgnoreCase);

    private readonly ConcurrentDictionary<string, Lazy<ContentNode>?> _texts = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Begins on the files that this content names, and on those of the content it names, so that a later <see cref="Get"/> finds them ready. Mistakes wait for that call.</summary>
    public void ReadAhead(string id)
    {
        if (Has(id) && _seen.TryAdd(id, true)) ThreadPool.QueueUserWorkItem(Visit, id, preferLocal: false);
    }

    private void Visit(string id)
    {
        try
        {
            if (!_files.ContainsKey(id)) _ = _texts.GetOrAdd(id, BeginText)?.Value;
            else if (Importers.ContainsKey(Path.GetExtension(id))) _ = _imports.GetOrAdd(id, BeginImport)?.Value;
        }
        catch (Exception)
        {
            // Whoever asks for it meets the same exception, and can name the place that wanted it.
        }
    }

    private void Follow(string text)
    {
        var words = text.Split(_aroundIds, StringSplitOptions.RemoveEmptyEntries);
        foreach (var word in words) ReadAhead(word);
        foreach (var word in words)
        {
            try
            {
                if (_classes.TryGetValue(word, out var type) && type.IsClass) ClassPlan.Of(type).Prepare();
            }
            catch (Exception)
            {
                // As above.
            }
        }
    }

    /// <summary>The elements of a content file, whichever thread reads them.</summary>
    private ContentNode TakeText(string id)
    {
        _seen.TryAdd(id, true);
        var text = _texts.GetOrAdd(id, BeginText) ?? BeginText(id);
        _texts[id] = null;
        return text.Value;
    }

    private Lazy<ContentNode> BeginText(string id) => new(() =>
    {
        var text = _sources[id]();
        ThreadPool.QueueUserWorkItem(Follow, text, preferLocal: false);
        return ContentNode.Read(id + ".xml", text);
    });

    /// <summary>Whichever thread comes first does the work. An asset is handed out once: a file that is asked for again is read again.</summary>
    private DataAsset TakeImport(string id)
    {
        var import = _imports.GetOrAdd(id, BeginImport) ?? BeginImport(id);
        _imports[id] = null;
        return import.Value;
    }

    private Lazy<DataAsset> BeginImport(string id) => new(() =>
    {
        var wasBuilding = IsBuilding;
        IsBuilding = true;
        try { return Importers[Path.GetExtension(id)](id, _files[id]()); }
        finally { IsBuilding = wasBuilding; }
    });
}
