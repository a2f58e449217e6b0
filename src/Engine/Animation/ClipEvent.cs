using System.Reflection;

namespace MAVRO.Engine.Animation;

/// <summary>Calls an authored method of the animated object's components when a clip passes a time.</summary>
[Authored]
public sealed class ClipEvent
{
    /// <summary>When it comes, in seconds from the beginning of the clip.</summary>
    public float At;

    /// <summary>The name of the method. Every component that has it is called.</summary>
    public string Call = "";

    /// <summary>What the method gets, if it wants anything: a number, a word, true or false.</summary>
    public string? Argument;

    /// <summary>What the method gets, if it wants an asset.</summary>
    public DataAsset? Asset;

    [NonSerialized] private MethodInfo? _method;
    [NonSerialized] private AuthoredMethod? _call;
    [NonSerialized] private object? _value;

    /// <summary>Looks its method up ahead of need.</summary>
    internal void Prepare(SceneObject on)
    {
        foreach (var component in on.Components)
        {
            if (!component.Plan.Methods.TryGetValue(Call, out var method)) continue;
            try { LookUp(method); }
            catch (Exception e) { Stage.Report(component, e); }
        }
    }

    internal void Raise(SceneObject on)
    {
        var isHeard = false;
        foreach (var component in on.Components)
        {
            if (!component.Plan.Methods.TryGetValue(Call, out var method)) continue;
            isHeard = true;
            try { Invoke(component, method); }
            catch (Exception e) { Stage.Report(component, e.InnerException ?? e); }
        }
        if (!isHeard) Stage.Report(on, new Mistake($"a clip calls '{Call}', but no component here has such an [Authored] method"));
    }

    private void Invoke(Component component, MethodInfo method)
    {
        LookUp(method);
        _call!.Invoke(component, _value);
    }

    private void LookUp(MethodInfo method)
    {
        if (method == _method) return;
        var call = AuthoredMethod.Of(method);
        var value = method.GetParameters() is [var wanted] ? Value(wanted.ParameterType) : null;
        (_method, _call, _value) = (method, call, value);
    }

    private object? Value(Type wanted) =>
        typeof(DataAsset).IsAssignableFrom(wanted) || wanted == typeof(object) || Argument == null ? Asset : ContentText.Parse(wanted, Argument);
}
