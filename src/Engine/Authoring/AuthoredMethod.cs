using System.Collections.Concurrent;
using System.Reflection;

namespace MAVRO.Engine.Authoring;

/// <summary>A method that content names, as a plain call. Reflection would compile it at its second call, in the middle of a run.</summary>
internal sealed class AuthoredMethod(Action<Component, object?> call)
{
    private static readonly ConcurrentDictionary<MethodInfo, AuthoredMethod> _known = [];

    public static AuthoredMethod Of(MethodInfo method) => _known.GetOrAdd(method, static method => new(Make(method)));

    /// <param name="argument">A method that takes none passes it over.</param>
    public void Invoke(Component target, object? argument) => call(target, argument);

    private static Action<Component, object?> Make(MethodInfo method)
    {
        Type[] types = [method.DeclaringType!, .. method.GetParameters().Select(parameter => parameter.ParameterType)];
        if (method.ReturnType != typeof(void) || method.IsStatic) return (target, argument) => method.Invoke(target, types.Length > 1 ? [argument] : null);
        var maker = typeof(AuthoredMethod).GetMethod(types.Length > 1 ? nameof(WithArgument) : nameof(Plain), BindingFlags.NonPublic | BindingFlags.Static)!;
        return maker.MakeGenericMethod(types).CreateDelegate<Func<MethodInfo, Action<Component, object?>>>()(method);
    }

    private static Action<Component, object?> Plain<TTarget>(MethodInfo method) where TTarget : Component
    {
        var plain = method.CreateDelegate<Action<TTarget>>();
        return (target, _) => plain((TTarget)target);
    }

    private static Action<Component, object?> WithArgument<TTarget, T>(MethodInfo method) where TTarget : Component
    {
        var typed = method.CreateDelegate<Action<TTarget, T?>>();
        return (target, argument) => typed((TTarget)target, argument == null ? default : (T)argument);
    }
}
