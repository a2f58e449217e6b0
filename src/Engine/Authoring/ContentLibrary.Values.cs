using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;
using MAVRO.Engine.Animation;

namespace MAVRO.Engine.Authoring;

public sealed partial class ContentLibrary
{
    private readonly NullabilityInfoContext _nullability = new();
    private readonly Dictionary<FieldInfo, bool> _needed = [];

    [GeneratedRegex(@"^#([\w.]+)(\((.*)\))?$")]
    private static partial Regex Call { get; }

    [GeneratedRegex(@",(?![^(]*\))")]
    private static partial Regex Comma { get; }

    private void Fill(object target, ContentNode node, Scope scope)
    {
        if (node.Text.Trim() is { Length: > 0 } stray) Note(new Mistake($"'{stray}' stands between the elements: make it a field"), node.File, node.Line);
        foreach (var (name, text, line) in node.Fields)
            if (target is not (SceneObject or DataAsset) || name is not ("Name" or "Of" or "In"))
                Set(target, node, name, line, type => FromText(type, text, scope));
        foreach (var child in node.Children)
            if (target is not SceneObject || child.Name.Contains('.'))
                Set(target, node, child.Name, child.Line, type => FromNode(type, child, scope));
    }

    private void Set(object target, ContentNode node, string name, int line, Func<Type, object?> value)
    {
        var field = "";
        try
        {
            FieldInfo? info;
            if (target is SceneObject o && node.Name == "Copy") (target, info) = FindMember(o, name, plan => plan.Fields);
            else
            {
                if (target is SceneObject plain && !SceneObject.Plan.Fields.ContainsKey(name)) target = plain.Transform;
                var plan = ClassPlan.Of(target.GetType());
                if (!plan.Fields.TryGetValue(name, out info)) throw new Mistake($"{node.Name} has no field '{name}'{ClassPlan.Hint(name, [plan], p => p.Fields.Keys)}");
            }
            field = $"{name}: ";
            info.SetValue(target, value(info.FieldType));
        }
        catch (Mistake mistake)
        {
            Note(mistake, node.File, line, field);
        }
    }

    /// <summary>A field whose type does not allow null has to be written. What stands in many copies is looked at once, unless content is checked.</summary>
    private void CheckFilled(object target, ContentNode node)
    {
        if (node.IsFilled && !IsStrict) return;
        node.IsFilled = true;
        foreach (var (name, field) in ClassPlan.Of(target.GetType()).Fields)
            if (!field.FieldType.IsValueType && field.GetValue(target) == null && node[name] == null && IsNeeded(field))
                Note(new Mistake($"{node.Name} needs its {name}, a {field.FieldType.Name}: write {name}=\"...\""), node.File, node.Line);
    }

    private bool IsNeeded(FieldInfo field)
    {
        if (!_needed.TryGetValue(field, out var isNeeded)) _needed[field] = isNeeded = _nullability.Create(field).ReadState == NullabilityState.NotNull;
        return isNeeded;
    }

    private object? FromText(Type type, string text, Scope scope)
    {
        if (ItemType(type) is { } item) return MakeList(type, item, SplitList(text).Select(part => FromText(item, part, scope)));
        if (typeof(Delegate).IsAssignableFrom(type)) return Delegate.Combine([.. SplitList(text).Select(call => Wire(type, call, scope))]);
        return type.IsInterface || typeof(EngineObject).IsAssignableFrom(type) ? Refer(type, text, scope) : ContentText.Parse(type, text);
    }

    /// <summary>The long form of a field. A list holds its items by class name; a single record is the element itself, unless its class has to be chosen.</summary>
    private object? FromNode(Type type, ContentNode node, Scope scope)
    {
        if (ItemType(type) is { } item) return MakeList(type, item, node.Children.Select(child => MakeItem(item, child, scope)));
        if (type.IsAbstract && node.Children is [var only]) return MakeItem(type, only, scope);
        return node.Fields.Count + node.Children.Count == 0 ? FromText(type, node.Text, scope) : MakeRecord(type, node, scope);
    }

    private object? MakeItem(Type type, ContentNode node, Scope scope)
    {
        if (typeof(DataAsset).IsAssignableFrom(type)) return MakeAsset(scope.File, node);
        return type.IsAbstract || ClassPlan.Of(type).Fields.Count > 0 ? MakeRecord(Class(node, type), node, scope) : FromText(type, node.Text, scope);
    }

    private object MakeRecord(Type type, ContentNode node, Scope scope)
    {
        var record = ClassPlan.Of(type).Make();
        Fill(record, node, scope);
        CheckFilled(record, node);
        (record as IStoredRecord)?.OnAfterDeserialize();
        return record;
    }

    /// <summary>An asset written inside another one's file has the id file#Name.</summary>
    private DataAsset MakeAsset(string file, ContentNode node)
    {
        var id = node == NodeOf(file) ? file : $"{file}#{node["Name"] ?? throw node.Mistake($"{node.Name} needs a Name here")}";
        if (_loaded.TryGetValue(id, out var known)) return (DataAsset)known;

        var models = new List<ContentNode> { node }; // a Copy, what it is a copy of, and so on
        while (models[^1] is { Name: "Copy" } copy)
            models.Add(NodeOf(file, copy["Of"] ?? throw copy.Mistake("Copy needs to know of what: write Of=\"#Name\"")));
        var asset = (DataAsset)ClassPlan.Of(Class(models[^1], typeof(DataAsset))).Make();
        asset.Name = node["Name"] ?? file[(file.LastIndexOf('/') + 1)..];
        _loaded[id] = asset;
        for (var i = models.Count - 1; i >= 0; i--) Fill(asset, models[i], new Scope(file));
        CheckFilled(asset, models[^1]);
        _fresh.Add(id);
        return asset;
    }

    private ContentNode NodeOf(string file, string reference)
    {
        var parts = reference.Split('#');
        var all = new List<ContentNode> { NodeOf(parts[0] == "" ? file : parts[0]) };
        if (parts is [_]) return all[0];
        for (var i = 0; i < all.Count; i++) all.AddRange(all[i].Children);
        return all.Find(node => node["Name"] == parts[1])
            ?? throw new Mistake($"{all[0].File} holds no '{parts[1]}'{Spelling.Hint(parts[1], all.Select(node => node["Name"]).OfType<string>())}");
    }

    /// <summary>"folder/file" is the object or asset of another file, "#Name" one of this file, "folder/file#Name" one inside another file.</summary>
    private EngineObject Refer(Type type, string text, Scope scope)
    {
        var parts = text.Split('#');
        if (parts is [_] && !_sources.ContainsKey(text) && scope.Top != null && Below(scope.Top).Exists(o => o.Name == text))
            throw new Mistake($"{text} is in this file: write #{text}");
        var file = parts[0] == "" ? scope.File : parts[0];
        if (parts is [_, var part] && _files.ContainsKey(file)) return PartOf(type, file, part);
        var found = parts[0] == "" && scope.Top != null ? scope.Top : parts is [_] || IsObject(NodeOf(file)) ? Load(file) : MakeAsset(file, NodeOf(file, text));
        if (found is not SceneObject o) return type.IsInstanceOfType(found) ? found : throw new Mistake($"{text} is a {found.GetType().Name}, not a {type.Name}");

        o = Find(o, parts is [_, var path] ? path : "");
        if (type.IsInstanceOfType(o)) return o;
        foreach (var component in o.Components)
            if (type.IsInstanceOfType(component)) return component;
        throw new Mistake($"{text} has no {type.Name} on it");
    }

    private DataAsset PartOf(Type type, string file, string name)
    {
        if (Load(file) is not IPartedAsset whole) throw new Mistake($"{file} has no parts");
        if (whole.IsSubstitute) return type == typeof(Skeleton) ? new Skeleton([]) : (DataAsset)ClassPlan.Of(type).Make();
        var part = whole.Part(name) ?? throw new Mistake($"{file} holds no '{name}'{Spelling.Hint(name, whole.PartNames)}");
        return type.IsInstanceOfType(part) ? part : throw new Mistake($"{file}#{name} is a {part.GetType().Name}, not a {type.Name}");
    }

    /// <summary>"#Panel.Show(3)" calls the Show of a component on Panel, "#.Close" that of one on the top object.</summary>
    private Delegate Wire(Type type, string text, Scope scope)
    {
        var match = Call.Match(text);
        if (!match.Success || scope.Top == null) throw new Mistake($"'{text}' is no call: write #Object.Method, or #.Method for the top object");
        var (target, method) = FindMember(scope.Top, match.Groups[1].Value.TrimStart('.'), plan => plan.Methods);
        var wanted = method.GetParameters().FirstOrDefault()?.ParameterType;
        var brought = type.GenericTypeArguments.FirstOrDefault();
        var isGiven = match.Groups[2].Success;
        if (isGiven && wanted == null) throw new Mistake($"{method.Name} takes no argument: write {text[..text.IndexOf('(')]}");
        if (!isGiven && wanted != null && !wanted.IsAssignableFrom(brought)) throw new Mistake($"{method.Name} needs an argument: write {text}(...)");

        var call = new AuthoredCall
        {
            Target = (Component)target,
            Method = AuthoredMethod.Of(method),
            TakesPayload = wanted != null && !isGiven,
            Argument = isGiven ? FromText(wanted!, match.Groups[3].Value, scope) : null
        };
        return brought == null ? (Action)call.Run : typeof(AuthoredCall).GetMethod(nameof(call.RunWith))!.MakeGenericMethod(brought).CreateDelegate(type, call);
    }

    private static Type? ItemType(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0] : null;
    }

    /// <summary>At commas, but not at those inside brackets.</summary>
    private static IEnumerable<string> SplitList(string text) => Comma.Split(text).Select(part => part.Trim()).Where(part => part != "");

    private static IList MakeList(Type type, Type item, IEnumerable<object?> values)
    {
        var all = values.ToArray();
        if (!type.IsArray)
        {
            var list = (IList)Activator.CreateInstance(type)!; // a constructor with arguments would be compiled for each type
            foreach (var value in all) list.Add(value);
            return list;
        }
        var array = Array.CreateInstance(item, all.Length);
        Array.Copy(all, array, all.Length);
        return array;
    }
}
