using System.Reflection;
using System.Runtime.InteropServices;
using MAVRO.Engine.UI;

namespace MAVRO.Engine.Authoring;

public sealed partial class ContentLibrary
{
    private readonly HashSet<(string User, string Used)> _uses = [];

    /// <summary>How often each template was copied into others.</summary>
    private readonly Dictionary<string, int> _copied = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Templates that are being made: first what they copy, then they themselves.</summary>
    private readonly HashSet<string> _begun = new(StringComparer.OrdinalIgnoreCase), _unfilled = new(StringComparer.OrdinalIgnoreCase);

    private bool IsObject(ContentNode node) => node.Name == "Copy" || typeof(Transform).IsAssignableFrom(_classes.GetValueOrDefault(node.Name));

    /// <summary>First all objects and components, then all fields: every reference finds its target, in whatever order they were written.</summary>
    private SceneObject MakeTree(string id, ContentNode node)
    {
        if (_begun.Add(id))
        {
            PrepareCopies(node);
            _begun.Remove(id);
            if (_loaded.TryGetValue(id, out var known)) return (SceneObject)known; // one of them refers to it
        }
        var made = new List<(EngineObject Target, ContentNode Node, Scope Scope)>();
        var top = MakeObject(node, null, new Scope(id), [id], made);
        _loaded[id] = top; // known before its fields are set: two templates may refer to each other
        _fresh.Add(id);
        _unfilled.Add(id);
        foreach (var (target, from, scope) in made) Fill(target, from, scope);
        _unfilled.Remove(id);
        foreach (var (target, from, _) in made) CheckFilled(target, from);
        return top;
    }

    /// <summary>What is copied time and again is made once as a template of its own: to double it is far quicker than to read its text each time.</summary>
    private void PrepareCopies(ContentNode node)
    {
        if (node.Name == "Copy" && node["Of"] is { } of && IsWorthATemplate(of))
        {
            try
            {
                if (IsObject(NodeOf(of))) Load(of);
            }
            catch (Exception)
            {
                // The copy meets the same exception, and can name its place.
            }
        }
        foreach (var child in node.Children) PrepareCopies(child);
    }

    private bool IsWorthATemplate(string copied)
    {
        var times = ++CollectionsMarshal.GetValueRefOrAddDefault(_copied, copied, out _);
        return times > 1 && !_loaded.ContainsKey(copied) && !_begun.Contains(copied);
    }

    private SceneObject MakeObject(ContentNode node, SceneObject? parent, Scope scope, string[] files, List<(EngineObject, ContentNode, Scope)> made)
    {
        SceneObject o;
        if (node.Name == "Copy")
        {
            var of = node["Of"] ?? throw node.Mistake("Copy needs to know of what: write Of=\"folder/template\"");
            if (!IsObject(NodeOf(of))) throw node.Mistake($"{of} is no template");
            if (files.Contains(of)) throw node.Mistake($"{of} would hold itself: {string.Join(" > ", files)} > {of}");
            _uses.Add((files[0], of));
            if (!_unfilled.Contains(of) && _loaded.GetValueOrDefault(of) is SceneObject template)
            {
                o = Copying.Double(template, template, out _);
                if (parent != null) o.Join(parent);
            }
            else o = MakeObject(NodeOf(of), parent, new Scope(of), [.. files, of], made);
            o.IsEnclosed = true;
        }
        else
        {
            var name = scope.Top == null ? scope.File[(scope.File.LastIndexOf('/') + 1)..] : node.Name;
            o = new SceneObject(name, [(Component)ClassPlan.Of(_classes[node.Name]).Make()]);
            if (parent != null) o.Join(parent);
        }
        scope.Top ??= o;
        o.Name = node["Name"] ?? o.Name;
        made.Add((o, node, scope));

        foreach (var part in node.Children)
        {
            if (part.Name.Contains('.')) continue; // a field in long form
            try
            {
                if (IsObject(part)) MakeObject(part, part["In"] is { } place ? Find(o, place) : o, scope, files, made);
                else
                {
                    var plan = ClassPlan.Of(Class(part, typeof(Component)));
                    if (plan.IsFlat && o.Transform is not Rect)
                        throw part.Mistake($"{part.Name} lies flat, but {o.Name} is an Object: make that a Rect, or put a Rect around the {part.Name}");
                    var component = (Component)plan.Make();
                    o.Add(component);
                    made.Add((component, part, scope));
                }
            }
            catch (Exception e) // also what a constructor throws
            {
                Note(e, part.File, part.Line);
            }
        }
        return o;
    }

    /// <summary>"Header.Caption" is the Caption in the Header, however deep. The insides of a copy are only seen after its own name, so names in a widget never clash with those of a screen.</summary>
    private SceneObject Find(SceneObject from, string path)
    {
        foreach (var name in path.Split('.', StringSplitOptions.RemoveEmptyEntries))
        {
            var below = Below(from);
            from = below.FindAll(o => o.Name == name) switch
            {
                [var one] => one,
                [] => throw new Mistake($"{from.Name} holds no object '{name}'{Spelling.Hint(name, below.Select(o => o.Name))}"),
                _ => throw new Mistake($"{from.Name} holds several objects called {name}: give them different names"),
            };
        }
        return from;
    }

    private List<SceneObject> Below(SceneObject top, List<SceneObject>? into = null)
    {
        into ??= [];
        foreach (var child in top.Children)
        {
            into.Add(child);
            if (!child.IsEnclosed) Below(child, into);
        }
        return into;
    }

    /// <summary>"Header.Label.Text" is the Text of the Label of the Header. The class can be left out while only one component has such a member. An object with the name of a class comes first.</summary>
    private (EngineObject Owner, T Member) FindMember<T>(SceneObject from, string path, Func<ClassPlan, Dictionary<string, T>> members) where T : MemberInfo
    {
        var names = path.Split('.');
        var (way, last) = (names[..^1], names[^1]);
        var owner = way is [.., var c] && _classes.ContainsKey(c) && !Below(Find(from, string.Join('.', way[..^1]))).Exists(o => o.Name == c) ? c : null;
        var o = Find(from, string.Join('.', owner == null ? way : way[..^1]));

        var owners = new List<(EngineObject Owner, ClassPlan Plan)> { (o, SceneObject.Plan) };
        foreach (var component in o.Components) owners.Add((component, component.Plan));
        if (owner != null) owners.RemoveAll(candidate => candidate.Plan.Type.Name != owner);
        return owners.FindAll(candidate => members(candidate.Plan).ContainsKey(last)) switch
        {
            [var one] => (one.Owner, members(one.Plan)[last]),
            [] => throw new Mistake($"{o.Name} has no '{last}'{ClassPlan.Hint(last, owners.Select(candidate => candidate.Plan), plan => members(plan).Keys)}"),
            var many => throw new Mistake($"{o.Name} has {many.Count} of these: write {string.Join(" or ", many.Select(candidate => $"{candidate.Plan.Type.Name}.{last}"))}"),
        };
    }
}
