using System.Collections.Concurrent;
using System.Reflection;

namespace MAVRO.Engine.Animation;

/// <summary>Calls an authored method of the animated object's components when a clip passes a time.</summary>
[Authored]
public sealed class ClipEvent
{
    /// <summary>Shared by all events: the runtime compiles a call for each of these.</summary>
    private static readonly ConcurrentDictionary<MethodInfo, MethodInvoker> _invokers = [];

    /// <summary>In seconds.</summary>
    public float At;

    /// <summary>The name of the method. Every component that has it is called.</summary>
    public string Call = "";

    /// <summary>What the method gets, if it wants anything: a number, a word, true or false.</summary>
    public string? Argument;

    /// <summary>What the method gets, if it wants an asset.</summary>
    public DataAsset? Asset;

    [NonSerialized] private MethodInfo? _method;
    [NonSerialized] private MethodInvoker? _invoker;
    [NonSerialized] private bool _takesValue;
    [NonSerialized] private object? _value;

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
        if (method != _method)
        {
            var wanted = method.GetParameters() is [var parameter] ? parameter.ParameterType : null;
            (_method, _invoker, _takesValue, _value) = (method, _invokers.GetOrAdd(method, MethodInvoker.Create), wanted != null, wanted == null ? null : Value(wanted));
        }
        if (!_takesValue) _invoker!.Invoke(component);
        else _invoker!.Invoke(component, _value);
    }

    private object? Value(Type wanted) =>
        typeof(DataAsset).IsAssignableFrom(wanted) || wanted == typeof(object) || Argument == null ? Asset : ContentText.Parse(wanted, Argument);
}
