using System.Collections.Concurrent;
using System.Reflection;

namespace MAVRO.Engine.Authoring;

/// <summary>What authors write, by id: templates and data assets. An id is the file's path in the content folder without its ending. It is looked up, never opened.</summary>
public sealed partial class ContentLibrary
{
    private readonly ConcurrentDictionary<string, Func<string>> _sources = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, Func<byte[]>> _files = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, ContentNode> _nodes = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, EngineObject> _loaded = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, Type> _classes = [];
    private readonly List<string> _mistakes = [], _fresh = [];

    /// <param name="code">Only classes of these assemblies can be named in content.</param>
    public ContentLibrary(params Assembly[] code)
    {
        var types = code.Prepend(typeof(ContentLibrary).Assembly).SelectMany(assembly => assembly.GetTypes());
        foreach (var type in types.Where(type => type is { IsGenericTypeDefinition: false, IsNestedPrivate: false }))
            if (typeof(Component).IsAssignableFrom(type) || typeof(DataAsset).IsAssignableFrom(type) || type.IsDefined(typeof(AuthoredAttribute)))
                if (!_classes.TryAdd(NameOf(type), type)) throw new InvalidOperationException($"Content can't tell {type} from {_classes[NameOf(type)]}: rename one.");
    }

    /// <summary>The one that the program lives on, once it is open.</summary>
    public static ContentLibrary? Current { get; set; }

    /// <summary>Elements that stand for others, like the drawing of a track chunk. Each is replaced before anything else is read.</summary>
    public Dictionary<string, Func<ContentNode, ContentNode>> Notations { get; } = [];

    /// <summary>Makes assets of files that are not XML, by their ending: ".png", ".glb". The id of such a file keeps its ending, as in <c>pictures/coin.png</c>. They may run on any thread.</summary>
    public Dictionary<string, Func<string, byte[], DataAsset>> Importers { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>What takes the place of a damaged file, by its ending: a broken picture costs the player that picture, not the screen it is on. While content is checked nothing does.</summary>
    public Dictionary<string, Func<DataAsset>> Substitutes { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>While content is checked: damage is told at once.</summary>
    internal bool IsStrict => Substitutes.Count == 0;

    /// <summary>Hears of each damaged file.</summary>
    public Action<string> Warn { get; set; } = Console.Error.WriteLine;

    [field: ThreadStatic]
    internal static bool IsBuilding { get; private set; }

    public void AddFolder(string folder)
    {
        foreach (var path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            var id = Path.GetRelativePath(folder, path).Replace('\\', '/');
            if (id.EndsWith(".xml")) Add(id[..^4], () => File.ReadAllText(path));
            else _files[id] = () => File.ReadAllBytes(path);
        }
    }

    /// <summary>Adds a file from anywhere, or lays a newer one over it, before anybody has asked for it.</summary>
    /// <param name="path">As it would be in the content folder: <c>outfits/basil_wedding.xml</c>.</param>
    public void AddFile(string path, Func<byte[]> read)
    {
        if (path.EndsWith(".xml")) Add(path[..^4], () => new StreamReader(new MemoryStream(read())).ReadToEnd());
        else _files[path] = read;
    }

    /// <summary>Whether there is anything under this id.</summary>
    public bool Has(string id) => _sources.ContainsKey(id) || _files.ContainsKey(id);

    /// <summary>Whether somebody has asked for it, and nobody has forgotten it since.</summary>
    public bool IsLoaded(string id) => _loaded.ContainsKey(id);

    /// <summary>The ids of all content.</summary>
    public IEnumerable<string> Ids => SourceIds.Concat(_files.Keys);

    /// <summary>All files that are neither templates nor assets in XML.</summary>
    public IEnumerable<string> FileIds => _files.Keys;

    private IEnumerable<string> SourceIds => _sources.Keys.Order(StringComparer.Ordinal);

    /// <summary>A file that is neither a template nor an asset, like a table or a text: its bytes.</summary>
    public byte[] GetBytes(string id) => _files.TryGetValue(id, out var read) ? read() : throw new KeyNotFoundException($"there is no file '{id}'{Spelling.Hint(id, _files.Keys)}");

    /// <summary>Adds content from anywhere, or puts a newer text in the place of an older one.</summary>
    public void Add(string id, Func<string> read)
    {
        _sources[id] = read;
        _nodes.Remove(id);
        _texts.TryRemove(id, out _);
    }

    /// <summary>A template's object or one of its components, or a data asset. Throws with all mistakes found on the way.</summary>
    public T Get<T>(string id) where T : EngineObject
    {
        if (IsBuilding) return (T)Refer(typeof(T), id, new Scope(""));
        IsBuilding = true;
        _mistakes.Clear();
        _fresh.Clear();
        EngineObject? found = null;
        try { found = Refer(typeof(T), id, new Scope("")); }
        catch (Exception e) { Note(e, $"{id}.xml", 1); }
        finally { IsBuilding = false; }

        if (_mistakes.Count == 0)
        {
            foreach (var fresh in _fresh.ToList())
            {
                try { (_loaded[fresh] as DataAsset)?.OnLoaded(); }
                catch (Exception e) { Note(e, $"{fresh.Split('#')[0]}.xml", 1); } // what it holds doesn't go together
            }
        }
        if (_mistakes.Count == 0) return (T)found!;
        foreach (var unsound in _fresh) _loaded.Remove(unsound);
        throw new ContentException(_mistakes);
    }

    /// <summary>The same, or none where there is nothing under this id.</summary>
    public T? Find<T>(string id) where T : EngineObject => Has(id) ? Get<T>(id) : null;

    /// <summary>Lets go of what was loaded. It lives as long as somebody holds it, and is read anew for who asks again.</summary>
    public void Forget(Predicate<string> which)
    {
        foreach (var id in _loaded.Keys.Where(id => which(id)).ToList()) _loaded.Remove(id);
        foreach (var id in _seen.Keys.Where(id => which(id)))
        {
            _seen.TryRemove(id, out _);
            _imports.TryRemove(id, out _);
        }
    }

    /// <summary>Loads everything and returns every mistake. For authors: from then on a damaged file is one.</summary>
    public IReadOnlyCollection<string> Check()
    {
        var all = new SortedSet<string>(StringComparer.Ordinal);
        Substitutes.Clear();
        foreach (var id in SourceIds)
        {
            try { Get<EngineObject>(id); }
            catch (ContentException e) { all.UnionWith(e.Message.Split('\n')); }
        }
        return all;
    }

    /// <summary>Takes up a newer text, for development. Assets change in place, templates with their next copy, whoever holds them. A mistake throws and leaves both as they were.</summary>
    public void Reload(string id)
    {
        var files = new HashSet<string>([id], StringComparer.OrdinalIgnoreCase);
        while (_uses.Any(use => files.Contains(use.Used) && files.Add(use.User))) { }
        var old = _loaded.Where(entry => files.Contains(entry.Key.Split('#')[0])).ToList();
        foreach (var (key, _) in old) _loaded.Remove(key);
        try
        {
            foreach (var (key, was) in old)
                if (Get<EngineObject>(key) is DataAsset now && now.GetType() == was.GetType()) now.Twin = was;
        }
        catch (ContentException)
        {
            foreach (var (key, was) in old) _loaded[key] = was;
            throw;
        }
        foreach (var (key, was) in old)
        {
            var now = _loaded[key];
            if (was is SceneObject template) template.Newer = now as SceneObject;
            if (now.Twin == null) continue;
            ClassPlan.Of(now.GetType()).Copy(now, was);
            _loaded[key] = was;
            ((DataAsset)was).OnLoaded();
        }
    }

    /// <summary>A record within another class is named with it: Theme.Entry.</summary>
    private static string NameOf(Type type)
    {
        if (type == typeof(Transform)) return "Object";
        return type.DeclaringType is { } outer && !typeof(EngineObject).IsAssignableFrom(type) ? $"{outer.Name}.{type.Name}" : type.Name;
    }

    private void Note(Exception e, string file, int line, string field = "")
    {
        var mistake = e as Mistake ?? new Mistake((e.InnerException ?? e).Message);
        var text = mistake.File == "" ? $"{file}:{line}: {field}{mistake.Message}" : $"{mistake.File}:{mistake.Line}: {mistake.Message}";
        if (!_mistakes.Contains(text)) _mistakes.Add(text);
    }

    private EngineObject Load(string id)
    {
        if (_loaded.TryGetValue(id, out var known)) return known;
        if (_files.ContainsKey(id)) return Import(id);
        var node = NodeOf(id);
        return IsObject(node) ? MakeTree(id, node) : MakeAsset(id, node);
    }

    private DataAsset Import(string id)
    {
        var ending = Path.GetExtension(id);
        if (!Importers.ContainsKey(ending)) throw new Mistake($"nothing here reads {ending} files{Spelling.Hint(ending, Importers.Keys)}");
        var asset = Substitutes.TryGetValue(ending, out var makeSubstitute) ? ImportOrReplace(id, makeSubstitute) : TakeImport(id);
        asset.Name = Path.GetFileNameWithoutExtension(id);
        _loaded[id] = asset;
        _fresh.Add(id);
        return asset;
    }

    private DataAsset ImportOrReplace(string id, Func<DataAsset> makeSubstitute)
    {
        try { return TakeImport(id); }
        catch (Exception e) when (e is InvalidDataException or IOException)
        {
            Warn($"{id} was refused: {e.Message}");
            return makeSubstitute();
        }
    }

    private ContentNode NodeOf(string id)
    {
        if (_nodes.TryGetValue(id, out var node)) return node;
        if (!_sources.ContainsKey(id)) throw new Mistake($"there is no content '{id}'{Spelling.Hint(id, Ids)}");
        return _nodes[id] = Expand(TakeText(id));
    }

    private ContentNode Expand(ContentNode node)
    {
        if (Notations.TryGetValue(node.Name, out var expand)) node = expand(node);
        for (var i = 0; i < node.Children.Count; i++) node.Children[i] = Expand(node.Children[i]);
        return node;
    }

    private Type Class(ContentNode node, Type wanted)
    {
        var type = _classes.GetValueOrDefault(node.Name);
        if (type is { IsAbstract: false } && wanted.IsAssignableFrom(type)) return type;
        if (type is { IsAbstract: true }) wanted = type;
        var choice = _classes.Where(c => !c.Value.IsAbstract && wanted.IsAssignableFrom(c.Value)).Select(c => c.Key);
        throw node.Mistake((type == null ? $"there is no class '{node.Name}'" : $"{node.Name} can't stand here") + Spelling.Hint(node.Name, choice));
    }

    /// <summary>Where names are looked up: the file, and the top of its tree if it holds one.</summary>
    private sealed class Scope(string file)
    {
        public string File => file;
        public SceneObject? Top { get; set; }
    }
}
